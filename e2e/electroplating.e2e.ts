/*
 * Takes electroplating orders and their returns through saving, paying, reopening and sharing, and
 * checks the amounts on the way. The helpers carry what recurs: follow opens a page by its button,
 * save confirms a document and returns the body sent, addMoney books a payment or a refund
 * received. The return tests start from an order picked from a list, so its lines and prices flow
 * into the return. The amounts depend on each other from step to step, down to the rows in the
 * lists, where cards are found by their totals.
 */
import type { PurchaseOrder } from '@/api/types/purchase'
import { addLine, fillGoods } from './forms/documentSteps'
import { HOSTILE } from './forms/form'
import { expect, test, type App } from './support'
import { hold } from './support/hold'
import { lookIn } from './support/inspect'
import { chooseGoods, flipSwitches, lineCards, lineTotals } from './support/lines'
import { filterBy, rows, search } from './support/lists'

const PAGES = '/sub-electroplate/pages'
const WORKS = '清远精艺电镀厂'

test.use({ viewport: { width: 360, height: 780 } })

/**
 * Looked up anew at each use, so it follows the page in front.
 */
const line = (app: App) => lineCards(app).first()

const look = lookIn('plating')

async function follow(app: App, text: string, page: string) {
  await app.tap(text)
  await app.at(`${PAGES}/${page}`)
}

/**
 * Serves orders and returns alike. The new title is awaited before going on, and the cast does not
 * check the body.
 */
async function save(app: App, path: string) {
  const body = await app.confirm('保存', `/zdb/${path}/insertOrUpdate`)
  await app.expectTitle(/-已保存$/)
  return body as PurchaseOrder
}

/**
 * The word completes the labels: 付 gives 新增付款 and 实付金额, 收 gives their counterparts for money
 * received. The field must be gone before the next step, or a tap could meet the open dialog.
 */
async function addMoney(app: App, word: '付' | '收', amount: string) {
  await app.tap(`新增${word}款`)
  await app.field(`实${word}金额`).fill(amount)
  await app.tap('确定')
  await expect(app.field(`实${word}金额`)).toBeHidden()
}

/** The documents do not tell their lists of a change. */
async function backToFreshList(app: App) {
  await app.back()
  await app.at(`${PAGES}/electroplateList`)
  // Searching makes the list load again; without it the card would still show the state from
  // before the change.
  await search(app, WORKS)
  await app.settled()
}

test('an order is saved, paid from its list, reopened and confirmed there', async ({ app }) => {
  await app.login('zd')
  await app.open(`${PAGES}/electroplateList`)
  await follow(app, '新增电镀单', 'electroplate')
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')
  await app.suggest('电镀厂', WORKS)
  await addLine(app, '选择商品', async () => {
    await fillGoods(app, 'zd')
    await app.field('数量').fill('10')
  })
  await addMoney(app, '付', '23.5')
  const body = await save(app, 'electroplateOrder')
  // The order comes to 123.5 with 23.5 paid, so the list must show 100.00 as unpaid and the full
  // settlement must send that amount.
  expect(body).toMatchObject({ status: 1, payType: 3, takeTotal: 10, payablePrice: 123.5 })
  expect(body.payables).toMatchObject([{ payAmount: '23.5', receiveAmount: '23.5' }])
  expect(String(body.payables?.[0]?.accountCode)).toBe('9009')
  expect(body).not.toHaveProperty('showModel')
  await look(app, 'order')

  await backToFreshList(app)
  const card = rows(app, '123.50')
  await expect(card).toContainText('(未付¥100.00)')
  await look(app, 'orders')
  await card.getByRole('button', { name: '付款' }).click()
  await app.tap('一键结清')
  await app.shot('plating-payment')
  const payment = await app.sends('/finance/payForOrder', () => app.tap('保存'))
  expect(payment).toMatchObject({ payAmount: '100.00' })
  await expect(card.getByRole('button', { name: '付款' })).toBeHidden()

  await card.getByText('商品：').click()
  await app.at(`${PAGES}/electroplate`)
  await app.confirm('修改', '/zdb/electroplateOrder/revoke', '是否确定修改？')
  await app.expectTitle('电镀单-修改中')
  await backToFreshList(app)
  await app.sends('/zdb/purchaseOrder/confirm', () => card.getByRole('button').last().click())

  // Starts listening before the tap and awaits later, or a quick response could be missed.
  const paper = app.page.waitForResponse('**/cloudPrint/getTemplateHtml')
  await card.getByRole('button', { name: '分享' }).click()
  expect(await (await paper).text()).toMatch(/电镀单.*数量/s)
  expect(app.sentTo('/template/list')).toMatchObject([{ type: 48 }])
})

test('a payment waits for the accounts that it is booked to', async ({ app }) => {
  await app.login('zd')
  await app.open(`${PAGES}/electroplateList`)
  // Both lists are held before the page that asks for them is opened, so the payment dialog opens
  // without accounts and must fill its own in once they arrive.
  const releases = [await hold(app, '/accountItem/list'), await hold(app, '/settleAccount/list')]
  await app.tap('新增电镀单')
  await app.tap('新增付款')
  for (const release of releases) release()
  await expect(app.field('付款账户')).toHaveValue('工商银行')
})

