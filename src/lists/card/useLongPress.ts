/*
 * Tells a tap from a press held for 800 ms: pointerdown starts the timer, and lifting, leaving or
 * cancelling clears it.
 */
import { onScopeDispose } from 'vue'

const HOLD_MS = 800

/** Listeners for `v-on`. The click that ends a long press is not a tap. */
export function useLongPress(onTap: () => unknown, onHold: () => (() => unknown) | undefined) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let held = false
  const cancel = () => clearTimeout(timer)
  onScopeDispose(cancel)

  return {
    pointerdown() {
      const handler = onHold()
      // Cleared at the next press, not in click, because click still has to read it after the
      // finger lifts.
      held = false
      cancel()
      if (!handler) return
      timer = setTimeout(() => {
        held = true
        handler()
      }, HOLD_MS)
    },
    pointerup: cancel,
    pointerleave: cancel,
    pointercancel: cancel,
    contextmenu: (event: Event) => onHold() && event.preventDefault(),
    click: () => held || onTap(),
  }
}
