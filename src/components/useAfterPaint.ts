import { ref, watch } from 'vue'

/** Runs a step once the next frame has been painted. */
export const afterPaint = (step: () => unknown) => requestAnimationFrame(() => setTimeout(step))

/** Runs a step as soon as the page has nothing more pressing to do. iOS cannot tell: a frame later. */
export const whenIdle = (step: () => unknown) =>
  window.requestIdleCallback?.(step, { timeout: 300 }) ?? afterPaint(step)

/**
 * Turns true, for good, once the frame in which `shown` first holds has been painted. What lies below
 * the first screen waits for it, so that the user sees the page sooner.
 */
export function useAfterPaint(shown: () => boolean) {
  const painted = ref(false)
  watch(
    shown,
    (isShown) => {
      if (isShown) afterPaint(() => (painted.value = true))
    },
    { immediate: true },
  )
  return painted
}
