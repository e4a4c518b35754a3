/** Names as long as a registered company's, and sums to match, break no list that the menu opens. */
import { expect, test } from './support'
import { backTo, depthOf, inspect } from './support/inspect'

/**
 * Matches the key name itself and keys ending in Name or Names, but not username, because the
 * capital letter counts.
 */
const NAME = /(^name|Names?)$/
const FIGURE = /(price|amount|count|num|money|cost|debt)$/i
const SUFFIX = '（浙江绍兴柯桥）进出口贸易有限公司'
/**
 * Splits the menu over three tests, so that no single one has to open all of it.
 */
const SHARES = [0, 1, 2]

/**
 * Walks through a reply and enlarges matching fields; everything else is returned as it was. The
 * key is handed down, so entries of an array are judged by the name of the array. A price of 10
 * becomes 123450, while a figure sent as a string stays as it is.
 */
function swollen(value: unknown, key = ''): unknown {
  if (Array.isArray(value)) return value.map((entry) => swollen(entry, key))
  if (value && typeof value === 'object') {
    return Object.fromEntries(
      Object.entries(value).map(([name, field]) => [name, swollen(field, name)]),
    )
  }
  // Two Chinese characters in a row are required, which leaves codes and Latin names alone.
  if (typeof value === 'string' && NAME.test(key) && /\p{Script=Han}{2}/u.test(value)) {
    return value + SUFFIX
  }
  return typeof value === 'number' && FIGURE.test(key) ? value * 12345 : value
}

test.use({ viewport: { width: 360, height: 740 } })
test.describe.configure({ timeout: 300_000 })

for (const share of SHARES) {
  test(`lists hold long names and sums (${share + 1} of ${SHARES.length})`, async ({ app }) => {
    await app.login()
    const functions = app.top.getByRole('tab', { name: '功能', exact: true })
    await functions.click()
    await app.at('/pages/tabbar/func/index')
    // The real reply is fetched and then altered, so its structure stays that of the server. The
    // route is set once the function page is open.
    await app.page.route(/\/api\/.*(list|page)/i, async (route) => {
      const response = await route.fetch()
      await route.fulfill({ response, json: swollen(await response.json()) })
    })

    const entries = await app.top.locator('section').getByRole('button').all()
    // With three shares, share 1 takes entries 1, 4, 7 and so on; together the shares cover each
    // entry exactly once.
    for (const entry of entries.filter((_, index) => index % SHARES.length === share)) {
      const name = (await entry.innerText()).trim()
      const depth = await depthOf(app)
      await entry.click()
      await expect(functions, name).toBeHidden()
      await inspect(app, name)
      // Returns to the depth noted before the click, however many pages the entry has opened.
      await backTo(app, depth)
    }
  })
}
