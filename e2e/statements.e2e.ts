/*
 * Checks the receivables and payables lists, the statements they lead to and the exports made from
 * them. Most steps run inside app.sends, which ties an action to the request it causes and returns
 * the body for comparison. The usual path goes from a list to a party, on to its statement, and
 * from there to a document, a payment or the export sheet. Where a test needs a failure or unusual
 * data, it arms the server or replaces an answer just before the step that meets it.
 */
import { readFile } from 'node:fs/promises'
import dayjs from 'dayjs'
import { expect, test, type App } from './support'
import { filterBy, rows } from './support/lists'

const RECEIVABLES = '/customer/listForFinanceReceivable'
const LINES = '/finance/customerAccount/list'
const STATEMENT = '/sub-finance/customerAccount'
const VIEWER = '/sub-user/pages/webview'
const CUSTOMER = '杭州雅致服饰'

const today = dayjs().format('YYYY-MM-DD')
/**
 * Digits are not format tokens, so dayjs copies the 01 and the zeros as they stand: any day in
 * March 2025 gives 2025-03-01 00:00:00.
 */
const monthStart = dayjs().format('YYYY-MM-01 00:00:00')
const summary = (app: App) => app.top.getByRole('region', { name: '合计' })

/**
 * The id is that of the first customer record while the name is the constant, so the demo data has
 * to keep this customer in first place.
 */
async function customer(app: App) {
  const records = await app.records<{ id: string; name: string }>('customers')
  return { id: records[0]?.id ?? '', name: CUSTOMER }
}

/**
 * The wait for the download is set up before the tap, or a quick download could be missed. Reading
 * as latin1 turns each byte into one character, so the head of a binary file can be matched as
 * text.
 */
async function share(app: App) {
  const [download] = await Promise.all([app.page.waitForEvent('download'), app.tap('分享微信')])
  const content = await readFile(await download.path(), 'latin1')
  return { name: download.suggestedFilename(), content }
}

test('from the tab to a customer, the statement and a receipt', async ({ app }) => {
  await app.login()
  const first = await app.sends(RECEIVABLES, () =>
    app.top.getByRole('tab', { name: '应收' }).click(),
  )
  // The comparison is exact: the first request names no customer and no sort order.
  expect(first).toEqual({
    companyId: expect.any(String),
    isAllReceive: true,
    filterType: '5',
    startTime: monthStart,
    endTime: `${today} 23:59:59`,
    pageNo: 1,
    pageSize: 20,
  })
  await app.at('/sub-finance/receivables_tab')
  await app.shot('receivables')
  const sorted = await app.sends(RECEIVABLES, () => filterBy(app, '排序', '本期欠款↓'))
  expect(sorted.orderBy).toEqual([{ field: 'currentDebt', rule: '2' }])

  const { id } = await customer(app)
  await app.tap('选择客户')
  await app.at('/sub-customer/selCustomerList')
  const picked = await app.sends(RECEIVABLES, () => app.tap(CUSTOMER))
  // A picked customer is filtered by id alone. Sending the name as well would mix the picked
  // customer with the text search, which uses customerName.
  expect([picked.customerId, picked.customerName]).toEqual([id, undefined])
  await app.at('/sub-finance/receivables_tab')

  // Only the totals fail; the lines still load. The summary then has to show its label without any
  // figure, because a 0 would read as a customer who owes nothing.
  await app.control('fail-next', { path: '/finance/customer/statistics' })
  expect(await app.sends(LINES, () => app.tap(CUSTOMER))).toMatchObject({
    customerId: id,
    startTime: monthStart,
    orderBy: [{ field: 'dateTime', rule: 2 }],
    isExcludeCash: 0,
    isIncludeDeposit: 1,
  })
  await app.at(STATEMENT)
  expect(app.sentTo('/finance/customer/statistics')[0]).not.toHaveProperty('pageNo')
  await expect(summary(app)).toContainText('累计欠款：')
  await expect(summary(app)).not.toContainText('0')

  await rows(app, '销售单').first().click()
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.field('客户')).toHaveValue(CUSTOMER)
  await app.tap('修改')
  // The statement below follows what becomes of its documents.
  await app.sends(LINES, () => app.answer('是否确定修改？'))
  await app.back()
  await app.at(STATEMENT)
  await app.tap('收款')
  await app.at('/sub-finance/financedetail')
  await expect(app.field('客户')).toHaveValue(CUSTOMER)
  await app.field('收款金额').fill('12.34')
  // The statement lies beneath the payment form, yet it has to ask for its lines again as soon as
  // the receipt is saved, before anyone goes back to it.
  await app.sends(LINES, () => app.tap('保存'))
  await app.back()
  await expect(rows(app, '收款金额：')).toContainText('12.34')
})

