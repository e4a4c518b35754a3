/*
 * Pins down the grid rules by driving a plain grid object through selections, typed quantities and
 * prices, then reading it back as document lines. Most of the grid tests build on one starting
 * grid and compare compact strings of lead, cells, count and amount. Later tests group stored
 * items into lines and spread them into records again, where pictures and identity must survive.
 * The last one mounts the components and checks how little is drawn again after a key.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import type { OrderItem } from '@/api/types/document'
import { mountPage } from '../../testing'
import type { LineIdentityBlock } from '../identity/useLineIdentity'
import CellRow from './CellRow.vue'
import { cellLines, groupCells, ownPicture, type GridLine } from './cells'
import * as rules from './grid'
import GridCards from './GridCards.vue'
import GridTotals from './GridTotals.vue'
import LeadTag from './LeadTag.vue'
import { COLOR, GridMode, SPEC } from './mode'
import { useGrid, type GridModel } from './useGrid'

/**
 * Ids derive from names, so picking "C1" in two separate calls gives the same id and the grid
 * recognises the cell it already has.
 */
const values = (...names: string[]) => names.map((name) => ({ id: `${name}-id`, name }))

/**
 * Writes into the cell objects on display, so every lead that shares them changes too. Cells
 * beyond the given counts become blank.
 */
function type(grid: rules.Grid, ...counts: (number | string)[]) {
  grid.shown.forEach((cell, index) => (cell.totalCount = counts[index] ?? ''))
}

/** S1 and S2; S1 is selected and has 3 of C1 and none of C2, at 1.25. */
function started() {
  const grid = rules.emptyGrid()
  // This checks S1, so the cells, quantities and price set below reach S1 alone and S2 stays
  // empty.
  rules.takeLeads(grid, values('S1', 'S2'))
  rules.takeCells(grid, values('C1', 'C2'))
  type(grid, '3', 0)
  rules.setPrice(grid, '1.25')
  return { grid, first: grid.leads[0]!, second: grid.leads[1]! }
}

/**
 * No `places` is passed, so the amounts of leads come out unrounded.
 */
const summary = (grid: rules.Grid) =>
  rules.linesOfGrid(grid, SPEC).map(({ specName, cloth = [], totalCount, totalPrice }) => {
    return `${specName} ${cloth.map((cell) => cell.name).join('+')} ${totalCount} ${totalPrice}`
  })

test('each lead with a quantity is a line of its filled cells; only the totals are rounded', () => {
  const { grid, second } = started()
  expect(summary(grid)).toEqual(['S1 C1 3 3.75'])
  rules.showLead(grid, second)
  rules.takeCells(grid, values('C1'))
  type(grid, 2)
  rules.setPrice(grid, 0.5)
  expect(summary(grid)).toEqual(['S1 C1 3 3.75', 'S2 C1 2 1'])
  // Selected is S2 alone: 2 × 0.5 = 1. Over both leads 3.75 + 1 = 4.75, which one decimal makes
  // 4.8.
  const totals = { totalNum: 2, totalAmount: 1, alltotalNum: 5, alltotalAmount: 4.8 }
  expect(rules.gridTotals(grid, 1)).toEqual(totals)
})

test('cells applied to all leads are copies', () => {
  const { grid } = started()
  rules.applyToAll(grid)
  // Only S1's cells are on display. S2 keeps its copied 3, and its C2 of 0 is left out of the
  // line.
  type(grid, 3, 4)
  expect(summary(grid)).toEqual(['S1 C1+C2 7 8.75', 'S2 C1 3 3.75'])
})

test('linked cells count under every lead, until the picker gives one its own', () => {
  const { grid } = started()
  type(grid)
  rules.applyToAll(grid, true)
  type(grid, 4, 4)
  expect(summary(grid)).toEqual(['S1 C1+C2 8 10', 'S2 C1+C2 8 10'])
  // The picker builds a new array for the checked S1: C2 keeps its 4, C3 starts blank and C1 goes.
  // S2 still holds the old array.
  rules.takeCells(grid, values('C2', 'C3'))
  expect(summary(grid)).toEqual(['S1 C2 4 5', 'S2 C1+C2 8 10'])
  // S1 was the selected lead and is gone, so the selection falls to the first that remains. S3 has
  // no cells and gives no line.
  rules.takeLeads(grid, values('S2', 'S3'))
  expect([summary(grid), grid.leads[0]?.checked]).toEqual([['S2 C1+C2 8 10'], true])
})

