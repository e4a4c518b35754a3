import { computed, ref, shallowRef, watch } from 'vue'
import { createTurns } from '@/common/async'
import { onSeen } from '@/common/onSeen'

/**
 * Figures for a range that the user picks, loaded on every show and every pick. Those of the first
 * range (today, this month) are also kept apart, for the card at the head of the page.
 */
export function useRangeFigures<Figures>(load: (range: number) => Promise<Figures>, start = 0) {
  const current = ref(start)
  const figures = shallowRef<Figures>()
  const firstRangeFigures = shallowRef<Figures>()
  const shownRange = ref(start)
  const turns = createTurns()

  async function refresh() {
    const isLatest = turns.take()
    const range = current.value
    const answer = await load(range)
    if (range === 0) firstRangeFigures.value = answer
    if (!isLatest()) return
    figures.value = answer
    shownRange.value = range
  }

  onSeen(refresh)
  watch(current, refresh)
  /** The figures are still those of the range before. */
  const isFormer = computed(() => shownRange.value !== current.value)
  return { current, figures, firstRangeFigures, isFormer }
}
