/** Every stored record of the table of forms is on screen after one round trip. */
import type { Route } from '@playwright/test'
import { FormRun } from './forms/FormRun'
import { forms } from './forms/index'
import { describeRequest, expect, test, type App } from './support'

/** The title and the first fields. */
const HEAD = 4

/** Holds back every answer until its wave is released. */
async function holdAnswers(app: App) {
  const held: Route[] = []
  const isApi = ({ pathname }: URL) => pathname.startsWith('/api/')
  let isHolding = true
  await app.page.route(isApi, (route) => (isHolding ? held.push(route) : route.continue()))

  const release = () =>
    Promise.all(
      held.splice(0).map(async (route) => route.fulfill({ response: await route.fetch() })),
    )

  return {
    release,
    /** The paths of the next wave, once the page has asked for all that it can. */
    async nextWave() {
      await expect.poll(() => held.length).toBeGreaterThan(0)
      for (let seen = 0; seen < held.length;) {
        seen = held.length
        await app.page.evaluate(
          () => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 100))),
        )
      }
      return held.map((route) => describeRequest(route.request()).path)
    },
    stop() {
      isHolding = false
      return release()
    },
  }
}

for (const form of forms) {
  const { stored } = form
  if (!stored?.detail) continue

  test(`${form.name}: a stored one opens in one round trip`, async ({ app }) => {
    const run = new FormRun(app, form)
    await run.logIn()
    const records = await run.records()
    const record = records.find(stored.editable ?? Boolean) ?? records[0]
    test.skip(Boolean(form.collection) && !record, 'the demo company has none')

    // With nothing held back, to learn what the page shows in the end.
    await run.openStored(record)
    await app.settled()
    const path = await app.top.getAttribute('data-path')
    const whole = await run.shown()
    await run.leave()

    const answers = await holdAnswers(app)
    const opening = run.openStored(record)
    let wave = await answers.nextWave()
    // Some records are reached through their list.
    while ((await app.top.getAttribute('data-path')) !== path) {
      await answers.release()
      wave = await answers.nextWave()
    }
    expect(wave).toContain(stored.detail)
    await answers.release()
    const length = stored.readsAfterwards ? HEAD : undefined
    await expect
      .poll(async () => (await run.shown()).slice(0, length))
      .toEqual(whole.slice(0, length))
    await answers.stop()
    await opening
  })
}
