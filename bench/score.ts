/** How fast a processor runs scripts, by the score that browsers' developer tools go by. */
import type { Browser } from '@playwright/test'

/** A mid-range phone's. A cheap one has 264. */
export const PHONE_SCORE = 1000

const ROUNDS = 20
const STEPS = 3

/**
 * Runs in the page: how often in a second a text is put together and a list copied, each divided by ten,
 * and the mean of both.
 */
function score() {
  function tenthPerSecond(task: (run: number) => void) {
    const start = performance.now()
    let runs = 0
    for (; performance.now() - start < 200; runs++) task(runs)
    return (runs * 100) / (performance.now() - start)
  }

  function spell() {
    let text = ''
    for (let letter = 0; letter < 10_000; letter++) text += 'a'
    // A text that nobody reads could be left out by the engine.
    if (text.length !== 10_000) throw new Error(text)
  }

  const lists = [0, 1].map(() => Array.from({ length: 100_000 }, (_, index) => index))

  /** To and fro, so that each copy is read by the next. */
  function copy(run: number) {
    // Held here: the engine is several times slower with variables from outside that change.
    const from = lists[run % 2]!
    const to = lists[(run + 1) % 2]!
    for (let index = 0; index < from.length; index++) to[index] = from[index]!
  }

  return (tenthPerSecond(spell) + tenthPerSecond(copy)) / 2
}

/** The mean of many, as a shared processor is now quick, now slow. */
async function scoreAt(browser: Browser, rate: number) {
  let sum = 0
  for (let round = 0; round < ROUNDS; round++) {
    const page = await browser.newPage()
    const devTools = await page.context().newCDPSession(page)
    await devTools.send('Emulation.setCPUThrottlingRate', { rate })
    // As in the developer tools, it counts once the engine has warmed up.
    await page.evaluate(score)
    sum += await page.evaluate(score)
    await page.close()
  }
  return sum / ROUNDS
}

/** The machine's own score, and the slowdown that brings it to the phone's. */
export async function calibrate(browser: Browser) {
  const machineScore = await scoreAt(browser, 1)
  let slowdown = Math.max(machineScore / PHONE_SCORE, 1)
  // The browser slows down more than the rate says, so the score is measured again under it.
  for (let step = 0; step < STEPS; step++) {
    slowdown = Math.max((slowdown * (await scoreAt(browser, slowdown))) / PHONE_SCORE, 1)
  }
  return { score: machineScore, slowdown }
}
