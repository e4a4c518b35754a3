/*
 * Drives the report pages in a browser and compares what they show with the requests they send.
 * Tests log in, open a report, then change a filter, tab or sort and read the recorded requests
 * back by path. The constants below describe the page fields and periods that recur in those
 * bodies, so a test spells out what is particular to its own report. Where figures must be known
 * beforehand, the answer is replaced by a route; where a failure is wanted, the next request is
 * made to fail, and both are set up before the page that asks. Order matters with the clock too:
 * it is moved before login, so that the pages work out their periods from the shifted date.
 */
import { expect, test, type App } from './support'
import { backTo, depthOf, inspect } from './support/inspect'
import { applyFilterPopup, filterBy, filterPopup, menuTitles, rows, search } from './support/lists'

const REPORTS = '/sub-reportModule/pages'
const DAY_MS = 24 * 60 * 60 * 1000
/**
 * The page fields are spread first into the expected bodies, so a report with another page size
 * overrides them afterwards, as the flow list does with 10. The company may have any value but
 * null or undefined.
 */
const paging = { companyId: expect.anything(), pageNo: 1, pageSize: 20 }
/**
 * No date filter travels as two empty strings rather than as missing keys, and toEqual tells the
 * two apart.
 */
const noPeriod = { startTime: '', endTime: '' }
/**
 * A preset period runs from the first day of a month to the last second of a day. "2024-03-01
 * 00:00:00" passes as a start and "2024-03-02 00:00:00" does not; year and month stay open, so the
 * tests hold on any date.
 */
const widened = {
  startTime: expect.stringMatching(/-01 00:00:00$/),
  endTime: expect.stringMatching(/^[\d-]{10} 23:59:59$/),
}

test.use({ viewport: { width: 360, height: 740 } })

const openReport = (app: App, name: string) => app.open(`${REPORTS}/${name}`)
/**
 * Waiting comes first because the request that a tap causes may not have gone out yet. With
 * nothing sent to the path the result is undefined, and a comparison with a body then fails.
 */
const lastSent = async (app: App, path: string) => {
  await app.settled()
  return app.sentTo(path).at(-1)
}

for (const user of ['textile', 'xb'] as const) {
  test(`every report of the ${user} menu has rows and fits a narrow phone`, async ({ app }) => {
    // Eighteen reports are opened, inspected and photographed in one test, which needs the tripled
    // timeout that slow() gives.
    test.slow()
    // Three days ago there was a sale and a receipt, whichever month that was in.
    await app.page.clock.setSystemTime(Date.now() - 3 * DAY_MS)
    await app.login(user)
    await app.tap('功能')
    await app.settled()
    // The depth of the open menu is the baseline. A report must add exactly one page to it, and
    // going back to it puts the menu in place for the next name.
    const depth = await depthOf(app)
    // prettier-ignore
    const entries = [
      '销售报表', '销售退货报表', '采购报表', '采购退货报表', '销售汇总报表', '销售明细报表', '产品销量',
      '利润报表', '单项提成', '业务提成', '提成记录', '库存汇总报表', '职员业绩报表', '收款明细',
      '资金流水', '收入支出总报表', '工人结算统计', '工序结算明细',
    ]
    for (const name of entries) {
      await app.tap(name)
      // The page opens some time after the tap, so the depth is polled instead of read once.
      await expect.poll(() => depthOf(app)).toBe(depth + 1)
      await expect(rows(app).first()).toBeVisible()
      await inspect(app, name)
      await app.shot(`report-${user}-${name}`)
      await backTo(app, depth)
    }
  })
}

