import { computed, onWatcherCleanup, ref, watch } from 'vue'
import type { GrantableType } from '@/api/func'
import { functionsOf, wholeGroups } from './grants'

const BATCH = 25
const BATCH_INTERVAL = 500

/**
 * How many groups of the module may be drawn by now. A long module has hundreds of tick boxes, and
 * drawing them in one go would stall a slow phone.
 */
export function useStagedGroups(module: () => GrantableType) {
  const staged = ref(BATCH)

  watch(
    module,
    (shown) => {
      staged.value = BATCH
      const timer = setInterval(() => {
        staged.value += BATCH
        if (staged.value >= functionsOf(shown).length) clearInterval(timer)
      }, BATCH_INTERVAL)
      onWatcherCleanup(() => clearInterval(timer))
    },
    { immediate: true },
  )

  return computed(() => wholeGroups(module().groups, staged.value))
}
