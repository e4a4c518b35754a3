/** The filter popup of the picking note list. */
import { endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import {
  choiceField,
  choicesOf,
  dateField,
  numberSorts,
  sortRules,
  useEmployeeChoices,
  useWarehouseChoices,
} from '@/lists'

/**
 * Each pair names the start and end field of one date range. finishNoteQuery walks this table, so
 * a new range in the popup needs its pair here, or its bounds are sent as plain days.
 */
const PERIODS = [
  ['startTime', 'endTime'],
  ['saleStartTime', 'saleEndTime'],
  ['printStartTime', 'printEndTime'],
] as const

/**
 * The codes 1 and 37 are the ones that MANUAL_SOURCE and DECLARATION_SOURCE compare with in
 * pickingNote.ts.
 */
const SOURCES = { 不限: '', 手动单: '1', '销售报单 ': '37', 外发工序单: '34', 采购退货单: '14' }

/**
 * A value joins a field and a direction with "#": ↑ is 1 and ↓ is 2. The empty default names no
 * field.
 */
const SORTS = {
  默认排序: '',
  '配货日期 ↑': 'orderTime#1',
  '配货日期 ↓': 'orderTime#2',
  '创建时间 ↑': 'createTime#1',
  '创建时间 ↓': 'createTime#2',
  '送货时间 ↑': 'saleTime#1',
  '送货时间 ↓': 'saleTime#2',
  '打印时间 ↑': 'printTime#1',
  '打印时间 ↓': 'printTime#2',
  '更新时间 ↑': 'updateTime#1',
  '更新时间 ↓': 'updateTime#2',
  ...numberSorts,
}

/**
 * The choices are requested once, when the screen is set up. The returned function reads their
 * current values on each call, so choices that arrive later still get into the popup.
 */
export function useNoteScreen() {
  const employees = useEmployeeChoices({ pageSize: 1000 })
  const warehouses = useWarehouseChoices()
  return () => [
    dateField('配货开始时间', 'startTime'),
    dateField('配货结束时间', 'endTime'),
    dateField('送货开始时间', 'saleStartTime'),
    dateField('送货结束时间', 'saleEndTime'),
    dateField('打印开始时间', 'printStartTime'),
    dateField('打印结束时间', 'printEndTime'),
    choiceField('仓库', 'warehouseId', choicesOf(warehouses.value, '全部')),
    choiceField('业务员', 'businessId', choicesOf(employees.value, '全部')),
    choiceField('状态', 'state', { 不限: '', 待配货: '0', 配货中: '4', 可发货: '2' }),
    choiceField('来源', 'sourceType', SOURCES),
    choiceField('排序', 'sort', SORTS),
  ]
}

/** The popup gives days and a sort as text; the server wants moments and a rule. */
export function finishNoteQuery({ sort, ...query }: ListQuery): ListQuery {
  // The rest pattern has already copied the query, so these assignments leave the caller's filter
  // values as typed.
  for (const [start, end] of PERIODS) {
    if (query[start]) query[start] = startOfDay(String(query[start]))
    if (query[end]) query[end] = endOfDay(String(query[end]))
  }
  // The raw sort was split off above and goes out as orderBy alone.
  return { ...query, orderBy: sortRules(sort) }
}