test('each figure of the returns and commissions stands under its own caption', async ({ app }) => {
  const quantities = { totalCount: 11, totalPieces: 2 }
  // The three amounts differ, so an amount under a neighbour's caption breaks the pattern: 30 is
  // due, 10 is paid and 20 is left.
  const refunds = { ...quantities, refundablePrice: 30, refundPrice: 10, unrefundPrice: 20 }
  // Here 11 pieces at 5 make 55, and the commission of 1.1 must be shown with two decimals, as
  // 1.10.
  const sold = { ...quantities, unitPrice: 5, totalPrice: 55, commissionPrice: 1.1 }
  await app.login()
  for (const [page, path, row, shown] of [
    [
      'refundStatement',
      '/report/saleRefund',
      { ...refunds, customerName: '甲' },
      /客户：甲.*数量：11.*应退款额：￥30.00.*已退款额：￥10.00.*未退款额：￥20.00/,
    ],
    [
      'purchaseRefundStatement',
      '/report/purchaseRefund',
      { ...refunds, supplierName: '乙' },
      /供应商：乙.*应收退款额：￥30.00.*已收退款额：￥10.00.*未收退款额：￥20.00/,
    ],
    [
      'itemProfit',
      '/employeeCommission/item/list',
      sold,
      /销售单价：￥5.00.*金额：￥55.00.*实际提成：￥1.10/,
    ],
  ] as const) {
    // The route has to stand before the page opens, because the report asks for its rows on
    // loading. The pattern ends with the path, so longer paths such as the totals still reach the
    // server.
    await app.page.route(`**/api${path}`, (route) =>
      route.fulfill({ json: { code: 0, data: { total: 1, pageNo: 1, data: [row] } } }),
    )
    await openReport(app, page)
    // Given an array, toHaveText also checks the count: exactly one row may stand in the list.
    await expect(rows(app)).toHaveText([shown])
  }
  // The loop ended on the item commissions, so the search runs there. The order number joins the
  // page fields, and no period is sent at all.
  await search(app, 'XS')
  const query = { ...paging, orderNo: 'XS' }
  expect(await lastSent(app, '/employeeCommission/itemList/stat')).toEqual(query)
})

test('the sales summary keeps its columns and leads through its lines to an order', async ({
  app,
}) => {
  await app.login()
  await openReport(app, 'saleStat')
  const asked = app.requests.map(({ path }) => path).filter((path) => path.startsWith('/saleStat'))
  // The order is part of the check: totals are asked first and the list after them, once each.
  expect(asked).toEqual(['/saleStat/total', '/saleStat/list'])
  expect(app.sentTo('/saleStat/list')).toEqual([{ ...paging, ...widened }])

  // A locator is resolved anew at each use, so this one still means the first row after the report
  // has been reopened further down.
  const card = rows(app).first()
  await expect(card).not.toContainText('销售成本')
  await card.getByText('查看更多').click()
  await expect(card).toContainText('销售成本')
  // Opening the details of one card must leave its neighbour folded.
  await expect(rows(app).nth(1)).not.toContainText('销售成本')

  await app.top.getByRole('button', { name: /^实销金额/ }).click()
  await expect(app.text('总优惠：')).toBeVisible()
  await app.shot('report-parts')
  await app.page.goBack()

  await app.tap('自定义表格项')
  await app.top.getByRole('checkbox', { name: '销售比重(%)' }).click()
  await app.shot('report-columns')
  await app.tap('确定')
  await app.back()
  // The report is left and opened afresh, so the added column has to come from the stored choice
  // and not from the page's own state.
  await openReport(app, 'saleStat')
  // The share carries no trailing zeros: 12 and 12.5 pass, while 12.50 fails, since the next
  // caption must follow the last non-zero decimal.
  await expect(card).toContainText(/销售比重\(%\)\s*\d+(\.\d*[1-9])?\s*实销成本单价/)

  // The bare name is read before the tap, because the heading belongs to the page that is about to
  // be covered. It is then compared with what the next page sends.
  const productName = (await card.getByRole('heading').innerText()).replace('商品名：', '')
  await card.getByRole('heading').click()
  await app.at(`${REPORTS}/salesmanList`)
  // The period and the product both travel to the next report, which asks once and already
  // filtered.
  expect(app.sentTo('/saleStat/salesman/list')).toEqual([
    { ...paging, ...widened, productId: expect.any(String), productName },
  ])
  await expect(app.text(`商品：${productName}`)).toBeVisible()
  await rows(app, '销售单').first().getByRole('heading').click()
  await app.at('/pages/tabbar/saleOrder/index')
  expect(app.sentTo('/saleOrder/detail')).toHaveLength(1)
})

