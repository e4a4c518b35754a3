/** Every fault of a save, against every row of the table of forms. */
import type { Route } from '@playwright/test'
import { AWKWARD, completed, spoiled, type Spoil } from './forms/awkward'
import { changedFields, fieldOf, isRecord } from './forms/changes'
import { HOSTILE, type Stored, type StoredRow } from './forms/form'
import { FormRun } from './forms/FormRun'
import { forms } from './forms/index'
import { describeRequest, expect, test } from './support'
import { inspect } from './support/inspect'

/**
 * This is the code in the answer's body, not an HTTP status; saveOnExpiredToken expects it in the
 * first of exactly two answers.
 */
const SESSION_EXPIRED = 10001
const FAILURE = /失败|过期|登录|网络|繁忙/

const errorPage = (route: Route) =>
  route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>502 Bad Gateway</h1>' })

/**
 * The faults run in this order on one and the same filled form. `mayBeStored` marks those after
 * which the page can't know whether the server kept the record; a refusal with code 1 is a clear
 * no, so it goes without.
 */
const failures = [
  {
    name: 'the server refuses, and the user has pressed "back" meanwhile',
    answer: (route: Route) => route.fulfill({ json: { code: 1, message: '系统繁忙' } }),
    pressesBack: true,
    told: '系统繁忙',
  },
  {
    name: 'the connection drops',
    answer: (route: Route) => route.abort('connectionreset'),
    told: '无网络，请检查网络连接',
    mayBeStored: true,
  },
  {
    name: 'a gateway answers an error page',
    answer: errorPage,
    told: /失败/,
    mayBeStored: true,
  },
]

async function expectAsTyped(run: FormRun, typed: unknown) {
  // A popup that is still fading out would pass for one that stayed.
  await expect(run.app.page.locator('[class*="-leave-active"]')).toHaveCount(0)
  await run.app.settled()
  expect(await run.shown()).toEqual(typed)
}

/**
 * Saves once under the given fault and expects one request, the right toast, no word of success
 * and the form as it was typed. The form stays open for another try, on which the next fault and
 * tapOnSlowLine rely.
 */
async function failToSave(run: FormRun, failure: (typeof failures)[number]) {
  const { answer, told, mayBeStored } = failure
  const typed = await run.shown()
  // sentTo still holds the requests of earlier faults, so only the difference tells what this tap
  // has sent.
  const sentBefore = run.app.sentTo(run.form.save).length
  const fail = async (route: Route) => {
    // Awaited before the answer, so that "back" is pressed while the save is still open.
    if (failure.pressesBack && !run.form.takesMinutes) await run.app.page.goBack()
    await answer(route)
  }
  await run.intercepting(run.form.save, fail, async () => {
    await (await run.lastButton()).click()
    await run.app.expectToast(told)
    await run.expectNoOverlay()
  })
  const sent = run.app.sentTo(run.form.save)
  expect(sent).toHaveLength(sentBefore + 1)
  expect((await run.toasts()).join()).not.toContain('成功')
  await expectAsTyped(run, typed)

  // The server knows a repeat by its `requestId` only.
  const { requestId } = sent.at(-1) as { requestId?: string }
  // All three must hold: an unknown outcome, a form with a collection and a body without
  // `requestId`. A dropped connection on such a body gives true, a refusal gives false. It is set
  // afresh for each fault, so the last one decides what the next save starts with.
  run.mayRepeat = !!mayBeStored && !!run.form.collection && !requestId
  if (!run.mayRepeat) return
  await run.goBackFromRepeat()
  await expectAsTyped(run, typed)
  expect(run.app.sentTo(run.form.save)).toHaveLength(sent.length)
}

/** Gives the one record that `save` adds. */
async function addsOne(run: FormRun, save: () => Promise<unknown>) {
  // The new record is found by elimination: ids known before the save are filtered out of the list
  // read after it. Two left over would be a duplicate, none a lost save.
  const known = new Set((await run.records()).map(({ id }) => id))
  // Read before the save, as the page may show something else afterwards.
  const isHostile = (await run.shown()).includes(HOSTILE)
  await save()
  if (!run.form.collection) return undefined
  const added = (await run.records()).filter(({ id }) => !known.has(id))
  expect(added).toHaveLength(1)
  if (isHostile) expect(Object.values(added[0] ?? {})).toContain(HOSTILE)
  return added[0]
}

/**
 * Holds back whatever the taps send, lets all of it go at once and expects a single successful
 * answer. A second save is not swallowed here: it would reach the server and show up as a second
 * answer.
 */
