import type { ApiResponse, ListQuery, PageResult } from '@/common/request'
import {
  choiceMenu,
  choicesOf,
  sortMenu,
  useEmployeeChoices,
  useList,
  useWarehouseMenu,
} from '@/lists'
import type { FlagName } from '@/store/flags'
import { periodMenu } from '../shared/menus'

interface FloorList<Row> {
  load: (query: ListQuery, overlay: boolean) => Promise<ApiResponse<PageResult<Row>> | undefined>
  flag?: FlagName
  /** The search text at first. */
  text?: string
  fields?: ListQuery
  /** The list is one employee's, and has no menu of employees. */
  own?: boolean
  states?: Record<string, string>
  sorts: Record<string, string>
}

/** The lists of the shop floor differ in their entry, their states and their sorts. */
export function useFloorList<Row extends object>(declared: FloorList<Row>) {
  const { load, flag, text, fields, own, states, sorts } = declared
  const warehouseMenu = useWarehouseMenu()
  const employees = useEmployeeChoices(undefined, () => !own)

  return useList<Row, PageResult<Row>>({
    load,
    flag,
    overlay: true,
    search: { placeholder: '搜索工序编号/名称', text, omitEmpty: true },
    fields: { orderBy: [{ field: 'createTime', rule: '2' }], ...fields },
    menus: () => [
      periodMenu('日期'),
      warehouseMenu(),
      !own && choiceMenu('员工', 'employeeId', choicesOf(employees.value)),
      states && choiceMenu('状态', 'state', { 不限: '', ...states }),
      sortMenu(sorts),
    ],
  })
}

export const produceNumberSorts = { '单号 ↑': 'produceNumber#1', '单号 ↓': 'produceNumber#2' }

/** For the lists of procedures that are in production or done. */
export const underWay = {
  fields: { states: [2, 3] },
  states: { 生产中: '2', 已完成: '3' },
  sorts: { ...produceNumberSorts, '开始日期 ↑': 'createTime#1', '开始日期 ↓': 'createTime#2' },
}
