/*
 * Tests the lists of sales orders, from paging and filters to the actions offered on a row, for
 * the common list and for those of the editions. Most tests set the company up through openList,
 * act on a row or a menu, and compare the request that follows with what the list then shows. A
 * row is found by its text, so its locator stops matching once that text changes. Failures are set
 * up just before the request that should meet them, to see what stays on the page.
 */
import { expect, test, type App, type DemoUser } from './support'
import { applyFilterPopup, filterBy, menuTitles } from './support/lists'
import { rows, scrollToEnd, search } from './support/lists'

const ORDER_LIST = '/sub-order/pages/orderList'

/**
 * Configures the company before logging in, so that the session starts with the wanted settings.
 * Without settings only the username is sent.
 */
async function openList(app: App, username: DemoUser, path = ORDER_LIST, settings = {}) {
  await app.control('configure', { username, ...settings })
  await app.login(username)
  await app.open(path)
}

test('the list pages, and is narrowed by period, customer and search', async ({ app }) => {
  await app.login('textile')
  await app.tap('功能')
  await app.at('/pages/tabbar/func/index')
  await app.tap('销售记录')
  await app.at(ORDER_LIST)
  await expect(rows(app)).toHaveCount(20)
  // The amount stands beside its label, so the check reads the label's parent and expects two
  // decimals there.
  await expect(app.top.getByText('总金额：').locator('..')).toContainText(/\d\.\d\d/)
  await app.shot('orders')
  await scrollToEnd(app)
  await expect(app.text('没有更多了')).toBeAttached()
  // Comparing the whole list of page numbers also proves that no page was asked for twice.
  expect(app.sentTo('/saleOrder/list').map(({ pageNo }) => pageNo)).toEqual([1, 2])

  await filterBy(app, '日期', '上个月')
  await app.shot('orders-dates')
  // Compared with toEqual, so an extra field would fail as well. Last month has to run from the
  // first day at 00:00:00 to the last second of a day.
  expect(await app.sends('/saleOrder/list', () => app.tap('确定'))).toEqual({
    companyId: expect.any(String),
    pageNo: 1,
    pageSize: 20,
    customerId: '',
    keyword: '',
    orderBy: [],
    startTime: expect.stringMatching(/-01 00:00:00$/),
    endTime: expect.stringMatching(/ 23:59:59$/),
  })
  await expect(menuTitles(app).first()).toHaveText('上个月')
  // The list was scrolled to its end before, so a new filter must bring it back to the top.
  await expect(rows(app).first()).toBeInViewport()

  const title = await rows(app).first().getByRole('heading').innerText()
  const customerName = title.replace('客户：', '')
  await app.tap('更多筛选')
  await app.suggest('客户', customerName.slice(0, 3), customerName)
  await app.shot('orders-popup')
  const byCustomer = await app.sends('/saleOrder/list', () => applyFilterPopup(app))
  // The customer is sent by name, with an empty id, and paging starts again at 1.
  expect(byCustomer).toMatchObject({ customerId: '', customerName, pageNo: 1 })
  await expect(rows(app).filter({ hasNotText: customerName })).toHaveCount(0)
  // The totals must be asked with the same body as the list, or the sum would not belong to the
  // rows shown.
  expect(app.sentTo('/saleOrder/TotalCount').at(-1)).toEqual(byCustomer)

  // After the reset only one end of the period is picked, so the start stays empty while the end
  // is filled. The menu then reads 时间段 instead of the name of a preset.
  await filterBy(app, '上个月', '重置', '点击选择时间')
  await app.top.locator('.van-picker__confirm').click()
  expect(
    await app.sends('/saleOrder/list', () =>
      app.top.locator('.panel-form__buttons').getByText('确定').click(),
    ),
  ).toMatchObject({
    startTime: '',
    endTime: expect.stringMatching(/ 23:59:59$/),
  })
  await expect(menuTitles(app).first()).toHaveText('时间段')

  await search(app, '没有这张单')
  await expect(app.text('暂无数据')).toBeVisible()
})

test('an open order is confirmed and settled from its row', async ({ app }) => {
  await openList(app, 'textile')
  // The number is read first because the row loses 修改中 when it is saved. A locator is looked up
  // anew at each use, so one built on the number keeps finding the same order.
  const number = await rows(app, '修改中').first().getByText(/^XS/).innerText()
  const row = rows(app, number)
  await app.sends('/saleOrder/confirm', () => row.getByRole('button', { name: '保存' }).click())
  await app.expectToast('保存成功！')
  await expect(row).toContainText('(未收')

  await row.getByRole('button', { name: '收款' }).click()
  await app.tap('一键结清')
  await app.shot('orders-receipt')
  const receipt = await app.sends('/finance/receiveForOrder', () => app.tap('保存'))
  // Sorting and joining the keys checks the exact set of fields, whatever their order in the body.
  expect(Object.keys(receipt).sort().join()).toBe(
    'discount,id,receiveAmount,receiveTime,remark,salesman,settleId',
  )
  await expect(row).not.toContainText(/收款|未收/)
})

