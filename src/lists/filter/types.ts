import type { ListQuery } from '@/common/request'

type Plain = string | number | boolean | null

/** A record spreads: its `value` goes to the menu's field, every other member to a field of its own. */
export type ChoiceValue = Plain | { value?: Plain; [field: string]: unknown }

export interface Choice {
  name: string
  value: ChoiceValue
  submenu?: Choice[]
}

/** A list of choices, or a tree of up to three levels. */
export interface TreeMenu {
  /** "hierarchy" shows a third level as chips, "hierarchy-column" as a third column. */
  type: 'hierarchy' | 'hierarchy-column'
  name?: string
  field?: string
  /** The choices are "field#rule" and go to `orderBy`. */
  sort?: boolean
  submenu: Choice[]
  /** The path of values in force until the user chooses. */
  preset?: ChoiceValue[]
  /** Replaces the standard way into the query. `path` is empty while nothing is chosen. */
  write?: (query: ListQuery, path: ChoiceValue[]) => void
}

interface LabelGroup {
  name: string
  field?: string
  submenu: Choice[]
}

/** Groups of labels: any number of each group ("filter") or at most one ("radio"). */
export interface LabelMenu {
  type: 'filter' | 'radio'
  name?: string
  submenu: LabelGroup[]
  preset?: ChoiceValue[][]
  write?: (query: ListQuery, groups: ChoiceValue[][]) => void
}

export type Period = [start: string, end: string]

export interface DateMenu {
  type: 'dateRange'
  name?: string
  field: [start: string, end: string]
  preset?: Period
  write?: (query: ListQuery, period: Period) => void
}

export type FilterMenu = TreeMenu | LabelMenu | DateMenu

/** What is chosen in one menu: a path from level 1 down, a list for each group, or a period. */
export type MenuValue = ChoiceValue[] | ChoiceValue[][] | Period

/** By `menuKey`, never by position: menus come, go and change after the first display. */
export type FilterSelection = Partial<Record<string, MenuValue>>
