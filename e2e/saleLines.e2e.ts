/*
 * Drives the lists of sale returns and of sold order lines in a browser, through the app fixture.
 * A test logs in, reaches a list by tapping or by its path, and then compares two things: what the
 * rows and menus show, and which request bodies went out. Bodies come from app.sends, which ties
 * one action to the request it causes, or from app.sentTo, which looks back at requests already
 * made. Settings and failures set through app.control have to come before the page or action that
 * should meet them.
 */
import { expect, test } from './support'
import { lineCards } from './support/lines'
import { applyFilterPopup, filterBy, menuTitles, rows, scrollToEnd, search } from './support/lists'

/**
 * One row per login. The fields returns and lines hold the styleType expected in the two list
 * queries, where undefined means that the query has none; totals says whether requests for totals
 * are expected. For bh the returns are asked from /grocery/saleRefund/list with styleType 4, and
 * totals are expected.
 */
const EDITIONS = [
  { user: 'textile', prefix: '', returns: undefined, lines: undefined, totals: true },
  { user: 'zd', prefix: '/zdb', returns: undefined, lines: 2, totals: false },
  { user: 'xb', prefix: '/zdb', returns: 3, lines: 3, totals: false },
  { user: 'bh', prefix: '/grocery', returns: 4, lines: 4, totals: true },
] as const

for (const { user, prefix, returns, lines, totals } of EDITIONS) {
  test(`${user}: returns are listed and confirmed, order lines are listed`, async ({ app }) => {
    await app.login(user)
    await app.tap('功能')
    await app.at('/pages/tabbar/func/index')
    const query = await app.sends(`${prefix}/saleRefund/list`, () => app.tap('销售退货记录'))
    expect([query.styleType, query.status, query.customerId]).toEqual([returns, '', ''])
    await expect(rows(app, '修改中')).toHaveCount(2)
    await app.shot(`returns-${user}`)
    await rows(app).getByRole('button', { name: '保存' }).first().click()
    await app.expectToast('保存成功！')
    // Two open returns were listed before; saving the first must leave exactly one, and exactly
    // one confirm request.
    await expect(rows(app, '修改中')).toHaveCount(1)
    expect(app.sentTo(`${prefix}/saleRefund/confirm`)).toHaveLength(1)
    // The totals path has no edition prefix, unlike the list path. Comparing with a boolean leaves
    // the number of requests open.
    expect(app.sentTo('/saleRefund/TotalCount').length > 0).toBe(totals)

    await app.back()
    await app.at('/pages/tabbar/func/index')
    const path = `${prefix}/saleOrder/item/simpleList`
    expect((await app.sends(path, () => app.tap('销售单项记录'))).styleType).toBe(lines)
    await expect(rows(app)).toHaveCount(20)
    await app.settled()
    await app.shot(`lines-${user}`)
    // Polled, because the totals may be asked for later than the list itself.
    await expect.poll(() => app.sentTo('/saleOrder/item/totalCount').length > 0).toBe(totals)
    expect((await rows(app).getByText('分享', { exact: true }).count()) > 0).toBe(user !== 'bh')
  })
}