test('a return takes the lines of an order, and then leads to it', async ({ app }) => {
  await app.login('zd')
  await app.open(`${PAGES}/electroplateReturnList`)
  const list = '/zdb/electroplateRefund/list'
  await app.sends(list, () => filterBy(app, '业务员', '黄伟明'))
  await app.sends(list, () => filterBy(app, '类型', '成品'))
  // Filters add up: the last request carries the salesman and the type chosen before it as well as
  // the sorting.
  expect(await app.sends(list, () => filterBy(app, '排序', '退货日期 ↑'))).toMatchObject({
    salesman: expect.stringMatching(/\d/),
    productType: '1',
    orderBy: [{ field: 'refundTime', rule: '1' }],
  })
  await look(app, 'returns')
  await follow(app, '新增电镀退货单', 'electroplateReturn')
  await app.field('电镀厂').fill(HOSTILE)
  await app.field('退货原因').click()
  await app.field('关联电镀单').click()
  await app.at(`${PAGES}/associatedsalesorder`)
  // The name typed on the return must reach the search box of the picker character for character.
  await expect(app.top.getByRole('searchbox')).toHaveValue(HOSTILE)
  await search(app, WORKS)
  await expect(rows(app)).toHaveCount(4)
  await look(app, 'picker')
  // The id of the chosen order is kept, to be found again as purchaseOrderId in the saved return.
  const { id } = await app.sends('/zdb/electroplateOrder/detail', () => rows(app).last().click())
  await app.at(`${PAGES}/electroplateReturn`)

  await line(app).getByText(/数量/).click()
  await app.at(`${PAGES}/returnOrderItems`)
  await app.field('数量').fill('100')
  await look(app, 'return-line')
  // With the lookup failing, the line must not keep the skuId of the old colour; it is saved with
  // an empty one.
  await app.control('fail-next', { path: '/zdb/product/getSku' })
  await app.sends('/zdb/product/getSku', () => app.suggest('颜色', '黑色'))
  await follow(app, '确定', 'electroplateReturn')
  await app.field('关联电镀单').click()
  await app.at(`${PAGES}/associatedsalesorder`)
  await rows(app).first().click()
  // Declining keeps the line: the saved return still has its 100 pieces.
  await app.answer('已填的单项将被清空', '取消')
  await app.at(`${PAGES}/electroplateReturn`)
  await addMoney(app, '收', '8')
  expect(await save(app, 'electroplateRefund')).toMatchObject({
    purchaseOrderId: id,
    receiveType: 3,
    refundTotal: 100,
    refundablePrice: 18,
    refundPrice: 8,
    items: [{ id: expect.any(String), skuId: '', refundCount: '100', totalPrice: 18 }],
    payables: [{ payAmount: '8' }],
  })
  await look(app, 'return')
  // Once the return is saved, the same field opens the linked order and no longer the picker.
  await app.field('关联电镀单').click()
  await app.expectTitle('电镀单-已保存')

  await app.open(`${PAGES}/electroplateReturnList`)
  const card = rows(app, '¥18.00')
  await expect(card).toContainText('已收退款：¥8.00')
  await card.getByRole('button', { name: '分享' }).click()
  await expect(app.top.getByRole('img', { name: '票据预览' })).toBeVisible()
  expect(app.sentTo('/template/list')).toMatchObject([{ type: 49 }])
  await app.back()

  await card.getByRole('heading').click()
  await app.confirm('修改', '/zdb/electroplateRefund/revoke', '是否确定修改？')
})

test('a processing fee survives a look at the saved line, and is not paid back', async ({
  app,
}) => {
  // Configured before the login, so that the user comes in with this profile.
  await app.control('configure', { username: 'zd', profile: { industry: 4 } })
  await app.login('zd')
  await app.open(`${PAGES}/electroplate`)
  await app.suggest('电镀厂', WORKS)
  await addLine(app, '选择商品', async () => {
    await flipSwitches(app, '电镀厂编号', '代加工')
    await chooseGoods(app, '尼龙平纹带')
    await app.field('电镀厂编号').fill('D-7')
    await app.field('单价').fill('5')
    // 3 pieces at 1.2 weigh 3.6, which counts as 4. The fee is 4 × 2.5 = 10 and the goods are 3 ×
    // 5 = 15, together 25.00.
    const typed = { 数量: '3', 单重: '1.2', 加工单价: '2.5' }
    for (const [label, text] of Object.entries(typed)) await app.field(label).fill(text)
    await app.tap('更多功能')
    await app.field('代加工').click()
    // Switching the processing off would clear its price, so declining must leave the switch on.
    await app.answer('加工单价将被清空', '取消')
    await expect(app.field('代加工')).toBeChecked()
    await app.tap('确定')
    await expect(lineTotals(app)).toContainText('25.00')
    await look(app, 'line')
  })
  expect(await save(app, 'electroplateOrder')).toMatchObject({
    showModel: 1,
    items: [{ supplierProductNumber: 'D-7', unitWeightCount: 4, totalPrice: '25.00' }],
  })
  // Opens the saved line and confirms it unchanged, which must not lose the weight per piece.
  await line(app).getByText(/数量/).click()
  await app.at(`${PAGES}/orderItems`)
  await expect(app.field('单重')).toHaveValue('1.2')
  await expect(app.text('尼龙平纹带')).toBeVisible()
  await follow(app, '确定', 'electroplate')

  await app.open(`${PAGES}/electroplateReturn`)
  await app.field('关联电镀单').click()
  await rows(app, '25.00').click()
  await app.at(`${PAGES}/electroplateReturn`)
  await line(app).getByText(/数量/).click()
  await app.at(`${PAGES}/returnOrderItems`)
  await follow(app, '确定', 'electroplateReturn')
  // Only the goods are refunded: 3 × 5 = 15, without the fee of 10.
  await expect(line(app)).toContainText('15.00')
})