test('a multiple selection has one set of cells and one price, in whichever order it is made', () => {
  const { grid, first, second } = started()
  rules.toggleLead(grid, second)
  rules.setPrice(grid, 2)
  expect(summary(grid)).toEqual(['S1 C1 3 6', 'S2 C1 3 6'])
  // S1 leaves the selection, so the next pick changes S2 alone. On rejoining, S1 takes over S2's
  // cells, and the typed 5 counts for both.
  rules.toggleLead(grid, first)
  rules.takeCells(grid, values('C2'))
  rules.toggleLead(grid, first)
  type(grid, 5)
  expect(summary(grid)).toEqual(['S1 C2 5 10', 'S2 C2 5 10'])
  rules.keepOneSelected(grid)
  expect([first.checked, second.checked]).toEqual([true, false])
})

test('a one-sided grid is one line of all its cells, with a rounded amount', () => {
  const cloth = [
    { id: 1, name: 'S', totalCount: 3 },
    { id: 2, name: 'T', totalCount: '' },
  ]
  const grid = rules.gridOfLine({ colorId: 0, unitPrice: 1.25, cloth }, COLOR)
  // The blank T stays in `cloth` because a one-sided grid gives all its cells. 3 × 1.25 = 3.75 is
  // rounded to 3.8.
  expect(rules.linesOfGrid(grid, COLOR, 1)).toMatchObject([
    { colorId: '', colorName: '', cloth, totalCount: 3, unitPrice: 1.25, totalPrice: 3.8 },
  ])
  expect(rules.linesOfGrid(rules.emptyGrid(), COLOR)).toEqual([])
})

test('a typed lead stays with its line until one is picked in its place', () => {
  const cloth = [{ id: 1, name: 'C1', totalCount: 3 }]
  const grid = rules.gridOfLine({ specId: '', specName: '特大', unitPrice: 2, cloth }, SPEC)
  expect(summary(grid)).toEqual(['特大 C1 3 6'])
  rules.takeLeads(grid, values('S1'))
  expect(summary(grid)).toEqual(['S1 C1 3 6'])
  // Dropping the last lead first saves its price as the loose one, and the cells stay on display.
  // The typed name was cleared by the earlier pick, hence the empty lead.
  rules.takeLeads(grid, [])
  expect(summary(grid)).toEqual([' C1 3 6'])
})

test('picking one more colour keeps the quantities of goods that were entered twice', () => {
  const cloth = [3, 5].flatMap((totalCount) =>
    values('C1').map((cell) => ({ ...cell, totalCount })),
  )
  // Both cells have the same id. Picks are reduced to one per identity, and each pick brings back
  // all cells that match it, so 3 and 5 both survive.
  const grid = rules.gridOfLine({ specId: 7, specName: 'S', unitPrice: 2, cloth }, SPEC)
  // Confirmed as it was opened, the picker names a colour as often as the grid does.
  for (const names of [
    ['C1', 'C1'],
    ['C1', 'C2'],
  ])
    rules.takeCells(grid, values(...names))
  expect(summary(grid)).toEqual(['S C1+C1 8 16'])
})

test('what was typed before any lead was picked goes to the first of them', () => {
  const grid = rules.emptyGrid()
  rules.takeCells(grid, values('C1', 'C2'))
  type(grid, 3)
  rules.setPrice(grid, 1.5)
  // The price typed earlier, 1.5, wins over the start price 9 for both leads. S2 gets no cells, so
  // only S1 gives a line.
  rules.takeLeads(grid, values('S1', 'S2'), 9)
  expect([summary(grid), grid.leads[1]?.unitPrice]).toEqual([['S1 C1 3 4.5'], 1.5])
})

test('cells are grouped with the sum of their quantities, and keep what the document asks', () => {
  const item = { productId: 1, colorId: 7, totalCount: '0.1', totalPrice: 1 }
  const items = [
    { ...item, id: 'a', specId: 1 },
    { ...item, id: 'b', specId: 2, totalCount: 0.2 },
  ]
  // The stored id needs another name, since a cell's own `id` is its spec and is laid over
  // whatever is kept.
  const keep = ({ id }: { id: string }) => ({ lineId: id })
  expect(groupCells(items, GridMode.colorFirst, { shared: [], keep })).toMatchObject([
    {
      totalCount: 0.3,
      totalPrice: 2,
      cloth: [
        { id: 1, lineId: 'a' },
        { id: 2, lineId: 'b' },
      ],
    },
  ])
})

