import { computed, shallowReactive } from 'vue'
import type { Id } from '@/common/values'

/** The ticked rows of a list. Ticks are held by key, so they outlive a reload or a new search. */
export function useSelection<Row>(
  rows: () => readonly Row[],
  keyOf: (row: Row) => Id | undefined = (row) => (row as { id?: Id }).id,
) {
  const ticked = shallowReactive(new Map<string, Row>())
  const key = (row: Row) => String(keyOf(row))
  const has = (row: Row) => ticked.has(key(row))
  const all = computed(() => rows().length > 0 && rows().every(has))

  function toggle(row: Row, on = !has(row)) {
    if (on) ticked.set(key(row), row)
    else ticked.delete(key(row))
  }

  return {
    has,
    toggle,
    clear: () => ticked.clear(),
    /** In the order in which they were ticked. */
    get rows() {
      return [...ticked.values()]
    },
    get count() {
      return ticked.size
    },
    /** Whether every loaded row is ticked; bind it to a "全选" checkbox. */
    get all() {
      return all.value
    },
    set all(on: boolean) {
      for (const row of rows()) toggle(row, on)
    },
  }
}
