/** Rolls by dye lot, and batch input, where one entry stands for several rolls of one length. */
import type { ClothRoll } from '@/api/types/document'
import { hasStockId, piecesOf, sameCount } from './roll'

/** Groups in order of first appearance. An absent value counts as an empty one. */
export function groupRolls<Roll>(rolls: readonly Roll[], fields: readonly (keyof Roll)[]) {
  const groups = new Map<string, Roll[]>()
  for (const roll of rolls) {
    const key = JSON.stringify(fields.map((field) => String(roll[field] ?? '')))
    const group = groups.get(key)
    if (group) group.push(roll)
    else groups.set(key, [roll])
  }
  return [...groups.values()]
}

function stockIdsOf(roll: ClothRoll) {
  if (roll.idList?.length) return roll.idList
  return hasStockId(roll) ? [{ stockCountId: roll.stockCountId, stockId: roll.stockId }] : []
}

/** Folds the rolls of one group. Entries that are folded already keep their pieces. */
export function foldRolls<Roll extends ClothRoll>(rolls: readonly Roll[]) {
  const entries: Roll[] = []
  for (const roll of rolls) {
    const entry = entries.find(({ count }) => sameCount(count, roll.count))
    if (entry) {
      entry.orderPieces = piecesOf(entry) + piecesOf(roll)
      entry.idList = [...stockIdsOf(entry), ...stockIdsOf(roll)]
    } else {
      entries.push({ ...roll, orderPieces: piecesOf(roll), idList: stockIdsOf(roll) })
    }
  }
  return entries
}

/** One record per roll. The stock rolls of an entry go to its first copies, the rest count as typed. */
export function unfoldRolls<Roll extends ClothRoll>(entries: readonly Roll[]) {
  return entries.flatMap((entry) => {
    const { orderPieces: _pieces, idList: _idList, ...single } = entry
    if (piecesOf(entry) <= 1) return [single as Roll]

    const { id: _id, stockCountId: _stockCountId, stockId: _stockId, ...copy } = single
    const stockIds = stockIdsOf(entry)
    return Array.from(
      { length: piecesOf(entry) },
      (_, at) => ({ ...copy, ...stockIds[at] }) as Roll,
    )
  })
}
