/*
 * Drives the home page and what is reached from it: figures and charts, account links, common
 * functions, the function centre, pull-down, the workshop home, scanned codes and release notes.
 * Tests log in through the app fixture, then compare what the page shows with the requests the
 * fixture has recorded. Where a test needs particular data, answerWith replaces one endpoint's
 * reply, and this has to happen before the page asks for it.
 */
import { typeScan } from './support/devices.ts'
import { expect, test, type App } from './support/index.ts'

const HOME = '/pages/tabbar/home/index'

/**
 * Finds a card by the heading inside it, so the same text elsewhere on the page does not
 * interfere.
 */
const cardOf = (app: App, title: string) =>
  app.top.locator('.card').filter({ has: app.page.getByRole('heading', { name: title }) })

/**
 * The trailing star lets a query string follow the path. When a path is routed twice, Playwright
 * uses the handler registered last, so a later call replaces an earlier answer.
 */
const answerWith = (app: App, path: string, data: unknown) =>
  app.page.route(`**/api${path}*`, (route) => route.fulfill({ json: { code: 0, data } }))

/** With a double tap, which opens one scanner. */
async function scan(app: App, code: string) {
  await app.top.getByRole('button', { name: '扫一扫' }).dblclick()
  await typeScan(app, code)
}

test('the owner sees today behind the eye, other ranges below it, and two charts', async ({
  app,
}) => {
  await app.login()
  const today = app.top.locator('.hero').first()
  const state = cardOf(app, '经营状况')
  const sales = state.getByRole('definition').first()
  // The amount stays masked until the eye is pressed, so the real figure can only be compared
  // afterwards.
  await expect(today).toContainText('*******')
  await app.top.getByLabel('显示今日销售额').click()
  const todaysSales = await sales.innerText()
  // The first digit must not be zero; otherwise an empty result would pass as today's sales.
  expect(todaysSales).toMatch(/^￥[1-9]/)
  await expect(today).toContainText(todaysSales)
  await expect(cardOf(app, '消息')).toContainText('本月客户对账单可以发送了，请及时与客户核对。')
  expect(app.sentTo('/userMsg/getList')).toEqual([{ userId: expect.any(String), isRead: false }])
  expect(app.sentTo('/app/statistics/productSale')).toMatchObject([{ timeType: '3' }])
  await app.shot('home')

  // Choosing another range has to change the card but not the hero, which goes on showing today.
  // The figure read earlier serves as the reference for both checks.
  const query = await app.sends('/app/statistics/state', () => state.getByText('近30天').click())
  expect(query).toEqual({ timeType: '4', companyId: expect.any(String) })
  await expect(sales).not.toHaveText(todaysSales)
  await expect(today).toContainText(todaysSales)

  const debts = app.top.getByRole('figure', { name: '客户欠款' })
  await debts.scrollIntoViewIfNeeded()
  await expect(debts.locator('svg')).toBeVisible()
  await debts.click()
  await expect(debts.getByRole('tooltip')).toContainText(/商品欠款:\d/)
  await app.shot('home-charts')
  // The second click on the chart closes the tooltip that the first one opened.
  await debts.click()
  await expect(debts.getByRole('tooltip')).toBeHidden()
})

test('coming back to the app brings today’s figures up to date', async ({ app, page }) => {
  // Puts a new amount in the reply before firing the event, so the hero can only show it after a
  // fresh request. Two different amounts in a row prove that the refresh works repeatedly and not
  // just the first time.
  const comeBackTo = async (receivableAmount: number) => {
    await answerWith(app, '/app/statistics/state', { receivableAmount })
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await expect(app.top.locator('.hero').first()).toContainText(`￥${receivableAmount}`)
  }
  await app.login()
  await app.top.getByLabel('显示今日销售额').click()
  await comeBackTo(4321.5)
  await comeBackTo(8765.5)
})

test('staff without the report rights see no figures and few account entries', async ({ app }) => {
  await app.login('sales')
  // Given an array, toHaveText also checks the number of elements, so an additional heading would
  // fail the test.
  await expect(app.top.getByRole('heading', { level: 2 })).toHaveText(['常用功能'])
  await expect(app.top.locator('.hero')).toHaveCount(0)
  await app.tap('我的')
  await app.at('/pages/tabbar/user/index')
  await expect(app.top.locator('.van-grid-item')).toHaveText(['账号信息'])
})

test('every link of the home and account pages leads to its page', async ({ app }) => {
  // Goes back after arriving, so the next visit starts from the page that holds the links.
  const visit = async (text: string, path: string) => {
    await app.tap(text)
    await app.at(`/sub-user/pages/${path}`)
    await app.back()
  }
  await app.login()
  await visit('查看更多', 'userMsgList')
  await visit('本月客户对账单可以发送了，请及时与客户核对。', 'userMsgDetail')
  await app.tap('全部')
  await app.at('/pages/tabbar/func/index')
  await app.shot('functions-demo')

  await app.tap('我的')
  await app.at('/pages/tabbar/user/index')
  await app.shot('account')
  await visit('账号信息', 'userDetail')
  await visit('公司信息', 'companyInfo')
  await visit('门店管理', 'storeList')
  await visit('员工管理', 'employees')
  await visit('功能配置', 'companyConfig')
  await visit('币种管理', 'currencyList')
  await app.tap('关于我们')
  await app.tap('《隐私保护政策》')
  await app.expectTitle('隐私保护政策')
  // Two steps back are needed: one from the policy to the about page, one from there to the
  // account page.
  await app.back()
  await app.back()
  await visit('切换账号', 'switchLogin')
})