async function tapOnSlowLine(run: FormRun) {
  const { app, form } = run
  const held: Route[] = []
  const answers = run.answersTo(form.save)
  const button = await run.lastButton()
  await button.hover()
  await run.intercepting(
    form.save,
    (route) => held.push(route),
    async () => {
      await button.dblclick()
      await expect.poll(() => held.length).toBeGreaterThan(0)
      // An impatient third tap, on whatever is under the finger by now.
      await app.page.mouse.down()
      await app.page.mouse.up()
      // Gives a save from the third tap time to join `held` before the loop lets the requests go.
      await app.page.waitForTimeout(100)
      for (const route of held) await route.continue()
      await run.expectNoOverlay()
    },
  )
  // An array pattern also fixes the length, so two successes fail just as one error does.
  expect(await Promise.all(answers)).toMatchObject([{ code: 0 }])
}

/** Gives the body that was saved. */
async function saveOnExpiredToken(run: FormRun, path: string, name?: string) {
  const button = await run.lastButton(name)
  await run.app.settled()
  await run.toasts()
  const answers = run.answersTo(path)
  // The token expires with the save on its way, so that no other request can renew it first.
  let expiry: Promise<unknown> | undefined
  // Runs for both the first save and its repeat. The promise itself is kept, so the tokens expire
  // once and the repeat goes out with the renewed one.
  async function expireOnce(route: Route) {
    await (expiry ??= run.app.control('expire-tokens'))
    await route.continue()
  }
  await run.intercepting(path, expireOnce, async () => {
    await button.click()
    await expect.poll(() => answers.length).toBe(2)
    await run.expectNoOverlay()
    await run.app.settled()
  })
  expect(await Promise.all(answers)).toMatchObject([{ code: SESSION_EXPIRED }, { code: 0 }])
  expect((await run.toasts()).join()).not.toMatch(FAILURE)
  if (!run.form.logsOut) await expect(run.app.top).not.toHaveAttribute('data-path', /login/)
  // The last body is the one of the repeat, which the server accepted.
  return run.app.sentTo(path).at(-1)
}

/** Opens the record while it cannot be read, tries to save, and then loads it again. */
async function failToLoad(run: FormRun, stored: Stored, detail: string, record?: StoredRow) {
  const { app, form } = run
  // Where `stored.save` is absent, form.save is counted twice. That does no harm, since the counts
  // before and after are taken alike.
  const saves = () => [form.save, stored.save ?? form.save].flatMap((path) => app.sentTo(path))
  const sentBefore = saves().length
  await run.intercepting(detail, errorPage, async () => {
    await run.openStored(record)
    await expect(app.text('加载失败')).toBeVisible()
    await run.expectNoOverlay()
  })
  // Where the button is still there, it must do nothing.
  for (const button of await run.button(stored.button).all()) await button.click({ force: true })
  // A save set off by the forced clicks must have gone out before they are counted.
  await app.settled()
  expect(saves()).toHaveLength(sentBefore)
  // Tapped after the interception has ended, so this read reaches the server.
  await app.tap('重新加载')
}

/**
 * Opens a record through `open`, saves it without a change and compares the body sent with what
 * was loaded. Without a detail path the row of the list stands for what was loaded.
 */
async function saveUntouched(
  run: FormRun,
  stored: Stored,
  record: StoredRow | undefined,
  open: () => Promise<unknown>,
) {
  const count = (await run.records()).length
  await run.leave()
  // Listening starts before `open`, or the answer that fills the page could be missed.
  const reads = run.answersTo(stored.detail)
  await open()
  if (stored.detail) await expect.poll(() => reads.length).toBeGreaterThan(0)
  await run.app.settled()
  await stored.unlock?.(run.app)
  await run.app.settled()
  const loaded = stored.detail ? (await reads[0])?.data : record
  expect(loaded).toBeTruthy()

  const sent = await saveOnExpiredToken(run, stored.save ?? run.form.save, stored.button)
  const changes = changedFields(loaded, sent)
  // Only fields that the form names in `stored.changes` may differ. The check is soft, so the
  // number of records is still compared after a difference.
  expect.soft(changes.filter((change) => !stored.changes?.[fieldOf(change)])).toEqual([])
  // The same count shows that the save updated the record and did not add another.
  expect(await run.records()).toHaveLength(count)
}

/** Opens the record as `spoil` leaves it, and gives what the page was told. */
async function openSpoiled(
  run: FormRun,
  stored: Stored,
  record: StoredRow | undefined,
  spoil: (record: unknown) => unknown,
) {
  let loaded: unknown
  // Spoils every copy of the record that is read, but keeps the first as the one to compare with.
  const take = (found: unknown) => {
    const awkward = spoil(found)
    loaded ??= awkward
    return awkward
  }
  const isIt = (value: unknown) => isRecord(value) && value.id === record?.id
  const wherever: Spoil = (_, value) => {
    if (Array.isArray(value)) return value.map((row) => (isIt(row) ? take(row) : row))
    return isIt(value) ? take(value) : value
  }

  // With a detail path only that one is changed. Otherwise any API path that ends in list, get or
  // detail is, so /api/saleOrder/list matches and /api/customer/add doesn't.
  const isRead = ({ pathname }: URL) =>
    stored.detail
      ? pathname === `/api${stored.detail}`
      : /^\/api\/.*(list|get|detail)$/i.test(pathname)
  // This route outlives the function; saveAwkward removes it before the next case.
  await run.app.page.route(isRead, async (route) => {
    const json = await (await route.fetch()).json()
    await route.fulfill({
      json: stored.detail ? { ...json, data: take(json.data) } : spoiled(json, wherever),
    })
  })
  await run.openStored(record && (spoil(record) as StoredRow))
  await stored.unlock?.(run.app)
  await run.app.settled()
  // Fails when no read was caught, as the page would then hold an unspoiled record.
  expect(loaded).toBeTruthy()
  return loaded
}

