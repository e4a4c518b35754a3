/** Bought general merchandise: its purchase price, its stock, and how codes come onto the line. */
import type { MerchandiseItem } from '@/api/types/document'
import type { PurchaseItem } from '@/api/types/purchase'
import { hasId, sameValue, type Id } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { usePage } from '@/platform/navigation'
import { goodsOfBarcode, goodsOfLabel, type LabelRecord } from '../lines/merchandise/codes'
import { useSkuPrice } from '../lines/merchandise/skuPrice'
import { useSkuStock } from '../lines/merchandise/skuStock'
import { useGoods } from '../lines/merchandise/useGoods'
import { useIntake } from '../lines/merchandise/useIntake'
import type { Quantity } from '../lines/merchandise/useQuantity'
import type { LineEditor } from '../lines/useLineEditor'
import { buyingRules } from './line'

export type BoughtGoodsLine = PurchaseItem & MerchandiseItem

export function useBoughtGoods(
  editor: LineEditor<BoughtGoodsLine>,
  { quantity, warehouseId }: { quantity: Quantity; warehouseId?: Id },
) {
  const { line } = editor
  const page = usePage()
  const getstockObj = useSkuStock(line, () => warehouseId)
  const goods = useGoods(editor, {
    ...buyingRules(line),
    getSkuPrice: useSkuPrice(line, { priceOf: (row) => row.purchasePrice }),
    getstockObj,
  })

  /** Before other goods come onto the line: the supplier's number belongs to the product. */
  function leaveProduct(next: MerchandiseItem) {
    if (!sameValue(next.productId, line.value.productId)) line.value.supplierProductNumber = ''
  }

  function onBarcode(next: MerchandiseItem) {
    leaveProduct(next)
    Object.assign(line.value, { unitPrice: '', ...quantity.noPieces() })
  }

  /** A label names goods only: the count and the batch that are printed on it are not taken. */
  async function onLabel(record: LabelRecord) {
    const next = goodsOfLabel({ ...record, batch: record.knownBatch ?? '' })
    const { skuId, batch } = line.value
    if (!next || (sameValue(next.skuId, skuId) && next.batch === (batch ?? ''))) return
    leaveProduct(next)
    goods.fill({ ...next, barCode: '' })
    if (hasId(next.skuId)) await goods.identify()
  }

  /** A label that the document has scanned counts as its barcode, in the stock unit. */
  async function startOnLabel(record: LabelRecord) {
    const isOwn = hasId(record.id) && hasId(goodsOfLabel(record)?.skuId)
    const next = goodsOfBarcode(isOwn ? record : { ...record, id: undefined })
    if (!next) return
    goods.fill({ ...next, colorName: record.colorName ?? '' })
    if (isOwn) await goods.identify()
  }

  const intake = useIntake(editor, { goods, quantity, onBarcode, onLabel })

  /** For the editor's `ready`. */
  function prefill() {
    const label = !editor.wasOpened && !page.query.bar && page.json<LabelRecord>('bar2')
    if (label) holdSave(startOnLabel(label))
    else intake.prefill()
  }

  return { goods, intake: { ...intake, prefill }, getstockObj }
}
