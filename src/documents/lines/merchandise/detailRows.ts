/** A quantity told in detail rows: a `count` each, and with batch input how many pieces hold it. */
import type { Flag } from '@/api/types/common'
import type { ClothRoll, MerchandiseItem } from '@/api/types/document'
import { toNumber } from '@/common/decimal'
import { isOn, type Numeric } from '@/common/values'
import { foldRolls, unfoldRolls } from '../rolls/grouping'
import { piecesOf, withoutEmpty } from '../rolls/roll'
import { tallyRolls } from '../rolls/totals'

/** The two switches of a document, as fields of its form. */
export interface DetailMode {
  /** Quantities are entered as detail rows. */
  switchCloth?: boolean
  /** Equal rows are entered once, with their pieces. It needs `switchCloth`. */
  isBatchInput?: Flag
}

export const detailRow = (count: Numeric = ''): ClothRoll => ({ count, orderPieces: '' })

const mergeRows = (rows?: readonly ClothRoll[] | null): ClothRoll[] =>
  foldRolls(withoutEmpty(rows)).map(({ count, orderPieces }) => ({ count, orderPieces }))

/** One row per piece, which is also how the rows are sent. */
export const splitRows = (rows?: readonly ClothRoll[] | null): ClothRoll[] =>
  unfoldRolls(withoutEmpty(rows)).map(({ count }) => ({ count }))

/** The line's `num` and rows as this mode holds them. The quantity stays what it was. */
export function inDetailMode(line: Pick<MerchandiseItem, 'num' | 'cloth'>, mode: DetailMode) {
  const hasRows = withoutEmpty(line.cloth).length > 0
  // A line read from a photo has rows and no `num` yet.
  const num = hasRows && !toNumber(line.num) ? toNumber(tallyRolls(line.cloth).sum) : line.num
  if (!mode.switchCloth) return { num, cloth: [] }

  const batched = isOn(mode.isBatchInput)
  if (hasRows) return { num, cloth: (batched ? mergeRows : splitRows)(line.cloth) }
  return { num, cloth: [{ count: num ?? '', orderPieces: batched ? 1 : '' }] }
}

/** A stored document shows its rows whatever the device's switch says. */
export function detailModeOf(
  { isBatchInput, items }: { isBatchInput?: Flag; items?: Pick<MerchandiseItem, 'cloth'>[] },
  form: DetailMode,
) {
  const hasDetail = (items ?? []).some(({ cloth }) => (cloth?.length ?? 0) > 1)
  return {
    isBatchInput: isOn(isBatchInput),
    switchCloth: Boolean(form.switchCloth) || isOn(isBatchInput) || hasDetail,
  }
}

/** The rows after one more piece of this count. */
export function withPiece(rows: readonly ClothRoll[], count: Numeric, batchInput: boolean) {
  const equal = batchInput && rows.find((row) => toNumber(row.count) === toNumber(count))
  if (!equal) return [...withoutEmpty(rows), detailRow(count)]
  return rows.map((row) => (row === equal ? { ...row, orderPieces: piecesOf(row) + 1 } : row))
}
