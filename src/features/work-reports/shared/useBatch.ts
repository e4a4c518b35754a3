import { computed, reactive, shallowReactive } from 'vue'
import type { Id } from '@/common/values'

/**
 * A list's batch mode. Ticks outlast the mode and the loading of further pages, but not a reload:
 * a row that is no longer on the screen is never acted on.
 */
export function useBatch<Row extends { id?: Id }>(
  list: { rows: Row[] },
  canTick: (row: Row) => boolean,
) {
  const ticked = shallowReactive(new WeakSet<Row>())
  const has = (row: Row) => ticked.has(row) && canTick(row)

  function toggle(row: Row) {
    if (!ticked.delete(row) && canTick(row)) ticked.add(row)
  }

  const batch = reactive({
    on: false,
    /** In the order of the list. */
    ids: computed(() => list.rows.filter(has).flatMap(({ id }) => id ?? [])),
    has,
    toggle,
    /** For `v-bind` on the row's card. */
    box: (row: Row): object =>
      batch.on ? { checked: has(row), uncheckable: !canTick(row), onCheck: () => toggle(row) } : {},
  })
  return batch
}
