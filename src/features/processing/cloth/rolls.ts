/** The rules of the rolls that go in, and of those that have been rolled up. */
import type { ClothRoll } from '@/api/types/document'
import type { ProcessingSkuItem } from '@/api/types/processing'
import { round, subtract, toNumber } from '@/common/decimal'
import { joined } from '@/common/texts'
import { isOn, type Numeric } from '@/common/values'
import { piecesColumn, countColumn } from '@/documents/lines/rolls/columns'
import { foldRolls, groupRolls, unfoldRolls } from '@/documents/lines/rolls/grouping'
import { hasStockId, holdsStock, isFilled } from '@/documents/lines/rolls/roll'
import { tallyRolls, type RollTally } from '@/documents/lines/rolls/totals'

export const rollColumns = (batchInput: boolean) =>
  batchInput ? [countColumn, { ...piecesColumn, label: '匹数' }] : [countColumn]

function merge(rolls: ClothRoll[], kindOf: (roll: ClothRoll) => boolean) {
  const keyed = rolls.map((roll) => {
    const count = isFilled(roll) ? toNumber(roll.count) : roll.count
    return { roll: { ...roll, count }, vat: roll.vat, count, kind: kindOf(roll) }
  })
  const groups = groupRolls(keyed, ['vat', 'count', 'kind'])
  return groups.flatMap((group) => foldRolls(group.map(({ roll }) => roll)))
}

/** One row for each dye lot and length. Parts of stock rolls stay apart from whole ones. */
export const mergeRolls = (rolls: ClothRoll[]) => merge(rolls, (roll) => isOn(roll.isSplit))

/** As the batch switch merges: by dye lot and length alone. */
export const mergeByLength = (rolls: ClothRoll[]) => merge(rolls, () => false)

/** The filled rows without their rolls from stock. A batch row of typed rolls stays one row. */
export const typedRows = (rows: ClothRoll[]) =>
  rows
    .filter(isFilled)
    .flatMap((row) =>
      holdsStock(row) ? mergeRolls(unfoldRolls([row]).filter((roll) => !hasStockId(roll))) : row,
    )

export const totalsOfTally = ({ filled, pieces }: RollTally) => ({
  totalCount: toNumber(filled),
  totalPieces: toNumber(pieces),
})

export function rollUpFields(rollUpCloth: ClothRoll[]) {
  const { totalCount, totalPieces } = totalsOfTally(tallyRolls(rollUpCloth))
  return { rollUpCloth, rollUpCount: totalCount, rollUpPieces: totalPieces }
}

export const amountText = (
  totals: { totalCount?: Numeric; totalPieces?: Numeric },
  unitName?: string,
) => joined(totals.totalCount || 0, unitName, '/', totals.totalPieces || 0, '匹')

export const rollUpText = (line: ProcessingSkuItem) =>
  amountText(totalsOfTally(tallyRolls(line.rollUpCloth ?? [])), line.unitName)

function contrast(rolled: number, ordered: Numeric, suffix: string) {
  const difference = subtract(rolled, ordered)
  const reached = difference >= 0
  return { reached, text: `${reached ? '多' : '少'}${round(Math.abs(difference), 2)}${suffix}` }
}

/** The rolled-up quantity and pieces against the ordered ones. The two texts read as one. */
export function compareRollUp(tally: RollTally, line: ProcessingSkuItem) {
  const { totalCount, totalPieces } = totalsOfTally(tally)
  return [
    contrast(totalCount, line.totalCount, joined(line.unitName, '/')),
    contrast(totalPieces, line.totalPieces, '匹'),
  ]
}
