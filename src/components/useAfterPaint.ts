import { ref, watch } from 'vue'

/**
 * Turns true, for good, once the frame in which `shown` first holds has been painted. What lies below
 * the first screen waits for it, so that the user sees the page sooner.
 */
export function useAfterPaint(shown: () => boolean) {
  const painted = ref(false)
  watch(
    shown,
    (isShown) => {
      if (isShown) requestAnimationFrame(() => setTimeout(() => (painted.value = true)))
    },
    { immediate: true },
  )
  return painted
}
