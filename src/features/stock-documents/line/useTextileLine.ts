/*
 * Sets up the textile line editor for an entry or a stock out, with the line itself holding the
 * quantity and pieces. The sheet calls `recount` when its quantities change, which writes the new
 * sums to the line, and `totals` only reads them from there and adds the amount. A stored quantity
 * therefore stands until the rolls change. `finish` merges totals and rolls into the line that is
 * handed back.
 */
import { computed } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { round, toNumber } from '@/common/decimal'
import { openWarehousePicker, warehousePicker } from '@/common/contracts/warehouses'
import { rightsOf } from '@/common/rights'
import { emptyFields } from '@/documents/fields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount } from '@/documents/lines/pricing'
import { enterWhatCounts, holdsStock } from '@/documents/lines/rolls/roll'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { fromHeaderWarehouse, useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { offer } from '@/platform/navigation'
import { asBooked, type TextileLineKind } from '../editions/textile'

// prettier-ignore
const NO_GOODS = emptyFields([
  'productId', 'productName', 'productNumber', 'skuId', 'colorId', 'colorName', 'colorNo',
  'unitId', 'unitName', 'picture', 'attachId', 'warehouseId', 'warehouseName',
])

export function useTextileLine(kind: TextileLineKind) {
  const { fromStock, priceRights } = kind
  const types = useProductTypes()
  /** What goes out is listed at its ordered length. */
  const turned = (rolls: ClothRoll[]) => (fromStock ? rolls : rolls.map(asBooked))
  const editor = useLineEditor<StockDocumentItem>({
    blank: () => ({ ...NO_GOODS, ...kind.blank, sku: {} }),
    load: types.load,
    // The sheet gets an entry's rolls through `turned`, and `finish` passes them through it again,
    // which restores the stored form. Leaving out either step would mix up the two lengths of a
    // roll.
    ready() {
      if (!editor.wasOpened) write(types.defaultType())
      sheet.load(turned(line.value.cloth ?? []))
    },
    finish,
  })
  const { line, write } = editor

  /** An order can come with one, which then lowers the line's quantity. */
  const hasDeduction = line.value.cloth?.some((roll) => toNumber(roll.count) < 0)
  // `hasDeduction` is read once from the line as it was opened, so the sheet and `recount` agree
  // on it for as long as the editor lives. A `follow` in `kind.sheet` takes the place of the
  // default one.
  const sheet = useRollSheet({
    follow: enterWhatCounts,
    ...kind.sheet,
    mustFromStock: () => fromStock,
    keepsNegative: hasDeduction,
    onQuantity: recount,
  })

  /** Only when the rolls change: an order can book goods without any. */
  function recount() {
    // For an entry stored with 89 in rolls of 49 and 40, typing 41 over the last one writes 90
    // here. With a deduction the sum is taken, so 30 and -3 give 27.
    const { sum, filled, pieces } = sheet.tally.value
    const totalCount = round(hasDeduction ? sum : filled, editor.places.value.count)
    write({ totalCount, totalPieces: toNumber(pieces) })
  }

  function dropStockRolls() {
    // Without rolls from stock there is nothing to drop, and a recount would overwrite the
    // quantity of a line booked without rolls with zero.
    if (!fromStock || !sheet.entries().some(holdsStock)) return
    stockRolls.drop()
    recount()
  }

  const totals = computed(() => {
    const { totalCount, totalPieces, unitPrice } = line.value
    return {
      totalCount: toNumber(totalCount),
      totalPieces: toNumber(totalPieces),
      totalPrice: lineAmount({ totalCount, unitPrice }, editor.places.value.amount),
    }
  })

  const stockRolls = useStockRolls(editor, sheet, {
    request: () => fromHeaderWarehouse(editor.owner),
    // An amount typed earlier would be saved in place of the one just chosen.
    adopt: ({ enterCount: _typed, ...roll }) => roll,
    onChosen: recount,
  })

  // The price is looked up for a found SKU only where the kind has `priceRights`. Other kinds show
  // no price, and their line's price is left as it is.
  const price = usePrice(editor, 'purchase')
  const identity = useLineIdentity(editor, {
    types,
    keepsEmptied: kind.keepsEmptiedColor,
    keepsPrice: !priceRights,
    onGoods: dropStockRolls,
    onSku: priceRights && price.skuFound,
  })

  offer(warehousePicker, {
    selectWarehouse: ({ id, name }) => write({ warehouseId: id, warehouseName: name }),
  })

  /** An entry's line is saved whole, so the product record that the lookup left must not stay on it. */
  function finish({ productObj: _product, ...edited }: StockDocumentItem): StockDocumentItem {
    // Even a read-only line goes back without `productObj`, which the parameter has already split
    // off. The dye lot groups hold rolls of their own, so their lists are turned like `cloth`.
    if (editor.readonly) return edited
    const { totalPrice, ...quantities } = totals.value
    return {
      ...edited,
      ...quantities,
      ...(priceRights && { totalPrice }),
      cloth: turned(sheet.filledRolls()),
      vatList: sheet.vatList().map((group) => ({ ...group, list: turned(group.list) })),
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
