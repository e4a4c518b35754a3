/*
 * Removes newer built-ins before the page's own scripts run, then logs in and filters the order
 * list, which must still come up with its 20 rows.
 */
import { expect, test } from './support'
import { filterBy, rows } from './support/lists'

test('a web view without the newer array methods logs in and filters a list', async ({ app }) => {
  await app.page.addInitScript(() => {
    for (const name of ['at', 'findLast', 'toReversed', 'toSorted', 'toSpliced', 'with']) {
      Reflect.deleteProperty(Array.prototype, name)
    }
    Reflect.deleteProperty(Object, 'hasOwn')
  })
  await app.login()
  await app.open('/sub-order/pages/orderList')
  await app.sends('/saleOrder/list', () => filterBy(app, '排序', '默认'))
  await expect(rows(app)).toHaveCount(20)
})
