import type { DeclarationItem } from '@/api/types/declaration'
import { add, sumBy } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { sameValue, type Id, type Numeric } from '@/common/values'
import { goodsProblem } from '@/documents/lines/booking/rules'

export function lineProblem(line: DeclarationItem) {
  const isEmpty = add(line.totalCount, line.totalPieces) === 0
  return goodsProblem(line) ?? (isEmpty ? `请输入数量或${jargon('xima-pishu')}` : undefined)
}

/** The percentages of all lines, simply added, once the line `id` has the new `ratio`. */
export const totalCommission = (lines: readonly DeclarationItem[], id: Id, ratio: Numeric) =>
  lines.length === 1
    ? ratio
    : sumBy(lines, (line) => (sameValue(line.id, id) ? ratio : line.commissionPrice))