test('the tab that was left open overnight counts the new day, and keeps its sort', async ({
  app,
  page,
}) => {
  const open = (tab: string) => app.top.getByRole('tab', { name: tab }).click()
  await app.login()
  await app.sends(RECEIVABLES, () => open('应收'))
  await app.tap('排序')
  await app.sends(RECEIVABLES, () => app.tap('累计欠款↓'))
  await open('首页')
  // Only the clock of the page moves. The test itself runs in Node on the real time, so adding one
  // day to it below gives the date the page now believes in.
  await page.clock.setSystemTime(dayjs().add(1, 'day').toDate())
  const tomorrow = dayjs().add(1, 'day').format('YYYY-MM-DD')
  expect(await app.sends(RECEIVABLES, () => open('应收'))).toMatchObject({
    endTime: `${tomorrow} 23:59:59`,
    orderBy: [{ field: 'totalDebt', rule: '2' }],
  })
})

test('amounts in the millions show whole on a narrow phone; a row starts a payment', async ({
  app,
  page,
}) => {
  const fields = 'preUnpaidAmount payableAmount paidAmount lastPay totalPurchase beforeDebt'
  const figures = Object.fromEntries(fields.split(' ').map((field) => [field, 12345678.9]))
  await page.route('**/customer/listForFinancePayable', async (route) => {
    const json = await (await route.fetch()).json()
    // The real answer is fetched and only its figures are replaced, in the totals as well as in
    // the first record, so both places have to fit 12345678.9.
    for (const record of [json.data, json.data.data[0]]) Object.assign(record, figures)
    await route.fulfill({ json })
  })
  await page.setViewportSize({ width: 360, height: 740 })
  await app.login('zd')
  await app.open('/sub-finance/payables')
  const supplier = await rows(app).first().getByRole('heading').innerText()
  await app.shot('payables')
  // Measures by how many pixels the widest grid overflows. With no grid on the page, Math.max of
  // nothing is -Infinity, so the comparison with 0 fails instead of passing on an empty list.
  const hidden = () =>
    app.top
      .locator('dl')
      .evaluateAll((grids) => Math.max(...grids.map((grid) => grid.scrollWidth - grid.clientWidth)))
  expect(await hidden()).toBe(0)
  // Android enlarges every text by the system's font size.
  await page.addStyleTag({ content: 'dd, [aria-expanded] { font-size: 26px !important }' })
  expect(await hidden()).toBe(0)
  // The narrower screen is set while the enlarged text is still in force, so the title is measured
  // in the tighter layout.
  await page.setViewportSize({ width: 320, height: 640 })
  const isCut = (title: Element) => title.scrollWidth > title.clientWidth
  expect(await app.text('日期').evaluate(isCut)).toBe(false)

  await rows(app).first().getByRole('button', { name: '付款' }).click()
  await app.at('/sub-finance/paymentDetail')
  await expect(app.field('供应商')).toHaveValue(supplier)
})

