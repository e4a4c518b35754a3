/** The rolls of a line that also lists them by dye lot. */
import type { ClothRoll, OrderItem } from '@/api/types/document'
import type { RollGroup } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { groupRolls } from './grouping'
import { hasStockId } from './roll'
import { tallyRolls } from './totals'

interface ListedLine extends OrderItem {
  vatList?: RollGroup[]
}

export const withRolls = <Line extends ListedLine>(line: Line, cloth: ClothRoll[]): Line => ({
  ...line,
  cloth,
  vatList: groupRolls(cloth, ['vat']).map((list) => ({ vat: list[0]?.vat ?? '', list })),
})

/** Rolls from stock lie in one warehouse, and leave the line when the document names another. */
export function withoutStockRolls<Line extends ListedLine>(line: Line): Line {
  if (!line.cloth?.some(hasStockId)) return line
  const typed = line.cloth.filter((roll) => !hasStockId(roll))
  const { sum, pieces } = tallyRolls(typed)
  return { ...withRolls(line, typed), totalCount: toNumber(sum), totalPieces: toNumber(pieces) }
}