test('the preselected status goes out only with the first menu confirmed', async ({ app }) => {
  await app.login()
  await app.open('/sub-order/pages/orderItemList')
  await expect(menuTitles(app)).toHaveText(['日期', '业务员', '已保存', '排序'])
  // The menu already shows 已保存, yet the first query must have an empty status. Matching against an
  // array also fixes its length, so just one query has gone out so far.
  expect(app.sentTo('/saleOrder/item/simpleList')).toMatchObject([{ status: '' }])
  const sorted = await app.sends('/saleOrder/item/simpleList', () =>
    filterBy(app, '排序', '单号 ↑'),
  )
  // Confirming the sort menu is what brings the preselected status '1' into the query, along with
  // the ascending order, which is rule '1'.
  expect(sorted).toMatchObject({ status: '1', orderBy: [{ field: 'number', rule: '1' }] })

  await app.tap('更多筛选')
  await app.pick('结算状态', '未收款')
  await app.shot('lines-popup')
  const owing = await app.sends('/saleOrder/item/simpleList', () => applyFilterPopup(app))
  expect(owing).toMatchObject({ status: '1', receiveStatus: '3', customerId: '' })
  await app.settled()
  // Counts the rows that lack the unpaid mark, so zero means that no paid line is left in the
  // list.
  await expect(rows(app).filter({ hasNotText: '(未收' })).toHaveCount(0)

  const number = await rows(app).first().getByText(/^XS/).innerText()
  await rows(app).first().click()
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(app.field('单号')).toHaveValue(number)

  // With salesmen switched off their menu has to go. The list is opened again to show the titles
  // under the new setting.
  await app.control('configure', { username: 'textile', config: { useSalesman: 0 } })
  await app.open('/sub-order/pages/orderItemList')
  await expect(menuTitles(app)).toHaveText(['日期', '状态', '排序'])

  // The tap that leaves the search box searches, and opens the menu all the same.
  await app.top.getByRole('searchbox').fill(number)
  await filterBy(app, '排序', '单号 ↓')
  await expect(rows(app).filter({ hasNotText: number })).toHaveCount(0)
})

test('ticked lines become one return, in the order of the list', async ({ app }) => {
  await app.login()
  // The wait is set up before the page opens, since a response that arrives earlier would be
  // missed.
  const listed = app.page.waitForResponse('**/saleOrder/item/simpleList')
  await app.open('/sub-order/pages/sellDetailList')
  const ids = (await (await listed).json()).data.data.map(({ id }: { id: string }) => id)

  await expect(rows(app).first()).toContainText(/商品：.+ - .+单价/)
  await app.tap('批量退货')
  // The first tap starts ticking; the second, with nothing ticked, has to be refused with a
  // message.
  await app.tap('批量退货')
  await app.expectToast('请选择单项！')
  // The second row is ticked before the first, one by its row and one by its checkbox. The request
  // must still have the ids in list order, which is what ids.slice(0, 2) checks.
  await rows(app).nth(1).click()
  await rows(app).first().getByRole('checkbox').click()
  await expect(app.text('已选2项')).toBeVisible()
  await app.shot('sell-detail')
  expect(await app.sends('/saleOrder/item/detail', () => app.tap('批量退货'))).toEqual({
    itemIds: ids.slice(0, 2),
  })
  await app.at('/sub-refundorder/pages/index')
  await expect(lineCards(app)).toHaveCount(2)
  await expect(app.field('客户')).not.toHaveValue('')
})

test('sold lines: a long press starts ticking; a failed load keeps rows and ticks', async ({
  app,
}) => {
  await app.login('bh')
  await app.open('/sub-order/pages/sellDetailList')
  // Holding the button for 900 ms makes this a long press. It starts ticking but must not tick the
  // pressed row, hence the count of 0.
  await rows(app).first().click({ delay: 900 })
  await expect(app.text('已选0项')).toBeVisible()
  await rows(app).first().click()

  // Set before scrolling, so that the request for the next page is the one that fails.
  await app.control('fail-next', { path: '/zdb/saleOrder/item/simpleList' })
  await scrollToEnd(app)
  await expect(app.text('加载失败，点击重试')).toBeAttached()
  await expect(rows(app)).toHaveCount(20)
  await expect(app.text('已选1项')).toBeVisible()
  // Unlike the failed load, a search gives up the ticks.
  await search(app, 'XS')
  await expect(app.text('已选0项')).toBeVisible()
})

test('a return, and the order of a line, are shared from their rows', async ({ app }) => {
  await app.login('xb')
  for (const list of ['xbRefundList', 'xbOrderItemList']) {
    await app.open(`/sub-order/pages/${list}`)
    const number = await rows(app)
      .first()
      .getByText(/^X[ST]/)
      .innerText()
    await rows(app).first().getByRole('button', { name: '分享' }).click()
    await app.at('/pages/tabbar/saleOrder/sub/print')
    await expect(app.top.getByText(number).first()).toBeVisible()
  }
})