test('cost, profit and signing appear where the company uses them', async ({ app }) => {
  const settings = { config: { costType: 1 }, showStatus: { hasElectronicSignature: true } }
  await openList(app, 'textile', ORDER_LIST, settings)
  await expect(rows(app).first()).toContainText(/无需签单|待签单|已签单|已撤销/)
  await expect(rows(app).first()).toContainText('利润：')
  // Opens the menu without choosing, so that the screenshot shows the options; the choice is
  // tapped afterwards.
  await filterBy(app, '排序')
  await app.shot('orders-sort')
  await app.tap('利润 ↓')
  await app.shot('orders-cost')
  await app.tap('更多筛选')
  await app.pick('签单状态', '已签单-待收货')
  // One choice in the popup sets two fields: signed but not yet received becomes signatureStatus 2
  // with consignStatus 1. Profit in descending order is rule '2', and it must survive the popup's
  // filter.
  expect(await app.sends('/saleOrder/list', () => applyFilterPopup(app))).toMatchObject({
    orderBy: [{ field: 'profit', rule: '2' }],
    signatureStatus: 2,
    consignStatus: 1,
  })
})

test('under an approval flow a badge opens that order’s history', async ({ app }) => {
  await openList(app, 'approval')
  await expect(app.top.getByRole('button', { name: '保存', exact: true })).toHaveCount(0)
  await app.shot('orders-flow')
  await app.tap('更多筛选')
  await app.pick('状态', '审批中')
  const query = await app.sends('/saleOrder/list', () => applyFilterPopup(app))
  // 审批中 is sent as approveStatus, and status must then be left out rather than sent empty.
  expect([query.approveStatus, query.status]).toEqual(['2', undefined])

  const badges = rows(app).getByRole('button', { name: '审批中' })
  await badges.first().click()
  await expect(app.top.getByText('审批人：').first()).toBeVisible()
  await app.page.goBack()
  // Set only after the first history has opened normally. When the history cannot be loaded, no
  // approver is shown and the user stays on the list.
  await app.control('fail-next', { path: '/flow/task/history' })
  await app.sends('/flow/task/history', () => badges.last().click())
  await expect(app.top.getByText('审批人：')).toHaveCount(0)
  await app.at(ORDER_LIST)
})

// Each edition has its own styleType, a number, and its own product types, sent as strings: 胚布 in
// zd goes out as '3'.
for (const [edition, styleType, type, productType] of [
  ['zd', 2, '胚布', '3'],
  ['xb', 3, '原材料', '4'],
] as const) {
  test(`${edition}: its own types and style, no salesmen when unused`, async ({ app }) => {
    const path = `/sub-order/pages/${edition}OrderList`
    await openList(app, edition, path, { config: { useSalesman: 0 } })
    await expect(menuTitles(app)).toHaveText(['日期', '状态', '类型', '排序'])
    await app.shot(`orders-${edition}`)
    const open = rows(app, '修改中').first().getByRole('button', { name: '保存' })
    // Waits for the list query that follows a save from the row; by then the confirm request has
    // been sent and can be counted.
    await app.sends('/zdb/saleOrder/list', () => open.click())
    expect(app.sentTo('/zdb/saleOrder/confirm')).toHaveLength(1)
    const query = await app.sends('/zdb/saleOrder/list', () => filterBy(app, '类型', type))
    expect(query).toMatchObject({ styleType, productType, status: '' })
    // These two lists never ask for totals.
    expect(app.sentTo('/saleOrder/TotalCount')).toEqual([])
  })
}

test('bh: checks and print marks, filtered by booleans; a failed load is retried', async ({
  app,
}) => {
  await openList(app, 'bh', '/sub-order/pages/bhOrderList', { config: { saleOrderChecked: 2 } })
  await expect(rows(app, '已最终核单').first()).toContainText('已初步核单')
  await app.shot('orders-bh')
  const open = rows(app, '修改中').first().getByRole('button', { name: '保存' })
  await app.sends('/grocery/saleOrder/list', () => open.click())
  expect(app.sentTo('/grocery/saleOrder/confirm')).toHaveLength(1)
  // count() reads once without waiting, so the reloaded list must have come to rest before the
  // marks are counted.
  await app.settled()

  const marked = await rows(app, '已分享').count()
  const unmarked = rows(app).filter({ hasNotText: '已分享' }).first()
  // The exact name keeps out buttons whose label merely contains 分享.
  await unmarked.getByRole('button', { name: '分享', exact: true }).click()
  await app.at('/pages/tabbar/saleOrder/sub/print')
  await expect(app.top.getByRole('img', { name: '票据预览' })).toBeVisible()
  await app.sends('/saleOrder/toShare', () => app.tap('分享'))
  await app.back()
  // Sharing one unmarked order must add one mark: with 3 marked before, 4 are expected on return.
  await expect(rows(app, '已分享')).toHaveCount(marked + 1)

  await app.tap('更多筛选')
  await app.pick('打印状态', '未打印')
  // Set after the choice and before it is applied, so the filtered query fails. The 20 old rows
  // stay until the retry, which has to repeat the same filter.
  await app.control('fail-next', { path: '/grocery/saleOrder/list' })
  await applyFilterPopup(app)
  await expect(rows(app)).toHaveCount(20)
  await app.tap('加载失败，点击重试')
  await expect(rows(app, '已打印')).toHaveCount(0)
  // The print state goes out as the boolean false, not as a numbered status.
  expect(app.sentTo('/saleOrder/TotalCount').at(-1)).toMatchObject({ isPrint: false, styleType: 4 })
})
