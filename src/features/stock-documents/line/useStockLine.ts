/*
 * Sets up the textile line editor from a `LineKind`, which tells an entry with typed rolls from a
 * stock out with rolls taken from stock. The line's rolls are loaded into a sheet, whose tally is
 * remembered as `opened`. The totals compare the current tally with it to choose between the
 * stored quantity and the one counted from the rolls. `finish` puts totals and rolls back on the
 * line.
 */
import { computed } from 'vue'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { openWarehousePicker, warehousePicker } from '@/common/contracts/warehouses'
import { rightsOf } from '@/common/rights'
import { emptyFields } from '@/documents/fields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { lineAmount } from '@/documents/lines/pricing'
import { plainTotals } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { fromHeaderWarehouse, useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useSkuCost } from '@/documents/lines/skuCost'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { offer } from '@/platform/navigation'
import { asBooked } from '../document/textileLines'
import type { LineKind } from './lineKinds'

// prettier-ignore
const NO_GOODS = emptyFields([
  'productId', 'productName', 'productNumber', 'skuId', 'colorId', 'colorName', 'colorNo',
  'unitId', 'unitName', 'picture', 'attachId', 'warehouseId', 'warehouseName',
])

export function useStockLine(kind: LineKind) {
  const { fromStock, priceRights } = kind
  const types = useProductTypes()
  const editor = useLineEditor<StockDocumentItem>({
    blank: () => ({ ...NO_GOODS, ...kind.blank, sku: {} }),
    load: types.load,
    // Runs once the line is there. The default product type is written only to a new line, as an
    // opened one brings its own. `opened` must be taken after the sheet is loaded; taken earlier,
    // it would make the loaded rolls look like a change and replace the stored quantity.
    ready() {
      if (!editor.wasOpened) write(types.defaultType())
      const rolls = line.value.cloth ?? []
      sheet.load(fromStock ? rolls : rolls.map(asBooked))
      opened = tally.value
    },
    finish,
  })
  const { line, write } = editor

  /** Returned goods can come with a deduction, which stays with them. */
  const keepsNegative = !fromStock && line.value.cloth?.some((roll) => toNumber(roll.count) < 0)
  // `kind.sheet` is spread after the default `follow`, so a kind with its own `follow` replaces
  // it, as the stock out does to keep `outCount` in step.
  const sheet = useRollSheet({
    follow: ({ count }) => ({ enterCount: count }),
    ...kind.sheet,
    mustFromStock: () => fromStock,
    keepsNegative,
  })
  // With a deduction `filled` is replaced by the plain sum, so that the comparison with `opened`
  // and the totals both count the negative roll: 30 and -2 make 28.
  const tally = computed(() => {
    const rolls = sheet.tally.value
    return keepsNegative ? { ...rolls, filled: rolls.sum } : rolls
  })
  let opened = tally.value

  /**
   * An order can book goods without rolls, or take rolls out at another length than the paid one. The
   * quantity of such a line stands until its rolls change.
   */
  const totals = computed(() => {
    // Both quantity and pieces are compared. A line of 100 booked without rolls shows 100 while
    // the sheet is empty, and is counted from the rolls as soon as one is filled. Undoing that
    // change brings the 100 back.
    const { places } = editor
    const { filled, pieces } = tally.value
    if (!filled.eq(opened.filled) || !pieces.eq(opened.pieces)) {
      return plainTotals(tally.value, line.value, places.value)
    }
    const { totalCount, totalPieces, unitPrice } = line.value
    return {
      totalCount: toNumber(totalCount),
      totalPieces: toNumber(totalPieces),
      totalPrice: lineAmount({ totalCount, unitPrice }, places.value.amount),
    }
  })

  const stockRolls = useStockRolls(editor, sheet, {
    request: () => fromHeaderWarehouse(editor.owner),
    // An amount typed earlier would be saved in place of the one just chosen.
    adopt: ({ enterCount: _typed, ...roll }) => roll,
  })

  const identity = useLineIdentity(editor, {
    types,
    keepsEmptied: kind.keepsEmptiedColor,
    keepsPicture: kind.keepsPicture,
    keepsPrice: !priceRights,
    // Rolls from stock belong to the goods they were picked for, so other goods drop them. An
    // entry's typed rolls stay.
    onChange: () => fromStock && stockRolls.drop(),
    onSku: priceRights && useSkuCost(line),
  })

  offer(warehousePicker, {
    selectWarehouse: ({ id, name }) => write({ warehouseId: id, warehouseName: name }),
  })

  /** An entry's line is saved whole, so the product record that the lookup left must not stay on it. */
  function finish({ productObj: _product, ...edited }: StockDocumentItem): StockDocumentItem {
    // The amount is taken out of the totals because a kind without `priceRights` must not have one
    // written to its line.
    if (editor.readonly) return edited
    const { totalPrice, ...quantities } = totals.value
    return {
      ...edited,
      ...quantities,
      ...(priceRights && { totalPrice }),
      cloth: sheet.filledRolls(),
      vatList: sheet.vatList(),
      showBase: false,
    }
  }

  return {
    editor,
    identity,
    sheet,
    totals,
    showsPrice: computed(() => Boolean(priceRights && rightsOf(priceRights)('shortEdit'))),
    takeFromStock: stockRolls.open,
    chooseWarehouse: () => openWarehousePicker(editor.query.warehouseId),
  }
}
