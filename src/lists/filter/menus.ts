/** The menus that many lists share, and short ways to declare others. */
import type { ListQuery, SortRule } from '@/common/request'
import type { Id } from '@/common/values'
import { approvalStates, documentStates } from '../status'
import type { Choice, ChoiceValue, DateMenu, TreeMenu } from './types'

/** Choices, or a record of name → value. Names that are whole numbers need the list form. */
export type Choices = readonly Choice[] | Record<string, ChoiceValue>

export const toChoices = (choices: Choices): Choice[] =>
  Array.isArray(choices)
    ? [...choices]
    : Object.entries(choices).map(([name, value]) => ({ name, value }))

interface TreeRecord {
  id: Id
  name: string
  subList?: readonly TreeRecord[] | null
}

/** Server records, with their `subList`s, after a first choice that means "any". */
export function choicesOf(records: readonly TreeRecord[] = [], any = '不限'): Choice[] {
  const toChoice = ({ id, name, subList }: TreeRecord): Choice => ({
    name,
    value: id,
    submenu: subList?.map(toChoice),
  })
  return [{ name: any, value: '' }, ...records.map(toChoice)]
}

export const choiceMenu = (
  name: string,
  field: string,
  choices: Choices,
  more: Partial<TreeMenu> = {},
): TreeMenu => ({ type: 'hierarchy', name, field, submenu: toChoices(choices), ...more })

export const dateMenu = (more: Partial<DateMenu> = {}): DateMenu => ({
  type: 'dateRange',
  name: '日期',
  field: ['startTime', 'endTime'],
  ...more,
})

/** `sortMenu({ '单号 ↑': 'number#1', '单号 ↓': 'number#2' })`, after "默认". */
export const sortMenu = (choices: Choices, more: Partial<TreeMenu> = {}): TreeMenu => ({
  type: 'hierarchy',
  name: '排序',
  sort: true,
  submenu: [{ name: '默认', value: '' }, ...toChoices(choices)],
  ...more,
})

/** A sort menu's `write` for the reports that take "field#rule#order" as `sortingFields`. */
export function writeSortingFields(query: ListQuery, [value]: ChoiceValue[]) {
  if (!value) return
  const [field, rule, order] = String(value).split('#')
  query.sortingFields = [{ field, rule, order }]
}

/** The state of a document or, where its kind has an approval flow, of its approval. */
export const statusMenu = (hasApproveFlow = false, states: Choices = documentStates) =>
  hasApproveFlow
    ? choiceMenu('状态', 'approveStatus', approvalStates)
    : choiceMenu('状态', 'status', states)

/** The product categories. The deepest level chosen is sent, as a list of one id. */
export const categoryMenu = (categories?: readonly TreeRecord[], more: Partial<TreeMenu> = {}) =>
  choiceMenu('分类', 'cateId', choicesOf(categories, '所有分类'), {
    type: 'hierarchy-column',
    write(query, path) {
      const deepest = path.findLast(Boolean)
      if (deepest) query.prCateIds = [deepest]
    },
    ...more,
  })

/** The sort rule of a menu's value: its field, descending where the value ends in "_". */
export const ruleOf = (value: string): SortRule => ({
  field: value.replace('_', ''),
  rule: value.endsWith('_') ? '2' : '1',
})

/** The sort of the product and partner lists: newest first until a field is chosen. */
export const newestFirstMenu = (choices: Choices) =>
  sortMenu([], {
    submenu: [{ name: '默认排序', value: '' }, ...toChoices(choices)],
    write: (query, [chosen]) => (query.orderBy = [ruleOf(String(chosen || 'createTime_'))]),
  })

/** A menu of server records. It is there while they load, and goes when there are none. */
export const menuIfAny = (
  name: string,
  field: string,
  records?: readonly TreeRecord[],
  more?: Partial<TreeMenu>,
) => records?.length !== 0 && choiceMenu(name, field, choicesOf(records), more)
