import { endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import type { Query } from '@/platform/navigation'
import { isBlank } from '@/common/values'
import { fieldsOf, setParams } from './filter/selection'
import type { FilterMenu, FilterSelection } from './filter/types'

export interface QueryRules {
  /**
   * "omit" drops every blank field; "send" sends "" for each menu that narrows nothing. Without
   * either, such a menu adds nothing and the page's own blank fields are sent.
   */
  emptyFilters?: 'omit' | 'send'
  /** The last word on the query: renamings and conversions. */
  finish?: (query: ListQuery) => ListQuery
}

const without = (query: ListQuery, isDropped: (value: unknown) => boolean): ListQuery =>
  Object.fromEntries(Object.entries(query).filter(([, value]) => !isDropped(value)))

/** The layers beneath the menus, then the menus, then the list's own rules. */
export function buildQuery(
  beneath: ListQuery,
  menus: readonly FilterMenu[],
  selection: FilterSelection,
  { emptyFilters, finish }: QueryRules,
) {
  const query = { ...beneath }
  setParams(query, menus, selection)
  if (emptyFilters === 'send') for (const field of menus.flatMap(fieldsOf)) query[field] ??= ''
  const layered = emptyFilters === 'omit' ? without(query, isBlank) : query
  return without(finish?.(layered) ?? layered, (value) => value === undefined)
}

/** A `finish` for lists whose popup gives days while the server wants moments. */
export function widenPeriod(query: ListQuery): ListQuery {
  const { startTime, endTime } = query
  return {
    ...query,
    startTime: startTime && startOfDay(startTime),
    endTime: endTime && endOfDay(endTime),
  }
}

/** A `finish` for servers that take no empty period. */
export const omitEmptyPeriod = (query: ListQuery): ListQuery => ({
  ...query,
  startTime: query.startTime || undefined,
  endTime: query.endTime || undefined,
})

/**
 * What a list sends until a menu says otherwise. The page's `customerId`, even an empty one,
 * overrides the popup's, whose customer so filters by name alone.
 */
export const unfiltered = ({ customerId = '', sourceNo }: Query = {}): ListQuery => ({
  customerId,
  sourceNo: sourceNo || undefined,
  orderBy: [],
  startTime: '',
  endTime: '',
})
