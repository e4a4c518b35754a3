/** The company's configuration, its show-status flags and its custom parameters. */
import {
  Collection,
  defineArea,
  type Edition,
  type ListQuery,
  type Settings,
} from '../core/index.ts'
import { payTypes } from './accounts.ts'

/**
 * groupType holds one of the codes in parameterGroups. The seeds store it as a number, while the
 * type also admits the string form.
 */
interface CustomParam {
  name: string
  value?: string
  remark?: string
  groupType: number | string
}

/**
 * Name and group together form the unique key, so one name may occur in two groups but is a
 * duplicate within the same group.
 */
const customParams = new Collection<CustomParam>('customParams', {
  unique: ['name', 'groupType'],
})

/**
 * A whitespace-separated list that flags() splits into keys. Line breaks count as separators, but
 * a space at either end of the string would yield a key with an empty name.
 */
const switchedOn = `useSalesman showListTotal isMultipleToSale isMultipleSaleToPurchase
  isMultipleToPurchase isMultipleDeclarationToDistribute isAutoCutStock stockNegative
  orderShowBeforeDebt`

/**
 * These start as 0. The seed sets useSecondUnit again further down, so its entry here is only the
 * starting value.
 */
const switchedOff = `printAfterConfirm isPrintedNoEdit productNameAndNumberSplit isManualOrderNumber
  isBhTotalPieces cutIsntPieces refundNeedLink mustFromStock useOutStock useEnterStock useSecondUnit
  useMerchandiser hasReceiptFlow hasDistributionFlow simpleTransferFlow autoDoneProcedure
  orderByCredit saleOrderChecked isQuickOrder hasPickingFlow hideProductType`

/**
 * Spread after both flag lists when the configuration is seeded, so a name that also stood in one
 * of them would take its value from here.
 */
const choices = {
  unitPriceAccuracy: 2,
  itemPriceAccuracy: 2,
  orderPriceAccuracy: 2,
  totalCountAccuracy: 2,
  receiveType: 3,
  costType: 2,
  signType: 1,
  outStockType: 1,
  inStockType: 1,
  payableNode: 1,
  receivableNode: 1,
  wipedType: 3,
  saleUnitPriceType: 1,
  printDateFormat: 2,
  printClothType: 1,
  accStmtFont: 1,
  accStmtFontsize: 11,
  msgCloseTime: 3,
}

/** The entries of the configuration page that every demo company is shown. */
const offered = `unitPriceAccuracy itemPriceAccuracy orderPriceAccuracy totalCountAccuracy receiveType
  saleUnitPriceType orderShowBeforeDebt refundNeedLink mustFromStock stockNegative isAutoCutStock
  useOutStock outStockType useEnterStock inStockType wipedType financeStartTime isManualOrderNumber
  defaultMaxDiscount accStmtFontsize printAfterConfirm isPrintedNoEdit saleUnitPriceLimitInfo`

/**
 * The position of a field is its identity: code is index + 1, both in /dict/stmtDiy and in the
 * seeded accStmtDiys. With eight fields the codes run from 1 to 8, and inserting one in the middle
 * would shift the codes that configurations already hold.
 */
const statementFields = ['单据日期', '单据编号', '品名', '颜色', '数量', '单价', '金额', '备注']

/**
 * Object.entries turns these keys into strings, so /dict/customParamsType sends codes such as '1'
 * and '13', in ascending numeric order.
 */
const parameterGroups = {
  1: '产品参数',
  2: '销售订货参数',
  3: '销售参数',
  4: '采购订购参数',
  5: '采购参数',
  6: '订单参数',
  13: '客户参数',
}

/** By group: name, remark and default value. */
const seededParameters: Record<Edition, Record<number, [string, string?, string?][]>> = {
  textile: {
    1: [
      ['门幅', '单位：厘米'],
      ['克重', '单位：克/平方米'],
    ],
    2: [['品质要求', '色牢度、缩水率等']],
    3: [
      ['客户款号', '客户成衣的款号'],
      ['包装方式', '', '卷装'],
    ],
  },
  zd: {
    1: [
      ['材质', '涤纶、尼龙或棉'],
      ['厚度', '单位：毫米'],
    ],
    2: [['品质要求', '拉力、色牢度等']],
    3: [['客户款号'], ['包装方式', '', '盘装']],
  },
  xb: {
    1: [['面料'], ['五金颜色']],
    2: [['品质要求']],
    3: [['客户款号'], ['吊牌', '客户自备吊牌时注明']],
  },
  bh: {
    1: [['品牌'], ['材质']],
    3: [['装箱数', '每箱件数']],
    6: [['客户单号', '客户自己的订单编号']],
  },
}