test('the receivables list keeps its type and switches, and exports what it shows', async ({
  app,
}) => {
  await app.control('configure', {
    username: 'textile',
    config: { financeStartTime: '2023-01-01' },
  })
  await app.login()
  await app.sends(RECEIVABLES, () => app.open('/sub-finance/receivables'))
  // The configured start replaces the first of the month that is used otherwise, and one entry in
  // the match means that one request was made.
  expect(app.sentTo(RECEIVABLES)).toMatchObject([{ startTime: '2023-01-01 00:00:00' }])

  await app.tap('都为0不显示')
  await app.sends(RECEIVABLES, () => app.tap('本期应收不为0'))
  await app.tap('更多功能')
  await app.field('营业额').click()
  await app.tap('xlsx')
  await app.shot('receivables-settings')
  await app.tap('确定')
  // The page is closed and opened again to show that the filter and the hidden figure are
  // remembered beyond the page itself.
  await app.back()
  expect(await app.sends(RECEIVABLES, () => app.open('/sub-finance/receivables'))).toMatchObject({
    filterType: '3',
  })
  await expect(app.text('累计欠款：')).toBeVisible()
  await expect(app.text('营业额：')).toBeHidden()

  await app.tap('导出明细')
  await expect(app.top.getByRole('tab', { name: CUSTOMER })).toBeVisible()
  await app.shot('export-all')
  await app.back()

  const search = app.top.getByPlaceholder('请输入客户名')
  await search.fill('雅致')
  // The search is sent when the field is left, not while it is being typed in.
  expect(await app.sends(RECEIVABLES, () => search.blur())).toMatchObject({ customerName: '雅致' })
  // The export has to carry the same search text as the list, or the file would hold customers
  // that are not on the screen.
  expect(await app.sends('/export/saleStmtList', () => app.tap('导出数据'))).toMatchObject({
    customerName: '雅致',
  })
  await expect(app.top.getByRole('cell', { name: CUSTOMER })).toBeVisible()
  expect((await share(app)).name).toBe(`绍兴锦澜纺织有限公司应收款列表${today}.xlsx`)
})

test('without the right, or without the configuration, no receivables are asked for', async ({
  app,
}) => {
  await app.login('sales')
  await app.open('/sub-finance/receivables')
  await app.expectToast('暂无权限查看')
  expect(app.sentTo(RECEIVABLES)).toEqual([])
  await app.tap('导出明细')
  // Nothing is expected to happen after the tap, so the app must settle first; an immediate check
  // would pass before a wrong page could open.
  await app.settled()
  await expect(app.top).toHaveAttribute('data-path', '/sub-finance/receivables')

  await app.control('fail-next', { path: '/companyConfig/getDetail' })
  await app.open('/sub-finance/payables')
  await expect(app.text('加载失败')).toBeVisible()
  // The list waits for the configuration, and until that has loaded no figures are asked for. The
  // retry then has to fetch both.
  expect(app.sentTo('/customer/listForFinancePayable')).toEqual([])
  await app.sends('/customer/listForFinancePayable', () => app.tap('重新加载'))
})

test('the opening debt is adjusted, and the statement is exported as a PDF and shared', async ({
  app,
}) => {
  await app.login()
  const { id } = await customer(app)
  await app.open(STATEMENT, { id, name: '雅致/../服饰', start: today })
  await app.tap('期初调整')
  await app.page.getByRole('dialog').getByPlaceholder('请输入').fill('1234.5')
  // The summary is read before the adjustment so that the change can be seen. It comes from
  // innerText, which is why the later comparison uses the inner text too; the plain text content
  // may differ in its white space.
  const before = await summary(app).innerText()
  await app.sends(LINES, () => app.answer('请输入新的期初欠款'))
  expect(app.sentTo('/customer/update')).toEqual([{ id, preUnpaid: '1234.5' }])
  await expect(app.text('1,234.50')).toBeVisible()
  await expect(summary(app)).not.toHaveText(before, { useInnerText: true })

  await app.tap('导出账单(PDF)')
  await app.tap('确定')
  // The export sheet keeps its own period: a start day is demanded even though the statement was
  // opened with one.
  await app.expectToast('请先指定对账起始时间')
  await app.tap('本月')
  await app.shot('export-sheet')
  const link = await app.sends('/exportStmt/saleStmtList', () => app.tap('确定'))
  expect(link).toMatchObject({
    customerId: id,
    startTime: monthStart,
    endTime: `${today} 23:59:59`,
  })
  // The accounts travel as JSON text inside the request, so they are parsed before being counted.
  expect(JSON.parse(`${link.settleAccountIds}`)).toHaveLength(1)
  await app.at(VIEWER)
  await expect(
    app.top.getByRole('img', { name: new RegExp(`客户对账单.*${CUSTOMER}`) }),
  ).toBeVisible()
  await app.shot('export-pdf')
  await app.field('放大').dblclick()
  await app.shot('export-pdf-zoomed')

  const file = await share(app)
  // The file is named after the name that the statement was opened with. The characters /../ come
  // out as three underscores, so the name cannot point to another folder.
  expect(file.name).toBe(`绍兴锦澜纺织有限公司-雅致___服饰-${monthStart.slice(0, 10)}~${today}.pdf`)
  expect(file.content).toMatch(/^%PDF/)

  // Sharing asks for the export once more, so it can fail although the document is already on
  // show. The server's own message has to reach the user.
  await app.control('fail-next', { path: '/exportStmt/saleStmtList', message: '导出过于频繁' })
  await app.tap('分享微信')
  await app.expectToast('导出过于频繁')

  await app.back()
  await app.field('关闭弹窗').click()
  await app.sends('/exportTemplate/list', () => app.tap('下载账单(EXCEL)'))
  // The list of templates has been asked for, but a template has to be in place before the export
  // is confirmed; without one it is refused.
  await app.settled()
  expect(await app.sends('/exportStmt/saleCustomExcel', () => app.tap('确定'))).toMatchObject({
    customerId: id,
    remark: '',
  })
  await expect(app.top.getByRole('cell', { name: new RegExp(CUSTOMER) })).toBeVisible()
})

