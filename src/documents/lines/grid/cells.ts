/** The server stores one line per colour × spec cell; a document shows one line per lead. */
import type { OrderItem, UnitQuantity } from '@/api/types/document'
import { add, multiply } from '@/common/decimal'
import { joinWith } from '@/common/texts'
import { hasId, pick, type Id, type Numeric } from '@/common/values'
import { idOrName } from '../../fields'
import { axesOf, COLOR, GridMode, valueOn, type Axis, type AxisValue } from './mode'

/** Further fields of a cell, such as the id of its stored line, survive the editor. */
export interface GridCell extends AxisValue {
  totalCount?: Numeric
  /** Of a colour. The specs of one colour have their line's. */
  picture?: string
}

export type GridLine = OrderItem<GridCell[]>

interface Grouping<Item, Cell> {
  /** Besides product, lead and unit: whatever a line gives to all of its cells when it is saved. */
  shared: readonly (keyof Item)[]
  /** What a cell keeps of its stored line. */
  keep?(item: Item): Cell
}

export function cellOf(item: OrderItem<unknown>, mode: GridMode): GridCell {
  const axis = axesOf(mode).cell
  const { totalCount, picture } = item
  return { ...valueOn(axis, item), totalCount, ...(axis === COLOR && { picture }) }
}

/** A line of several colours shows the first one's picture, until a photo is taken for all of them. */
const showsFirstCell = ({ picture, cloth }: GridLine) =>
  (picture || '') === (cloth?.[0]?.picture || '')

/** A colour that was added has none yet. */
export const pictureOf = (line: GridLine, cell: GridCell) =>
  showsFirstCell(line) ? (cell.picture ?? (line.picture && '')) : line.picture

/** What the catalogue lacks has no id, and is told apart by its name. */
export const identityOf = (id: Id | undefined, name = '') => `${hasId(id) ? id : name}`

const keyPart = (value: unknown) =>
  typeof value === 'object' && value !== null ? value : `${value ?? ''}`

/** A grid line keeps all other fields of its first item. In the general mode nothing is joined. */
export function groupCells<Item extends OrderItem<unknown>, Cell extends object = object>(
  items: readonly Item[],
  mode: GridMode,
  { shared, keep }: Grouping<Item, Cell>,
) {
  type Line = Omit<Item, 'cloth'> & { cloth: (GridCell & Cell)[] }
  const { lead } = axesOf(mode)
  const keyOf = (item: Item) =>
    JSON.stringify([
      identityOf(item.productId, item.productName),
      identityOf(item[lead.id], item[lead.name]),
      identityOf(item.unitId, item.unitName),
      ...shared.map((field) => keyPart(item[field])),
    ])
  const lines = new Map<string | number, GridLine & { cloth: GridCell[] }>()

  items.forEach((item, position) => {
    const key = mode === GridMode.general ? position : keyOf(item)
    const cell = { ...keep?.(item), ...cellOf(item, mode) }
    const line = lines.get(key)
    if (!line) return void lines.set(key, { ...item, showBase: false, cloth: [cell] })
    line.cloth.push(cell)
    line.totalCount = add(line.totalCount, item.totalCount)
    line.totalPrice = add(line.totalPrice, item.totalPrice)
  })
  return [...lines.values()] as unknown as Line[]
}

/** One record per cell, in line order and cell order. `ids` are the cell's colour and spec. */
export function flattenCells<Line extends GridLine, Stored>(
  lines: readonly Line[],
  mode: GridMode,
  recordOf: (
    line: Line,
    cell: NonNullable<Line['cloth']>[number],
    ids: { colorId?: Id; specId?: Id },
  ) => Stored,
) {
  const axes = axesOf(mode)
  return lines.flatMap((line) =>
    (line.cloth ?? []).map((cell) =>
      recordOf(line, cell, {
        [axes.lead.id]: line[axes.lead.id] || undefined,
        [axes.cell.id]: cell.id,
      }),
    ),
  )
}

/** A line that was made from an edited one does not show a colour that it is not of. */
export function ownPicture(edited: GridLine, made: GridLine, lead: Axis) {
  const none = { picture: '', attachId: '' }
  if (lead === COLOR) {
    const isOther =
      identityOf(edited.colorId, edited.colorName) !== identityOf(made.colorId, made.colorName)
    return isOther ? none : {}
  }
  const picture = made.cloth?.[0]?.picture || ''
  return !showsFirstCell(edited) || picture === edited.picture ? {} : { ...none, picture }
}

interface CellWriting<Line, Key> {
  /** What each cell takes of its line besides product, type, picture, unit and price. */
  fields: readonly Key[]
  /** Where the stored lines keep their quantity. */
  quantity?: 'totalCount' | 'refundCount' | 'takeCount'
  /** Fields of the document's own, laid over the others. */
  own?(line: Line, cell: GridCell): OrderItem<UnitQuantity>
}

/** The `cloth` of a stored grid line. A typed unit has no id. */
export const unitCloth = (line: OrderItem<unknown>, num: Numeric): UnitQuantity => ({
  unitId: hasId(line.unitId) ? line.unitId : undefined,
  num,
})

/** The grid modes' lines on the wire: one per cell, without a line id, the amount not rounded. */
export function cellLines<Line extends GridLine, Key extends keyof Line>(
  lines: readonly Line[],
  mode: GridMode,
  { fields, quantity = 'totalCount', own }: CellWriting<Line, Key>,
) {
  return flattenCells(lines, mode, (line, cell, ids): OrderItem<UnitQuantity> => {
    const cloth = unitCloth(line, cell.totalCount)
    return {
      ...ids,
      ...idOrName<OrderItem<unknown>, 'productId' | 'productName'>(
        line,
        'productId',
        'productName',
      ),
      ...pick(line, ['productType', 'unitPrice', ...fields]),
      picture: pictureOf(line, cell),
      unitId: cloth.unitId,
      [quantity]: cell.totalCount,
      totalPrice: multiply(cell.totalCount, line.unitPrice),
      cloth,
      ...own?.(line, cell),
    }
  })
}

/** A bought cell's `own`: unlike that of sold goods, its unit can be typed. */
export const boughtCell = (line: OrderItem<unknown>) => ({
  ...idOrName(line, 'unitId', 'unitName'),
  totalCount: '' as const,
})

/** For a line's card: what it is of, and its cells as "黑色(3)、银灰(2)" before further `details`. */
export function gridCard(line: GridLine, mode: GridMode, details: string[] = []) {
  if (mode === GridMode.general) {
    return { variant: joinWith(' / ', line.specName, line.colorName), details }
  }
  const cells = (line.cloth ?? []).map(
    ({ name, totalCount }) => `${name ?? ''}(${totalCount || 0})`,
  )
  return { variant: line[axesOf(mode).lead.name], details: [cells.join('、'), ...details] }
}
