/** The dye-vat entries of a textile line: their rolls as groups of one length, and back. */
import type { CountGroup, CountItem, CountLine, CountRoll } from '@/api/stockTaking'
import { round, toNumber } from '@/common/decimal'
import { groupBy } from '@/common/operationUtils'
import { hasId, pick } from '@/common/values'
import { isFilled, piecesOf } from '@/documents/lines/rolls/roll'
import { tallyRolls } from '@/documents/lines/rolls/totals'
import { differenceOf, lengthOf, LINE_PLACES } from './sheet'

const ADDED_ROLL: CountRoll = { clothNum: 0, diffNum: 0, netWeight: '', stockCountId: '' }
/** Tells the server that an entry was counted and nothing was found. */
const NOTHING_FOUND: CountRoll = { count: 0, diffNum: 0, stockCountId: '' }

export function emptyGroup(orderPieces: CountGroup['orderPieces']): CountGroup {
  const roll = { ...ADDED_ROLL, count: '' }
  return { ...roll, orderPieces, piecesShow: true, list: [roll] }
}

export const foldCounts = (rolls?: readonly CountRoll[] | null): CountGroup[] =>
  groupBy(rolls ?? [], (roll) => toNumber(roll.count)).map((list) => ({
    ...pick(list[0], ['count', 'clothNum', 'diffNum', 'netWeight', 'stockCountId']),
    orderPieces: list.length,
    piecesShow: true,
    list,
  }))

/** A group's rolls keep their `stockCountId` as far as its pieces reach; further ones are new. */
export const unfoldCounts = (groups: readonly CountGroup[]): CountRoll[] =>
  groups.filter(isFilled).flatMap((group) =>
    Array.from({ length: piecesOf(group) }, (_, at) => ({
      ...(group.list[at] ?? ADDED_ROLL),
      count: toNumber(group.count),
    })),
  )

/** Whether the entry stands for stock of the line's SKU, as opposed to a count added by hand. */
export const isFromBooks = (entry: CountItem) =>
  hasId(entry.stockId) || Boolean(entry.clothObj?.length)

export interface CountedEntry {
  entry: CountItem
  /** None while nobody has counted the entry. */
  groups: CountGroup[]
}

const lengthsOf = (groups: readonly CountGroup[]) =>
  unfoldCounts(groups)
    .map(({ count }) => count)
    .join()

/** Whether somebody counted other rolls than the books have. */
export const isRecounted = ({ entry, groups }: CountedEntry) =>
  groups.length > 0 && lengthsOf(groups) !== lengthsOf(foldCounts(entry.clothObj))

function countedFigures(groups: readonly CountGroup[]) {
  const { filled, pieces } = tallyRolls(groups)
  return { realCount: round(filled, LINE_PLACES), realPieces: toNumber(pieces) }
}

function finishEntry({ entry, groups }: CountedEntry, line: CountItem): CountItem {
  const countList = foldCounts(entry.clothObj)
  const rolls = unfoldCounts(groups)
  // What was added by hand is wherever the line is.
  const place = isFromBooks(entry) && hasId(entry.warehouseId) ? entry : line
  return {
    ...entry,
    ...line,
    ...countedFigures(groups),
    id: entry.id ?? '',
    stockId: entry.stockId ?? '',
    batch: entry.batch,
    vat: entry.vat,
    colorScale: entry.colorScale,
    realCloth: entry.realCloth,
    warehouseId: place.warehouseId,
    warehouseName: place.warehouseName,
    countList,
    realCountList: groups,
    clothObj: unfoldCounts(countList),
    realClothObj: rolls.length === 0 && groups.length > 0 ? [{ ...NOTHING_FOUND }] : rolls,
  }
}

/**
 * The line as the sheet gets it, with the figures that it will have once it is stored. An entry with
 * neither book rolls nor a count is left out.
 */
export function finishLine(line: CountItem, entries: CountedEntry[]): CountLine {
  const book = entries.flatMap(({ entry }) => entry.clothObj ?? [])
  const counted = countedFigures(entries.flatMap(({ groups }) => groups))
  const totalCount = lengthOf(book)
  const finished: CountItem = {
    ...line,
    ...counted,
    totalCount,
    totalPieces: book.length,
    totalDiffNum: differenceOf(counted.realCount, totalCount),
    showBase: false,
  }
  const kept = entries.filter(({ entry, groups }) => groups.length > 0 || entry.clothObj?.length)
  return { ...finished, list: kept.map((each) => finishEntry(each, finished)) }
}