/** Gives the body of a save that never reaches the server, or nothing when a check refuses it. */
async function tryToSave(run: FormRun, stored: Stored) {
  const { app, form } = run
  let sent: unknown
  let isRefused = false
  // The refusal keeps the stored record as it is, so that each awkward case starts from the same
  // one.
  const keep = (route: Route) => {
    sent = describeRequest(route.request()).data
    return route.fulfill({ json: { code: 1, message: '系统繁忙' } })
  }
  await run.toasts()
  await run.intercepting(stored.save ?? form.save, keep, async () => {
    await run.button(stored.button).click()
    await expect
      .poll(async () => {
        // Once seen, a refusal is remembered, as its toast may be gone by the next poll.
        isRefused ||= (await run.toasts()).some((text) => text === stored.refuses)
        return isRefused || (form.asks ? run.confirmButton().isVisible() : sent !== undefined)
      })
      .toBe(true)
    // A form that asks sends nothing until it is confirmed, so `sent` is filled only here.
    if (form.asks && !isRefused)
      await app.sends(stored.save ?? form.save, () => run.confirmButton().click())
    await run.expectNoOverlay()
  })
  return sent
}

/**
 * Goes through the awkward cases on one record. The last body that was sent completes the record
 * for the next case; the first has none to draw on.
 */
async function saveAwkward(run: FormRun, stored: Stored, record: StoredRow | undefined) {
  let usual: unknown
  for (const [name, spoil] of Object.entries<Spoil>(AWKWARD)) {
    await run.leave()
    const loaded = await openSpoiled(run, stored, record, (found) =>
      spoiled(completed(found, usual), spoil),
    )
    await inspect(run.app, name)
    const sent = await tryToSave(run, stored)
    // Waits for handlers still at work; otherwise the next case would pile its route on this one.
    await run.app.page.unrouteAll({ behavior: 'wait' })
    // A case that the form refuses is skipped, but the last check demands that at least one gets
    // through.
    if (!sent) continue
    const addsUp = spoil === AWKWARD['optional fields are null']
    usual = sent
    // Recomputed fields are excused in every case but the one with null optional fields, where
    // they must come back unchanged.
    const excused = { ...stored.changes, ...(!addsUp && stored.recomputes) }
    const changes = changedFields(loaded, sent).filter((change) => !excused[fieldOf(change)])
    expect.soft(changes, name).toEqual([])
  }
  expect(usual, 'one of them can be saved').toBeDefined()
}

for (const form of forms) {
  const { stored } = form

  test(`${form.name}: nothing is lost`, async ({ app }) => {
    const run = new FormRun(app, form)
    await run.logIn()
    // Picked before the first save, so it can't be the record that this test adds.
    const seeded = (await run.records()).find(stored?.editable ?? Boolean)
    await run.fillNew()
    await run.toasts()

    for (const failure of failures) await test.step(failure.name, () => failToSave(run, failure))
    const added = await test.step('the next try, a double tap on a slow line', () =>
      addsOne(run, () => tapOnSlowLine(run)))

    if (form.withoutToken) return
    if (!stored) {
      return test.step('the token expires', async () => {
        await run.leave()
        await run.fillNew()
        await addsOne(run, () => saveOnExpiredToken(run, form.save))
      })
    }

    await test.step('it fails to load; loaded, it is saved untouched as the token expires', () =>
      saveUntouched(run, stored, added, () =>
        stored.detail ? failToLoad(run, stored, stored.detail, added) : run.openStored(added),
      ))
    if (seeded) {
      await test.step('a record that was made elsewhere is saved untouched', () =>
        saveUntouched(run, stored, seeded, () => run.openStored(seeded)))
    }
  })

  if (!stored) continue

  test(`${form.name}: an awkward stored record goes back as it came`, async ({ app }) => {
    const run = new FormRun(app, form)
    await run.logIn()
    // Without a suitable stored record the test makes its own first.
    let record = (await run.records()).find(stored.editable ?? Boolean)
    if (!record) {
      await run.fillNew()
      record = await addsOne(run, () =>
        app.sends(form.save, async () => (await run.lastButton()).click()),
      )
    }
    await saveAwkward(run, stored, record)
  })
}