test('a common function is saved through an expired session and leads the grid', async ({
  app,
}) => {
  await app.login()
  await app.tap('功能')
  await app.at('/pages/tabbar/func/index')
  await app.tap('常用功能设置')
  await app.at('/pages/tabbar/func/commonFunc')
  await app.shot('functions-common')
  const chosen = cardOf(app, '常用功能').getByRole('button')
  // The list shrinks with each click, so the first button is taken again until none is left. The
  // test then starts from an empty choice, whatever the demo data held.
  while ((await chosen.count()) > 0) await chosen.first().click()
  await app.tap('修改密码')

  await app.control('expire-tokens')
  // Remembers where the log stands, so that only requests made after the tokens expired are
  // examined.
  const before = app.requests.length
  await app.tap('保存')
  await app.expectToast('设置成功')
  const posts = app.requests.slice(before).filter(({ method }) => method === 'POST')
  const save = { path: '/app/commonFunction/add', data: { funcIds: [expect.any(String)] } }
  // The order matters: the save is refused, a login follows, and the same save is sent again
  // without the user doing anything.
  expect(posts).toMatchObject([save, { path: '/login' }, save])
  // The new login has the home page reload by itself; this save must see to it alone.
  await app.tap('发货方式')
  await app.sends(save.path, () => app.tap('保存'))

  await app.back()
  await app.tap('首页')
  await app.at(HOME)
  const grid = cardOf(app, '常用功能').locator('.grid button')
  // The grid keeps the order of choosing: 修改密码 was chosen first and 发货方式 second.
  await expect(grid.nth(1)).toHaveText('发货方式')
  await expect(grid.first()).toHaveText('修改密码')
  await grid.first().click()
  await app.at('/pages/login/setPassword')
})

test('common functions that were lost on their way come when the home page is seen again', async ({
  app,
  page,
}) => {
  const path = '**/api/app/commonFunction/get*'
  // The route is aborted before the login, so the home page's first request for the functions
  // fails and the grid stays empty.
  await page.route(path, (route) => route.abort())
  await app.login()
  await expect(app.text('暂无常用功能')).toBeVisible()
  await app.tap('功能')
  await app.at('/pages/tabbar/func/index')
  // Lifted before returning to the home page; the request sent then gets through and fills the
  // grid.
  await page.unroute(path)
  await app.tap('首页')
  await expect(cardOf(app, '常用功能').locator('.grid button')).not.toHaveCount(0)
})

test('the shortcut to the raw materials shows nothing else', async ({ app }) => {
  const materials = { remark: '原材料管理', appRoute: '/sub-product/pages/productManage' }
  await answerWith(app, '/app/commonFunction/get', [{ funcId: '1', ...materials }])
  await app.login()
  // The shortcut's route is the general product page, so the restriction to raw materials shows
  // only in the query that the page sends.
  const query = await app.sends('/product/list', () => app.tap(materials.remark))
  expect(query).toMatchObject({ type: '4' })
})

test('the function centre’s column leads and follows the list', async ({ app, page }) => {
  const names = {
    saleModule: '销售',
    purchaseModule: '采购',
    stockModule: '库存',
    financeModule: '财务',
  }
  // Nine entries per module, 36 in all, make the list long enough to scroll.
  const funcs = (name: string) =>
    Array.from({ length: 9 }, (_, index) => ({
      id: name + index,
      remark: `${name}功能${index}`,
      appRoute: HOME,
    }))
  const menu = Object.entries(names).map(([code, name]) => ({ code, name, funcs: funcs(name) }))
  await answerWith(app, '/app/user/func', menu)
  await app.login()
  await app.tap('功能')
  await app.shot('functions')

  const column = app.top.getByRole('navigation', { name: '功能模块' })
  const current = column.locator('[aria-current=true]')
  await column.getByText('财务').click()
  // A ratio of 1 demands that the last entry of the module is wholly visible, not just its edge.
  await expect(app.text('财务功能8')).toBeInViewport({ ratio: 1 })
  await expect(current).toHaveText('财务')
  // The wheel acts on whatever lies under the pointer, so the pointer is first moved onto the
  // list.
  await app.text('财务功能0').hover()
  await page.mouse.wheel(0, -3000)
  // 工作台 is not among the four modules answered above; it is the column's entry for the top of the
  // list.
  await expect(current).toHaveText('工作台')

  await app.tap('销售功能0')
  await app.at(HOME)
})

/**
 * Plays a one-finger drag from 120 down to 400, a distance of 280 pixels, as separate touch
 * events. The last move and the end share a position, so the finger is lifted where it stopped.
 */
