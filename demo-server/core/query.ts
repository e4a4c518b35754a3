/** What every list request can ask for: filters, keyword, dates, order and a page. */
import dayjs from 'dayjs'
import type { ListQuery, SortRule } from '@/common/request/types'
import { isBlank, isId, same, TIME_FORMAT } from './values.ts'

export type { ListQuery }

export interface Search<T> {
  /** The fields in which `keyword` is looked for. */
  keyword?: string[]
  /** The field that `startTime` and `endTime` limit; `createTime` by default. */
  date?: string
  /** Query fields with a rule of their own, or `false` for those that filter nothing. */
  filters?: Record<string, false | ((row: T, value: never) => boolean)>
  /** The order when the query names none; otherwise rows stay as they were stored. */
  orderBy?: SortRule[]
}

type Fields = Record<string, unknown>
type Test = (row: Fields) => boolean

export const NEWEST_FIRST: SortRule[] = [{ field: 'createTime', rule: 2 }]

const NOT_FILTERS = ['companyId', 'pageNo', 'pageSize', 'orderBy', 'styleType', 'requestId']
const TYPED_TEXT = /^(name|number|remark|batch|vat)$|(Name|Number|No)$/
// prettier-ignore
const KEYWORD_FIELDS = [
  'name', 'number', 'telephone', 'remark', 'customerName', 'supplierName',
  'productName', 'productNumber', 'colorName', 'specName',
]

const contains = (text: unknown, part: unknown) =>
  `${text ?? ''}`.toLowerCase().includes(`${part}`.trim().toLowerCase())

/** A row's own value of a field or, when it has none, the values in its lines. */
function valuesOf(row: Fields, field: string): unknown[] {
  if (row[field] !== undefined) return [row[field]].flat()
  const lines = Array.isArray(row.items) ? (row.items as Fields[]) : []
  return lines.map((line) => line[field]).filter((value) => value !== undefined)
}

/** A bound that is a bare date takes in the whole day. */
function within(field: string, side: 'start' | 'end', value: unknown): Test {
  const text = String(value)
  const bound = text.includes('T') ? dayjs(text).format(TIME_FORMAT) : text
  return (row) => {
    if (isBlank(row[field])) return false
    const time = dayjs(row[field] as string).format(TIME_FORMAT)
    return side === 'start' ? time >= bound : time.slice(0, bound.length) <= bound
  }
}

function testFor<T>(rows: Fields[], name: string, value: unknown, search: Search<T>): Test | false {
  const own = search.filters?.[name]
  if (own !== undefined) return own && ((row) => own(row as T, value as never))

  if (name === 'keyword') {
    const fields = search.keyword ?? KEYWORD_FIELDS
    return (row) => fields.some((field) => valuesOf(row, field).some((v) => contains(v, value)))
  }
  const range = /^(start|end)(?:Time|_(\w+))$/.exec(name)
  if (range) return within(range[2] ?? search.date ?? 'createTime', range[1] as 'start', value)
  if (name.endsWith('Id') && !isId(value)) return false

  // A list such as `skuIds` or `types` filters by the field of that name or by its singular.
  const field = [name, ...(Array.isArray(value) ? [name.replace(/s$/, '')] : [])].find((known) =>
    rows.some((row) => valuesOf(row, known).length > 0),
  )
  if (!field) return false
  const matches = TYPED_TEXT.test(field) ? contains : same
  return (row) => valuesOf(row, field).some((held) => [value].flat().some((v) => matches(held, v)))
}

function compare(a: unknown, b: unknown) {
  if (typeof a === 'number' && typeof b === 'number') return a - b
  return `${a ?? ''}`.localeCompare(`${b ?? ''}`, 'zh', { numeric: true })
}

/**
 * The rows that a query asks for, in its order. Any query field that the rows or their `items`
 * have is a filter; names and numbers match by part, everything else exactly.
 */
export function select<T extends object>(rows: T[], query: object, search: Search<T> = {}) {
  let found = [...rows] as Fields[]
  for (const [name, value] of Object.entries(query)) {
    const empty = isBlank(value) || (Array.isArray(value) && value.length === 0)
    if (empty || NOT_FILTERS.includes(name)) continue
    const test = testFor(rows as Fields[], name, value, search)
    if (test) found = found.filter(test)
  }

  const { orderBy } = query as ListQuery
  const asked = Array.isArray(orderBy) ? orderBy.filter((rule) => rule?.field) : []
  const rules = [...asked, ...(search.orderBy ?? [])]
  for (const { field, rule } of rules.toReversed()) {
    const direction = same(rule, 2) ? -1 : 1
    // Rows made in the same second are told apart by their ids.
    const tie = (a: Fields, b: Fields) => (field === 'createTime' ? compare(a.id, b.id) : 0)
    found.sort((a, b) => direction * (compare(a[field], b[field]) || tie(a, b)))
  }
  return found as T[]
}

/** One page of rows; a `pageSize` of -1 asks for all of them. */
export function page<T>(rows: T[], query: Pick<ListQuery, 'pageNo' | 'pageSize'>) {
  const pageNo = Number(query.pageNo) || 1
  const pageSize = Number(query.pageSize) || 20
  const data = pageSize < 0 ? rows : rows.slice((pageNo - 1) * pageSize, pageNo * pageSize)
  return { data, total: rows.length, pageNo, pageSize }
}

export const paged = <T extends object>(rows: T[], query: object, search?: Search<T>) =>
  page(select(rows, query, search), query)

/** The top rows, each with its children under `subList`. */
export function tree<T extends { id: unknown; pid?: unknown }>(rows: T[]) {
  type Node = T & { subList: Node[] }
  const grow = (row: T): Node => ({
    ...row,
    subList: rows.filter((child) => same(child.pid, row.id)).map(grow),
  })
  return rows.filter((row) => !isId(row.pid)).map(grow)
}
