/*
 * Visits the pages of the app as several users and notes what is wrong with each: by its tabs, by
 * its menu, and straight by address with a broken query. explore does the walking for the first
 * two, calling itself for what a page opens until its levels run out, and backTo returns to the
 * depth it started from. Faults are gathered in app.problems under the place where they occurred,
 * so one bad page does not end the walk. The long lists are dealt out over SHARES, which makes
 * each part a test of its own.
 */
import { globSync, readFileSync } from 'node:fs'
import { expect, test, type App, type DemoUser } from './support/index.ts'
import { faintTexts } from './support/contrast.ts'
import { backTo, depthOf, inspect } from './support/inspect.ts'
import { routes } from './support/routes.ts'

const USERS: DemoUser[] = ['textile', 'zd', 'xb', 'bh', 'approval', 'sales', 'workshop']
// A button's name begins with the glyph of its icon, if it has one.
const NEW_BUTTON = /^[\s+\uE000-\uF8FF]*(新增|新建|添加|选择商品)/
const SHARES = [0, 1, 2, 3, 4, 5]

/**
 * Deals the items out in turn: share 1 of 6 gets the items at 1, 7, 13 and so on. Together the
 * shares cover each item once.
 */
const shareOf = <T>(all: T[], share: number) =>
  all.filter((_, index) => index % SHARES.length === share)

const tab = (app: App, name: string) => app.top.locator('.tab-bar').getByRole('tab', { name })

test.use({ viewport: { width: 360, height: 740 } })
test.describe.configure({ timeout: 400_000 })

async function inspectWithContrast(app: App, place: string) {
  await inspect(app, place)
  // The function runs inside the browser, so it can use only what it brings along itself.
  const faint = await app.top.evaluate(faintTexts)
  app.problems.push(...faint.map((fault) => `${place}: ${fault}`))
}

/** Inspects the page in front, then what its first row and each of its "new" buttons open. */
async function explore(app: App, place: string, levels: number) {
  await inspectWithContrast(app, place)
  await app.shot(`all/${place}`)
  if (levels === 0) return

  const depth = await depthOf(app)
  const firstRow = app.top.getByRole('article').filter({ visible: true }).first()
  const newButtons = app.top.getByRole('button', { name: NEW_BUTTON, disabled: false })
  // all() does not wait and gives an empty list for no match, so a page without rows or "new"
  // buttons simply offers fewer ways.
  const ways = [...(await firstRow.all()), ...(await newButtons.all())]

  for (const [index, way] of ways.entries()) {
    // Something hidden is passed over. The box then sets the click: a row 200 high is hit 22 below
    // its top, a button 30 high in its middle, at 15.
    const box = (await way.isVisible()) && (await way.boundingBox())
    if (!box) continue
    // A row has its picture at the left and its buttons at the foot.
    await way.click({ position: { x: box.width / 2, y: Math.min(box.height / 2, 22) } })
    await app.settled()
    // Only a new page uses up a level. A dialog, or a click that opened nothing, leaves the depth
    // alone and is inspected without going further.
    const opened = (await depthOf(app)) > depth
    await explore(app, `${place}-${index}`, opened ? levels - 1 : 0)
    await backTo(app, depth)
    // Going back went past this page, so the remaining ways no longer exist.
    if ((await depthOf(app)) < depth) return
  }
}

for (const user of USERS) {
  test(`${user}: every tab opens`, async ({ app }) => {
    await app.login(user)
    for (const name of await tab(app, '').allInnerTexts()) {
      await tab(app, name).click()
      await explore(app, `${user}-${name}`, 0)
      if (!(await tab(app, name).isVisible())) await backTo(app, (await depthOf(app)) - 1)
    }
  })

  for (const share of SHARES) {
    test(`${user}: every menu entry opens (${share + 1} of ${SHARES.length})`, async ({ app }) => {
      await app.login(user)
      await tab(app, '功能').click()
      await app.at('/pages/tabbar/func/index')
      const entries = app.top.locator('section').getByRole('button')

      for (const entry of shareOf(await entries.all(), share)) {
        const place = `${user}-${(await entry.innerText()).trim().replaceAll('/', '')}`
        const depth = await depthOf(app)
        await entry.click()
        await expect(app.top, place).not.toHaveAttribute('data-path', '/pages/tabbar/func/index')
        await explore(app, place, user === 'approval' ? 1 : 2)
        // An entry may lead to another tab, which adds nothing to go back from; there the tab bar
        // is the way back.
        if (await tab(app, '功能').isVisible()) await tab(app, '功能').click()
        else await backTo(app, depth)
        await app.at('/pages/tabbar/func/index')
      }
    })
  }
}

/** The names under which pages take a structured parameter. */
const structured = new Set(
  globSync('src/**/*.{ts,vue}').flatMap(
    (file) => readFileSync(file, 'utf8').match(/(?<=\.json(?:<.*>)?\(')\w+/g) ?? [],
  ),
)

for (const share of SHARES) {
  test(`no page breaks on a malformed query (${share + 1} of ${SHARES.length})`, async ({
    app,
  }) => {
    // Guards against an empty or wrong list of routes, with which the loop below would pass
    // without opening a page.
    expect(routes).toContain('/pages/tabbar/saleOrder/index')
    // Each name gets the value {"cut, which is JSON broken off in the middle. A page ignores the
    // names it does not use.
    const query = [...structured].map((name) => `${name}=%7B%22cut`).join('&')
    await app.login()

    for (const path of shareOf(routes, share)) {
      const depth = await depthOf(app)
      // Setting the hash changes the page without loading the app again, so the login stays.
      await app.page.evaluate((to) => (location.hash = to), `${path}?${query}`)
      await app.settled()
      await inspectWithContrast(app, path)
      // A page may well say that it could not load what the query failed to name.
      app.problems.push(...app.problems.splice(0).filter((fault) => !fault.includes('加载失败')))
      if (!(await app.top.locator('.tab-bar').isVisible())) await backTo(app, depth)
    }
    // No user comes to a page this way.
    app.visited.clear()
  })
}
