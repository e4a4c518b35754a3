import type { Call } from '@/api/entry'
import type { ById } from '@/api/types/common'
import type { Id, Numeric } from '@/common/values'

export interface SortedRecord {
  id?: Id
  companyId?: Id
  name?: string
  sort?: Numeric
}

/** The entries that keep one kind of record. Most API groups have this shape as they stand. */
export interface RecordApi<Row> {
  add: { post: Call<Row, unknown> }
  update: { post: Call<Row, unknown> }
  del: { post: Call<ById, unknown> }
  detail?: { get: Call<ById, unknown> }
}

export const NEW_SORT = 100

const isEmpty = (value: Numeric) => String(value ?? '').trim() === ''

/** A stored 0 means that no sort was ever given; a typed "0" is one. */
export function recordFault(
  { name, sort }: SortedRecord,
  rows: { noName?: boolean; noSort?: boolean },
) {
  if (!rows.noSort && (sort === 0 || isEmpty(sort))) return '请输入排序'
  return !rows.noName && isEmpty(name) ? '请输入名称' : undefined
}
