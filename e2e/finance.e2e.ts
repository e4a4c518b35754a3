/*
 * Works the money forms in a browser: receipts, payments, settlement accounts and methods,
 * expenses and incomes. A test taps its way through a form, takes the body of the resulting
 * request from `app.sends` or `app.sentTo`, and then checks what the page shows. `start` logs in
 * and opens a page; the user given there decides whether documents are simply confirmed or go
 * through approval. Steps within a test build on each other: what one saves, a later one lists,
 * reopens or deletes, so their order matters.
 */
import { expect, test, type App, type DemoUser } from './support'
import { hold } from './support/hold'
import { choosePicture } from './support/devices'
import { inspect } from './support/inspect'
import { flipSwitches } from './support/lines'
import { filterBy, menuTitles, press, rows } from './support/lists'

const RECEIPTS = '/sub-finance/collectionrecord'
const RECEIPT = '/sub-finance/financedetail'
const PAYMENTS = '/sub-finance/paymentList'
const EXPENSE = '/sub-otherOrder/pages/otherExpense'

/**
 * The login comes first, so that the page is opened for the user under test. Tests that need
 * approval pass 'approval'; the others run as 'textile'.
 */
async function start(app: App, path: string, username: DemoUser = 'textile') {
  await app.login(username)
  await app.open(path)
}

/**
 * Without `exact` a name matches as a substring, so '审批' would also find '提交审批'.
 */
const button = (app: App, name: string) => app.top.getByRole('button', { name, exact: true })

/** A customer with an open debt. */
async function debtor(app: App) {
  // Takes the first stored receipt; with no receipts at all the `!` below does not help and the
  // property access throws.
  const [unconfirmed] = await app.records<{ customerName: string }>('receipts')
  return unconfirmed!.customerName
}

/** What was sent to a list entry, once its rows are on screen. */
async function listQueries(app: App, path: string) {
  // The visible row is the sign that the list was asked for and answered, so a list without rows
  // fails here. Returning every body, not just the last, lets callers check how often the list was
  // requested.
  await expect(rows(app).first()).toBeVisible()
  return app.sentTo(path)
}

/** Without its id, a line would be added once more. */
const storedLine = expect.objectContaining({ id: expect.anything() })

/**
 * Leaves the line's own form open. The caller taps 确定, and may set more fields before that, as the
 * expense test does with 是否垫付.
 */
async function addLine(app: App, item: string, amount: string) {
  await app.tap('添加单项')
  await app.settled()
  await app.pick('主分类', item)
  await app.field('金额').fill(amount)
}

test('a receipt is written off against the open orders and lowers their debt', async ({ app }) => {
  await start(app, RECEIPTS)
  const [query] = await listQueries(app, '/finance/receive/list')
  // `toEqual` refuses additional defined keys, so a filter that slips into the first request fails
  // the test. The '-1' goes with the preset choice 手动单; the refund test picks 不限 and expects no
  // `orderType`.
  expect(query).toEqual({ companyId: expect.anything(), pageNo: 1, orderBy: [], orderType: '-1' })
  await app.shot('finance-receipts')

  await app.tap('新增收款')
  await app.at(RECEIPT)
  await app.tap('保存')
  await app.expectToast('请选择客户')
  await app.field('收款金额').fill('88.5')
  const customer = await debtor(app)
  // The amount is already filled in when the customer's debts are requested, so the lines receive
  // their shares as soon as the debts arrive.
  await app.sends('/finance/receivable/list', () => app.suggest('客户', customer))
  await app.shot('finance-receipt')
  // A locator is looked up anew at each use, so `line` also serves the second receipt further
  // down.
  const line = rows(app).first().getByLabel('本次核销：')
  await expect(app.top.getByText('已销账')).toContainText('88.50')
  // The customer's credits, if any, go to this line as well.
  const share = (Number(await line.inputValue()) - 8.5).toFixed(2)
  await line.fill('99999999')
  await app.shot('finance-write-off')
  await app.tap('保存')
  await app.expectToast('已销账金额大于可供销账总额无法保存')
  // The refused save leaves the order's open debt in the field in place of 99999999. The second
  // receipt is compared with this figure, so it has to be read before `share` is typed over it.
  const open = Number(await line.inputValue())
  // If the line first held 88.50, `share` is '80.00': 8.50 less than was proposed, and so within
  // what the receipt can cover.
  await line.fill(share)

  const body = await app.sends('/finance/receive', () => app.tap('保存'))
  expect(body).toMatchObject({
    status: 1,
    flowType: 'IN',
    receiveAmount: '88.5',
    receivables: expect.arrayContaining([expect.objectContaining({ wipedAmount: share })]),
  })
  await app.expectToast('添加成功！')
  await app.expectTitle('收款单-已确认')
  await app.shot('finance-receipt-saved')
  await app.back()
  // With a single string the assertion needs exactly one matching row, so a receipt stored twice
  // would fail here as well.
  await expect(rows(app, '88.50')).toContainText('分享')

  await app.tap('新增收款')
  await app.suggest('客户', customer)
  await rows(app).first().getByRole('checkbox').click()
  // Ticking the line without entering an amount writes off the whole remaining debt. With 500 open
  // before and a share of 80, it now holds 420. `toBeCloseTo` absorbs the rounding error of the
  // subtraction.
  expect(Number(await line.inputValue())).toBeCloseTo(open - Number(share))

  // What can be written off is not lowered unseen, as on the phone of a colleague who uses neither.
  await app.field('税额').fill('3')
  await flipSwitches(app, '税额', '优惠金额')
  // The empty 优惠金额 disappears with its switch, while 税额 stays with its 3, because an amount that
  // counts must remain in sight.
  await expect(app.field('优惠金额')).toBeHidden()
  await expect(app.field('税额')).toHaveValue('3')
})

