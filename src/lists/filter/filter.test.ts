/*
 * Pins down how filter choices become query fields, row captions, menu titles and dates. The first
 * tests call the plain functions on small menus built here. The later ones drive useFilters
 * through bar, which keeps the menus in a ref so that a test can swap them while choices stand.
 * Both kinds read a query through queryOf; with bar the selection comes from inForce, so a pick
 * that still waits for a confirmation shows as an absent field.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { ListQuery } from '@/common/request'
import { categoryMenu, choiceMenu, dateMenu, sortMenu, statusMenu } from './menus'
import { daysOf, type QuickRange } from './quickRanges'
import { findItem, setParams, toggleLabel } from './selection'
import type { FilterMenu, FilterSelection, LabelMenu } from './types'
import { useFilters } from './useFilters'

const converted = { value: 1, isToOrder: 0 }
/**
 * 未转单 must stand before 已确认: both match status 1, and findItem takes the first choice that fits.
 */
const status = choiceMenu('状态', 'status', { 不限: '', 未转单: converted, 已确认: 1, 待提交: '0' })
/**
 * The name doubles as the selection key, since a label menu has no field of its own: hence "radio"
 * and "filter" in the table below.
 */
const labels = (type: LabelMenu['type']): LabelMenu => ({
  type,
  name: type,
  submenu: [
    {
      name: '级别',
      field: 'level',
      submenu: [1, 2].map((value) => ({ name: `L${value}`, value })),
    },
  ],
})

function queryOf(menus: readonly FilterMenu[], selection: FilterSelection) {
  const query: ListQuery = {}
  setParams(query, menus, selection)
  return query
}

// The number 0 is dropped while the text "0" is sent; [1, 12] sends its first level only, but the
// category menu's own write sends its deepest, 111.
test.each<[FilterSelection, ListQuery]>([
  [{}, {}],
  [{ sort: ['number#1'] }, { orderBy: [{ field: 'number', rule: '1' }] }],
  [{ sort: [''], status: [0] }, {}],
  [{ status: ['0'] }, { status: '0' }],
  [{ status: [converted] }, { status: 1, isToOrder: 0 }],
  [{ status: [1, 12] }, { status: 1 }],
  [{ date: ['', ''] }, { startTime: '', endTime: '' }],
  [{ radio: [[2]] }, { level: 2 }],
  [{ filter: [[1, 2]] }, {}],
  [{ cateId: ['1', '11', '111'] }, { prCateIds: ['111'] }],
])('the selection %j writes %j', (selection, query) => {
  const menus = [
    dateMenu(),
    status,
    sortMenu({}),
    labels('radio'),
    labels('filter'),
    categoryMenu(),
  ]
  expect(queryOf(menus, selection)).toEqual(query)
})

test('a row is captioned by the first choice that matches all its fields', () => {
  expect(findItem([status], 'status', { status: '1', isToOrder: 0 })?.name).toBe('未转单')
  expect(findItem([status], 'status', { status: 1, isToOrder: 1 })?.name).toBe('已确认')
  expect(findItem([status], 'other', { status: 1 })).toBeUndefined()
})

// A filter group adds 1 to [2] and gives [1, 2], in label order rather than tap order; a radio
// group replaces its value, or empties when the chosen label is tapped again.
test.each([
  ['filter', [2], 0, [1, 2]],
  ['radio', [2], 0, [1]],
  ['radio', [2], 1, []],
] as const)('%s group %j: a tap on label %i gives %j', (type, before, at, after) => {
  const menu = labels(type)
  expect(toggleLabel(menu, [[...before]], 0, menu.submenu[0]!.submenu[at]!)).toEqual([after])
})

