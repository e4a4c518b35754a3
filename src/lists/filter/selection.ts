/** What a selection in the filter bar means: its query fields, its titles, a row's caption. */
import type { ListQuery, SortRule } from '@/common/request'
import { sameValue } from '@/common/values'
import type {
  Choice,
  ChoiceValue,
  FilterMenu,
  FilterSelection,
  LabelMenu,
  Period,
  TreeMenu,
} from './types'

export const isTree = (menu: FilterMenu): menu is TreeMenu => menu.type.startsWith('hierarchy')

export const isLabels = (menu: FilterMenu): menu is LabelMenu =>
  menu.type === 'filter' || menu.type === 'radio'

export function menuName(menu: FilterMenu) {
  if (menu.type === 'dateRange') return menu.name ?? '日期'
  return menu.name ?? (menu.type === 'filter' ? '筛选' : (menu.submenu[0]?.name ?? ''))
}

/** The menu's field; "date" for the period, "sort" for the sort menu, else its name. */
export function menuKey(menu: FilterMenu) {
  if (menu.type === 'dateRange') return 'date'
  if (!isTree(menu)) return menuName(menu)
  return menu.field ?? (menu.sort ? 'sort' : menuName(menu))
}

const isRecord = (value: ChoiceValue | undefined) => typeof value === 'object' && value !== null

export const sameChoice = (a: ChoiceValue | undefined, b: ChoiceValue | undefined) =>
  isRecord(a) || isRecord(b) ? JSON.stringify(a) === JSON.stringify(b) : a === b || sameValue(a, b)

export const chosenIn = <Menu extends FilterMenu>(menu: Menu, selection: FilterSelection) =>
  (selection[menuKey(menu)] ?? menu.preset) as Menu['preset']

/** The choices that a path of values names, as far as it names any. */
export function choicesAlong(submenu: readonly Choice[], path: readonly ChoiceValue[]): Choice[] {
  const choice = path.length > 0 && submenu.find(({ value }) => sameChoice(value, path[0]))
  return choice ? [choice, ...choicesAlong(choice.submenu ?? [], path.slice(1))] : []
}

/** The name of the deepest choice; "不限" and its like leave the menu its own name. */
export function treeTitle(menu: TreeMenu, path: readonly ChoiceValue[]) {
  const choice = choicesAlong(menu.submenu, path).at(-1)
  return choice?.value ? choice.name : menuName(menu)
}

/** What the choice "field#rule" sends as `orderBy`; nothing for a choice that names no field. */
export function sortRules(choice: unknown): SortRule[] | undefined {
  const [field, rule = ''] = String(choice ?? '').split('#')
  return field ? [{ field, rule }] : undefined
}

/** The number 0 is no filter, the text "0" is one. Only level 1 of a tree is sent. */
function writeTree(query: ListQuery, menu: TreeMenu, [value]: ChoiceValue[]) {
  if (!value) return
  if (menu.sort) {
    query.orderBy = sortRules(value)
  } else if (menu.field && isRecord(value)) {
    const { value: own, ...others } = value
    Object.assign(query, { [menu.field]: own }, others)
  } else if (menu.field) {
    query[menu.field] = value
  }
}

/** Groups that allow several labels have no standard form: such a menu needs its own `write`. */
function writeLabels(query: ListQuery, menu: LabelMenu, groups: ChoiceValue[][]) {
  if (menu.type !== 'radio') return
  menu.submenu.forEach(({ field }, index) => {
    const value = groups[index]?.[0]
    if (field && value) query[field] = value
  })
}

function writePeriod(query: ListQuery, [startField, endField]: Period, [start, end]: Period) {
  Object.assign(query, { [startField]: start, [endField]: end })
}

/** Writes the selection into a query. A period confirmed without dates writes two empty texts. */
export function setParams(
  query: ListQuery,
  menus: readonly FilterMenu[],
  selection: FilterSelection = {},
) {
  for (const menu of menus) {
    if (menu.type === 'dateRange') {
      const period = chosenIn(menu, selection)
      if (menu.write) menu.write(query, period ?? ['', ''])
      else if (period) writePeriod(query, menu.field, period)
    } else if (isTree(menu)) {
      const path = chosenIn(menu, selection) ?? []
      if (menu.write) menu.write(query, path)
      else writeTree(query, menu, path)
    } else {
      const groups = chosenIn(menu, selection) ?? []
      if (menu.write) menu.write(query, groups)
      else writeLabels(query, menu, groups)
    }
  }
}

/** The query fields that a menu fills in the standard way. */
export function fieldsOf(menu: FilterMenu): string[] {
  if (menu.write) return []
  if (menu.type === 'dateRange') return menu.field
  if (isTree(menu)) return menu.field && !menu.sort ? [menu.field] : []
  return menu.submenu.flatMap((group) => group.field ?? [])
}

/** The choice of the menu on `field` that describes a row, to caption the row's state. */
export function findItem(menus: readonly FilterMenu[], field: string, row: object) {
  const cells = row as Record<string, unknown>
  const menu = menus.filter(isTree).find((candidate) => candidate.field === field)
  return menu?.submenu.find(({ value }) => {
    if (!isRecord(value)) return sameValue(value, cells[field])
    return Object.entries(value).every(([name, wanted]) =>
      sameValue(wanted, cells[name === 'value' ? field : name]),
    )
  })
}

export const hasChoice = (values: readonly ChoiceValue[] | undefined, choice: Choice) =>
  !!values?.some((value) => sameChoice(value, choice.value))

/** The groups after a tap on a label. Values keep the order of their labels. */
export function toggleLabel(menu: LabelMenu, groups: ChoiceValue[][], at: number, tapped: Choice) {
  return menu.submenu.map((group, index) => {
    const values = groups[index] ?? []
    if (index !== at) return values
    const isChosen = (label: Choice) =>
      label === tapped
        ? !hasChoice(values, label)
        : menu.type === 'filter' && hasChoice(values, label)
    return group.submenu.filter(isChosen).map((label) => label.value)
  })
}