test("a receipt takes its customer's currency, waits for its picture and is printed", async ({
  app,
  page,
}) => {
  await app.login()
  // Set before the page is opened, so that the form starts with the currency field.
  await app.control('configure', { username: 'textile', showStatus: { moreCurrency: true } })
  await page.setViewportSize({ width: 360, height: 740 })
  await app.open(RECEIPT)
  await app.pick('币种', '美元')
  await app.field('收款金额').fill('123456.78')
  await app.shot('finance-dollars')
  // 美元 was picked by hand, yet choosing the customer replaces it. The save further down therefore
  // carries CNY at a rate of 1.
  await app.suggest('客户', await debtor(app))
  await expect(app.field('币种')).toHaveValue('人民币')
  // Turning the sign also moves the category to 客户退款. The second click, after the screenshots,
  // makes the amount positive again, as the saved body shows.
  await app.field('金额正负').click()
  await expect(app.field('收款金额')).toHaveValue('-123456.78')
  await expect(app.field('主分类')).toHaveValue('客户退款')
  await app.shot('finance-negative')
  await inspect(app, 'receipt')
  await app.field('金额正负').click()

  // The upload is answered only after the tap on the button.
  const saving = page.waitForRequest('**/attach/**').then(() => app.tap('保存'))
  // The handler holds the upload until `saving` resolves, which is after the tap on 保存, so the tap
  // falls while the picture is still pending. Listener and route both have to exist before the
  // picture is chosen, or the request could slip past them.
  await page.route('**/attach/**', (route) => saving.then(() => route.continue()))
  const body = await app.sends('/finance/receive', () =>
    choosePicture(app, () => app.field('添加图片').click()),
  )
  expect(body).toMatchObject({ currencyAlias: 'CNY', exchangeRate: 1, receiveAmount: '123456.78' })
  // The id can only come from the answered upload, so its presence shows that the save waited.
  expect(body.attachId).toBeTruthy()
  await app.expectTitle('收款单-已确认')
  await app.shot('finance-confirmed')

  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
  await expect(app.top.getByRole('img', { name: '票据预览' })).toBeVisible()
  await app.shot('finance-print')
})