test('a name with address signs arrives whole, and failed totals stop the load', async ({
  app,
}) => {
  // Put unescaped into an address, the & would end the value after "A", the # would start a
  // fragment and the bare % would be a broken escape.
  const productName = 'A&B #1 100%'
  await app.login()
  await app.page.route('**/stockSummaryStat/list', (route) =>
    route.fulfill({
      json: { code: 0, data: { total: 1, data: [{ productId: '1', productName }] } },
    }),
  )
  // The failure applies to the next request for the totals, so it must be armed before the report
  // opens. The list waits for the totals and is therefore not asked.
  await app.control('fail-next', { path: '/stockSummaryStat/total' })
  await openReport(app, 'stockSummaryStat')
  expect(app.sentTo('/stockSummaryStat/total')).toEqual([{ ...paging, ...widened, type: 0 }])
  expect(app.sentTo('/stockSummaryStat/list')).toEqual([])

  await app.tap('筛选')
  // Applying the unchanged filter loads again. The totals succeed this time, so the list request
  // goes out.
  await applyFilterPopup(app)
  expect(await lastSent(app, '/stockSummaryStat/list')).toMatchObject({ selectType: 1 })
  await rows(app).getByRole('heading').click()
  await app.at('/sub-warehouse/pages/stockList')
  expect(app.sentTo('/stockSummaryStat/item/list')).toMatchObject([{ productId: '1', productName }])

  await app.open('/sub-warehouse/pages/stockList')
  await expect(rows(app).first(), 'of all products, each movement names its own').toContainText(
    '商品',
  )
})

test('the sales report sends its store and sort in its own form, and drops unused menus', async ({
  app,
}) => {
  await app.login()
  await openReport(app, 'salesStatement')
  // This report sends an unset customer and salesman as empty strings, and they stay in the body
  // when other filters are added.
  const unfiltered = { ...paging, ...noPeriod, customerId: '', salesman: '' }
  expect(app.sentTo('/report/sale')).toEqual([unfiltered])
  const [store] = await app.records<{ id: string; name: string }>('stores')
  await filterBy(app, '门店', store!.name)
  await filterBy(app, '排序', '总匹数 ↓')
  // The store goes as a list of ids, and the sort goes as sortingFields with both a rule and an
  // order, where other reports send orderBy with a rule alone.
  expect(await lastSent(app, '/report/sale')).toEqual({
    ...unfiltered,
    storeIds: [store!.id],
    sortingFields: [{ field: 'totalPieces', rule: '2', order: 'desc' }],
  })

  // Both settings are switched off before the next report is opened. The store and salesman menus
  // are then gone, yet the body still holds an empty salesman.
  const off = { config: { useSalesman: 0 }, showStatus: { isUseStore: false } }
  await app.control('configure', { username: 'textile', ...off })
  await openReport(app, 'purchaseStatement')
  await expect(menuTitles(app)).toHaveText(['日期', '供应商', '单据类型'])
  await filterBy(app, '单据类型', '采购退货单')
  expect(await lastSent(app, '/report/purchase')).toMatchObject({ orderType: '16', salesman: '' })
})

test('product sales follow the product box', async ({ app }) => {
  await app.login()
  await openReport(app, 'productSales')
  const all = { ...paging, ...widened, styleType: 1 }
  expect(app.sentTo('/report/product/sale2/total')).toEqual([all])
  const productName = (await rows(app).first().getByRole('heading').innerText()).replace(
    '品名：',
    '',
  )
  const box = app.top.getByPlaceholder('商品')
  await box.fill(productName)
  await app.top.getByRole('option', { name: productName }).first().click()
  await expect(rows(app)).toHaveCount(1)
  // Two requests in all: the first load and the chosen product. Typing in the box has therefore
  // sent nothing by itself; choosing an option sends the name together with its id.
  expect(app.sentTo('/report/product/sale2')).toEqual([
    all,
    { ...all, productName, productId: expect.any(String) },
  ])
  await app.shot('report-product-chosen')
  await app.top.getByLabel('清除商品').click()
  // Clearing the box takes both keys out of the body, not just their values.
  expect(await lastSent(app, '/report/product/sale2')).toEqual(all)

  // The tap that leaves the box opens the menu that it meets.
  await box.fill('没有的商品')
  await app.settled()
  await menuTitles(app).first().tap()
  await expect(app.top.locator('.filter-bar__panel')).toBeVisible()
  // A name that was typed but not chosen is sent on leaving the box, without an id. The same tap
  // must still open the menu.
  expect(await lastSent(app, '/report/product/sale2')).toEqual({
    ...all,
    productName: '没有的商品',
  })
})

