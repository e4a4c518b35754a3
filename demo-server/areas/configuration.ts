/** The company's configuration, its show-status flags and its custom parameters. */
import { Collection, defineArea, type ListQuery, type Settings } from '../core/index.ts'
import { payTypes } from './accounts.ts'

export interface CustomParam {
  name: string
  value?: string
  remark?: string
  groupType: number | string
}

export const customParams = new Collection<CustomParam>('customParams', {
  unique: ['name', 'groupType'],
})

const switchedOn = `useSalesman showListTotal isMultipleToSale isMultipleSaleToPurchase
  isMultipleToPurchase isMultipleDeclarationToDistribute isAutoCutStock stockNegative
  orderShowBeforeDebt`

const switchedOff = `printAfterConfirm isPrintedNoEdit productNameAndNumberSplit isManualOrderNumber
  isBhTotalPieces cutIsntPieces refundNeedLink mustFromStock useOutStock useEnterStock useSecondUnit
  useMerchandiser hasReceiptFlow hasDistributionFlow simpleTransferFlow autoDoneProcedure
  orderByCredit saleOrderChecked isQuickOrder hasPickingFlow hideProductType`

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

const statementFields = ['单据日期', '单据编号', '品名', '颜色', '数量', '单价', '金额', '备注']

const parameterGroups = {
  1: '产品参数',
  2: '销售订货参数',
  3: '销售参数',
  4: '采购订购参数',
  5: '采购参数',
  6: '订单参数',
  13: '客户参数',
}

const flags = (names: string, value: number | boolean) =>
  Object.fromEntries(names.split(/\s+/).map((name) => [name, value]))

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
      Object.assign(company.config, config)
      return '更新成功'
    },
    'GET /companyConfig/getShowStatus': (_, { company }) => company.showStatus,
    'GET /companyConfig/getFuncModules': () => [1, 2, 3, 4],
    'GET /dict/stmtDiy': () => statementFields.map((name, index) => ({ code: index + 1, name })),

    ...customParams.routes({ detail: '/customParam/detail', remove: '/customParam/del' }),
    'GET /customParam/list': (query: ListQuery, { company }) => customParams.select(company, query),
    'POST /customParam/insertOrUpdate': (parameter: CustomParam, session) => {
      customParams.save(session, parameter)
      return '保存成功'
    },
    'GET /dict/customParamsType': () =>
      Object.entries(parameterGroups).map(([code, name]) => ({ code, name })),
  },

  seed({ company }) {
    const { edition } = company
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
  },
})
