/**
 * The lines of an xb pre-order: grid lines on the page, one line per cell on the wire. Conversions
 * refer to a cell by its line id, so a cell remembers the line that it was read from.
 */
import type { Named } from '@/api/types/common'
import type { PreOrderItem } from '@/api/types/pre-order'
import { multiply, sumBy } from '@/common/decimal'
import { hasId, pick, sameValue } from '@/common/values'
import { flattenCells, groupCells, pictureOf, type GridCell } from '@/documents/lines/grid/cells'
import { axesOf, fieldsOn, GridMode } from '@/documents/lines/grid/mode'

type StoredLine = PreOrderItem<unknown>

export type XbLine = PreOrderItem<(GridCell & { stored?: StoredLine })[]> & {
  /** Stays on the page: the server books a cell in its one unit. */
  secondUnit?: Partial<Named>
}

/** What is true of one cell only, and so never passes from a grid line to its cells. */
// prettier-ignore
const OWN_FIELDS = [
  'id', 'colorNo', 'alreadySaleOrderCount', 'alreadyPurchasePreorderCount',
  'alreadyOutProcedureCount', 'saleQuantity',
] as const

/** What a cell remembers through an edit. The ids tell whether it is still of the same goods. */
const KEPT_FIELDS: readonly (keyof StoredLine)[] = [
  ...OWN_FIELDS,
  'productId',
  'specId',
  'colorId',
  'picture',
  'attachId',
]

const CONVERTED = ['alreadySaleOrderCount', 'alreadyPurchasePreorderCount'] as const

/** Shown on the card of a grid line, for all of its cells. */
const convertedOf = (cells: XbLine['cloth'] = []): Pick<XbLine, (typeof CONVERTED)[number]> =>
  Object.fromEntries(
    CONVERTED.map((field) => [field, sumBy(cells, ({ stored }) => stored?.[field])]),
  )

/** Cells of different prices stay apart: a grid line has one price. */
export const gridLinesOf = (items: StoredLine[], mode: GridMode): XbLine[] =>
  groupCells(items, mode, {
    shared: ['unitPrice'],
    keep: (stored) => ({ stored }),
  }).map((line: XbLine) =>
    mode === GridMode.general ? line : { ...line, ...convertedOf(line.cloth) },
  )

/** Of a list of parameters, what was entered: the editor adds those that the company has by now. */
const entered = (value: unknown) =>
  JSON.stringify(
    Array.isArray(value)
      ? value.filter((param) => param.value).map(({ name, value }) => [name, value])
      : (value ?? ''),
  )

/** What was changed in the editor holds for every cell; in all else the cells stay as they were. */
export function editedCells(line: XbLine, opened: XbLine): XbLine {
  const stays = (field: keyof StoredLine) =>
    KEPT_FIELDS.includes(field) || entered(line[field]) === entered(opened[field])
  const keptOf = (stored: StoredLine) =>
    pick(stored, (Object.keys(stored) as (keyof StoredLine)[]).filter(stays))
  return {
    ...line,
    ...convertedOf(line.cloth),
    cloth: line.cloth?.map(({ stored, ...cell }) => ({
      ...cell,
      stored: stored && keptOf(stored),
    })),
  }
}

function sharedFields({ secondUnit: _secondUnit, ...line }: XbLine) {
  const shared: StoredLine = { ...line }
  for (const field of OWN_FIELDS) delete shared[field]
  return shared
}

/** A picture taken on the card since the line was read is that of all its cells. */
function newPicture(line: XbLine, cell: GridCell, isStored: boolean): StoredLine {
  const isNew = hasId(line.attachId) && !sameValue(line.attachId, line.cloth?.[0]?.stored?.attachId)
  if (isNew) return pick(line, ['picture', 'attachId'])
  const picture = pictureOf(line, cell)
  return isStored || picture === line.picture ? {} : { picture, attachId: '' }
}

export function cellLinesOf(lines: XbLine[], mode: GridMode): StoredLine[] {
  if (mode === GridMode.general) {
    return lines.map(({ secondUnit: _secondUnit, ...line }) => ({
      ...line,
      cloth: { unitId: line.unitId, num: line.totalCount },
    }))
  }
  const axes = axesOf(mode)
  const usedIds = new Set<string>()

  /** "应用到所有…" copies cells to other leads, where they are new lines. */
  function ownLine(line: XbLine, stored?: StoredLine) {
    const stays = (['productId', axes.lead.id] as const).every((field) =>
      sameValue(stored?.[field] || 0, line[field] || 0),
    )
    if (!stored || !stays || usedIds.has(`${stored.id}`)) return undefined
    if (hasId(stored.id)) usedIds.add(`${stored.id}`)
    return stored
  }

  return flattenCells(lines, mode, (line, cell) => {
    const stored = ownLine(line, cell.stored)
    const { skuId: _skuId, ...fields } = { ...sharedFields(line), ...stored }
    const { totalCount } = cell
    return {
      ...fields,
      ...fieldsOn(axes.cell, cell),
      ...newPicture(line, cell, Boolean(stored)),
      totalCount,
      totalPrice: multiply(totalCount, line.unitPrice),
      cloth: { unitId: line.unitId, num: totalCount },
    }
  })
}