test('an export has days, a remark and accounts of its own', async ({ app, page }) => {
  await app.login()
  await app.open(STATEMENT, await customer(app))
  await app.tap('筛选')
  await app.field('备注').fill('八月')
  await app.sends(LINES, () => app.tap('确定'))

  await app.tap('导出账单(PDF)')
  // The sheet takes over the remark of the statement's filter as a starting value. The 九月 typed
  // later belongs to the export alone.
  await expect(app.field('备注')).toHaveValue('八月')
  await app.pick('起始时间', '2025年', '02月', '03日')
  await app.tap('确定')
  await app.expectToast('请先指定对账截止时间')
  await app.tap('今日')
  // 今日 sets both ends of the period, so the earlier start day is lost and has to be picked again.
  await app.pick('起始时间', '2025年', '02月', '03日')
  await app.field('备注').fill('九月')
  await app.tap('包含现金')
  // Tapping the account takes it out of the selection, which leaves the empty list '[]' in the
  // request.
  await app.tap('工商银行')

  await app.tap('对账单模板')
  await app.at('/sub-finance/chooseTemplate')
  // Looking at the preview must not choose the template: after closing it, the page is still there
  // to pick another one.
  await rows(app, '月结对账单').getByRole('img').click()
  await page.locator('.van-image-preview__close-icon').click()
  await app.tap('默认模板')
  await app.at(STATEMENT)
  expect(await app.sends('/exportStmt/saleStmtList', () => app.tap('确定'))).toMatchObject({
    startTime: '2025-02-03 00:00:00',
    endTime: `${today} 23:59:59`,
    remark: '九月',
    isExcludeCash: '1',
    settleAccountIds: '[]',
  })
  await app.back()

  // The empty list is put in place only now, so the exports above still worked with the real
  // templates.
  await page.route('**/exportTemplate/list', (route) =>
    route.fulfill({ json: { code: 0, data: { data: [], total: 0 } } }),
  )
  await app.field('关闭弹窗').click()
  await app.sends('/exportTemplate/list', () => app.tap('下载账单(EXCEL)'))
  await app.tap('确定')
  await app.expectToast('请先选择模板')
})

test("all customers' statement has no adjustment; a customer's is in their currency", async ({
  app,
  page,
}) => {
  await app.login()
  await app.open(STATEMENT)
  await expect(app.text('本币金额：')).toBeVisible()
  await app.shot('statement-all')
  await app.tap('筛选')
  await app.top.getByRole('button', { name: '包含现金' }).click()
  // A remark that no line has empties the list, and the opening debt must show all the same.
  // Without a customer there is nobody to adjust it for or to receive a payment from.
  await app.field('备注').fill('没有这条备注')
  await app.shot('statement-filter')
  const filtered = await app.sends(LINES, () => app.tap('确定'))
  expect(filtered).toMatchObject({ isExcludeCash: 1, isIncludeDeposit: 1 })
  expect(filtered).not.toHaveProperty('isIncludeCash')
  await expect(app.text('期初欠款')).toBeVisible()
  await expect(app.text('期初调整')).toBeHidden()
  await expect(app.text('收款')).toBeHidden()
  await app.back()

  const party = await customer(app)
  await page.route('**/customer/dropdownList', (route) =>
    route.fulfill({ json: { code: 0, data: { data: [{ ...party, currencySign: '$' }] } } }),
  )
  // The choice about cash made on the statement of all customers carries over to this one, and
  // confirming the filter again must not turn it round.
  expect(await app.sends(LINES, () => app.open(STATEMENT, party))).toMatchObject({
    isExcludeCash: 1,
  })
  await expect(summary(app)).toContainText('$')
  await app.shot('statement')
  await app.tap('筛选')
  expect(await app.sends(LINES, () => app.tap('确定'))).toMatchObject({ isExcludeCash: 1 })
})

