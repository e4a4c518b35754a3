/** What must hold across pages: hostile texts, late answers and secrets. */
import type { Route } from '@playwright/test'
import { HOSTILE, recordsOf } from './forms/form'
import { DEMO_PASSWORD, expect, test, type App } from './support'
import { chooseGoods, typeRolls } from './support/lines'
import { rows, search } from './support/lists'

const ORDER = '/pages/tabbar/saleOrder/index'
const EDITOR = '/pages/tabbar/saleOrder/sub/orderItems'
const CUSTOMERS = '/sub-customer/customerList'

/**
 * Waits for the title to change before it returns, so that whatever follows acts on an order
 * already saved. The tests read the result as the body that was sent, with its customerId and
 * items.
 */
async function saveOrder(app: App) {
  const body = await app.confirm('保存', '/saleOrder/insertOrUpdate')
  await app.expectTitle('销售单-已保存')
  return body
}

test('a hostile name survives picker, query, editor, save, print and list', async ({
  app,
  page,
}) => {
  // Both listeners are set before the login, so they cover each page the test goes through. Once a
  // dialog listener exists, Playwright no longer closes dialogs by itself, and without the dismiss
  // the page would hang.
  page.on('dialog', (dialog) => {
    app.problems.push(`A script ran: ${dialog.type()}`)
    return dialog.dismiss()
  })
  page.on('request', (request) => {
    if (request.url().endsWith('/x')) app.problems.push('The name was taken for HTML')
  })
  await app.login()
  await app.open('/sub-product/pages/productDetail')
  await app.top.getByPlaceholder('请输入商品编号').first().fill('N900')
  await app.field('名称').fill(HOSTILE)
  await app.sends('/product/add', () => app.tap('保存'))
  await app.open(CUSTOMERS)
  await app.tap('新增客户')
  await app.field('客户名').fill(HOSTILE)
  await app.sends('/customer/add', () => app.tap('保存'))
  await app.back()
  await app.at(CUSTOMERS)

  await rows(app, HOSTILE).getByText('销售开单').click()
  await app.at(ORDER)
  await expect(app.field('客户')).toHaveValue(HOSTILE)
  // The order opened from the customer's row already holds the hostile name. Another customer is
  // put in first, so that the choice from the picker below has something to change.
  await app.suggest('客户', '杭州雅致服饰')
  await app.top.getByLabel('选择客户').click()
  await app.at('/sub-customer/selCustomerList')
  await search(app, HOSTILE)
  await expect(rows(app)).toHaveCount(1)
  await rows(app, HOSTILE).click()
  await app.at(ORDER)

  await app.tap('选择商品')
  await app.at(EDITOR)
  await chooseGoods(app, HOSTILE)
  await app.field('颜色').fill(HOSTILE)
  await typeRolls(app, 30)
  await app.field('单价').fill('20')
  await app.tap('确定')
  await app.at(ORDER)
  // Opening the line again takes the colour back from the order into the editor, where it must
  // still be the same text.
  await rows(app, HOSTILE).getByRole('heading').click()
  await app.at(EDITOR)
  await expect(app.field('颜色')).toHaveValue(HOSTILE)
  await app.tap('确定')
  await app.at(ORDER)

  // Customer and product must both go out as a string of digits, which shows that the names were
  // matched to records and not sent as free text.
  const id = expect.stringMatching(/^\d+$/)
  expect(await saveOrder(app)).toMatchObject({
    customerId: id,
    items: [{ productId: id, colorName: HOSTILE }],
  })
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')

  await app.open('/sub-order/pages/orderList')
  await search(app, HOSTILE)
  await expect(rows(app)).toHaveCount(1)
  await rows(app, HOSTILE).getByRole('heading').click()
  await app.at(ORDER)
  await expect(app.field('客户')).toHaveValue(HOSTILE)
  await expect(rows(app).getByRole('heading')).toContainText(HOSTILE)

  await app.open('/sub-finance/receivables')
  await rows(app, HOSTILE).getByRole('heading').click()
  // Which page opens is left open here. It only has to be another one, and settling gives the two
  // listeners time to notice anything its texts set off.
  await expect(app.top).not.toHaveAttribute('data-path', '/sub-finance/receivables')
  await app.settled()
})

type Step = () => Promise<unknown>

/** Lets the answer that `earlier` asks for arrive after the one that `later` asks for. */
async function outOfOrder(app: App, path: string, earlier: Step, later: Step) {
  const held: Route[] = []
  // The handler only stores the route, so the request stays pending until it is continued. With
  // times set to 1 the second request for the same path passes straight through.
  await app.page.route(
    (url) => url.pathname === `/api${path}`,
    (route) => held.push(route),
    { times: 1 },
  )
  await earlier()
  // The first request must be caught before the second step runs, or the route could hold the
  // wrong one.
  await expect.poll(() => held.length).toBe(1)
  await app.sends(path, later)
  // Leaves the page a moment to show the newer answer, so that the older one really comes on top
  // of it.
  await app.page.waitForTimeout(100)
  await held[0]?.continue()
  await app.settled()
}