test('each colour keeps its picture, and one that is added does not take another’s', () => {
  const items = ['红', '蓝'].map((colorName) => ({
    specName: '大',
    colorName,
    picture: `${colorName}.png`,
    totalCount: 1,
  }))
  const picturesOf = (line: GridLine, mode: GridMode) =>
    cellLines([line], mode, { fields: [] }).map(({ picture }) => picture)

  const [line] = groupCells(items, GridMode.specFirst, { shared: [] })
  // The line's picture equals its first cell's, so it counts as borrowed from red, and green must
  // come out blank. A differing photo, as below, goes to all three cells.
  const added = { ...line!, cloth: [...line!.cloth, { name: '绿', totalCount: 1 }] }
  expect(picturesOf(added, GridMode.specFirst)).toEqual(['红.png', '蓝.png', ''])
  expect(picturesOf({ ...added, picture: '照.png' }, GridMode.specFirst)).toEqual(
    Array(3).fill('照.png'),
  )
  // Without red, the first cell is blue, so the made line must swap the red picture for blue's.
  const blue = { cloth: added.cloth.slice(1) }
  expect(ownPicture(added, blue, SPEC)).toMatchObject({ picture: '蓝.png' })

  const [red] = groupCells(items, GridMode.colorFirst, { shared: [] })
  expect(ownPicture(red!, { colorName: '红' }, COLOR)).toEqual({})
  expect(ownPicture(red!, { colorName: '绿' }, COLOR)).toMatchObject({ picture: '' })
})

test('typed goods of different names are not joined', () => {
  // Without a product id the name is the identity: the two 甲 join and 乙 stays apart.
  const items = ['甲', '乙', '甲'].map((productName) => ({ productName, specId: 1 }))
  expect(groupCells(items, GridMode.specFirst, { shared: [] })).toHaveLength(2)
})

test.each([
  [{ unitId: 1 }, { unitId: 2 }],
  [{ customParamsObj: [{ value: '150' }] }, { customParamsObj: [{ value: '160' }] }],
])('lines that each have their own %j are not joined', (one, other) => {
  const items: OrderItem[] = [one, other, one].map((own) => ({ productId: 1, specId: 1, ...own }))
  // The unit is part of the key anyway, but the parameters must be named. They are compared by
  // their JSON content, so the third item joins the first.
  const shared = ['customParamsObj'] as const
  expect(groupCells(items, GridMode.specFirst, { shared })).toMatchObject([one, other])
})

test('in a 20 × 20 grid a key draws its cell, its lead and the totals', async () => {
  let grid!: GridModel
  const identity = { line: ref({}), locked: ref(false) } as unknown as LineIdentityBlock
  const { wrapper } = await mountPage(
    defineComponent(() => {
      grid = useGrid()
      return () => h('div', [h(GridCards, { grid, identity }), h(GridTotals, { grid, all: true })])
    }),
  )
  const twenty = Array.from({ length: 20 }, (_, id) => ({ id: id + 1, name: `${id}` }))
  grid.pickerRules.onSpecs(twenty)
  // Colours and the unified number go to the tapped lead only, so each is filled in turn: 20 × 20
  // cells of 1 make 400.
  for (const lead of grid.leads) {
    grid.tap(lead)
    grid.pickerRules.onColors(twenty)
    grid.unifiedNumber = 1
  }
  await wrapper.vm.$nextTick()

  const parts = [GridCards, LeadTag, CellRow, GridTotals].map((part) =>
    wrapper.findAllComponents(part),
  )
  // Vue replaces a component's `subTree` on each render, so a changed reference means that it was
  // drawn again.
  const trees = () => parts.map((found) => found.map((one) => one.vm.$.subTree))
  const before = trees()
  await wrapper.findAllComponents(CellRow)[7]!.find('input').setValue('5')
  const drawn = trees().map((list, part) => list.filter((tree, at) => tree !== before[part]![at]))
  // In the order of `parts`: the list of cards is not redrawn, and one tag, one row and the totals
  // are. One cell going from 1 to 5 makes 404.
  expect(drawn.map((list) => list.length)).toEqual([0, 1, 1, 1])
  expect(grid.totals.alltotalNum).toBe(404)
})