// Month ends and the leap day are the hard cases: a month before 31 March is clamped to 29
// February. 31 March 2024 is a Sunday, day() 0, so (0 + 6) % 7 goes back six days to Monday the
// 25th.
test.each<[QuickRange, string, string, string]>([
  ['近30天', '2024-03-31', '2024-03-01', '2024-03-31'],
  ['上个月', '2024-01-31', '2023-12-01', '2023-12-31'],
  ['上个月', '2024-03-31', '2024-02-01', '2024-02-29'],
  ['昨日', '2024-03-01', '2024-02-29', '2024-02-29'],
  ['本周', '2024-03-31', '2024-03-25', '2024-03-31'],
  ['本月', '2024-02-10', '2024-02-01', '2024-02-29'],
  ['本季', '2024-05-31', '2024-04-01', '2024-05-31'],
  ['今年', '2024-05-31', '2024-01-01', '2024-05-31'],
  ['去年', '2024-02-29', '2023-01-01', '2023-12-31'],
])('%s on %s', (range, today, start, end) => {
  // With a time and no zone the text is read as local time; a bare date would be read as UTC and
  // could fall on another day.
  expect(daysOf(range, new Date(`${today}T15:00`))).toEqual([start, end])
})

function bar(initial: FilterMenu[]) {
  const menus = ref(initial)
  const confirmed = vi.fn()
  const filters = useFilters(() => menus.value, confirmed)
  return { menus, confirmed, filters, query: () => queryOf(filters.menus, filters.inForce()) }
}

test('choices follow their fields when menus are removed or swapped', () => {
  const [salesman, type] = [
    choiceMenu('业务员', 'salesman', { 甲: '7' }),
    choiceMenu('类型', 'type', { 成品: '1' }),
  ]
  const { menus, filters, query } = bar([salesman, statusMenu(), type])
  filters.confirm(salesman, ['7'])
  filters.confirm(statusMenu(), ['2'])
  filters.confirm(type, ['1'])
  // The status menu now writes approveStatus, so the 2 chosen for status is neither sent nor
  // shown, while type keeps its choice although it moved from third place to second.
  menus.value = [statusMenu(true), type]
  expect(query()).toEqual({ type: '1' })
  expect(filters.menus.map(filters.titleOf)).toEqual(['状态', '成品'])
})

test('dates outlive the closed panel and go out with any confirmation', () => {
  const { filters, query, menus } = bar([dateMenu(), status])
  filters.pickStart('2024-03-01')
  filters.close()
  expect(query()).toEqual({})
  // An empty choice writes no status itself, so the start date in the query can only come from the
  // earlier pick.
  filters.confirm(status, [''])
  expect(query()).toEqual({ startTime: '2024-03-01 00:00:00', endTime: '' })
  expect(filters.menus.map(filters.titleOf)).toEqual(['日期', '状态'])
  filters.confirm(dateMenu(), filters.state.period)
  menus.value = [dateMenu()]
  expect(filters.titleOf(dateMenu())).toBe('时间段')
  expect(filters.state.period[0]).toBe('2024-03-01 00:00:00')

  // A preset that arrives with a new menu replaces the period; one put in by set then outlasts a
  // swap to a menu without a preset.
  menus.value = [dateMenu({ preset: ['a', 'b'] })]
  expect(filters.state.period).toEqual(['a', 'b'])
  filters.set('date', ['c', 'd'])
  menus.value = [dateMenu(), status]
  expect(filters.state.period).toEqual(['c', 'd'])
})

test('"今日" is today, also in a list that was left open overnight', () => {
  // Only Date is faked, so real timers keep running.
  vi.useFakeTimers({ now: new Date('2024-02-28T18:00'), toFake: ['Date'] })
  const { filters, query } = bar([dateMenu(), status])
  filters.pickRange('今日')
  filters.confirm(dateMenu(), filters.state.period)
  vi.setSystemTime(new Date('2024-02-29T08:00'))
  expect(query().startTime).toBe('2024-02-29 00:00:00')
  // A day picked by hand ends the quick range: the 28th stays although the clock already says the
  // 29th.
  filters.pickStart('2024-02-28')
  filters.confirm(dateMenu(), filters.state.period)
  expect(query().startTime).toBe('2024-02-28 00:00:00')
  vi.useRealTimers()
})

test('a choice that is only shown is sent after the next confirmation; presets reload nothing', () => {
  const sort = sortMenu({}, { preset: ['id#2'] })
  const { filters, query, confirmed } = bar([status, sort])
  filters.show('status', [1])
  expect(query()).toEqual({ orderBy: [{ field: 'id', rule: '2' }] })
  expect(confirmed).not.toHaveBeenCalled()
  // The empty choice overrides the preset instead of falling back to it, so orderBy disappears
  // just as the shown status goes out.
  filters.confirm(sort, [''])
  expect(query()).toEqual({ status: 1 })
})