test('a receipt is confirmed in its row, reopened and deleted, as a payment can be', async ({
  app,
}) => {
  await start(app, RECEIPTS)
  const [query] = await listQueries(app, '/finance/receive/list')
  // The total is asked for once and with the same filters as the list, so the two cannot describe
  // different receipts.
  expect(app.sentTo('/finance/receive/TotalCount')).toEqual([query])
  await expect(app.text('总收款：')).toBeVisible()
  // `count` does not wait by itself; `listQueries` has already seen the rows. The figure is needed
  // again after the deletion.
  const count = await rows(app).count()
  const body = await app.sends('/finance/receive', () => press(app, '修改中', '确认收款'))
  // The id makes this a change to the stored receipt instead of a new one.
  expect(body).toMatchObject({ id: expect.anything(), status: 1 })
  await expect(rows(app).first()).toContainText('分享')

  await rows(app).first().getByRole('heading').click()
  await app.expectTitle('收款单-已确认')
  await app.confirm('修改', '/finance/receive/revoke', '是否确定修改？')
  // The command is over once the debt has been read.
  await app.settled()
  await app.more('删除')
  await app.sends('/finance/receive/del', () => app.answer('是否确定删除？'))
  await app.expectToast('删除成功！')
  await app.at(RECEIPTS)
  await expect(rows(app)).toHaveCount(count - 1)

  await app.open(PAYMENTS)
  await rows(app, '修改中').first().getByRole('heading').click()
  await app.expectTitle('付款单-修改中')
  await app.more('删除')
  await app.sends('/finance/pay/del', () => app.answer('是否确定删除？'))
})

test("a customer's refunds are listed under every filter, as money that went out", async ({
  app,
}) => {
  await app.login()
  const [receipt] = await app.records<{ customerId: string; customerName: string }>('receipts')
  const { customerId, customerName } = receipt!
  const own = { customerId, flowType: 'OUT' }
  await app.open(RECEIPTS, own)
  // Choosing 不限 drops `orderType` from the query, while the customer and direction given on
  // opening the page stay in it.
  const query = await app.sends('/finance/receive/list', () => filterBy(app, '手动单', '不限'))
  expect(query).toEqual({ ...own, companyId: expect.anything(), pageNo: 1, orderBy: [] })

  await app.tap('新增收款')
  await app.suggest('客户', customerName)
  const amount = app.field('收款金额')
  await amount.fill('-50')
  await app.field('退款').click()
  // The minus sign turns into the direction: -50 becomes a refund of 50. The body then has 'OUT'
  // with a positive amount, and the list shows it as -50.00.
  await expect(amount).toHaveValue('50')
  await app.tap('结清')
  await expect(amount).toHaveValue('0')
  await amount.fill('50')
  const refund = await app.sends('/finance/receive', () => app.tap('保存'))
  expect(refund).toMatchObject({ flowType: 'OUT', receiveAmount: '50' })
  await app.back()
  await expect(rows(app)).toContainText(['-50.00'])
})

test('a remark about a deposit asks how to book it, and starts no approval', async ({ app }) => {
  await start(app, RECEIPTS, 'approval')
  // Held before the receipt opens, so that approval is requested while the form does not yet know
  // the items.
  const release = await hold(app, '/accountItem/list')
  await rows(app, '待提交').first().getByRole('heading').click()
  await app.expectTitle('收款单-待提交')
  await app.field('备注').fill('先收定金')
  await app.tap('提交审批')
  // Only the list tells which item a deposit is.
  release()
  await app.answer('是否要进行提交审批该操作')
  // The first answer meets a failing save. The question has to survive that, since the same button
  // is tapped again for the second attempt.
  await app.control('fail-next', { path: '/finance/receive' })
  await app.sends('/finance/receive', () => app.tap('是订金'))
  await app.shot('finance-deposit')
  await app.sends('/finance/receive', () => app.tap('是订金'))
  await expect(app.field('主分类')).toHaveValue('订金')
  // Answering 是订金 only saves the receipt under its new category. Approval has to be requested
  // again, as the next steps do.
  expect(app.sentTo('/approvalFlow/start')).toEqual([])

  await app.tap('提交审批')
  await app.answer('是否要进行提交审批该操作')
  await app.expectTitle('收款单-审批中')
  await expect(button(app, '审批')).toBeVisible()
})