test('answers that arrive out of order leave the newest shown', async ({ app }) => {
  await app.login()

  await test.step('a list', async () => {
    await app.open(CUSTOMERS)
    // Returns a step and does not run it, because outOfOrder decides when each search starts.
    const find = (text: string) => () => search(app, text)
    await outOfOrder(app, '/customer/list', find('没有这个'), find('杭州雅致'))
    await expect(rows(app)).toHaveText([/杭州雅致服饰/])
  })

  const type = (label: string, text: string) => () => app.field(label).fill(text)
  await test.step('the candidates of a type-ahead', async () => {
    await app.open('/sub-finance/financedetail')
    await app.field('客户').focus()
    // Any request that the focus sets off has to be over by now, as the route holds the first one
    // that matches.
    await app.settled()
    await outOfOrder(app, '/customer/dropdownList', type('客户', '没有'), type('客户', '杭州雅致'))
    await expect(app.top.getByRole('option')).toHaveText([/杭州雅致服饰/])
  })

  const choose = (label: string, name: string) => async () => {
    await app.field(label).fill(name)
    await app.top.getByRole('option', { name }).first().click()
  }
  await test.step('the open orders of a customer', async () => {
    const [other] = await recordsOf(app, 'textile', 'receipts')
    const [wrong, right] = [
      choose('客户', '杭州雅致服饰'),
      choose('客户', `${other?.customerName}`),
    ]
    // The customer is first chosen undisturbed to learn which rows belong there. They must not be
    // empty, or two empty lists would count as equal at the end.
    await right()
    await app.settled()
    const owed = await rows(app).allInnerTexts()
    expect(owed).not.toEqual([])
    await outOfOrder(app, '/finance/receivable/list', wrong, right)
    expect(await rows(app).allInnerTexts()).toEqual(owed)
  })

  await test.step('the SKU of a line', async () => {
    await app.open(ORDER)
    await app.suggest('客户', '杭州雅致服饰')
    await app.tap('选择商品')
    await app.at(EDITOR)
    await chooseGoods(app, '全棉府绸')
    await outOfOrder(app, '/product/getSku', choose('颜色', '米白'), choose('颜色', '藏青'))
    await typeRolls(app, 30)
    await app.tap('确定')
    await app.at(ORDER)
    // The expected ids are looked up by colour name in the records. If the late answer for 米白 won,
    // the saved line would carry the wrong skuId.
    const [product] = await recordsOf(app, 'textile', 'products')
    const skus = product?.skus as { id: string; colorId: string }[]
    const colors = await recordsOf(app, 'textile', 'colors')
    const colorId = colors.find(({ name }) => name === '藏青')?.id
    const { items } = await saveOrder(app)
    expect(items).toMatchObject([
      { colorId, skuId: skus.find((sku) => sku.colorId === colorId)?.id },
    ])
  })
})

/** Runs in the page: all that it has stored, with bytes read as text. */
async function storedTexts() {
  const resultOf = <T>(request: IDBRequest<T>) =>
    new Promise<T>((resolve) => request.addEventListener('success', () => resolve(request.result)))
  const tables: unknown[] = []
  for (const { name = '' } of await indexedDB.databases()) {
    const database = await resultOf(indexedDB.open(name))
    for (const store of database.objectStoreNames) {
      tables.push(await resultOf(database.transaction(store).objectStore(store).getAll()))
    }
  }
  // JSON.stringify writes an ArrayBuffer as {} and a Uint8Array as numbered entries, so a secret
  // kept as bytes would go unnoticed without decoding.
  const readable = (_: string, value: unknown) =>
    value instanceof ArrayBuffer || value instanceof Uint8Array
      ? new TextDecoder().decode(value)
      : value
  const places = { localStorage, sessionStorage, tables, cookie: document.cookie }
  return JSON.stringify({ ...places, address: location.href, state: history.state }, readable)
}

test('neither password nor token is in plain storage or in the console', async ({ app, page }) => {
  const secrets = new Set(['boss-Secret88', 'staff0Secret88'])
  // Event handlers are not awaited, so console values are collected as promises and resolved
  // together at the end. A value that can no longer be read falls back to the text of its message.
  const seen: Promise<unknown>[] = []
  page.on('console', (message) => {
    seen.push(...message.args().map((value) => value.jsonValue().catch(() => message.text())))
  })
  // Tokens are learnt from the requests themselves, and the set keeps a repeated header just once.
  page.on('request', (request) => {
    const { authorization } = request.headers()
    if (authorization) secrets.add(authorization)
  })
  // The snapshot is awaited before it is stored, so it shows the page as it is now and not after
  // the next navigation.
  const look = async () => seen.push(Promise.resolve(await page.evaluate(storedTexts)))

  await app.control('set-password', { username: 'textile', password: 'boss-Secret88' })
  await app.login('textile', 'boss-Secret88')
  await look()
  await app.control('expire-tokens')
  await app.open('/sub-order/pages/orderList')
  await rows(app, '已签单').first().getByRole('heading').click()
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
  await look()

  await app.open('/sub-order/pages/eContractList')
  await app.tap('查看合同')
  await app.at('/sub-user/pages/webview')
  await look()

  await app.control('set-password', { username: 'sales', password: 'staff0Secret88' })
  await app.open('/sub-user/pages/switchLogin')
  await app.tap('添加新账号')
  await app.top.getByPlaceholder('请输入电话号码/账号').fill('sales')
  for (const password of [DEMO_PASSWORD, 'staff0Secret88']) {
    await app.top.getByPlaceholder('请输入密码').fill(password)
    await app.sends('/login', () => app.tap('确认'))
    await app.settled()
  }
  await app.tap('账号：sales')
  await app.at('/pages/tabbar/user/index')
  // After a reload only what was stored can have brought the session back, so this is a good
  // moment for the last snapshot.
  await page.reload()
  await expect(app.top.locator('.tab-bar')).toBeVisible()
  await look()

  const everything = JSON.stringify(await Promise.all(seen))
  // Shows that the snapshots did read stored records. Empty ones would pass every check below.
  expect(everything).toContain('cipher')
  // Two entries are the passwords, so a size of at least 5 means that three or more different
  // authorization headers were seen.
  expect(secrets.size).toBeGreaterThan(4)
  for (const secret of secrets) expect(everything).not.toContain(secret)
})
