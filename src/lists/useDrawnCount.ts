import { computed, ref, watch } from 'vue'
import { afterPaint, useAfterPaint } from '@/components/useAfterPaint'

/** Enough of a document's cards to fill a phone's screen. */
const FIRST_SCREEN = 4
/** Few enough for a cheap phone to draw without holding up a scroll or a tap. */
const PER_FRAME = 4

/**
 * How many of a list's rows are drawn by now: the first screen, a frame later the rest of the first
 * page, and the rows of further pages a few to a frame.
 */
export function useDrawnCount(pages: () => unknown[][]) {
  const total = computed(() => pages().reduce((sum, rows) => sum + rows.length, 0))
  const painted = useAfterPaint(() => total.value > 0)
  const further = ref(0)

  const drawn = computed(() => {
    const room = painted.value ? (pages()[0]?.length ?? 0) + further.value : FIRST_SCREEN
    return Math.min(room, total.value)
  })
  const isDrawing = computed(() => drawn.value < total.value)

  let isWaiting = false
  function drawMore() {
    isWaiting = false
    if (isDrawing.value) further.value += PER_FRAME
  }

  watch([pages, further, painted], () => {
    if (pages().length < 2) further.value = 0
    if (!painted.value || !isDrawing.value || isWaiting) return
    isWaiting = true
    afterPaint(drawMore)
  })

  return { drawn, isDrawing }
}
