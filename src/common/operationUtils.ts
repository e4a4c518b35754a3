/** Small helpers for lists, trees and records. */
import { nextTick } from 'vue'
import { sameValue, type Numeric } from './values'

/** The element at the index, -1 for the last; an empty record when there is none. */
export function getListItem<T extends object>(
  list: readonly T[] | undefined,
  index = 0,
): Partial<T> {
  return list?.[index === -1 ? list.length - 1 : index] ?? {}
}

/** A member of the first element whose key matches, a number matching its text; "" when none does. */
export function getListItem2<T extends object, Member extends keyof T = 'name' & keyof T>(
  list: readonly T[] | undefined,
  value: unknown,
  key = 'id' as keyof T,
  member = 'name' as Member,
): T[Member] | '' {
  return list?.find((item) => sameValue(item[key], value))?.[member] ?? ''
}

/** Groups in the order in which their key first occurs. Keys are compared as JSON. */
export function groupBy<T>(list: readonly T[], keyOf: (row: T) => unknown): [T, ...T[]][] {
  const groups = new Map<string, [T, ...T[]]>()
  for (const row of list) {
    const key = JSON.stringify(keyOf(row))
    const group = groups.get(key)
    if (group) group.push(row)
    else groups.set(key, [row])
  }
  return [...groups.values()]
}

/** One member of every row in one list: lists are spread, empty values left out. */
export function groupMerge<T, Member extends keyof T>(
  list: readonly T[] | undefined,
  member: Member,
) {
  return (list ?? []).flatMap((row) => row[member] || []) as FlatArray<
    NonNullable<T[Member]>[],
    1
  >[]
}

interface CountRow {
  count?: Numeric
  count2?: Numeric
}

interface CountBatch<T> extends CountRow {
  list?: T[]
}

/** Gathers rows of equal `count` into one record that tells the count and, in `count2`, how many. */
export function convenienceBatch<T extends CountRow>(
  rows: readonly T[],
  keyOf: (row: T) => unknown = (row) => row.count,
): CountBatch<T>[] {
  return groupBy(rows, keyOf).map((list) => {
    const { count, count2 } = list[0]
    if (count2 === '' || sameValue(count2, 0)) return { count: '', count2: '' }
    return Number(count) > 0
      ? { list, count, count2: list.length }
      : { list, count: '', count2: '' }
  })
}

export function sliceArr<T>(list: readonly T[], size: number) {
  const pieces = Math.ceil(list.length / Math.max(size, 1))
  return Array.from({ length: pieces }, (_, index) => list.slice(index * size, (index + 1) * size))
}

/** Copies the named members that are not empty. The number 0 is empty, the text "0" is not. */
export function setValue<Source extends object>(
  target: Record<string, unknown>,
  names: readonly (keyof Source & string)[],
  source: Source,
) {
  for (const name of names) {
    if (source[name]) target[name] = source[name]
  }
}

type TreePath<T> = { idx: number; item: T }[]

/**
 * Walks a tree, parents first. The visitor's "break" skips an entry's children and "return" ends the
 * walk. `children` names the member that holds them, or one member per depth.
 */
export function forEachList<T extends object>(
  list: readonly T[] | undefined,
  visit: (item: T, path: TreePath<T>) => 'break' | 'return' | void,
  children: string | readonly string[] = 'subList',
  done?: () => void,
) {
  function stoppedIn(entries: readonly T[], parents: TreePath<T>): boolean {
    const member = typeof children === 'string' ? children : children[parents.length]
    return entries.some((item, idx) => {
      const path = [...parents, { idx, item }]
      const order = visit(item, path)
      if (order === 'return' || order === 'break') return order === 'return'
      const below = item[member as keyof T]
      return Array.isArray(below) && stoppedIn(below, path)
    })
  }

  if (!list) return
  if (stoppedIn(list, [])) done?.()
  else if (done) void nextTick(done)
}
