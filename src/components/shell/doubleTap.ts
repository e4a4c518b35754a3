import { topPage } from '@/platform/navigation/stack'

const DOUBLE_TAP_MS = 400
const FINGER_PX = 24

let last: { time: number; x: number; y: number; page?: number } | undefined

/**
 * Where the first tap of a double tap has changed the page, the second was not meant for the new
 * one: under a line editor's "确定" lies the document's "保存".
 */
export function dropStrayTap(event: TouchEvent) {
  const touch = event.changedTouches[0]
  if (!touch) return
  const tap = {
    time: event.timeStamp,
    x: touch.clientX,
    y: touch.clientY,
    page: topPage.value?.key,
  }
  const isStray =
    last !== undefined &&
    last.page !== tap.page &&
    tap.time - last.time < DOUBLE_TAP_MS &&
    Math.hypot(tap.x - last.x, tap.y - last.y) < FINGER_PX
  if (!isStray) last = tap
  else if (event.cancelable) event.preventDefault()
}
