/** Whether a closed page leaves anything behind. */
import { on, openOrderId, ORDER } from './pages.ts'
import type { Phone, Phones } from './phone.ts'
import { rest } from './stopwatch.ts'
import { times, type Row } from './table.ts'

/**
 * Both limits are ratios of the later figure to the earlier one: 1.1 lets a heap of 20 MB grow to
 * 22 MB.
 */
const HEAP_TARGET = 1.1
const OBJECTS_TARGET = 1.01

/** Runs in the page: driven from outside, the driver's own objects would be in the heap. */
async function openAndClose(visit: { address: string; shows: string; count: number }) {
  // Nested because only the source of openAndClose is sent to the page, where helpers of this
  // module do not exist.
  async function until(holds: () => unknown) {
    while (!holds()) await new Promise(requestAnimationFrame)
  }
  for (let done = 0; done < visit.count; done++) {
    location.hash = visit.address
    await until(() => document.querySelector(visit.shows))
    document.querySelector<HTMLElement>('.page-host--top [aria-label="返回上一页"]')!.click()
    // A new round starts only when a single page is left, so the order that is closing cannot be
    // taken for the next one opened.
    await until(() => document.querySelectorAll('.page-host').length === 1)
  }
}

/** Counts what the app itself holds. The heap has the engine's compiled code in it as well. */
async function countObjects(devTools: Phone['devTools']) {
  const objectGroup = 'count'
  // queryObjects finds what has the given prototype in its chain, so it needs a handle on
  // Object.prototype first.
  const base = await devTools.send('Runtime.evaluate', {
    expression: 'Object.prototype',
    objectGroup,
  })
  const { objects } = await devTools.send('Runtime.queryObjects', {
    prototypeObjectId: base.result.objectId!,
    objectGroup,
  })
  const count = await devTools.send('Runtime.callFunctionOn', {
    functionDeclaration: 'function () { return this.length }',
    objectId: objects.objectId!,
    returnByValue: true,
  })
  // The handles keep the array and every object in it alive. Left in place, the first count would
  // add to the second.
  await devTools.send('Runtime.releaseObjectGroup', { objectGroup })
  return count.result.value as number
}

async function heapAfter({ app, devTools }: Phone, count: number) {
  const address = `${ORDER}?id=${await openOrderId(app)}`
  await app.page.evaluate(openAndClose, { address, shows: on(ORDER, 'article'), count })
  await rest(app)
  // Garbage is collected first, so that only what is still reachable counts. The heap is read
  // before countObjects makes its array.
  await devTools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devTools.send('Runtime.getHeapUsage')
  return { megabytes: usedSize / 1e6, objects: await countObjects(devTools) }
}

export const measureHeap = (phones: Phones) =>
  phones.use('textile', async (phone): Promise<Row[]> => {
    // Only saves the time of 200 slides.
    await phone.app.page.emulateMedia({ reducedMotion: 'reduce' })
    // Ten rounds load what is loaded once. The 90 after them run on the same phone, which makes
    // 100 in all.
    const early = await heapAfter(phone, 10)
    const late = await heapAfter(phone, 90)
    const heapRatio = late.megabytes / early.megabytes
    const objectsRatio = late.objects / early.objects
    return [
      {
        measure: 'heap after opening and closing an order 100 times',
        target: `at most ${HEAP_TARGET}× that after 10 times`,
        measured: `${late.megabytes.toFixed(1)} MB; ${times(heapRatio)} of ${early.megabytes.toFixed(1)} MB`,
        met: heapRatio <= HEAP_TARGET,
      },
      {
        measure: 'objects alive then',
        target: `at most ${OBJECTS_TARGET}× those after 10 times`,
        measured: `${late.objects}; ${times(objectsRatio)} of ${early.objects}`,
        met: objectsRatio <= OBJECTS_TARGET,
      },
    ]
  })
