/** Whether a closed page leaves anything behind. */
import { on, openOrderId, ORDER } from './pages.ts'
import type { Phone, Phones } from './phone.ts'
import { rest } from './stopwatch.ts'
import { times, type Row } from './table.ts'

const TARGET_RATIO = 1.1

/** Runs in the page: driven from outside, the driver's own objects would be in the heap. */
async function openAndClose(visit: { address: string; shows: string; count: number }) {
  async function until(holds: () => unknown) {
    while (!holds()) await new Promise(requestAnimationFrame)
  }
  for (let done = 0; done < visit.count; done++) {
    location.hash = visit.address
    await until(() => document.querySelector(visit.shows))
    document.querySelector<HTMLElement>('.page-host--top [aria-label="返回上一页"]')!.click()
    await until(() => document.querySelectorAll('.page-host').length === 1)
  }
}

async function heapAfter({ app, devTools }: Phone, count: number) {
  const address = `${ORDER}?id=${await openOrderId(app)}`
  await app.page.evaluate(openAndClose, { address, shows: on(ORDER, 'article'), count })
  await rest(app)
  await devTools.send('HeapProfiler.collectGarbage')
  return (await devTools.send('Runtime.getHeapUsage')).usedSize / 1e6
}

export const measureHeap = (phones: Phones) =>
  phones.use('textile', async (phone): Promise<Row[]> => {
    // Only saves the time of 200 slides.
    await phone.app.page.emulateMedia({ reducedMotion: 'reduce' })
    const early = await heapAfter(phone, 10)
    const late = await heapAfter(phone, 90)
    return [
      {
        measure: 'heap after opening and closing an order 100 times',
        target: `at most ${TARGET_RATIO}× that after 10 times`,
        measured: `${late.toFixed(1)} MB; ${times(late / early)} of ${early.toFixed(1)} MB`,
        met: late / early <= TARGET_RATIO,
      },
    ]
  })
