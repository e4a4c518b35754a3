/*
 * Checks the lists of purchase orders, order lines, returns and complaints, and follows an entry
 * from its list into payment, the order editor or a complaint. Tables of users and pages run the
 * same steps against different request paths, and the query sent is compared as well as the rows
 * shown. Two tests answer a list request themselves, to get an empty employee list or pages of a
 * known size. Such routes must be in place before the list opens.
 */
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { inspect } from './support/inspect'
import { applyFilterPopup, menuTitles, rows, scrollToEnd } from './support/lists'

const LISTS = '/sub-order/pages-purchase'
const COMPLAINTS = `${LISTS}/purchaseComplaintList`
const COMPLAINT = '/sub-purchase/pages/purchaseComplaint'
const SAVE = '/purchaseComplaint/insertOrUpdate'

// Both xb requests carry style 3, while bh sends its 4 with the list query and not with the
// confirmation. The const assertion keeps the literal values, undefined included, as types.
for (const [user, page, group, styleType, confirmStyle] of [
  ['textile', 'purchaseList', '', undefined, undefined],
  ['zd', 'zdPurchaseList', '/zdb', undefined, undefined],
  ['xb', 'xbPurchaseList', '/zdb', 3, 3],
  ['bh', 'bhPurchaseList', '/grocery', 4, undefined],
] as const) {
  test(`${user}: an open order is confirmed and paid from its row`, async ({ app }) => {
    await app.login(user)
    await app.open(`${LISTS}/${page}`)
    const [query] = app.sentTo(`${group}/purchaseOrder/list`)
    expect(query).toMatchObject({ supplierId: '', status: '', orderBy: [], keyword: '' })
    expect([query?.styleType, query?.customerId]).toEqual([styleType, undefined])
    await expect(menuTitles(app)).toHaveCount(user === 'bh' ? 4 : 5)
    await inspect(app, test.info().title)
    await app.shot(`purchases-${user}`)

    const number = (await rows(app, '修改中').first().innerText()).match(/CG\d+/)?.[0]
    // The row is found by its order number from here on, because the text 修改中 it was first picked
    // by describes a state that confirming changes.
    const row = rows(app, number)
    const confirmed = await app.sends(`${group}/purchaseOrder/confirm`, () =>
      row.locator('.van-button').click(),
    )
    expect(confirmed.styleType).toBe(confirmStyle)
    await app.expectToast('保存成功！')
    await expect(row).toContainText('(未付¥')

    await row.getByRole('button', { name: '付款' }).click()
    await app.tap('一键结清')
    const payment = await app.sends('/finance/payForOrder', () => app.tap('保存'))
    expect(payment.id).toBe(confirmed.id)
    await expect(row).not.toContainText('付款')
    await expect(row).not.toContainText('未付')
  })
}

// The totals path doesn't follow from the list path: the bh order list asks for totals without the
// '/grocery' prefix, while the bh line list keeps it. Hence both are written out.
for (const [user, page, list, totals, editor] of [
  ['textile', 'purchaseList', '/purchaseOrder/list', '/purchaseOrder/TotalCount', 'index'],
  ['bh', 'bhPurchaseList', '/grocery/purchaseOrder/list', '/purchaseOrder/TotalCount', 'bhindex'],
  ['textile', 'purchaseItemList', '/purchaseOrder/item/list', '/purchaseOrder/item/total', 'index'],
  [
    'bh',
    'bhPurchaseItemList',
    '/grocery/purchaseOrder/item/simpleList',
    '/grocery/purchaseOrder/item/total',
    'bhindex',
  ],
] as const) {
  test(`${page} is filtered by a supplier's name, and leads to the order`, async ({ app }) => {
    const ofLines = page.includes('Item')
    await app.login(user)
    await app.control('configure', { username: user, config: { showListTotal: 1 } })
    const [supplier] = await app.records<{ name: string }>('suppliers', user)
    await app.open(`${LISTS}/${page}`)
    await inspect(app, test.info().title)
    await app.shot(`purchases-${page}`)
    await app.tap('更多筛选')
    // The supplier is sent by name, so supplierId stays empty in the query. The status differs
    // too: lists of lines ask for status 1, lists of orders leave it blank.
    await app.suggest('供应商', supplier!.name)
    await app.pick('结算状态', '部分付款')
    const query = await app.sends(list, () => applyFilterPopup(app))
    expect(query).toMatchObject({
      status: ofLines ? 1 : '',
      supplierId: '',
      supplierName: supplier!.name,
      payStatus: '2',
    })
    await app.settled()
    const styles = [query.styleType, app.sentTo(totals).at(-1)?.styleType]
    expect(styles).toEqual(user === 'bh' ? [4, ofLines ? '' : 4] : [undefined, undefined])

    await rows(app).first().getByText('商品：').click()
    await app.at(`/sub-purchase/pages/${editor}`)
    await app.expectTitle('采购单-已保存')
  })
}