test("a supplier's statement is exported with a spreadsheet template", async ({ app }) => {
  await app.login('bh')
  await app.open('/sub-finance/payables')
  await app.tap('选择供应商')
  await app.at('/sub-customer/selSupplierList')
  const picked = await app.sends('/customer/listForFinancePayable', () => app.tap('台州洁雅塑业'))
  // The list of suppliers uses the same field, customerId, for the party that was picked.
  expect(picked).toMatchObject({ isAllPay: true, filterType: '5', customerId: expect.any(String) })
  await app.at('/sub-finance/payables')
  await app.tap('台州洁雅塑业')
  await app.at('/sub-finance/supplierAccount')
  await app.shot('statement-supplier')
  await app.tap('付款')
  await app.at('/sub-finance/paymentDetail')
  await app.back()

  await app.sends('/exportTemplate/list', () => app.tap('下载账单(EXCEL)'))
  // The chooser asks with the type as a string, while the sheet itself sends the number 28 further
  // down. The match tells the two apart.
  expect(await app.sends('/exportTemplate/list', () => app.tap('对账单模板'))).toMatchObject({
    type: '28',
    pageSize: 10,
  })
  await app.at('/sub-finance/chooseTemplate')
  await app.tap('往来对账函')
  await app.tap('上个月')
  const link = await app.sends('/exportStmt/purchaseCustomExcel', () => app.tap('确定'))
  // On the statement and its export the party is called supplierId, unlike in the list.
  expect(link).toMatchObject({ supplierId: expect.any(String), settleAccountIds: '[]' })
  await expect(app.top.getByRole('cell', { name: /往来对账函/ })).toBeVisible()
  await app.shot('export-excel')
  await app.back()

  // A template for "单" must not go out with the "单项" that the sheet reopens on.
  await app.sends('/exportTemplate/list', () => app.tap('单'))
  await app.field('关闭弹窗').click()
  expect(await app.sends('/exportTemplate/list', () => app.tap('下载账单(EXCEL)'))).toMatchObject({
    type: 28,
  })

  await app.field('关闭弹窗').click()
  await app.tap('导出账单(PDF)')
  await app.tap('对账单模板')
  await app.at('/sub-finance/chooseTemplate')
  await app.shot('templates')
  await app.tap('月结对账单')
  // With a template chosen, the PDF is made by a different address than the plain statement, and
  // the type goes out under both names.
  expect(await app.sends('/exportTemp/toPdf', () => app.tap('确定'))).toMatchObject({
    orderType: '36',
    styleType: '36',
  })
  await expect(app.top.getByRole('img', { name: /月结对账单.*台州洁雅塑业/ })).toBeVisible()
})

test('an agreement opens before login, cut off from the app; other schemes do not open', async ({
  app,
  page,
}) => {
  await page.goto('/')
  await app.tap('《用户协议》')
  await app.at(VIEWER)
  await app.expectTitle('用户服务协议')
  const frame = app.top.locator('iframe').contentFrame()
  await expect(frame.getByText('欢迎使用')).toBeVisible()
  // A sandboxed frame without an origin of its own reports the text 'null'. That keeps its page
  // from reaching the storage and the document of the app.
  expect(await frame.locator('body').evaluate(() => window.origin)).toBe('null')
  await expect(app.text('分享微信')).toBeHidden()
  await app.back()

  await app.login()
  // Such an address would run as code if it were put into the frame, so the viewer has to show its
  // message instead, even after a login.
  await app.open(VIEWER, { params: { url: 'javascript:alert(1)' } })
  await expect(app.text('无法打开此地址')).toBeVisible()
})