test('each profit tab starts from the preset period, and a line opens its order', async ({
  app,
}) => {
  await app.login('zd')
  await openReport(app, 'profitList')
  await app.tap('筛选')
  await app.pick('排序', '总金额倒序')
  await app.shot('report-profit-popup')
  await applyFilterPopup(app)
  expect(await lastSent(app, '/saleOrder/profit/1/total')).toMatchObject({
    orderBy: [{ field: 'totalPrice', rule: '2' }],
  })
  await app.tap('客户利润')
  // An exact comparison: the sort chosen on the first tab would show up here as orderBy if it were
  // carried over.
  expect(await lastSent(app, '/saleOrder/profit/2/total')).toEqual({ ...paging, ...widened })
  await expect(rows(app, '客户：').first()).toContainText('总利润：')
  await app.tap('商品利润')
  await inspect(app, '商品利润')
  await app.shot('report-profit-products')
  await app.tap('利润单项')
  expect(await lastSent(app, '/saleOrder/profit/item')).toEqual({ ...paging, ...widened })
  // The lines come from a path of their own, while their totals use the numbered one, asked once.
  expect(app.sentTo('/saleOrder/profit/4/total')).toHaveLength(1)
  await inspect(app, '利润单项')
  await app.shot('report-profit-lines')
  await app.top.getByRole('button', { name: /^XS/ }).first().click()
  await app.at('/pages/tabbar/saleOrder/zdindex')
})

for (const user of ['zd', 'bh'] as const) {
  test(`a returned line of ${user} opens its document from both reports`, async ({ app }) => {
    // Eight days ago there was a return, whichever month that was in.
    await app.page.clock.setSystemTime(Date.now() - 8 * DAY_MS)
    await app.login(user)
    await openReport(app, 'profitList')
    await app.tap('利润单项')
    // A number that starts with XT belongs to a return and opens the return page of the user's
    // edition, whereas XS above led to a sales order.
    await app.top.getByRole('button', { name: /^XT/ }).first().click()
    await app.at(`/sub-refundorder/pages/${user}index`)

    await openReport(app, 'salesmanList')
    await rows(app, '销售退货单').first().getByRole('heading').click()
    await app.at(`/sub-refundorder/pages/${user}index`)
    // A digit after the caption shows that the document has been filled in, not just that its page
    // was opened.
    await expect(app.text(/^数量：\d/)).toBeVisible()
  })
}

test('both pages of order commissions ask the same entry', async ({ app }) => {
  await app.login()
  await openReport(app, 'employeeCommissionList')
  await search(app, 'XS')
  const listed = { ...paging, status: 1, orderNo: 'XS' }
  expect(await lastSent(app, '/employeeCommission/list/stat')).toEqual(listed)

  const customerName = await rows(app).first().getByRole('heading').innerText()
  await app.open(`${REPORTS}/employeeCommission`, { customerName })
  // The customer's name arrives as the keyword. This page also sends an empty period and an empty
  // sort, which the list page above leaves out.
  const body = { ...paging, ...noPeriod, styleType: 1, orderBy: [], keyword: customerName }
  expect(await lastSent(app, '/employeeCommission/list')).toEqual(body)
  await expect(rows(app).first()).toContainText('提成：')
  await filterBy(app, '业务员', '李晓燕')
  expect(await lastSent(app, '/employeeCommission/list')).toEqual({
    ...body,
    employeeId: expect.any(String),
  })
})

