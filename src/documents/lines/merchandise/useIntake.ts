/** Goods that come onto the line from outside: scanner, barcode field, photo, or the opening query. */
import type { RecognisedProduct } from '@/api/ai'
import type { MerchandiseItem } from '@/api/types/document'
import type { BarcodeLookup } from '@/api/types/product'
import { createTurns, useWriteGuard } from '@/common/async'
import { askForScan } from '@/common/permissions'
import { hasId } from '@/common/values'
import { holdSave, settleTypeAheads } from '@/components/typeAhead/pendingWork'
import { withLoading } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import type { LineEditor } from '../useLineEditor'
import {
  goodsOfBarcode,
  goodsOfLabel,
  goodsOfPhoto,
  isSameLot,
  lookUpBarcode,
  lookUpCode,
  type LabelRecord,
} from './codes'
import { readProductPhoto } from './photos'
import type { Goods } from './useGoods'
import type { Quantity } from './useQuantity'

interface IntakeRules<Line> {
  goods: Goods
  quantity: Quantity
  /** What the next line takes over when a label of other goods hands the present one back. */
  carryOver?: (line: Line) => Partial<Line>
  /** In the place of the rule that scanned labels add up, line after line. */
  onLabel?: (record: LabelRecord) => unknown
  /** Every scanned text is a plain barcode. */
  noLabels?: boolean
  /** Runs before the goods of a plain barcode are put on the line. */
  onBarcode?: (goods: MerchandiseItem) => void
}

export function useIntake<Line extends MerchandiseItem>(
  editor: LineEditor<Line>,
  { goods, quantity, carryOver, onLabel, noLabels, onBarcode }: IntakeRules<Line>,
) {
  const { line } = editor
  const page = usePage()
  const lookups = createTurns()
  const { guard } = useWriteGuard()
  /** A code that is only visited must not bring back its goods, unit and price. */
  let isCodeTyped = false

  async function barDispose(record: BarcodeLookup) {
    isCodeTyped = false
    const fields = goodsOfBarcode(record)
    if (!fields) return
    onBarcode?.(fields)
    goods.fill(fields)
    if (hasId(record.id)) await goods.identify()
  }

  async function startOnLabel(record: LabelRecord, barCode = '') {
    const fields = goodsOfLabel(record)
    if (!fields) return
    goods.fill({ ...fields, barCode })
    quantity.setCount(record.count)
    if (hasId(fields.skuId)) await goods.identify()
  }

  /** Scans of one label grow the line; another label hands it back and starts the next. */
  async function barDispose2(record: LabelRecord) {
    const fields = goodsOfLabel(record)
    if (!fields) return
    if (isSameLot(line.value, fields)) return quantity.addCount(record.count)
    const { productName, productNumber } = line.value
    if ((productName || productNumber) && quantity.entered.value.gt(0)) {
      if (!editor.handBack()) return
      editor.startNext(carryOver?.(line.value))
    }
    const started = startOnLabel(record)
    if (!quantity.switchCloth) quantity.changeTotalCount()
    await started
  }

  async function takeProduct(product: RecognisedProduct) {
    if (!product.productName) return
    goods.fill(goodsOfPhoto(product))
    if (product.count) {
      quantity.setCount(product.count)
      quantity.changeTotalCount()
    }
    const { productId, colorId, specId, skuId } = product
    // Goods that come in colours only, or in specs only, are known by their SKU.
    if (hasId(skuId) || [productId, colorId, specId].every(hasId)) await goods.identify()
  }

  async function takeCode(text: string) {
    const scanned = await lookUpCode(text, noLabels)
    await ('bar' in scanned ? barDispose(scanned.bar) : (onLabel ?? barDispose2)(scanned.bar2))
  }

  const goodsName = () => line.value.productName || line.value.productNumber

  async function takeTypedCode(barCode: string) {
    const isLatest = lookups.take()
    const former = goodsName()
    const record = await lookUpBarcode(barCode)
    // Another code or goods that were entered meanwhile are newer.
    const isCurrent = isLatest() && line.value.barCode === barCode && goodsName() === former
    if (isCurrent) await barDispose(record)
  }

  return {
    showForm: editor.showForm,

    scanCode: guard(async () => {
      const text = await askForScan()
      if (!text) return
      // The line may be handed back, so its price has to have arrived. What is entered or confirmed
      // meanwhile would be meant for the scanned goods.
      await withLoading('加载中...', settleTypeAheads)
      holdSave(takeCode(text))
    }),

    takePhoto: guard(async () => {
      const product = await readProductPhoto()
      if (product) holdSave(takeProduct(product))
    }),

    typebarCode(barCode: string) {
      line.value.barCode = barCode.trim()
      isCodeTyped = true
    },

    blurbarCode() {
      if (isCodeTyped && line.value.barCode) holdSave(takeTypedCode(line.value.barCode))
    },

    /** For the editor's `ready`: takes what the document has scanned or photographed. */
    prefill() {
      if (editor.wasOpened) return
      const bar = page.json<BarcodeLookup>('bar')
      const label = page.json<LabelRecord>('bar2')
      const product = page.json<RecognisedProduct>('productPhoto')
      if (bar) holdSave(barDispose(bar))
      else if (label) holdSave(onLabel ? onLabel(label) : startOnLabel(label, label.barCode))
      else if (product) holdSave(takeProduct(product))
    },
  }
}

export type Intake = ReturnType<typeof useIntake>
