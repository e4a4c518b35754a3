/**
 * The colour × spec grid of a line editor, whichever axis leads. Leads may hold the very same cells,
 * so a lead's quantity is never stored: it is always the sum of its cells.
 */
import { multiply, round, sumBy, toNumber } from '@/common/decimal'
import { hasId, isBlank, sameValue, type Numeric } from '@/common/values'
import { identityOf, type GridCell, type GridLine } from './cells'
import { fieldsOn, valueOn, type Axis, type AxisValue } from './mode'

export interface Lead extends AxisValue {
  checked: boolean
  unitPrice: Numeric
  cells: GridCell[]
}

export interface Grid {
  leads: Lead[]
  /** The cells on display. Without leads the grid is one-sided, and they are the whole line. */
  shown: GridCell[]
  /** The price of a one-sided grid. */
  loosePrice: Numeric
  /** The lead of a one-sided grid whose line names one that the catalogue lacks. */
  looseName?: string
}

export const emptyGrid = (): Grid => ({ leads: [], shown: [], loosePrice: '' })

export function gridOfLine(line: GridLine, axis: Axis): Grid {
  const lead = valueOn(axis, line)
  const cells = Array.isArray(line.cloth) ? line.cloth.map((cell) => ({ ...cell })) : []
  const unitPrice = line.unitPrice ?? ''
  if (!hasId(lead.id) || !lead.name) {
    return { leads: [], shown: cells, loosePrice: unitPrice, looseName: lead.name }
  }
  return { leads: [{ ...lead, checked: true, unitPrice, cells }], shown: cells, loosePrice: '' }
}

export const countOf = (cells: readonly GridCell[]) => sumBy(cells, (cell) => cell.totalCount)

const checkedOf = (grid: Grid) => grid.leads.filter((lead) => lead.checked)

const withId = <Row extends AxisValue>(rows: Row[], id: AxisValue['id']) =>
  rows.find((row) => sameValue(row.id, id))

export function showLead(grid: Grid, lead: Lead) {
  for (const other of grid.leads) other.checked = other === lead
  grid.shown = lead.cells
}

/** Multiple selection: a lead that joins takes the cells and the price of those selected. */
export function toggleLead(grid: Grid, lead: Lead) {
  const [first] = checkedOf(grid)
  if (!first) return showLead(grid, lead)
  lead.checked = !lead.checked
  if (lead.checked) Object.assign(lead, { cells: first.cells, unitPrice: first.unitPrice })
}

export function keepOneSelected(grid: Grid) {
  const lead = checkedOf(grid)[0] ?? grid.leads[0]
  if (lead) showLead(grid, lead)
}

/**
 * A lead that stays keeps its price and quantities, in cells of its own from now on. The first leads
 * of a one-sided grid take over its price, and the first of them its cells.
 */
export function takeLeads(grid: Grid, picked: AxisValue[], startPrice: Numeric = '') {
  const selectedId = checkedOf(grid)[0]?.id
  const isOneSided = grid.leads.length === 0
  const newPrice = isOneSided && !isBlank(grid.loosePrice) ? grid.loosePrice : startPrice
  grid.loosePrice = priceOf(grid)
  if (picked.length > 0) grid.looseName = ''
  grid.leads = picked.map((value, index) => {
    const known = withId(grid.leads, value.id)
    const cells = known?.cells ?? (isOneSided && index === 0 ? grid.shown : [])
    return {
      ...value,
      checked: false,
      unitPrice: known?.unitPrice ?? newPrice,
      cells: cells.map((cell) => ({ ...cell })),
    }
  })
  const lead = withId(grid.leads, selectedId) ?? grid.leads[0]
  if (lead) showLead(grid, lead)
}

/**
 * The selected leads get new cells, which they no longer share with the others. Lines of one lead and
 * price that were entered apart are one when they are read back, and can have a cell value twice.
 */
export function takeCells(grid: Grid, picked: AxisValue[]) {
  const values = new Map(picked.map((value) => [identityOf(value.id, value.name), value]))
  grid.shown = [...values].flatMap(([identity, value]) => {
    const known = grid.shown.filter(({ id, name }) => identityOf(id, name) === identity)
    return (known.length > 0 ? known : [{ totalCount: '' }]).map((cell) => ({ ...cell, ...value }))
  })
  for (const lead of checkedOf(grid)) lead.cells = grid.shown
}

export function priceOf(grid: Grid) {
  return grid.leads.length > 0 ? (checkedOf(grid).at(-1)?.unitPrice ?? '') : grid.loosePrice
}

export function setPrice(grid: Grid, unitPrice: Numeric) {
  if (grid.leads.length === 0) grid.loosePrice = unitPrice
  for (const lead of checkedOf(grid)) lead.unitPrice = unitPrice
}

/** For a price that is known only after leads were picked. */
export function priceUnpriced(grid: Grid, unitPrice: Numeric) {
  if (isBlank(grid.loosePrice)) grid.loosePrice = unitPrice
  for (const lead of grid.leads) if (isBlank(lead.unitPrice)) lead.unitPrice = unitPrice
}

/** With no lead selected, all of them are emptied. Each gets its own copy, unless they stay `linked`. */
export function applyToAll(grid: Grid, linked = false) {
  if (grid.leads.length === 0) return
  const { cells = [], unitPrice = '' } = checkedOf(grid)[0] ?? {}
  for (const lead of grid.leads)
    Object.assign(lead, { cells: linked ? cells : cells.map((cell) => ({ ...cell })), unitPrice })
  grid.shown = checkedOf(grid)[0]?.cells ?? []
}

const rowsOf = (grid: Grid): Lead[] =>
  grid.leads.length > 0
    ? grid.leads
    : [
        {
          id: '',
          name: grid.looseName ?? '',
          checked: true,
          unitPrice: grid.loosePrice,
          cells: grid.shown,
        },
      ]

/** Of the selected leads, and of all. Without `places` the amounts are not rounded. */
export function gridTotals(grid: Grid, places?: number, quantityOf = countOf) {
  const all = rowsOf(grid).map((lead) => ({ ...lead, count: quantityOf(lead.cells) }))
  const selected = all.filter((lead) => lead.checked)
  function amountOf(leads: typeof all) {
    const amount = sumBy(leads, (lead) => multiply(lead.count, lead.unitPrice))
    return places === undefined ? amount : round(amount, places)
  }
  return {
    totalNum: sumBy(selected, (lead) => lead.count),
    totalAmount: amountOf(selected),
    alltotalNum: sumBy(all, (lead) => lead.count),
    alltotalAmount: amountOf(all),
  }
}

/**
 * What each line made from the grid has of its own. Leads and cells without a quantity are left
 * out, but a one-sided grid gives all its cells. Only its amount is rounded, to `places`.
 */
export function linesOfGrid(grid: Grid, axis: Axis, places?: number): GridLine[] {
  const isOneSided = grid.leads.length === 0
  return rowsOf(grid).flatMap((lead) => {
    const count = countOf(lead.cells)
    if (isOneSided ? lead.cells.length === 0 : count === 0) return []
    const cells = lead.cells.filter((cell) => isOneSided || toNumber(cell.totalCount) !== 0)
    return {
      ...fieldsOn(axis, lead),
      totalCount: count,
      unitPrice: lead.unitPrice,
      totalPrice: isOneSided
        ? gridTotals(grid, places).alltotalAmount
        : multiply(count, lead.unitPrice),
      cloth: cells.map((cell) => ({ ...cell })),
      showBase: false,
    }
  })
}