test('a category of income leads to its movements, which are exported', async ({ app }) => {
  await app.login()
  await openReport(app, 'manageFlowList')
  await expect(app.top).toContainText(/收入总额[\s￥]*[1-9]/)
  await filterBy(app, '日期', '本月', '确定')
  await app.settled()
  await rows(app, '销售收款').click()
  await app.at(`${REPORTS}/statementFlowList`)
  // The tapped category and its direction become menu titles, which shows that both filters came
  // along.
  await expect(menuTitles(app)).toHaveText(['日期', '结算账户', '销售收款', '收入'])
  const filters = { ...widened, settleId: '', accountId: expect.any(String), flowType: 'IN' }
  const orderBy = [{ field: 'flowTime', rule: '2' }]
  expect(app.sentTo('/settleAccount/flowList')).toEqual([
    { ...paging, pageSize: 10, ...filters, orderBy },
  ])
  await app.tap(/排序：日期/)
  expect(await lastSent(app, '/settleAccount/flowList')).toMatchObject({ orderBy: [{ rule: '1' }] })
  // Another order leaves the totals as they are.
  const totals = { companyId: paging.companyId, ...filters, orderBy }
  // The last totals request still has rule '2', although the list has since been sorted by rule
  // '1'. So the sort asked for no new totals.
  expect(app.sentTo('/settleAccount/statistics').at(-1)).toEqual(totals)

  await app.tap('导出')
  await app.top.getByRole('checkbox', { name: '序号' }).click()
  await app.shot('report-flow-export')
  const link = await app.sends('/export2/settleAccountFlow', () => app.tap('导出'))
  await app.at('/sub-user/pages/webview')
  expect(link).toMatchObject(filters)
  // The columns travel as JSON text. With the serial number unticked, the order number is the
  // first column left.
  expect(JSON.parse(`${link.tableColumns$}`)[0]).toEqual({ label: '关联单号', prop: 'orderNo' })
  await expect(app.text('关联单号')).toBeVisible()

  // The page must show its rows even when the list of categories cannot be loaded.
  await app.control('fail-next', { path: '/accountItem/list' })
  await app.open(`${REPORTS}/statementFlowList`, { params: { accountId: '1', flowType: 'OUT' } })
  await expect(rows(app).first()).toContainText('支出金额：')
  await app.tap('导出')
  // The box is still unticked after the page has been opened again, so the choice of columns is
  // remembered. This page was opened without dates, and the export asks for them instead of
  // starting.
  await expect(app.top.getByRole('checkbox', { name: '序号' })).not.toBeChecked()
  await app.tap('导出')
  await app.expectToast('请选择日期区间！')
})

test("a document maker's performance leads to their receipts", async ({ app }) => {
  await app.page.clock.setSystemTime(Date.now() - 3 * DAY_MS)
  await app.login()
  await openReport(app, 'performanceList')
  await app.tap('制单员')
  expect(await lastSent(app, '/stat/performance/list')).toEqual({
    ...paging,
    ...widened,
    selectType: 2,
  })
  await app.tap('筛选')
  // On the document makers' tab the popup must not offer the salesman filter.
  await expect(filterPopup(app)).not.toContainText('业务员')
  await applyFilterPopup(app)
  await app.settled()

  // A minus sign is allowed, but the first digit may not be 0, so a row of zero receipts does not
  // pass.
  await expect(rows(app).first()).toContainText(/实际收款[\s￥-]*[1-9]/)
  await rows(app).first().getByRole('heading').click()
  await app.at(`${REPORTS}/receiveList`)
  const receipts = { ...paging, ...widened, creatorId: expect.any(String), creatorName: '陈建华' }
  expect(app.sentTo('/stat/receive/list')).toEqual([receipts])
  await expect(app.text('制单员：陈建华')).toBeVisible()
  await app.tap('筛选')
  await app.pick('单据类型', '收款单')
  await applyFilterPopup(app)
  expect(await lastSent(app, '/stat/receive/list')).toEqual({ ...receipts, orderType: -1 })
  await rows(app).first().getByRole('heading').click()
  await app.at('/sub-finance/financedetail')
})

