/** A report holds equal rolls as one row with `orderPieces`, and sends an entry for each. */
import type { ClothRoll } from '@/api/types/document'
import { hasStockId, piecesOf, sameCount, withoutEmpty } from '@/documents/lines/rolls/roll'

/** A roll joins only the first row of its stock roll; typed rolls count as one stock roll. */
export function foldReportRolls(rolls: readonly ClothRoll[]) {
  const rows: ClothRoll[] = []
  const firstRows = new Map<string, ClothRoll>()
  for (const roll of rolls) {
    const origin = hasStockId(roll) ? String(roll.stockCountId) : ''
    const first = firstRows.get(origin)
    if (first && sameCount(first.count, roll.count)) {
      first.orderPieces = piecesOf(first) + 1
      continue
    }
    const row = { ...roll, orderPieces: 1 }
    rows.push(row)
    if (!first) firstRows.set(origin, row)
  }
  return rows
}

const repeated = (row: ClothRoll) =>
  Array.from({ length: Math.max(piecesOf(row), 1) }, () => ({ ...row }))

/** Every copy keeps the row's `orderPieces`: the server counts entries and does not multiply. */
export const unfoldReportRolls = (rows: readonly ClothRoll[] = []) =>
  withoutEmpty(rows).flatMap(repeated)

export const clothText = (rows: readonly ClothRoll[] = []) =>
  rows
    .flatMap(repeated)
    .map(({ count }) => count)
    .join('、')
