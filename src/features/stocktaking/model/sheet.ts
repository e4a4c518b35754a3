/** The server keeps an item for each batch and dye vat; the sheet shows a line for each SKU and warehouse. */
import type { CountItem, CountLine, CountRoll } from '@/api/stockTaking'
import { round, subtract, sumBy } from '@/common/decimal'
import { hasId, type Numeric } from '@/common/values'
import { groupRolls } from '@/documents/lines/rolls/grouping'
import { isFilled } from '@/documents/lines/rolls/roll'

/** What the figures of a line are kept to, whatever the company's decimals. */
export const LINE_PLACES = 4

export const differenceOf = (counted: Numeric, book: Numeric, places = LINE_PLACES) =>
  round(subtract(counted, book), places)

export const lengthOf = (rolls: readonly CountRoll[]) =>
  round(
    sumBy(rolls, (roll) => roll.count),
    LINE_PLACES,
  )

/** Typed goods have no SKU. Their names keep them apart, since an edited line renames its entries. */
function placeOf(item: CountItem) {
  const goods = hasId(item.skuId) ? [String(item.skuId)] : [item.productName, item.colorName]
  return { item, goods: JSON.stringify(goods), warehouseId: item.warehouseId }
}

export function gatherLines(items: readonly CountItem[]): CountLine[] {
  return groupRolls(items.map(placeOf), ['goods', 'warehouseId']).map((alike) => {
    const entries = alike.map(({ item }) => item)
    const book = entries.flatMap((entry) => entry.clothObj ?? [])
    const counted = entries.flatMap((entry) => entry.realClothObj ?? [])
    const [totalCount, realCount] = [lengthOf(book), lengthOf(counted)]
    return {
      ...entries[0],
      list: entries.map((entry) => ({
        ...entry,
        warehouseName: entry.warehousePName || entry.warehouseName,
      })),
      totalCount,
      totalPieces: book.length,
      realCount,
      // A roll of 0 only says that nothing was found.
      realPieces: counted.filter(isFilled).length,
      totalDiffNum: differenceOf(realCount, totalCount),
    }
  })
}

/**
 * The server takes the lines last first, and on each entry the book figures and the difference of
 * its whole line. Only what was counted is the entry's own.
 */
export function spreadLines(lines: readonly CountLine[]): CountItem[] {
  const entries = lines.toReversed().flatMap(({ list, ...line }) =>
    (list ?? []).map((entry) => ({
      ...entry,
      remark: line.remark,
      totalCount: line.totalCount,
      totalPieces: line.totalPieces,
      totalDiffNum: line.totalDiffNum,
      realCount: lengthOf(entry.realClothObj ?? []),
      realPieces: entry.realClothObj?.length ?? 0,
    })),
  )
  return [...entries, ...lines.filter(({ list }) => !list?.length)]
}

export type SheetTotals = Record<
  'totalCount' | 'realCount' | 'realPieces' | 'totalDiffNum' | 'totalDiffPieces',
  number
>

export function sheetTotals(lines: readonly CountLine[], places: number): SheetTotals {
  const sum = (field: keyof SheetTotals) => sumBy(lines, (line) => line[field])
  return {
    totalCount: round(sum('totalCount'), places),
    realCount: round(sum('realCount'), places),
    realPieces: sum('realPieces'),
    // As exact as on the lines, so that a small difference is not rounded away.
    totalDiffNum: sum('totalDiffNum'),
    totalDiffPieces: sum('totalDiffPieces'),
  }
}