test('a payment is confirmed in its row, reopened, voided and made anew', async ({ app }) => {
  await start(app, PAYMENTS)
  // Arrays in `toMatchObject` must agree in length, so this also shows that the list was requested
  // exactly once.
  expect(await listQueries(app, '/finance/pay/list')).toMatchObject([
    { customerId: '', status: '', startTime: '', endTime: '' },
  ])
  await app.sends('/finance/pay', () => rows(app).first().getByText('确认付款').click())
  await expect(rows(app).first()).toContainText('已确认')
  // Still the one request from opening the page: the row changed its state without a reload of the
  // list.
  expect(app.sentTo('/finance/pay/list')).toHaveLength(1)
  const sorted = await app.sends('/finance/pay/list', () => filterBy(app, '排序', '默认'))
  await app.settled()
  expect(sorted.orderBy).toEqual([{ field: 'payTime', rule: '2' }])

  // A row that is confirmed stays in its place, also where only open ones are listed.
  await filterBy(app, '状态', '修改中')
  await expect(rows(app)).toHaveCount(1)
  await rows(app).getByText('确认付款').click()
  await expect(rows(app)).toContainText('已确认')
  // The menu's title is now its chosen option, so it is found as 修改中 and no longer as 状态.
  await filterBy(app, '修改中', '不限')

  await rows(app).first().getByRole('heading').click()
  await app.expectTitle('付款单-已确认')
  await app.confirm('修改', '/finance/pay/revoke', '是否确定修改？')
  await app.expectTitle('付款单-修改中')
  await app.shot('finance-payment')
  await app.more('作废')
  const voiding = await app.sends('/finance/pay/revoke', () => app.answer('是否确定作废？'))
  // Reopening uses the same path, so the status is what shows that this request voids the payment.
  expect(voiding.status).toBe(3)
  await app.expectTitle('付款单-已作废')

  await app.tap('复制新增')
  await app.expectTitle('付款单')
  await app.tap('选月份')
  await app.pick('入账日期', '2025年', '02月')
  await expect(app.field('入账日期')).toHaveValue('2025-02')
  const copy = await app.sends('/finance/pay', () => app.tap('保存'))
  // A month is sent as its last day: 2025-02 becomes 2025-02-28, with type 2 telling it from a
  // plain date.
  expect(copy).toMatchObject({ flowType: 'OUT', inAccountTime: '2025-02-28', inAccountTimeType: 2 })
  // With an id the save would change the voided payment instead of adding a copy.
  expect(copy).not.toHaveProperty('id')
})

test('under a flow the payment list opens on what is in approval', async ({ app }) => {
  await start(app, PAYMENTS, 'approval')
  expect(await listQueries(app, '/finance/pay/list')).toMatchObject([{ approveStatus: '2' }])
  // `nth` counts from zero, so this is the third menu.
  await expect(menuTitles(app).nth(2)).toHaveText('审批中')
  await app.sends('/flow/task/history', () => rows(app).getByText('审批中').click())
})

test('the quick receipt keeps two decimals and stays open for the next', async ({ app }) => {
  await start(app, '/sub-home/pages/collection')
  await app.suggest('客户', await debtor(app))
  await app.pick('结算账户', '现金账户')
  await app.tap('￥0.00')
  const keys = app.top.locator('.van-key')
  // The keys are worked by touch here and by mouse below. '12.3.' leaves 12.3, as the second point
  // is ignored; of '45' the 4 makes 12.34 and the 5 is dropped. Rounding 12.345 could have given
  // 12.35, which the check on the body rules out.
  for (const key of '12.3.') await keys.getByText(key, { exact: true }).tap()
  for (const key of '45') await keys.getByText(key, { exact: true }).click()
  await app.shot('finance-quick')
  const body = await app.sends('/finance/quickReceive', () => app.tap('确定'))
  expect(body.receiveAmount).toBe(12.34)
  await expect(app.text('￥0.00')).toBeVisible()
  await app.field('收款记录').click()
  await expect(rows(app).first()).toContainText('12.34')
})

