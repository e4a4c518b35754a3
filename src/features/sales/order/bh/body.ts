/*
 * Turns a bh order's sheet into the body that is sent. `getOrderFromForm` picks the listed header
 * fields, writes the switches as texts, and adds the sums over the lines; `getOrderItem` reduces
 * each line to its listed fields, its detail rows and its product.
 */
import type { BhSaleOrderItem, SaleOrder } from '@/api/types/sales'
import { isOn, pick } from '@/common/values'
import { lineBody, productBody } from '@/documents'
import { splitRows } from '@/documents/lines/merchandise/detailRows'
import { metreYardSums } from '@/documents/lines/metreYard'
import { auxiliarySum } from '@/documents/lines/pair/amounts'
import type { OrderSheet } from '../edition'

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

/**
 * Without detail mode an empty `cloth` goes out, even if the line still holds rows.
 */
const getOrderItem = (line: BhSaleOrderItem, { form, configObj }: Sheet) => ({
  ...lineBody(line, LINE_FIELDS),
  cloth: form.switchCloth ? splitRows(line.cloth) : [],
  ...productBody(line, configObj),
})

/**
 * Form fields are copied by list, so a new one has to be added to `HEADER_FIELDS` or `SWITCHES` to
 * get into this body.
 */
export function getOrderFromForm(sheet: Sheet): SaleOrder<BhSaleOrderItem> {
  const { form, items, configObj } = sheet
  return {
    ...pick(form, HEADER_FIELDS),
    // The textile entry takes its switches as numbers, this one as texts.
    ...Object.fromEntries(SWITCHES.map((name) => [name, isOn(form[name]) ? '1' : '0'])),
    merchandiser: '',
    items: items.map((line) => getOrderItem(line, sheet)),
    ...metreYardSums(items, configObj),
    auxiliaryCount: auxiliarySum(items, configObj),
  }
}
