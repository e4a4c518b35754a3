/*
 * Replaces names in server answers with null and checks that the category page shows a blank
 * rather than the word null.
 */
import { expect, test, type App } from './support'

/** Empties every name in the answers to these requests. */
const withoutNames = (app: App, url: RegExp) =>
  app.page.route(url, async (route) => {
    const response = await route.fetch()
    const body = (await response.text()).replaceAll(/"name":"[^"]*"/g, '"name":null')
    await route.fulfill({ response, body })
  })

test('a missing name is blank', async ({ app }) => {
  await app.login()
  // Set up after the login, so that just the category requests made by the page are altered.
  await withoutNames(app, /\/api\/.*categor/i)
  await app.open('/sub-product/pages/categoryManage')
  await app.top.getByLabel('的下级').first().click()
  await expect(app.top).toContainText('┕')
  await expect(app.top).not.toContainText('null')
})
