/** Rolls by dye lot, and batch input, where one entry stands for several rolls of one length. */
import type { ClothRoll } from '@/api/types/document'
import { groupBy } from '@/common/operationUtils'
import { pick, sameValue } from '@/common/values'
import { hasStockId, piecesOf, sameCount } from './roll'

/** Groups in order of first appearance. An absent value counts as an empty one. */
export const groupRolls = <Roll>(
  rolls: readonly Roll[],
  fields: readonly (keyof Roll)[],
): Roll[][] => groupBy(rolls, (roll) => fields.map((field) => String(roll[field] ?? '')))

const STOCK_IDS = ['stockCountId', 'stockId'] as const

/** What a roll brings from stock, and so does not share with the others of its length. */
// prettier-ignore
const STOCK_FIELDS = [
  ...STOCK_IDS, 'batch', 'colorDiff', 'outCount', 'isSplit', 'coefficient', 'unitPrice', 'unitName',
  'warehouseId', 'warehouseName', 'remark',
] as const

function stockRollsOf(roll: ClothRoll): ClothRoll[] {
  if (roll.idList?.length) return roll.idList
  return hasStockId(roll) ? [pick(roll, STOCK_FIELDS)] : []
}

function without<Roll extends ClothRoll>(roll: Roll, fields: readonly (keyof ClothRoll)[]) {
  const rest = { ...roll }
  for (const field of fields) delete rest[field]
  return rest
}

/**
 * Folds the rolls of one group. Entries that are folded already keep their pieces. With `remarkOf`,
 * rolls of one length but different remarks stay apart.
 */
export function foldRolls<Roll extends ClothRoll>(
  rolls: readonly Roll[],
  remarkOf: (roll: Roll) => unknown = () => '',
) {
  const entries: Roll[] = []
  for (const roll of rolls) {
    const entry = entries.find(
      (one) => sameCount(one.count, roll.count) && `${remarkOf(one)}` === `${remarkOf(roll)}`,
    )
    if (entry) {
      entry.orderPieces = piecesOf(entry) + piecesOf(roll)
      entry.idList = [...stockRollsOf(entry), ...stockRollsOf(roll)]
    } else {
      entries.push({ ...roll, orderPieces: piecesOf(roll), idList: stockRollsOf(roll) })
    }
  }
  return entries
}

/** For rolls that can each have a remark. Of a roll from stock, `initCount` is first its own length. */
export const foldByRemark = <Roll extends ClothRoll>(rolls: readonly Roll[]) =>
  foldRolls(rolls, ({ initCount, outCount }) =>
    sameValue(initCount, outCount) ? '' : (initCount ?? ''),
  )

/**
 * One record per roll. The stock rolls of an entry go to its first copies, with what they brought from
 * there; the rest count as typed.
 */
export function unfoldRolls<Roll extends ClothRoll>(entries: readonly Roll[]) {
  return entries.flatMap((entry) => {
    const single = without(entry, ['orderPieces', 'idList'])
    if (piecesOf(entry) <= 1) return [single]

    const shared = without(single, ['id', ...STOCK_FIELDS])
    // The length that a roll had in stock is no remark on the typed ones.
    const isOwnLength = sameValue(entry.initCount, entry.outCount)
    const typed = hasStockId(entry)
      ? without(shared, isOwnLength ? ['initCount'] : [])
      : without(single, ['id', ...STOCK_IDS])
    const stockRolls = stockRollsOf(entry)
    return Array.from({ length: piecesOf(entry) }, (_, at): Roll => {
      const own = stockRolls[at]
      return own ? { ...shared, ...own } : { ...typed }
    })
  })
}
