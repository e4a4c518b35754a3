/** Barcodes and batch labels: how they are read, and what they put on a line. */
import { $api } from '@/api'
import type { RecognisedProduct } from '@/api/ai'
import type { MerchandiseItem } from '@/api/types/document'
import type { BarcodeLookup } from '@/api/types/product'
import { isNumeric } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { session } from '@/common/session'
import { hasId, sameValue } from '@/common/values'
import { withLoading } from '@/platform/dialogs'

export interface LabelRecord extends BarcodeLookup {
  count: string
  batch: string
  /** The batch that the server names for the barcode; `batch` is the one on the label. */
  knownBatch?: string
}

/** Also the query that opens an editor on the scanned goods. */
type Scanned = { bar: BarcodeLookup } | { bar2: LabelRecord }

/** "B|barcode|count|batch"; any other text is a plain barcode. A short label lacks the last fields. */
export function parseLabel(text: string) {
  const [mark, barCode = '', count = '', batch = ''] = text.split('|')
  return mark === 'B' ? { barCode, count: isNumeric(count) ? count : '', batch } : undefined
}

/** Empty for an unknown barcode, which changes nothing. */
export const lookUpBarcode = async (barCode: string): Promise<BarcodeLookup> =>
  (await dataOf($api.product.remote('detailProductSku.url_bh', { barCode }))) ?? {}

/**
 * With `noLabels` the text of a label is a barcode like any other. The overlay keeps the user from
 * entering the quantity of the scanned goods while the former ones are still on the line.
 */
export async function lookUpCode(text: string, noLabels = false): Promise<Scanned> {
  const label = !noLabels && parseLabel(text)
  const record = await withLoading('加载中...', () => lookUpBarcode(label ? label.barCode : text))
  if (!label) return { bar: record }
  const { count, batch } = label
  return { bar2: { ...record, count, batch, knownBatch: record.batch } }
}

const NO_IDS = { productId: '', colorId: '', specId: '', unitId: '', skuId: '' }

function goodsOf(record: BarcodeLookup | RecognisedProduct): MerchandiseItem {
  const { productId, productName, productNumber } = record
  const product = { id: productId, name: productName, number: productNumber }
  return {
    productId: productId ?? '',
    productName: productName ?? '',
    productNumber: productNumber || productName || '',
    productObj: hasId(productId) ? product : {},
    colorId: record.colorId ?? '',
    colorName: record.colorName ?? '',
    colorNo: '',
    specId: record.specId ?? '',
    specName: record.specName ?? '',
    unitId: record.unitId ?? '',
    unitName: record.unitName ?? '',
    skuId: record.skuId ?? '',
  }
}

/** Catalogue goods come in their stock unit, others by name. Nothing for an unknown barcode. */
export function goodsOfBarcode(record: BarcodeLookup): MerchandiseItem | undefined {
  const { barCode, stockUnitId: unitId, stockUnitName: unitName, imgList } = record
  if (hasId(record.id)) return { ...goodsOf({ ...record, unitId, unitName }), barCode }
  if (!record.productName) return undefined
  const picture = imgList?.[0]
  return {
    ...goodsOf({ ...record, ...NO_IDS, colorName: '' }),
    barCode,
    ...(picture && { picture }),
  }
}

/** In the label's own unit. The ids on another company's label mean nothing here. */
export function goodsOfLabel(record: LabelRecord): MerchandiseItem | undefined {
  const isOwn = sameValue(record.companyId, session.companyId) && hasId(record.skuId)
  if (!isOwn && !record.productName) return undefined
  return { ...goodsOf(isOwn ? record : { ...record, ...NO_IDS }), batch: record.batch }
}

export const goodsOfPhoto = goodsOf

/** What tells goods apart that the catalogue lacks. */
const NAMES = ['productName', 'colorName', 'specName', 'unitName'] as const

/** Whether a label's count belongs on this line. Boxes are not added to single pieces. */
export function isSameLot(line: MerchandiseItem, goods: MerchandiseItem) {
  if ((line.batch ?? '') !== (goods.batch ?? '')) return false
  if (!hasId(goods.skuId)) {
    return !hasId(line.skuId) && NAMES.every((name) => (line[name] ?? '') === (goods[name] ?? ''))
  }
  const isSameUnit = !hasId(goods.unitId) || sameValue(line.unitId, goods.unitId)
  return sameValue(line.skuId, goods.skuId) && isSameUnit
}