test("the workers' wages are sorted, and a deduction leads to its records", async ({ app }) => {
  await app.login('xb')
  await app.open('/sub-finance/settlementStatistics')
  await filterBy(app, '排序', '扣减工资↓')
  expect(await lastSent(app, '/xbc/procedureEmployee/payrollAggr')).toEqual({
    ...paging,
    ...noPeriod,
    customerId: '',
    orderBy: [{ field: 'lossTotal', rule: '2' }],
  })
  const card = rows(app, '查看明细').first()
  // Thousands commas go first, since "1,234.50" would otherwise be read as 234.50. Numbers with
  // fewer than two decimals, such as plain counts, are skipped.
  const amounts = (await card.innerText()).replaceAll(',', '').match(/\d+\.\d\d+/g) ?? []
  // This relies on the card's order of earned, deducted and settled: 1234.50 less 34.50 must give
  // 1200.00. A missing amount becomes NaN or undefined, and the comparison fails.
  const [earned = NaN, deducted = NaN, settled] = amounts.map(Number)
  expect(settled).toBeCloseTo(earned - deducted)

  await card.getByText('查看明细').click()
  await app.at('/sub-finance/deductionDetails')
  expect(app.sentTo('/xbc/finishRecord/prollDetailList')).toMatchObject([
    { employeeId: expect.any(String) },
  ])
  await expect(rows(app, '报废原因：').first()).toBeVisible()
})

test('the office narrows the wages line by line', async ({ app }) => {
  await app.login('xb')
  await app.open('/sub-finance/settlementDet')
  await expect(menuTitles(app)).toHaveText(['日期', '仓库', '店铺', '员工', '排序'])
  type Place = { id: string; name: string }
  const [warehouse] = await app.records<Place>('warehouses', 'xb')
  const [store] = await app.records<Place>('stores', 'xb')
  await filterBy(app, '仓库', warehouse!.name)
  await filterBy(app, '店铺', store!.name)
  await filterBy(app, '排序', '完成时间 ↓')
  await search(app, 'SC')
  // Each filter is added to the earlier ones, so the last request must hold all of them at once.
  expect(await lastSent(app, '/xbc/procedureEmployee/payrollList')).toEqual({
    ...paging,
    ...noPeriod,
    customerId: '',
    status: '',
    keyword: 'SC',
    warehouseId: warehouse!.id,
    storeId: store!.id,
    orderBy: [{ field: 'approveTime', rule: '2' }],
  })
})

test('a worker sees their own wage and its deductions', async ({ app }) => {
  await app.login('workshop')
  await app.tap('功能')
  await app.tap('工序结算明细')
  await app.at('/sub-finance/settlementDet')
  await expect(menuTitles(app)).toHaveText(['日期'])
  // The deductions are asked with these fields alone, and the wages add three empty filters to
  // them. The employee's id is present without any choice on the page.
  const own = { ...paging, ...noPeriod, orderBy: [], employeeId: expect.any(String) }
  const body = { ...own, customerId: '', status: '', keyword: '' }
  expect(app.sentTo('/xbc/procedureEmployee/payrollList')).toEqual([body])
  expect(app.sentTo('/xbc/procedureEmployee/payrollAggr')).toEqual([body])
  await app.shot('report-wages-own')
  await rows(app).first().click()
  await expect(app.text('返工数量')).toBeVisible()
  await app.shot('report-wage-detail')
  await app.tap('关闭')

  await app.top.getByRole('button', { name: /扣减工资/ }).click()
  await app.at('/sub-finance/deductionDetails')
  expect(app.sentTo('/xbc/finishRecord/prollDetailList')).toEqual([own])
  await expect(rows(app, '报废原因：').first()).toBeVisible()
  await inspect(app, '扣减明细')
  await app.shot('report-deductions')

  const endTime = '2024-03-31 23:59:59'
  await app.open('/sub-finance/deductionDetails', { item: { employeeId: '1', endTime } })
  // With just an end date handed over, the start stays empty instead of being filled in. Choosing
  // no limit afterwards empties the end as well.
  expect(await lastSent(app, '/xbc/finishRecord/prollDetailAggr')).toEqual({ ...own, endTime })
  await filterBy(app, '日期', '不限', '确定')
  expect(await lastSent(app, '/xbc/finishRecord/prollDetailList')).toEqual(own)
})
