/** Two people of one company, whose lists were loaded before the other booked something. */
import { App, expect, test, type DemoUser } from './support'
import { typeRolls } from './support/lines'
import { rows } from './support/lists'

/**
 * Both pages belong to one browser context and share its cookies and storage, so the second one
 * opens at the root without a login of its own. Both lists are loaded before either person acts,
 * so whatever the colleague books next is missing from what app still shows.
 */
async function openTwice(app: App, user: DemoUser, list: string) {
  await app.login(user)
  const colleague = new App(await app.page.context().newPage())
  await colleague.page.goto('/')
  await colleague.settled()
  for (const phone of [app, colleague]) await phone.open(list)
  return colleague
}

/**
 * The caption is matched whole, so a button whose longer name contains it is not pressed.
 */
const press = (app: App, row: string, button: string) =>
  rows(app, row).first().getByRole('button', { name: button, exact: true }).click()

test('money for an order is booked once', async ({ app }) => {
  const colleague = await openTwice(app, 'textile', '/sub-order/pages/orderList')
  // The order number is kept because the row must be found again after its 收款 button may have
  // gone.
  const order = (await rows(app, '收款').first().innerText()).match(/XS\d+/)![0]
  const book = (phone: App) => phone.sends('/finance/receiveForOrder', () => phone.tap('保存'))

  await press(colleague, order, '收款')
  await colleague.field('实收金额').fill('100')
  await book(colleague)
  await colleague.settled()
  // Read after the colleague's 100 is booked, so it is the remainder that app's older list does
  // not know.
  const rest = (await rows(colleague, order).innerText()).match(/未收￥([\d,.]+)/)![1]

  await press(app, order, '收款')
  await app.tap('一键结清')
  // Settling in full from the old list must send the current remainder, written without the
  // separator: 1,234.50 is compared as 1234.50.
  expect(await book(app)).toMatchObject({ receiveAmount: rest!.replace(',', '') })

  // Now the colleague's list is the old one. A second receipt is refused, and the row has to lose
  // its open amount.
  await press(colleague, order, '收款')
  await colleague.expectToast('该单已结清或已变更')
  await expect(rows(colleague, order)).not.toContainText('未收')
})

test('received goods show as such to whoever receives the rest', async ({ app }) => {
  const colleague = await openTwice(app, 'textile', '/sub-stockenter/pages/receivingRecords')
  await press(colleague, '待收货', '入库')
  await typeRolls(colleague, 30, 40)
  await colleague.sends('/takeDeliveryItem/stockIn', () => colleague.tap('部分入库'))
  await press(app, '待收货', '入库')
  // The two rolls of 30 and 40 add up to the 70 metres.
  await expect(app.top).toContainText(/已收货\s*70米/)
})

test('a task shows the workers that it has been given to', async ({ app }) => {
  const colleague = await openTwice(app, 'xb', '/sub-factory/newXb/productionTaskList')
  await press(colleague, '无指派', '派工')
  await colleague.tap('林志远')
  await colleague.tap('(1)选好了')
  await colleague.expectToast('派工成功！')
  // The row is still found as 无指派 because app's list predates the assignment; the sheet must
  // nevertheless open with one worker chosen.
  await press(app, '无指派', '派工')
  await expect(app.text('(1)选好了')).toBeVisible()
})
