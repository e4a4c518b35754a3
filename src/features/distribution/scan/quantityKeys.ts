/** A scanner's keys follow each other faster than this, and a finger's do not. */
const BURST_GAP_MS = 50

/**
 * A label may be scanned while a quantity still has the focus. The function given is told each key
 * there, and answers whether the quantity ends with it. The digits that a label began with are then
 * taken out of the quantity again.
 */
export function watchQuantityKeys() {
  let burst: { input: HTMLInputElement; before: string; lastAt: number } | undefined

  return (
    { key, timeStamp }: Pick<KeyboardEvent, 'key' | 'timeStamp'>,
    input: HTMLInputElement,
  ) => {
    if (burst?.input !== input || timeStamp - burst.lastAt > BURST_GAP_MS) {
      burst = { input, before: input.value, lastAt: timeStamp }
    }
    burst.lastAt = timeStamp
    if (!/^([A-Za-z$]|Enter)$/.test(key)) return false

    if (input.value !== burst.before) {
      input.value = burst.before
      input.dispatchEvent(new Event('input'))
    }
    burst = undefined
    return true
  }
}
