import { onScopeDispose } from 'vue'

const LAYERS = '.van-popup, .van-overlay, .page-host'
const DOUBLE_TAP_MS = 350
const DOUBLE_TAP_PIXELS = 32

/**
 * A button that starts its form afresh, or deletes one of several rows. A second tap would send off what
 * has just begun, or delete the row that has moved up.
 */
const ONE_TAP = '[data-one-tap], button[aria-label^="删除"]'

const layerOf = ({ target }: Event) => (target instanceof Element ? target.closest(LAYERS) : null)

const takesOneTap = ({ target }: Event) => target instanceof Element && target.closest(ONE_TAP)

/**
 * Drops the second tap of a double tap when the first has put another page, popup or mask under the
 * finger. Nothing waits for it, and a second tap on the same page or popup counts as ever, but for
 * `ONE_TAP` buttons.
 */
export function useDoubleTapGuard() {
  let last: { layer: Element | null; x: number; y: number; time: number } | undefined
  let byFinger = false

  function isStray(event: MouseEvent) {
    // `detail` counts the clicks in a row. It is 0 for a key or a script.
    if (!last || event.detail === 0) return false
    if (layerOf(event) === last.layer && !takesOneTap(event)) return false
    if (!byFinger) return event.detail > 1
    // Not every web view counts a finger's taps.
    const distance = Math.hypot(event.clientX - last.x, event.clientY - last.y)
    return event.timeStamp - last.time < DOUBLE_TAP_MS && distance < DOUBLE_TAP_PIXELS
  }

  function noteDevice(event: PointerEvent) {
    byFinger = event.pointerType === 'touch'
  }

  function keepFocus(event: MouseEvent) {
    if (isStray(event)) event.preventDefault()
  }

  function takeClick(event: MouseEvent) {
    if (isStray(event)) {
      event.preventDefault()
      event.stopPropagation()
    } else if (event.detail > 0) {
      last = { layer: layerOf(event), x: event.clientX, y: event.clientY, time: event.timeStamp }
    }
  }

  window.addEventListener('pointerdown', noteDevice, true)
  window.addEventListener('mousedown', keepFocus, true)
  window.addEventListener('click', takeClick, true)
  onScopeDispose(() => {
    window.removeEventListener('pointerdown', noteDevice, true)
    window.removeEventListener('mousedown', keepFocus, true)
    window.removeEventListener('click', takeClick, true)
  })
}