async function pullDown(app: App) {
  for (const [type, clientY] of [
    ['touchstart', 120],
    ['touchmove', 200],
    ['touchmove', 400],
    ['touchend', 400],
  ] as const) {
    const touches = [{ identifier: 0, clientX: 200, clientY }]
    await app.text('常用功能').dispatchEvent(type, { touches })
  }
  await app.settled()
}

test('pulling the home page down asks for the quick receipt and reloads nothing', async ({
  app,
}) => {
  await app.login()
  await pullDown(app)
  await app.at('/sub-home/pages/collection')
  // The debt figures were asked for once, at login. A second request would mean that the pull had
  // reloaded the page.
  expect(app.sentTo('/app/statistics/debt')).toHaveLength(1)

  // The sales user makes the same gesture and must stay on the home page.
  await app.open('/pages/login/index', { source: { showBack: true } })
  await app.login('sales')
  await pullDown(app)
  await app.at(HOME)
})

test('a worker gets the workshop home with three tabs, and logs out', async ({ app, page }) => {
  await app.login('workshop')
  await app.at('/pages/tabbar/home/staffHome')
  await expect(app.top.getByRole('tab')).toHaveText(['首页', '功能', '我的'])
  // The workshop home fills its grid without asking for common functions, so both the missing
  // request and the filled grid are checked.
  expect(app.sentTo('/app/commonFunction/get')).toEqual([])
  await expect(cardOf(app, '常用功能').locator('.grid button')).not.toHaveCount(0)
  const thisMonth = await app.top.locator('.hero').innerText()
  await app.sends('/xbc/xbsmProductionTask/appStatistics', () => app.tap('去年'))
  // Waits for the answer to be processed; comparing at once would pass even if the hero changed a
  // moment later.
  await app.settled()
  expect(await app.top.locator('.hero').innerText()).toBe(thisMonth)
  await app.shot('home-workshop')

  await app.sends('/login', () => app.tap('我的'))
  await app.at('/pages/tabbar/user/index')
  await app.expectTitle('workshop')
  await app.tap('退出登录')
  await app.at('/pages/login/index')
  expect(app.requests).toContainEqual({ method: 'GET', path: '/logout', data: {} })

  // Starts listening before the tap, as the request could otherwise be over before anyone waits
  // for it.
  const next = page.waitForRequest('**/api/dict/industry')
  await app.tap('没有账号？立即申请')
  // After the logout no token may go along, so a missing header and an empty one are both
  // accepted.
  expect((await next).headers().authorization ?? '').toBe('')
})

test('a scanned web login is confirmed from the phone', async ({ app }) => {
  await app.login()
  await scan(app, 'scanLogin123')
  await app.at('/pages/tabbar/home/scanLogin')
  await app.shot('scan-login')
  const sent = await app.sends('/scanLogin', () => app.tap('登录'))
  // The scanned text travels unchanged as randomNum.
  expect(sent).toEqual({ userId: expect.any(String), randomNum: 'scanLogin123' })
  await app.expectToast('授权成功')
  await app.at(HOME)
})

test('other codes are looked up exactly; their lines add up and can be removed', async ({
  app,
}) => {
  const lookup = '/zdb/saleOrder/fromNumber'
  await app.login()
  // The code contains characters that have a meaning in a URL. Without encoding, & and # would cut
  // it short and %41 would arrive as A.
  await scan(app, 'A&b=1#%41')
  await app.expectToast('没有找到符合的数据')
  expect(app.sentTo(lookup)).toEqual([{ fromNumber: 'A&b=1#%41' }])

  await answerWith(app, lookup, [{ productName: '府绸', warehouseName: '一号仓' }])
  const lines = app.top.getByText('府绸=>一号仓')
  // Both scans get the same answer, so two equal lines show that results are added up and not
  // replaced.
  await scan(app, '1')
  await expect(lines).toHaveCount(1)
  await scan(app, '2')
  await expect(lines).toHaveCount(2)
  // A dispatched event reaches the element without Playwright's checks for visibility and
  // position.
  await app.top.getByText('删除', { exact: true }).first().dispatchEvent('click')
  await app.answer('您确定删除府绸=>一号仓吗？')
  await expect(lines).toHaveCount(1)
  await app.shot('scan-result')
})

test('release notes show once, without anything that can run', async ({ app, page }) => {
  const path = '/bsm/systemUpgradeRecord/detail'
  await answerWith(app, path, {
    versionNumber: '2.0',
    versionNote: `<p onclick="alert(1)"><b>开单更快</b></p><script>alert(2)</script>
      <img src="data:," onerror="alert(3)"><a href="javascript:alert(4)">详情</a><iframe></iframe>`,
  })
  await app.login()
  const notes = page.locator('.safe-html')
  await expect(notes.locator('b')).toHaveText('开单更快')
  // The bold text must survive while handlers, the link target and the frame are gone; alert
  // covers all four scripts in the note at once.
  expect(await notes.innerHTML()).not.toMatch(/alert|href|iframe/)
  await app.answer('更新提示——2.0')

  await page.reload()
  await app.at(HOME)
  // The reload is a second start of the app, yet the total stays at one request.
  expect(app.sentTo(path)).toHaveLength(1)
})
