import type { ConvertibleLine } from '@/api/types/pre-order'
import { dec, subtract } from '@/common/decimal'
import { isBlank, isOn, type Numeric } from '@/common/values'

export interface TransferLine extends ConvertibleLine {
  selected: boolean
  /** Converted so far, into the kind of document that is being made. */
  converted: Numeric
  /** What remains. */
  enableCount: number
  enablePieces: number
  /** As the fields hold them: typed text, or a number once capped. */
  count: Numeric
  pieces: Numeric
}

export const toTransferLine = (line: ConvertibleLine, converted: Numeric): TransferLine => ({
  ...line,
  selected: false,
  converted,
  enableCount: subtract(line.totalCount, converted),
  enablePieces: subtract(line.totalPieces, line.alreadyPieces),
  count: '',
  pieces: '',
})

export const exceeds = (typed: Numeric, remaining: number) =>
  !isBlank(typed) && dec(typed).gt(remaining)

/** Why the ticked lines cannot be converted. Only picking notes ever have pieces. */
export function transferProblem(ticked: readonly TransferLine[]) {
  if (ticked.some((line) => !isOn(line.count) && !isOn(line.pieces))) return '请填写已选的转单数量'
  return ticked.length === 0 ? '请选择并填写转单数量' : undefined
}