test('an order is received on the account that its settlement method is bound to', async ({
  app,
}) => {
  await start(app, '/sub-finance/SAccount')
  await app.tap('新增')
  await app.tap('保存')
  await app.expectToast('请填写账户名')
  await app.field('账户名').fill('农商银行')
  await app.field('类型').click()
  await app.choose('银行卡')
  await app.field('卡号').fill('6230')
  const account = await app.sends('/settleAccount/add', () => app.tap('保存'))
  expect(account).toMatchObject({ type: 3, account: '6230', status: 1, sort: 100, picture: '' })
  await expect(button(app, '删除')).toBeVisible()
  await app.shot('finance-account')
  // The form stays open on the stored account, so the second save goes to the update path. It
  // leaves out the balance.
  expect(await app.sends('/settleAccount/update', () => app.tap('保存'))).not.toHaveProperty(
    'balance',
  )
  await app.back()
  await expect(rows(app, '农商银行')).toBeVisible()
  await app.shot('finance-accounts')

  await app.open('/sub-finance/payTypeList')
  await app.tap('添加')
  await app.field('结算方式').fill('承兑')
  await app.pick('结算账户', '农商银行')
  await app.shot('finance-method')
  await app.sends('/payType/insertOrUpdate', () => app.tap('确定'))
  await expect(rows(app, '承兑')).toContainText('农商银行')
  await app.shot('finance-methods')

  await app.open('/sub-order/pages/orderList')
  // Evaluated again after the edit, this finds the same order as long as that is still the first
  // row offering 收款.
  const order = rows(app)
    .filter({ has: app.page.getByRole('button', { name: '收款', exact: true }) })
    .first()
  await order.getByRole('heading').click()
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle(/修改中/)
  await app.pick('结算方式', '承兑')
  await app.confirm('保存', '/saleOrder/insertOrUpdate', /确/)
  await app.back()
  await app.settled()
  await order.getByRole('button', { name: '收款', exact: true }).click()
  // The account follows from the chain built above: the order has the method 承兑, and 承兑 is bound
  // to 农商银行.
  await expect(app.field('收款账户')).toHaveValue('农商银行')
  await app.tap('一键结清')
  await app.sends('/finance/receiveForOrder', () => app.tap('保存'))
  await app.expectToast('保存成功！')
})

test('a settlement method and its account are changed, disabled and deleted', async ({ app }) => {
  await start(app, '/sub-finance/SAccount')
  await app.tap('新增')
  await app.field('账户名').fill('备用金')
  await app.sends('/settleAccount/add', () => app.tap('保存'))

  await app.open('/sub-finance/payTypeList')
  await app.tap('添加')
  await app.field('结算方式').fill('承兑')
  await app.pick('结算账户', '备用金')
  await app.sends('/payType/insertOrUpdate', () => app.tap('确定'))
  await press(app, '承兑', '编辑')
  await app.field('结算方式').fill('商业承兑')
  await app.sends('/payType/insertOrUpdate', () => app.tap('确定'))
  // Looked up at each use, so it follows the row through disabling and enabling, and matches
  // nothing after the deletion.
  const method = rows(app, '商业承兑')
  await expect(method).toContainText('备用金')
  const disabled = await app.sends('/payType/insertOrUpdate', () => press(app, '商业承兑', '禁用'))
  expect(disabled).toMatchObject({ status: 3, isCash: 0 })
  await expect(method.getByRole('button', { name: '设为默认' })).toBeHidden()
  await press(app, '商业承兑', '启用')
  await expect(method.getByRole('button', { name: '设为默认' })).toBeVisible()
  await press(app, '商业承兑', '删除')
  await app.sends('/payType/del', () => app.answer('是否删除这个结算方式'))
  await expect(method).toHaveCount(0)

  // The account's form was left open beneath the page of methods, so going back lands on it.
  await app.back()
  await app.at('/sub-finance/SADetail')
  await app.top.getByRole('switch', { name: '启用' }).click()
  await app.sends('/settleAccount/update', () => app.tap('保存'))
  for (const page of ['/sub-finance/financedetail', '/sub-home/pages/collection']) {
    await app.open(page)
    await app.field('结算账户').click()
    // Waiting for an enabled account first shows that the choices have loaded. Otherwise the check
    // for the hidden one would pass on an empty picker.
    await expect(app.text('现金账户')).toBeVisible()
    await expect(app.text('备用金')).toBeHidden()
    await app.tap('取消')
    await app.back()
    await app.at('/sub-finance/SADetail')
  }
  await app.tap('删除')
  await app.sends('/settleAccount/del', () => app.answer('是否删除这个结算账户'))
  await app.at('/sub-finance/SAccount')
  await expect(rows(app, '备用金')).toHaveCount(0)
})

