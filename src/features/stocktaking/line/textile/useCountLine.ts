/*
 * Counts a textile line by dye-vat entries, each with a roll sheet of its own. Rows from the books
 * become entries, the totals are summed from their sheets, and `finish` turns the entries back
 * into the line's `list`. The entries live beside the line and not in it, so `ready` has to fill
 * them when the line opens, and a change of goods has to clear them separately.
 */
import { computed, shallowRef } from 'vue'
import type { CountItem, CountLine } from '@/api/stockTaking'
import { round, sumBy } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { hasId } from '@/common/values'
import { emptyFields } from '@/documents/fields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { finishLine, foldCounts, isFromBooks, isRecounted } from '../../model/entries'
import { differenceOf } from '../../model/sheet'
import { useBookStock } from '../useBookStock'
import { addedEntry, vatEntry, type VatEntry } from './vatEntry'

// prettier-ignore
const BLANK = emptyFields([
  'id', 'stockId', 'inventorySheetId', 'productId', 'productName', 'productNumber', 'skuId',
  'colorId', 'colorName', 'colorNo', 'unitId', 'unitName', 'warehouseId', 'warehouseName',
  'unitPrice', 'picture', 'attachId', 'remark', 'totalCount', 'totalPieces',
])

function placeProblem({ colorName, warehouseId }: CountLine) {
  if (!colorName) return `请选择${jargon('colorName')}`
  return hasId(warehouseId) ? undefined : '请选择仓库'
}

export function useCountLine() {
  const types = useProductTypes()
  const entries = shallowRef<VatEntry[]>([])
  const editor = useLineEditor<CountLine>({
    blank: () => ({ ...BLANK, sku: {} }),
    load: types.load,
    ready,
    problem: (edited): string | undefined => identityProblem(edited) ?? placeProblem(edited),
    finish,
  })
  const { line, write, places } = editor

  // Summed over the sheets as they stand. Entries of 5 and 2.5 against 10 in the books give a
  // count of 7.5 and a difference of -2.5.
  const totals = computed(() => {
    const tallies = entries.value.map(({ sheet }) => sheet.tally.value)
    const length = sumBy(tallies, (tally) => tally.filled)
    return {
      realCount: round(length, places.value.count),
      realPieces: sumBy(tallies, (tally) => tally.pieces),
      totalDiffNum: differenceOf(length, line.value.totalCount, places.value.count),
    }
  })

  const books = useBookStock(editor, {
    variant: 'url',
    by: ['productId', 'colorId', 'warehouseId'],
    take: takeBooks,
    // Compares rolls and not sums: two rolls of 5 in place of one of 10 count as a recount. An
    // entry that nobody has counted has no groups and is passed over.
    isRecounted: () => entries.value.some((entry) => isRecounted(entry.counted())),
  })

  const price = usePrice(editor, 'purchase')
  const identity = useLineIdentity(editor, {
    types,
    keepsEmptied: true,
    rereadsSku: true,
    onGoods: forgetBooks,
    onSku: () => Promise.all([price.skuFound(), books.readBooks()]),
  })

  function ready() {
    const { productType, productType$, list = [] } = line.value
    if (!editor.wasOpened) write(types.defaultType())
    else write({ productTypeName: types.find(productType)?.name ?? productType$ })
    // The arrow function matters: passed directly, `vatEntry` would get the index from `map` as
    // its `groups`.
    entries.value = list.map((entry) => vatEntry(entry))
  }

  /** The count starts equal to the books. A row's `id` is the stock's, not that of a sheet's item. */
  function takeBooks(rows: CountItem[], keepsCount: boolean) {
    // Keeping the count also keeps the former `totalCount` and entries; the new rows are dropped.
    if (keepsCount) return
    write({ totalCount: sumBy(rows, (row) => row.totalCount) })
    // The book rolls are passed as the groups, in place of the default `realClothObj`. Rolls of 5,
    // 5 and 3 open as a group of 5 with two pieces and one of 3 with one piece.
    entries.value = rows.map((row) => vatEntry({ ...row, id: '' }, foldCounts(row.clothObj)))
    if (rows.length === 0) addEntry()
  }

  function addEntry() {
    // A new array is needed, because a `shallowRef` does not notice a push.
    entries.value = [...entries.value, addedEntry()]
  }

  function forgetBooks({ field }: IdentityChange) {
    // Cancels a reading on its way first, so that a late answer cannot bring back entries of the
    // former goods.
    books.forget()
    // Entries added by hand stay for the new goods. Those with a `stockId` or book rolls belong to
    // the former ones and go.
    entries.value = entries.value.filter(({ entry }) => !isFromBooks(entry))
    // A line from the sheet also has the fields of its first entry.
    write({ stockId: '', clothObj: [], realClothObj: [] })
    if (field === 'product') write({ unitPrice: '' })
  }

  // The old `list` is taken out because `finishLine` copies the line's fields into each entry,
  // which would nest the whole list in every one of them.
  function finish({ list: _list, productObj: _product, ...edited }: CountLine): CountLine {
    const counted = entries.value.map((entry) => entry.counted())
    return finishLine({ ...edited, productType$: edited.productTypeName }, counted)
  }

  return {
    editor,
    identity,
    entries,
    totals,
    tree: books.tree,
    addEntry,
    chooseWarehouse: books.chooseWarehouse,
  }
}
