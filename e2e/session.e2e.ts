/*
 * Checks how a session starts, renews itself and ends, and how the pages behave around it. Most
 * tests begin either at the bare address, to see the login page itself, or with app.login, to
 * start from a running session. The log of sent requests then tells a silent login from one the
 * user made, and the current page shows where a failed one ends. The last tests cover the
 * browser's history, a reload and a storage that cannot be used.
 */
import { DEMO_PASSWORD, expect, test } from './support/index.ts'

const HOME = '/pages/tabbar/home/index'
const LOGIN = '/pages/login/index'

test('first launch asks for the agreement, logs in, and a restart logs in unaided', async ({
  app,
  page,
}) => {
  await page.goto('/')
  await app.at(LOGIN)
  await app.shot('login')
  // The space after the name is deliberate: the request below has to carry the name without it.
  await app.top.getByPlaceholder('请输入电话号码/账号').fill('textile ')
  await app.top.getByPlaceholder('请输入密码').fill(DEMO_PASSWORD)
  await app.tap('登录')
  await app.answer('是否已阅读并同意')
  // Answering the question only accepts the agreement. Nothing may have been sent by then, and the
  // login has to be tapped a second time.
  expect(app.sentTo('/login')).toEqual([])

  await app.tap('登录')
  await app.at(HOME)
  expect(app.sentTo('/login')).toMatchObject([
    { username: 'textile', terminalType: 2, savePwd: true },
  ])
  for (const path of ['/app/user/func', '/company/getFunctions', '/suit/company/user/func']) {
    expect(app.requests).toContainEqual({ method: 'GET', path, data: {} })
  }
  await expect(app.top.locator('.tab-bar').getByRole('tab')).toHaveText([
    '首页',
    '功能',
    '开单',
    '应收',
    '我的',
  ])

  await page.reload()
  await app.at(HOME)
  // The second request comes from the reload alone, as nothing is typed or tapped after it.
  expect(app.sentTo('/login')).toHaveLength(2)
})

for (const edition of ['zd', 'xb', 'bh'] as const) {
  test(`开单 leads to the ${edition} order from the very first login`, async ({ app }) => {
    await app.login(edition)
    await app.top.getByRole('tab', { name: '开单' }).click()
    await app.at(`/pages/tabbar/saleOrder/${edition}index`)
  })
}

test('the agreement can be read before any login, and stays unticked', async ({ app, page }) => {
  await page.goto('/')
  await app.tap('《用户协议》')
  await app.at('/sub-user/pages/webview')
  await app.expectTitle('用户服务协议')
  await app.back()
  // Reading the agreement and coming back must not count as accepting it.
  await expect(app.top.getByRole('checkbox', { name: '已阅读并同意' })).not.toBeChecked()
})

test('a link to a foreign site opens nothing before the login', async ({ app, page }) => {
  // The parameters travel as JSON inside the hash, so they are encoded to keep the slashes and the
  // colon of the inner address from being read as part of the route.
  const params = JSON.stringify({ title: '登录', url: 'https://example.org/' })
  await page.goto(`/#/sub-user/pages/webview?params=${encodeURIComponent(params)}`)
  await app.at(LOGIN)
})

test('an expired token is renewed unseen; a changed password ends at the login page', async ({
  app,
}) => {
  const picker = '/pages/tabbar/func/commonFunc'
  await app.login()
  await app.control('expire-tokens')
  await app.open(picker)
  // The first login is already in the log, so more than one means that the token was renewed on
  // the way to the picker, and the missing toast that the user saw nothing of it.
  expect(app.sentTo('/login').length).toBeGreaterThan(1)
  await expect(app.page.locator('.van-toast')).toBeHidden()
  await app.back()
  await app.at(HOME)

  await app.control('set-password', { username: 'textile', password: 'another' })
  // The renewal now runs into the changed password and fails. The hash is set directly because
  // this trip is meant to end at the login page, not at the picker.
  await app.control('expire-tokens')
  await app.page.evaluate((to) => (location.hash = to), picker)
  await app.at(LOGIN)
})

test('a refused or unreachable login keeps the form and leaves no overlay', async ({
  app,
  page,
}) => {
  await page.goto('/')
  const password = app.top.getByPlaceholder('请输入密码')
  await app.tap('登录')
  await expect(app.text('请填写账号')).toBeVisible()
  await app.top.getByPlaceholder('请输入电话号码/账号').fill('textile')
  await password.fill('wrong')
  // The agreement is ticked first; otherwise the tap would bring up its question instead of
  // sending the wrong password.
  await app.tap('已阅读并同意')
  await app.tap('登录')
  await app.expectToast('密码')

  // From here on the request is cut off before any answer, which has to give a different message
  // from a refusal.
  await page.route('**/api/login', (route) => route.abort())
  await app.tap('登录')
  await app.expectToast('无网络，请检查网络连接')
  await expect(password).toHaveValue('wrong')
  await expect(page.locator('.loading-overlay')).toBeHidden()
})

test('the browser’s back closes one page at a time, and a reload keeps the page', async ({
  app,
  page,
}) => {
  const picker = '/pages/tabbar/func/commonFunc'
  await app.login()
  await app.open(picker)
  await app.open('/pages/login/register')
  await page.goBack()
  await app.at(picker)
  // The closing $ makes sure that nothing of the page that was closed is left in the address.
  await expect(page).toHaveURL(new RegExp(`#${picker}$`))
  await page.reload()
  await app.at(picker)
  await page.goBack()
  await app.at(HOME)
})

test('a picker that opens once its opener was left closes again, and the form below stays', async ({
  app,
  page,
}) => {
  const form = '/sub-customer/customerDetail'
  await app.login()
  await app.open(form)
  await app.field('客户名').fill('新客户')
  // The hash is changed from outside, as by an opening that comes too late. Finding the typed name
  // afterwards shows that the form stayed alive and was not built anew.
  await page.evaluate(() => (location.hash = '/sub-product/pages/colorManage?pageState=1'))
  await app.settled()
  await app.at(form)
  await expect(app.field('客户名')).toHaveValue('新客户')
})

test('starts although storage is full and unreadable', async ({ app, page }) => {
  // The script runs before the app's own code, so even the first read meets text that is not valid
  // JSON, and every write or database opening throws.
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('blocked')
    }
    // Vue's own tools, present in this build only, read keys that start with "__".
    const getItem = (key: string) => (key.startsWith('__') ? null : '{broken')
    Object.assign(Storage.prototype, { getItem, setItem: refuse })
    IDBFactory.prototype.open = refuse
  })
  await app.login()
  await app.at(HOME)
  // Taking the problems out with splice leaves the list empty. Those that mention storage are
  // expected here; anything else fails the test.
  expect(app.problems.splice(0).filter((problem) => !/stor/i.test(problem))).toEqual([])
})
