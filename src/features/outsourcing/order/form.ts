/** The order page's state, from an order of the server. */
import type { Code } from '@/api/types/common'
import type { FreightOrder } from '@/api/types/document'
import type { PayTypeEntry } from '@/api/types/finance'
import type {
  GoodsReceiptLine,
  MaterialIssueLine,
  OutsourcedOrder,
  OutsourcedProcess,
} from '@/api/types/outsourcing'
import { formatTime } from '@/common/util'
import { hasId, isOn, pick } from '@/common/values'
import { blankFreight, emptyFields, productOf } from '@/documents'

/**
 * Makes the process and the freight required, so the page can read and write inside them without a
 * check. `newForm` and `formOf` both have to supply them.
 */
export interface OrderForm extends OutsourcedOrder {
  outProcess: OutsourcedProcess
  supplierOtherOrder: FreightOrder
  /** Never sent; the pay types preset it. */
  receiveType?: Code
}

/**
 * Builds new nested objects on each call, so two pages don't share a freight or a process. The ids
 * start empty, which `orderBody` turns into undefined. The pricing type of 1 is provisional:
 * `useOrder` may replace it with the procedure's own while the order is new.
 */
export const newForm = (): OrderForm => ({
  ...emptyFields(['factoryId', 'factoryName', 'followedId', 'followedName', 'remark']),
  status: 2,
  approveStatus: -1,
  pricingType: 1,
  deliveryType: 1,
  processTime: formatTime(undefined, 2),
  deliveryTime: formatTime(undefined, 2),
  isAutoCutStock: false,
  isOutStock: false,
  supplierOtherOrder: blankFreight(),
  outProcess: {
    ...emptyFields(['id', 'status', 'customerId', 'customerName']),
    currProcedureIndex: 0,
    saleOrderId: 0,
    processType: 1,
  },
})

// prettier-ignore
const HEADER = [
  'id', 'number', 'status', 'approveStatus', 'approveInstanceId', 'processTime', 'deliveryTime',
  'entryTime', 'pricingType', 'pricingType$', 'stockOutflowId', 'factoryId', 'remark',
] as const

// prettier-ignore
const PROCESS = [
  'id', 'currProcedureIndex', 'saleOrderId', 'status', 'number', 'sourceType', 'sourceType$',
  'fleeceProcedureId', 'sourceNo', 'processType', 'customerId', 'customerName',
] as const

/**
 * Only the listed fields are taken over, and `form` supplies what the order lacks. The follower's
 * id and name come from the same source, so they can't belong to two people: an order with
 * follower 5 brings its own name, one without keeps both from the form. A stored freight wins;
 * otherwise a blank one is preset from the pay type, with its id, if there is one, as the code.
 */
export function formOf(order: OutsourcedOrder, form: OrderForm, payType?: PayTypeEntry): OrderForm {
  return {
    ...pick(order, HEADER),
    ...pick(hasId(order.followedId) ? order : form, ['followedId', 'followedName']),
    deliveryType: order.deliveryType ?? form.deliveryType,
    factoryName: order.factoryName ?? '',
    isAutoCutStock: isOn(order.isAutoCutStock),
    isOutStock: isOn(order.isOutStock),
    outProcess: pick(order.outProcess ?? {}, PROCESS),
    supplierOtherOrder:
      order.supplierOtherOrder ??
      blankFreight(payType && { ...payType, code: payType.id ?? payType.code }),
  }
}

/** The material has left stock, so the issue lines are fixed. */
export const hasLeftStock = (form: OrderForm) => isOn(form.isOutStock) && hasId(form.stockOutflowId)

/**
 * Without rolls the stored total must have been typed, so a total of 30 comes back as a
 * `directCount` of 30, which the issue editor falls back on. With rolls it is 0, and the editor
 * sums them instead.
 */
export const issueLineOf = (line: MaterialIssueLine): MaterialIssueLine => ({
  ...line,
  productTypeName: line.productType$,
  productObj: productOf(line),
  directCount: line.cloth?.length ? 0 : line.totalCount,
})

/**
 * The server's caption for the type is put where the cards read their tag. Everything else stays
 * as stored, including the freight share.
 */
export const receiptLineOf = (line: GoodsReceiptLine): GoodsReceiptLine => ({
  ...line,
  productTypeName: line.productType$,
})

/** The receipt line of an issue line for which nothing has come back yet. */
// prettier-ignore
export const getEmptyOrderArtlItem = (): GoodsReceiptLine => ({
  ...emptyFields([
    'id', 'productId', 'productName', 'colorId', 'colorName', 'picture', 'attachId', 'unitId',
    'unitName', 'unitPrice', 'boxUnitPrice', 'warehouseId', 'warehouseName', 'totalCount',
    'totalPieces', 'totalPrice', 'loss', 'widthDemand', 'weightDemand', 'boxUnitWeight',
    'embryoCount', 'freight', 'jingWeight', 'lossCost', 'totalAddLoss', 'jingUnitPrice', 'haulage',
    'processCount', 'embryoCountValue', 'calculateCount', 'remark',
  ]),
  productType: 1,
  productTypeName: '成品',
  surplus: false,
  boxTotalPrice: 0,
  sumTotalPrice: 0,
  totalEnterCount: 0,
  totalAddOverflow: 0,
  cloth: [],
})
