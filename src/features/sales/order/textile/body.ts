/*
 * Builds the textile edition's own part of the save body, which is laid over the common header
 * fields. Header fields and switches are picked from the form, each line goes through `lineBody`,
 * and metre and yard sums and the freight order are added. Picking by list keeps page-only fields
 * such as `showBase` and `stockList` off the wire.
 */
import type { SaleOrder, SaleOrderItem } from '@/api/types/sales'
import { isBlank, pick } from '@/common/values'
import { freightBody, idOrName, productBody, switchFields } from '@/documents'
import { withoutEmpty } from '@/documents/lines/rolls/roll'
import { metreYardSums } from '@/documents/lines/metreYard'
import type { OrderSheet } from '../edition'

/** The order's own switches, by their names on the wire. */
// prettier-ignore
const ORDER_SWITCHES = [
  'isBatchInput', 'cutIsntPieces', 'useMiaConver', 'priceForAfterConver', 'isAutoCutStock',
] as const

// prettier-ignore
const HEADER_FIELDS = [
  'updateTime', 'cost', 'number', 'idName', 'idNo', 'needElectronicSignature', 'signType',
  'attachUrl', 'customerLocation',
] as const

// prettier-ignore
const LINE_FIELDS = [
  'productType', 'clothType', 'warehouseId', 'picture', 'attachId', 'totalCount', 'unifyAddCount',
  'unifyAddAmount', 'totalMiCount', 'totalMaCount', 'totalPrice', 'totalPieces', 'unitPrice',
  'skuId', 'remark', 'packSize', 'placeCount', 'placePieces', 'courierNumber', 'recipientInfo',
  'customParamsObj', 'productCustomParamsObj',
] as const

function lineBody(line: SaleOrderItem, { configObj, may }: OrderSheet<SaleOrderItem>) {
  // An `undefined` value drops out of the JSON, so a new line goes without an id, and the cost
  // price is left out for users who lack that right. Freight differs: when empty it is sent as 0.
  return {
    id: line.id || undefined,
    ...pick(line, LINE_FIELDS),
    freight: line.freight || 0,
    costPrice: may('costPrice') ? line.costPrice : undefined,
    discount: isBlank(line.discount) ? undefined : line.discount,
    cost: isBlank(line.cost) ? undefined : line.cost,
    cloth: withoutEmpty(line.cloth),
    ...productBody(line, configObj),
    ...idOrName(line, 'colorId', 'colorName'),
    ...idOrName(line, 'unitId', 'unitName'),
  }
}

export function textileOrderBody(sheet: OrderSheet<SaleOrderItem>): SaleOrder {
  const { form, items, configObj, accountItems } = sheet
  // The freight order takes its time, salesman and store from the sales order, with `saleTime`
  // sent as `orderTime`.
  const freightHeader = { orderTime: form.saleTime, ...pick(form, ['salesman', 'storeId']) }

  return {
    ...pick(form, HEADER_FIELDS),
    ...switchFields(form, ORDER_SWITCHES),
    shippingType: form.shippingType || '2',
    items: items.map((line) => lineBody(line, sheet)),
    ...metreYardSums(items, configObj),
    supplierOtherOrder: freightBody(form.supplierOtherOrder ?? {}, freightHeader, accountItems),
  }
}
