const PAUSE = 2000

/**
 * Counts quick taps; a pause of two seconds ends the run. Each tap gives the number of taps before
 * it, and the tap after `length` of them is the run's last.
 */
export function createTapRun(length: number) {
  let count = 0
  let lastTap = 0
  return () => {
    const before = Date.now() - lastTap > PAUSE ? 0 : count
    lastTap = Date.now()
    count = before >= length ? 0 : before + 1
    return before
  }
}