/**
 * Gives each listed name the same value: flags('a b', 1) becomes { a: 1, b: 1 }.
 */
const flags = (names: string, value: number | boolean) =>
  Object.fromEntries(names.split(/\s+/).map((name) => [name, value]))

/**
 * In getDetail the order of the spread matters: companyId and moduleType follow company.config, so
 * stored settings cannot replace them. In the parameter list the query is spread last, so a
 * groupType sent by the client wins over the default of 1.
 */
export default defineArea({
  routes: {
    // One record serves all module types.
    'GET /companyConfig/getDetail': ({ moduleType }: { moduleType: string }, { company }) => ({
      payTypeInfoObj: payTypes.rows(company).map(({ code, name }) => ({ key: code, name })),
      ...company.config,
      companyId: company.id,
      moduleType: Number(moduleType),
    }),
    'POST /companyConfig/insertOrUpdate': (config: Settings, { company }) => {
      // Merges into the stored object: keys missing from the request keep their present value.
      Object.assign(company.config, config)
      return '更新成功'
    },
    'GET /companyConfig/getShowStatus': (_, { company }) => company.showStatus,
    'GET /companyConfig/getFuncModules': () => [1, 2, 3, 4],
    'GET /dict/stmtDiy': () => statementFields.map((name, index) => ({ code: index + 1, name })),

    ...customParams.routes({ detail: '/customParam/detail', remove: '/customParam/del' }),
    // The product editor names no group, and means the product's.
    'GET /customParam/list': (query: ListQuery, { company }) =>
      customParams.select(company, { groupType: 1, ...query }),
    'POST /customParam/insertOrUpdate': (parameter: CustomParam, session) => {
      customParams.save(session, parameter)
      return '保存成功'
    },
    'GET /dict/customParamsType': () =>
      Object.entries(parameterGroups).map(([code, name]) => ({ code, name })),
  },

  seed(session) {
    const { company } = session
    const { edition } = company
    // Later entries win. useSecondUnit, for example, is first 0 from switchedOff and then becomes
    // 1 for the zd edition.
    company.config = {
      id: company.nextId(),
      ...flags(switchedOn, 1),
      ...flags(switchedOff, 0),
      ...choices,
      accStmtDiys: statementFields.map((_, index) => index + 1),
      hasApprovalFlows: company.profile.hasApprovalFlows ?? false,
      specColor: edition === 'textile' ? 3 : 4,
      specColorModel: edition === 'xb' ? 0 : -1,
      useSecondUnit: edition === 'zd' ? 1 : 0,
    }
    // These are booleans about what is shown, whereas company.config holds the values themselves.
    // The two share names: orderShowBeforeDebt is 1 there and true here.
    company.showStatus = {
      ...flags(offered, true),
      isUseStore: true,
      useStock: true,
      useSalesman: true,
      hasBluetooth: true,
      moreCurrency: false,
      hasGrocery: edition === 'bh',
      hasGroceryProductScan: edition === 'bh',
      hasAnalyzeProductPhoto: edition === 'bh',
      hasSearchImage: false,
      hasElectronicSignature: edition === 'textile' || edition === 'bh',
      hasProxyDelivery: false,
      productNameAndNumberSplit: false,
    }
    for (const [group, parameters] of Object.entries(seededParameters[edition])) {
      // Missing tuple members become empty strings. ['包装方式', '', '卷装'] needs its empty remark so
      // that the default value lands in third place.
      for (const [name, remark = '', value = ''] of parameters) {
        // Object.entries gave the group as a string. Number() restores the numeric form that the
        // list route uses as its default.
        customParams.add(session, { name, value, remark, groupType: Number(group) })
      }
    }
  },
})
