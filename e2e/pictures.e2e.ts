/** Takes the README's pictures anew: PICTURES=1 npm run e2e -- e2e/pictures.e2e.ts */
import { expect, test, type App, type DemoUser } from './support'
import { rows } from './support/lists'

/**
 * `prepare` runs after the page has opened and before the picture is taken; what it resolves to is
 * ignored.
 */
type Picture = [name: string, page: string, prepare?: (app: App) => Promise<unknown>]

async function openFirst(app: App) {
  // The address is read before the click, because the check below waits until it differs. Without
  // that wait the picture could still show the list.
  const list = app.page.url()
  const row = rows(app).first()
  await row.click({ position: { x: 90, y: 20 } })
  await expect(app.page).not.toHaveURL(list)
}

const PICTURES: Partial<Record<DemoUser, Picture[]>> = {
  textile: [
    ['home', '/pages/tabbar/home/index', (app) => app.top.getByLabel('显示今日销售额').click()],
    ['functions', '/pages/tabbar/func/index'],
    ['records', '/sub-order/pages/orderList'],
    ['order', '/sub-order/pages/orderList', openFirst],
    ['purchase', '/sub-order/pages-purchase/purchaseList', openFirst],
    ['stock', '/sub-warehouse/pages/commodityStockList'],
    ['picking', '/sub-stockenter/pages/saleDistributionList'],
    ['statement', '/sub-finance/customerAccount'],
    ['profit', '/sub-reportModule/pages/profitList'],
    ['customer', '/sub-crm/pages/customerList', openFirst],
  ],
  xb: [
    ['production', '/sub-procedure/productionList'],
    ['tasks', '/sub-factory/newXb/productionTaskList'],
  ],
}

test.skip(!process.env.PICTURES)
// Pictures come out at 1.5 times the CSS size: a width of 360 becomes 540 pixels.
test.use({ deviceScaleFactor: 1.5 })

// `Partial` allows a user's list to be undefined, hence the empty default; `Object.entries` also
// widens the key to string, hence the cast at login.
for (const [user, pictures = []] of Object.entries(PICTURES)) {
  test(`pictures of what ${user} sees`, async ({ app }) => {
    await app.login(user as DemoUser)
    for (const [name, page, prepare] of pictures) {
      await app.open(page)
      await prepare?.(app)
      await app.settled()
      await app.page.screenshot({ path: `docs/screenshots/${name}.png` })
    }
  })
}
