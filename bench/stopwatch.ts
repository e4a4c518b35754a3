/** Times are taken inside the page, so that driving the browser is no part of them. */
import type { Locator } from '@playwright/test'
import type { App } from '../e2e/support/app.ts'
import type { Phone } from './phone.ts'

/** How long a finger rests on the glass in a tap. */
const PRESS_MS = 80

interface Lap {
  /** The event that starts the clock, or the arrival of the last answer from an API path. */
  from: 'pointerup' | 'keydown' | `/${string}`
  /** The clock stops after the first frame in which this selector matches; else after the next. */
  until?: string
}

declare global {
  interface Window {
    lap: Promise<number>
    scheduler: { postTask(task: () => void, options: { priority: string }): Promise<void> }
  }
}

/** Runs in the page. */
function arm({ from, until }: Lap) {
  // Asking in every frame would make the main thread draw frames that it otherwise leaves out.
  const appeared = (selector: string) =>
    new Promise<void>((resolve) => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector(selector)) return
        observer.disconnect()
        resolve()
      })
      observer.observe(document.body, {
        subtree: true,
        childList: true,
        attributeFilter: ['class'],
      })
    })

  async function painted() {
    if (until) await appeared(until)
    await new Promise(requestAnimationFrame)
    // This runs after that frame's style, layout and paint, and before the app's waiting timers.
    await window.scheduler.postTask(() => {}, { priority: 'user-blocking' })
    return performance.now()
  }

  async function sinceAnswer() {
    performance.clearResourceTimings()
    const end = await painted()
    const requests = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return end - requests.findLast(({ name }) => name.includes(from))!.responseEnd
  }

  async function sinceEvent() {
    const { timeStamp } = await new Promise<Event>((resolve) => {
      addEventListener(from, resolve, { capture: true, once: true })
    })
    return (await painted()) - timeStamp
  }

  if (until && document.querySelector(until)) throw new Error(`${until} is there already`)
  window.lap = Promise.race([
    from.startsWith('/') ? sinceAnswer() : sinceEvent(),
    new Promise<number>((resolve) => setTimeout(resolve, 20_000, NaN)),
  ])
}

/** The milliseconds of one lap that `action` sets off. */
export async function time({ page }: App, lap: Lap, action: () => Promise<unknown>) {
  await page.evaluate(arm, lap)
  await action()
  const milliseconds = await page.evaluate(() => window.lap)
  if (Number.isNaN(milliseconds)) throw new Error(`Never painted: ${JSON.stringify(lap)}`)
  return milliseconds
}

/** From lifting the finger off `target` to the first frame that shows a page's content. */
export async function timeTap({ app, devTools, slowly }: Phone, target: Locator, shows: string) {
  const { x, y, width, height } = (await target.boundingBox())!
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]

  return slowly(() =>
    time(app, { from: 'pointerup', until: shows }, async () => {
      await devTools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
      await app.page.waitForTimeout(PRESS_MS)
      await devTools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    }),
  )
}

/** How long the main thread itself works in `action`, without its waits for a frame or a processor. */
export async function workIn({ devTools }: Phone, action: () => Promise<unknown>) {
  async function workSoFar() {
    const { metrics } = await devTools.send('Performance.getMetrics')
    return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
  }
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' })
  const before = await workSoFar()
  await action()
  return (await workSoFar()) - before
}

/**
 * The longest task from the start of `action` until the app is idle again. The browser reports only
 * those of 50 ms and more, so 0 means that there was none.
 */
export async function longestTask(app: App, action: () => Promise<unknown>) {
  const tasks = await app.page.evaluateHandle(() => {
    const lengths: number[] = []
    new PerformanceObserver((list) => {
      lengths.push(...list.getEntries().map(({ duration }) => duration))
    }).observe({ type: 'longtask' })
    return lengths
  })
  await action()
  await rest(app)
  return Math.max(0, ...(await tasks.jsonValue()))
}

/** Waits as a user would: until the answers are in, nothing moves and the app is idle. */
export async function rest(app: App) {
  await app.page.waitForTimeout(350)
  await app.settled()
  await app.page.waitForFunction(
    () => !document.querySelector('.page-enter-active, .page-leave-active'),
  )
  await app.page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)))
}

export function median(values: number[]) {
  const sorted = values.toSorted((a, b) => a - b)
  const middle = (sorted.length - 1) / 2
  return (sorted[Math.floor(middle)]! + sorted[Math.ceil(middle)]!) / 2
}
