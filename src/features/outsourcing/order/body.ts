/** What is checked and sent when an order is saved. */
import type { Procedure } from '@/api/procedure'
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { OrderItem } from '@/api/types/document'
import type { AccountItem } from '@/api/types/finance'
import type { GoodsReceiptLine, MaterialIssueLine, OutsourcedOrder } from '@/api/types/outsourcing'
import { round, sumBy } from '@/common/decimal'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { hasId, isOn, pick } from '@/common/values'
import { freightBody, freightFault, idOrName, lineBody, lineTotals, placesOf } from '@/documents'
import { withoutEmpty } from '@/documents/lines/rolls/roll'
import type { Kind } from '../kinds'
import type { OrderForm } from './form'

/**
 * What the page holds at the moment of a save. `orderFault` and `orderBody` read the same shape,
 * so the check covers what is sent.
 */
export interface OrderDraft {
  kind: Kind
  form: OrderForm
  issues: MaterialIssueLine[]
  /**
   * Paired with `issues` by index, so neither list may be reordered or filtered alone before the
   * numbers are given.
   */
  receipts: GoodsReceiptLine[]
  /**
   * Undefined when the lookup found none. `orderFault` then refuses the order, as the body would
   * go out without procedure ids.
   */
  procedure: Procedure | undefined
  /**
   * Needed only for a freight; `prepareSave` leaves it empty when the order has none.
   */
  accountItems: AccountItem[]
  config: CompanyConfig
}

// prettier-ignore
const ISSUE_FIELDS = [
  'warehouseId', 'productType', 'width', 'gramWeight', 'paperTubeWeight', 'boxWeight', 'extraRemark',
  'totalCount', 'picture', 'attachId', 'totalPieces', 'totalPrice', 'unitPrice', 'skuId', 'remark',
] as const

// prettier-ignore
const RECEIPT_FIELDS = [
  'warehouseId', 'productType', 'widthDemand', 'weightDemand', 'boxUnitWeight', 'totalEnterCount',
  'totalCount', 'number', 'boxUnitPrice', 'totalPieces', 'surplus', 'picture', 'attachId',
  'totalPrice', 'boxTotalPrice', 'sumTotalPrice', 'embryoCountValue', 'embryoCount', 'haulage',
  'jingWeight', 'lossCost', 'totalAddLoss', 'totalAddOverflow', 'jingUnitPrice', 'processCount',
  'calculateCount', 'unitPrice', 'skuId', 'remark',
] as const

/** These goods have no spec, though an answer may name an empty one. */
function goodsBody<Line extends OrderItem, Key extends keyof Line>(
  line: Line,
  fields: readonly Key[],
) {
  // Drops the rolls that were left blank in the editor, so they don't reach the server.
  const cloth = withoutEmpty(line.cloth)
  return { ...lineBody(line, fields), specId: undefined, specName: undefined, cloth }
}

/**
 * Ties a receipt line to its issue line: index 0 gives J1 on both sides.
 */
const numberAt = (index: number) => `J${index + 1}`
const isNamed = (line: GoodsReceiptLine) => Boolean(line.productName)

const freightOf = ({ form, accountItems }: OrderDraft) =>
  freightBody(
    form.supplierOtherOrder,
    // The freight is dated to the minute, though a stored order's date comes with seconds.
    { orderTime: form.processTime?.slice(0, 16), salesman: form.followedId },
    accountItems,
  )

/**
 * Gives the first fault found, or a falsy value if the order may be saved. The order of the checks
 * decides which message the user sees when several things are wrong.
 */
export function orderFault(draft: OrderDraft) {
  const { kind, form, issues, receipts, procedure } = draft
  // Goods may come back later, so no named receipt line at all is fine. Once one is named, all
  // must be: with three issue lines, 0 or 3 pass and 2 is refused.
  const named = receipts.filter(isNamed).length
  const freight = freightOf(draft)
  return (
    freightFault(form.supplierOtherOrder) ||
    (issues.length === 0 && '请填写单项数据！') ||
    (named > 0 && named !== issues.length && '入库单项和出库单项数量不匹配！') ||
    (!procedure && `未找到编号为${kind.procedureNumber}的工序，无法保存`) ||
    (freight && !hasId(freight.accountId) && '未找到运费科目（9011），无法保存运费')
  )
}

/**
 * Adds first and rounds once, so fractions aren't lost line by line: 1.005 and 1.005 give 2.01 at
 * two places.
 */
export function sumOfFees(
  lines: readonly GoodsReceiptLine[],
  field: 'sumTotalPrice' | 'boxTotalPrice',
  config: CompanyConfig,
) {
  return round(
    sumBy(lines, (line) => line[field]),
    placesOf(config, 'orderPriceAccuracy'),
  )
}

/**
 * An empty time must not reach `formatTime`, which `newForm` calls with undefined to preset a
 * time; the order would get a date that nobody entered.
 */
const withSeconds = (time: string | undefined) => (time ? formatTime(time) : undefined)

/**
 * Builds the request without checking it, so `orderFault` has to pass first. Empty ids become
 * undefined, which marks a new order, and the switches go out as '1' or '0'.
 */
export function orderBody(draft: OrderDraft, status: number, requestId: string): OutsourcedOrder {
  const { kind, form, issues, procedure, config } = draft
  // Numbers are given before the unnamed lines are filtered out. Otherwise a named second line
  // after an unnamed first one would point to J1 instead of J2.
  const receipts = draft.receipts
    .map((line, index) => ({ ...line, outExitNumbers: [numberAt(index)] }))
    .filter(isNamed)
  const issued = lineTotals(issues, config)
  // Taken from the filtered lines, so the entry totals match the receipt lines that are sent.
  const received = lineTotals(receipts, config)

  return {
    companyId: session.companyId,
    ...pick(form, ['followedId', 'deliveryType', 'pricingType', 'remark']),
    seq: 0,
    coverEnterCloth: 0,
    outProcess: { ...form.outProcess, procedureIds: procedure && [procedure.id], type: kind.type },
    outExitList: issues.map((line, index) => ({
      ...goodsBody(line, [...ISSUE_FIELDS, kind.instruction.field]),
      number: numberAt(index),
    })),
    outEntryList: receipts.map((line) => ({
      ...goodsBody(line, [...RECEIPT_FIELDS, 'outExitNumbers']),
      freight: line.freight || 0,
      loss: line.loss || 0,
    })),
    isAutoCutStock: isOn(form.isAutoCutStock) ? '1' : '0',
    isOutStock: isOn(form.isOutStock) ? '1' : '0',
    status,
    processTime: withSeconds(form.processTime),
    entryTime: withSeconds(form.entryTime),
    deliveryTime: withSeconds(form.deliveryTime),
    ...idOrName(form, 'factoryId', 'factoryName'),
    outProcessId: form.outProcess.id || undefined,
    exitTotalCount: issued.totalCount,
    exitTotalPieces: issued.totalPieces,
    exitTotalPrice: 0,
    entryTotalCount: received.totalCount,
    entryTotalPieces: received.totalPieces,
    entryTotalPrice: received.totalPrice,
    entryBoxTotalPrice: sumOfFees(receipts, 'boxTotalPrice', config),
    entrySumTotalPrice: sumOfFees(receipts, 'sumTotalPrice', config),
    requestId,
    id: form.id || undefined,
    supplierOtherOrder: freightOf(draft),
  }
}
