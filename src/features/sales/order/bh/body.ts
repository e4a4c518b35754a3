import type { BhSaleOrderItem, SaleOrder } from '@/api/types/sales'
import { round, sumBy } from '@/common/decimal'
import { isOn, pick } from '@/common/values'
import { idOrName, placesOf } from '@/documents'
import { splitRows } from '@/documents/lines/merchandise/detailRows'
import type { OrderSheet } from '../edition'
import { productBody } from '../form'
import { metreYardSums } from '../metreYard'

type Sheet = OrderSheet<BhSaleOrderItem>

const SWITCHES = ['useMiaConver', 'isBatchInput', 'isAutoCutStock', 'priceForAfterConver'] as const

// prettier-ignore
const HEADER_FIELDS = [
  'updateTime', 'number', 'idName', 'idNo', 'attachUrl', 'customParamsObj',
  'needElectronicSignature', 'signType', 'customerLocation',
] as const

// prettier-ignore
const LINE_FIELDS = [
  'auxiliaryCount', 'barCode', 'productType', 'clothType', 'warehouseId', 'picture', 'attachId',
  'totalCount', 'totalPrice', 'batch', 'num', 'unitPrice', 'skuId', 'totalMaCount', 'totalMiCount',
  'remark', 'courierNumber', 'recipientInfo', 'customParamsObj', 'productCustomParamsObj',
  'totalPieces', 'pieceNumber', 'costPrice',
] as const

const getOrderItem = (line: BhSaleOrderItem, { form, configObj }: Sheet) => ({
  id: line.id || undefined,
  ...pick(line, LINE_FIELDS),
  cloth: form.switchCloth ? splitRows(line.cloth) : [],
  ...productBody(line, configObj),
  ...idOrName(line, 'colorId', 'colorName'),
  ...idOrName(line, 'specId', 'specName'),
  ...idOrName(line, 'unitId', 'unitName'),
})

export function getOrderFromForm(sheet: Sheet): SaleOrder<BhSaleOrderItem> {
  const { form, items, configObj } = sheet
  const auxiliaryCount = sumBy(items, (line) => line.auxiliaryCount)
  return {
    ...pick(form, HEADER_FIELDS),
    ...Object.fromEntries(SWITCHES.map((name) => [name, isOn(form[name]) ? '1' : '0'])),
    merchandiser: '',
    items: items.map((line) => getOrderItem(line, sheet)),
    ...metreYardSums(items, configObj),
    auxiliaryCount: round(auxiliaryCount, placesOf(configObj, 'totalCountAccuracy')),
  }
}