test('the default method is set only on a configuration that has arrived', async ({ app }) => {
  const failConfig = () => app.control('fail-next', { path: '/companyConfig/getDetail' })
  const makeDefault = () => rows(app, '支付宝').getByText('设为默认').click()
  await app.login()
  // Two failures are needed: one for the request made on opening the page, and one for the new
  // attempt that the tap on 设为默认 makes.
  await failConfig()
  await app.open('/sub-finance/payTypeList')
  await failConfig()
  await makeDefault()
  await app.expectToast('配置加载失败')
  expect(app.sentTo('/companyConfig/insertOrUpdate')).toEqual([])

  // The third request for the configuration succeeds, and the save carries its other settings
  // along with `receiveType`.
  const config = await app.sends('/companyConfig/insertOrUpdate', makeDefault)
  expect(config).toMatchObject({ receiveType: 5, moduleType: 1, hasDistributionFlow: 0 })
  expect(config).not.toHaveProperty('id')
  await expect(rows(app, '支付宝').getByRole('button')).toHaveCount(0)
})

test('an expense is saved and sent for approval', async ({ app }) => {
  await start(app, EXPENSE, 'approval')
  await app.expectTitle('非主营支出单')
  await app.tap('保存')
  await app.expectToast('请添加单项')
  await addLine(app, '水电费', '0.1')
  await app.field('是否垫付').click()
  await app.shot('finance-expense-line')
  await app.tap('确定')
  await app.at(EXPENSE)
  await addLine(app, '装卸费', '0.2')
  await app.tap('确定')
  await app.at(EXPENSE)
  await app.shot('finance-expense')

  // The server need not answer with the lines.
  await app.page.route('**/noncoreExpend/insertOrUpdate', async (route) => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, items: null } } })
  })
  const body = await app.sends('/noncoreExpend/insertOrUpdate', () => app.tap('保存'))
  // The total must be exactly 0.3, whereas 0.1 + 0.2 in plain floating point gives
  // 0.30000000000000004.
  expect(body).toMatchObject({
    status: 2,
    totalPrice: 0.3,
    items: [
      { payPrice: '0.1', isAdvance: 1, isAdvances: ['1'], settleAccountName: '工商银行' },
      {},
    ],
  })
  // It stays open until it is approved.
  await app.sends('/noncoreExpend/insertOrUpdate', () => app.tap('保存'))
  await app.field('备注').fill('加急')
  // Submitting stores the changed remark first and then starts the approval, hence the two nested
  // waits.
  const submitted = await app.sends('/noncoreExpend/insertOrUpdate', () =>
    app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作'),
  )
  // The answers to the saves had their lines removed, so the ids had to reach the form in another
  // way. Exactly two lines also means that none was added twice.
  expect(submitted.items).toEqual([storedLine, storedLine])
  await app.expectTitle('经营支出单-审批中')

  await app.open('/sub-order/pages-other/otherExpenseList')
  expect(await listQueries(app, '/noncoreExpend/itemList')).toMatchObject([{ approveStatus: '2' }])
  await expect(rows(app, '水电费')).toContainText('审批中')
})

test('an income is confirmed in its list, changed and deleted', async ({ app }) => {
  await start(app, '/sub-order/pages-other/otherIncomeList')
  await app.shot('finance-incomes')
  const confirm = () => rows(app).first().getByRole('button').click()
  expect(await app.sends('/noncoreIncome/operation', confirm)).toMatchObject({ status: '1' })
  await app.settled()
  await rows(app).first().getByRole('heading').click()
  await app.expectTitle('非主营收入单-已保存')
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('非主营收入单-修改中')

  await addLine(app, '利息收入', '66')
  await app.tap('确定')
  await rows(app, '废料收入').getByRole('heading').click()
  await app.tap('删除')
  await app.answer('确定要执行删除该操作吗？')
  await expect(rows(app)).toHaveCount(1)
  // Saving is followed by a fresh read of the lines, from which the added one gets its id.
  await app.sends('/noncoreIncome/itemList', () => app.tap('保存'))
  await app.tap('修改')
  await app.answer('是否确定修改？')
  const again = await app.sends('/noncoreIncome/insertOrUpdate', () => app.tap('保存'))
  // One line with an id: the added line is known as stored, and the deleted one has not come back.
  expect(again.items).toEqual([storedLine])

  await app.more('删除')
  await app.answer('是否删除这个单')
  await app.expectTitle('非主营收入记录')
  await expect(rows(app)).toHaveCount(2)
})