test('without the price right only returns show money; without employees no list has their menu', async ({
  app,
}) => {
  await app.control('configure', { username: 'bh', config: { showListTotal: 1 } })
  await app.withhold('unitPrice')
  await app.login('bh')
  await app.page.route('**/employee/list*', (route) =>
    route.fulfill({ json: { code: 0, data: { data: [], total: 0 } } }),
  )
  for (const [page, showsMoney] of [
    ['bhPurchaseList', false],
    ['bhPurchaseItemList', false],
    ['bhPurchaseRefundList', true],
  ] as const) {
    await app.open(`${LISTS}/${page}`)
    // This wait has to come first: on a list still loading, the checks for absent money would pass
    // with nothing to look at, and count() doesn't retry.
    await expect(rows(app).first()).toBeVisible()
    await expect(app.top.getByText('总金额：')).toHaveCount(Number(showsMoney))
    // Both the half-width and the full-width yen sign count as money.
    expect((await rows(app, /[¥￥]/).count()) > 0).toBe(showsMoney)
    await expect(menuTitles(app).getByText('业务员')).toBeHidden()
  }
})

/**
 * Expects the complaint page to be open with a source type chosen, since the type decides which
 * picker 选择 leads to. Ends back on the complaint page.
 */
async function link(app: App, picker: string) {
  await app.tap('选择')
  await app.at(picker)
  await rows(app).first().click()
  await app.at(COMPLAINT)
}

test('a complaint changes its source, is saved and submitted', async ({ app }) => {
  await app.login('approval')
  await app.open(COMPLAINTS)
  await inspect(app, test.info().title)
  await app.shot('purchase-complaints')
  await app.tap('新增采购客诉单')
  await app.at(COMPLAINT)

  await app.pick('关联单据类型', '委外工序单')
  await link(app, '/sub-factory/process/associatedsalesorder')
  // Picking the same type again must keep the linked order and its amount. Changing to 采购单 further
  // down clears them.
  await app.pick('关联单据类型', '委外工序单')
  await expect(app.field('原单金额')).not.toHaveValue('')
  await app.top.locator('.linked-order .figure').click()
  await app.expectToast('暂时没有无法跳转工序单')
  await app.pick('关联单据类型', '采购单')
  await expect(app.field('原单金额')).toHaveValue('')

  await link(app, '/sub-purchaseReturn/pages/associatedsalesorder')
  await app.field('客诉金额').fill('30')
  await choosePicture(app, () => app.tap('上传图片'))
  await inspect(app, test.info().title)
  await app.shot('purchase-complaint')
  const body = await app.confirm('保存', SAVE)
  expect(body).toMatchObject({ id: '', status: 2, sourceOrderType: 13, preferential: '30' })
  expect(body.pictureList).toHaveLength(1)
  await app.expectTitle('采购客诉单-待提交')
  await expect(app.text('选择')).toHaveCount(0)

  await app.confirm('提交审批', '/approvalFlow/start', '您确定确认提交审批吗？')
  await app.expectTitle('采购客诉单-审批中')
  // Two saves are expected, one from 保存 and one from the submission. Neither carries a requestId
  // or an isStart, unlike a purchase order's submission, which sends isStart.
  expect(app.sentTo(SAVE).map((sent) => sent.requestId ?? sent.isStart)).toEqual([
    undefined,
    undefined,
  ])
})

test('captions follow a late flow check, and a search restarts the paging', async ({ app }) => {
  await app.login('approval')
  await app.page.route('**/purchaseComplaint/list*', (route) => {
    // The page number goes into the ids, so rows of different pages stay distinct, as in 2-0 and
    // 3-0. With a total of 200, more pages remain after each scroll.
    const { pageNo } = route.request().postDataJSON()
    const data = Array.from({ length: 20 }, (_, at) => ({
      id: `${pageNo}-${at}`,
      status: 2,
      approveStatus: 2,
    }))
    return route.fulfill({ json: { code: 0, data: { data, total: 200, pageNo } } })
  })
  const release = await hold(app, '/approvalFlow/hasDeployModel')
  // Changing the hash moves to the list without reloading the page. The flow check is still held,
  // so the 20 rows must appear before its answer, and their captions change to 审批中 after the
  // release.
  await app.page.evaluate((path) => (location.hash = path), COMPLAINTS)
  await expect(rows(app, '客诉金额')).toHaveCount(20)
  release()
  await expect(rows(app, '审批中')).toHaveCount(20)

  for (const count of [40, 60]) {
    await scrollToEnd(app)
    await expect(rows(app)).toHaveCount(count)
  }
  await app.top.getByRole('searchbox').fill('G')
  await expect(rows(app)).toHaveCount(20)
  await scrollToEnd(app)
  await expect(rows(app)).toHaveCount(40)
  // The search must start again at page 1 and go on to 2. The sequence also shows that the late
  // flow check and the scrolling request no page twice.
  expect(app.sentTo('/purchaseComplaint/list').map(({ pageNo }) => pageNo)).toEqual([1, 2, 3, 1, 2])
})
