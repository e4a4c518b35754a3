/** Messages, stock movements and statements name a document by kind and id; each must show it. */
import { expect, test, type App, type DemoUser } from './support'
import { rows } from './support/lists'

interface Stored {
  id: string
  number: string
  styleType?: number
}

/**
 * Takes whichever record comes first and throws if there is none, so that missing demo data is
 * reported by company and collection and not as a puzzling failure later on.
 */
async function firstOf(app: App, username: DemoUser, collection: string) {
  const [first] = await app.control<Stored[]>('records', { username, collection })
  if (!first) throw new Error(`The ${username} company has no ${collection}`)
  return first
}

/** The page in front shows this number, as a text or in a field. Then it is left again. */
async function expectDocument(app: App, number: string, from: string) {
  // The page must have changed first: the list left behind may show the same number, and the
  // search below would then succeed without any document having opened.
  await expect(app.top, number).not.toHaveAttribute('data-path', from)
  // Text content leaves out what is typed into fields, so the values of inputs and textareas are
  // collected as well.
  const shown = () =>
    app.top.evaluate((page) => [
      page.textContent,
      ...[...page.querySelectorAll('input, textarea')].map((field) => Object(field).value),
    ])
  // Polled because the document may still be loading when its page appears.
  await expect.poll(async () => (await shown()).join(' ')).toContain(number)
  await app.back()
  await app.at(from)
}

/**
 * Keys are the kinds that a message names, values the collections from which a document of that
 * kind is taken.
 */
const OF_EVERY_EDITION = {
  saleOrder: 'saleOrders',
  saleRefundOrder: 'saleRefunds',
  purchaseOrder: 'purchaseOrders',
  purchaseRefundOrder: 'purchaseRefunds',
  stockEnter: 'stockEntries',
  stockOutflow: 'stockOuts',
  salePreOrder: 'preOrders',
  purchasePreOrder: 'purchasePreOrders',
}
const WITH_ONE_PAGE = {
  saleDeclarationOrder: 'declarations',
  payOrder: 'payments',
  receiveOrder: 'receipts',
  transferOrder: 'transfers',
  productLoss: 'lossReports',
  inventorySupervisor: 'countSheets',
}

for (const user of ['textile', 'zd', 'xb', 'bh'] as const) {
  test(`${user}: a message leads to each kind of document`, async ({ app }) => {
    // Triples the timeout, since one test opens a message and a document for each kind.
    test.slow()
    const path = '/sub-user/pages/userMsgDetail'
    // Spreading false adds nothing, so textile goes through 14 kinds and the other editions
    // through 8.
    const kinds = { ...OF_EVERY_EDITION, ...(user === 'textile' && WITH_ONE_PAGE) }
    await app.login(user)
    for (const [sourceKey, collection] of Object.entries(kinds)) {
      const { id, number } = await firstOf(app, user, collection)
      await app.open(path, { item: { msgTitle: '审批提醒', msgType: 9, sourceKey, sourceId: id } })
      await app.tap('前往查看')
      await expectDocument(app, number, path)
      // expectDocument has already returned to the message; this step leaves the message too,
      // before the next one is opened.
      await app.back()
    }
  })
}

/**
 * The numeric keys are sent as sourceType; Object.entries turns them into strings.
 */
const MOVERS = {
  textile: { 4: 'saleRefunds', 7: 'countSheets', 13: 'purchaseOrders', 24: 'transfers' },
  bh: { 1: 'saleOrders', 7: 'countSheets', 13: 'purchaseOrders', 16: 'purchaseRefunds' },
}

for (const user of ['textile', 'bh'] as const) {
  test(`${user}: a stock movement leads to the document that caused it`, async ({ app }) => {
    const path = '/sub-warehouse/pages/stockList'
    await app.login(user)
    const data = await Promise.all(
      Object.entries(MOVERS[user]).map(async ([sourceType, collection]) => {
        // Id and number come from a stored document, so although the list is made up, its rows
        // lead to records that the server can deliver.
        const { id, number } = await firstOf(app, user, collection)
        const styleType = user === 'bh' ? 4 : 1
        return { id, sourceType, sourceId: id, sourceNo: number, styleType, num: 1 }
      }),
    )
    // Has to be in place before the page opens, or the first load would show the server's own
    // movements.
    await app.page.route('**/stockSummaryStat/item/list', (route) =>
      route.fulfill({ json: { code: 0, data: { data, total: data.length, pageNo: 1 } } }),
    )
    await app.open(path)
    for (const { sourceNo } of data) {
      await rows(app, sourceNo).getByRole('button').click()
      await expectDocument(app, sourceNo, path)
    }
  })
}

for (const [side, kinds] of [
  ['customer', { 4: 'saleRefunds', 9: 'receipts' }],
  ['supplier', { 13: 'purchaseOrders', 14: 'payments', 16: 'purchaseRefunds' }],
] as const) {
  test(`a line of a ${side}'s statement leads to its document`, async ({ app }) => {
    // The side appears in the page path, in the list endpoint and, with an s added, in the
    // collection of parties, so customer leads to customers.
    const path = `/sub-finance/${side}Account`
    await app.login('zd')
    const data = await Promise.all(
      Object.entries(kinds).map(async ([orderType, collection]) => {
        const { id, number } = await firstOf(app, 'zd', collection)
        return { id, orderType, orderId: id, orderNo: number, styleType: 2 }
      }),
    )
    await app.page.route(`**/finance/${side}Account/list`, (route) =>
      route.fulfill({ json: { code: 0, data: { data, total: data.length, pageNo: 1 } } }),
    )
    // The statement is opened for an existing party; only its lines are replaced.
    await app.open(path, { id: (await firstOf(app, 'zd', `${side}s`)).id })
    for (const { orderNo } of data) {
      // Here the row itself is the link, whereas a stock movement is opened by a button within its
      // row.
      await rows(app, orderNo).click()
      await expectDocument(app, orderNo, path)
    }
  })
}

test('the product tab leads to a new product', async ({ app }) => {
  await app.login()
  await app.open('/pages/tabbar/product/index')
  await app.tap('商品详情')
  await app.at('/sub-product/pages/detail')
})
