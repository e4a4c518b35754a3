/*
 * Drives the sales order page through the life of an order: filling in, saving, approval, voiding,
 * copying, sharing and deletion. Orders are either started from the tab or looked up among the
 * company's records by openOrder, and the save helper hands back the body that was sent, which
 * most checks are made on. Several tests hold back or rewrite a response, to prove that the page
 * copes when customers, currencies or uploads arrive late. Such routes and holds have to be in
 * place before the action that triggers the request.
 */
import type { SaleOrder } from '@/api/types/sales'
import { expect, test, type App, type DemoUser } from './support'
import { decide } from './support/approval'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { chooseGoods, flipSwitches, lineCards, typeRolls } from './support/lines'
import { rows, search } from './support/lists'

const ORDER = '/pages/tabbar/saleOrder/index'
/**
 * Drafts and final saves share this path, and the status in the body tells them apart: 1 after 保存,
 * 2 after 存草稿. An order sent for approval is saved with 2 as well.
 */
const SAVE = '/saleOrder/insertOrUpdate'

/**
 * The name contains &, # and %, which have a meaning of their own in a URL, to show that the line
 * passes through the page's query unharmed. The quantity is in yards, so the page has to work out
 * the metres.
 */
const givenLines = [
  { productName: '提花 A&B #1 100%', unitName: '码', totalCount: 30, cloth: [{ count: 30 }] },
]

/** Opens the first of the company's orders that has these values. */
async function openOrder(app: App, username: DemoUser, wanted: SaleOrder) {
  const orders = await app.records<SaleOrder>('saleOrders', username)
  const fields = Object.keys(wanted) as (keyof SaleOrder)[]
  // Values are compared strictly and all must match, so { status: 2, approveStatus: 0 } skips an
  // order that is open but already in approval.
  const order = orders.find((one) => fields.every((field) => one[field] === wanted[field]))
  await app.open(ORDER, { id: order?.id ?? '' })
  // The record was read before the page opened, so tests can compare a later request with the
  // values the order had then.
  return order as SaleOrder
}

/**
 * Returns the body that was sent, not the server's answer, and waits for the page to settle so
 * that the next check sees the saved state.
 */
async function save(app: App) {
  const body = await app.confirm('保存', SAVE)
  await app.settled()
  return body as SaleOrder
}

test('a new order is taken from the tab to its confirmation', async ({ app }) => {
  await app.login()
  await app.tap('开单')
  await app.at(ORDER)
  await app.shot('order-new')
  // An order without lines must be refused before any question is asked.
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')

  await app.top.getByLabel('选择客户').click()
  await app.at('/sub-customer/selCustomerList')
  await app.tap('杭州雅致服饰')
  await app.at(ORDER)
  await expect(app.field('客户地址')).not.toHaveValue('')
  await flipSwitches(app, '运费')
  await app.tap('选择商品')
  await app.at('/pages/tabbar/saleOrder/sub/orderItems')
  await chooseGoods(app, '全棉府绸', '藏青')
  // The rolls add up to 100 metres, which at a price of 20 gives the 2000 expected below. In yards
  // that is 100 / 0.9144 = 109.36.
  await typeRolls(app, 25.5, 30, 44.5)
  await app.field('单价').fill('20')
  await app.field('运费').fill('15')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(app.text('数量：100米/3匹')).toBeVisible()
  // The freight typed on the line has to reach the order's own freight field.
  await expect(app.field('运费金额')).toHaveValue('15')

  // A name among the customer's candidates must not give the carrier that customer's id.
  await app.sends('/customer/dropdownList', () => app.field('客户').focus())
  await app.field('物流').fill('杭州雅致服饰')

  await app.tap('保存')
  const dialog = app.top.getByRole('dialog').filter({ hasText: '您确定确认保存吗？' })
  // A double click, to prove that a hasty second click does not save twice; the match below allows
  // exactly one request.
  await dialog.getByRole('button', { name: '确定' }).dblclick()
  await app.expectToast('保存成功！')
  await app.expectTitle('销售单-已保存')
  expect(app.sentTo(SAVE)).toMatchObject([
    {
      status: 1,
      useMiaConver: 1,
      totalCount: 100,
      totalMaCount: 109.36,
      totalPieces: 3,
      receivablePrice: 2000,
      items: [{ totalPrice: 2000, freight: '15', cloth: [{}, {}, {}] }],
      supplierOtherOrder: { supplierId: '', supplierName: '杭州雅致服饰', payablePrice: 15 },
    },
  ])
  // From here on the confirmed order is locked: no other customer, no more goods, and a line can
  // be opened but its price not changed.
  await expect(app.field('客户')).not.toBeEditable()
  await expect(app.text('选择商品')).toBeHidden()
  await app.shot('order-confirmed')

  await app.more('退货')
  await app.at('/sub-refundorder/pages/index')
  // The array also fixes the count, so the return starts with exactly the one line of the order.
  await expect(lineCards(app)).toHaveText([/M1001/])
  await app.back()
  await app.at(ORDER)
  await app.tap('数量：100米/3匹')
  await expect(app.field('单价')).not.toBeEditable()
})

test('an order is submitted, approved in two steps, voided and copied', async ({ app }) => {
  await app.login('approval')
  const { id, number } = await openOrder(app, 'approval', { status: 2, approveStatus: 0 })
  await app.expectTitle('销售单-待提交')

  // Submitting first saves the order, still with status 2, and then starts the flow under a key
  // made of number and id.
  const start = await app.confirm('提交审批', '/approvalFlow/start', '您确定确认提交审批吗？')
  expect(start).toEqual({ businessKey: `${number}:${id}`, key: 'saleOrder' })
  expect(app.sentTo(SAVE)).toMatchObject([{ id, status: 2 }])
  await app.expectToast('提交审批成功！')
  await app.expectTitle('销售单-审批中')

  expect(await decide(app, '同意', '价格无误')).toMatchObject({ isPass: true, comment: '价格无误' })
  // The task is looked up by the number alone, while the flow was started with number and id
  // joined.
  expect(app.sentTo('/flow/task/list')[0]).toMatchObject({ businessKey: number })
  // The first of the two approvals must leave the order in approval; only the second one completes
  // it.
  await app.expectTitle('销售单-审批中')
  await decide(app, '同意', '价格无误')
  await app.expectTitle('销售单-审批通过')
  await expect(app.field('客户')).not.toBeEditable()

  await app.sends('/flow/task/history', () => app.more('审核记录'))
  // One remark for each of the two steps.
  await expect(app.top.getByText('审批意见：价格无误')).toHaveCount(2)
  await app.shot('order-flow')
  await app.page.goBack()

  await app.more('作废')
  const voided = await app.sends('/saleOrder/revoke', () => app.answer('是否确定作废？'))
  expect(voided).toEqual({ id, status: 3 })
  await app.expectTitle('销售单 - 已作废')

  await app.more('复制新增')
  await app.expectTitle('销售单')
  const copy = await save(app)
  // A copy must be saved as a new order: neither it nor its lines may keep an id, and its
  // requestId must differ from that of the save made on submitting.
  expect(copy).not.toHaveProperty('id')
  expect(copy.items?.some((line) => 'id' in line)).toBe(false)
  expect(copy.requestId).not.toBe(app.sentTo(SAVE)[0]?.requestId)
  await expect(app.field('单号')).not.toHaveValue(number ?? '')
})

test('an approval is withdrawn, and a rejected order can be edited again', async ({ app }) => {
  await app.login('approval')
  await openOrder(app, 'approval', { approveStatus: 2 })
  // Withdrawing takes the order back to waiting for submission, from where the same order can be
  // submitted again and then rejected.
  await app.tap('撤销审批')
  await app.answer('是否要进行撤销审批该操作')
  await app.expectTitle('销售单-待提交')

  await app.tap('提交审批')
  await app.answer('您确定确认提交审批吗？')
  await decide(app, '拒绝', '价格无误')
  await app.expectTitle('销售单-审批不通过')
  await expect(app.field('客户')).toBeEditable()
})

test('freight, other cost, a deposit and the cash for the rest go with the order', async ({
  app,
}) => {
  await app.login()
  const { id } = await openOrder(app, 'textile', { status: 2 })
  await flipSwitches(app, '运费', '其他费用名称', '其他费用金额', '送货方式')
  await app.suggest('客户', '宁波', '宁波海曙制衣厂')
  // The field has to be there before the typing goes on.
  await app.field('提货人').waitFor()
  await app.suggest('其他费用名称', '包', '包装费')
  await app.field('其他费用金额').fill('10')
  await app.field('优惠金额').fill('5')
  await app.pick('结算方式', '现金')
  await app.tap('新增订金')
  await app.field('实收金额').fill('30')
  await app.answer('收款信息')
  await choosePicture(app, () => app.tap('修改图片'))

  // Freight needs a carrier to be paid to, so saving with an amount alone is refused.
  await app.field('运费金额').fill('100')
  await app.tap('保存')
  await app.expectToast('请选择物流或清空运费')
  await app.suggest('物流', '顺达', '顺达物流')
  await app.tap('填写详情')
  // This number has eleven digits like the accepted one below, so it is not refused for its
  // length.
  await app.field('联系电话').fill('12345678901')
  await app.tap('保存')
  await app.expectToast('请输入正确的联系人电话！')
  await app.field('联系电话').fill('13905751234')
  await app.tap('收起')
  await app.shot('order-edit-lower')
  await app.field('单号').scrollIntoViewIfNeeded()
  await app.shot('order-edit')

  // The server refuses the first save. The dialog stays open, so it is answered again without
  // another tap on 保存, and the second body must equal the first in full, requestId included.
  await app.control('fail-next', { path: SAVE, message: '系统繁忙' })
  const refused = await save(app)
  await app.expectToast('系统繁忙')
  const body = (await app.sends(SAVE, () => app.answer('您确定确认保存吗？'))) as SaleOrder
  expect(body).toEqual(refused)

  // The other cost of 10 less the discount of 5 adds 5 to the price of the goods; the freight is
  // not part of it, but owed to the carrier. With goods of 1000 the customer owes 1005: the
  // deposit of 30, then 975 in cash.
  const due = Number(body.totalPrice) + 5
  expect(body).toMatchObject({
    id,
    status: 1,
    receivablePrice: expect.closeTo(due),
    receivePrice: expect.closeTo(due),
    receives: [
      { accountCode: 9007, receiveAmount: '30' },
      { accountCode: 9002, receiveAmount: expect.closeTo(due - 30), settleName: '现金账户' },
    ],
    supplierOtherOrder: { supplierName: '顺达物流', payablePrice: '100', payPrice: 0 },
  })
  // A customer taken from the suggestions is not sent by name, unlike one who was merely typed.
  expect(body).not.toHaveProperty('customerName')
  expect(body.items?.at(-1)?.picture).toContain('/files/')
  await app.expectTitle('销售单-已保存')
  await app.tap('明细')
  await app.shot('order-saved')

  await app.more('修改备注')
  await app.field('备注').fill('周五前发货')
  await app.answer('修改备注', '保存')
  await app.more('变更历史')
  await app.shot('order-history')
  await app.answer('变更历史')
  await expect(app.field('备注')).toHaveValue('周五前发货')

  // A saved order has to be put back into editing before it is deleted here.
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('销售单 - 修改中')
  await app.more('删除')
  await app.answer('是否确定删除？删除后不可恢复')
  await app.expectToast('删除成功！')
  // The page of a deleted order must not stay open.
  await expect(app.top).not.toHaveAttribute('data-path', ORDER)
})

test('a pre-order leaves with its customer, and freight follows the lines', async ({ app }) => {
  const cards = lineCards(app)
  // Leaves the order for the list of pre-orders and returns once the first one is chosen.
  async function choosePreOrder() {
    await app.field('关联订货单').click()
    await app.at('/sub-order/pages/preOrderList')
    await app.top.getByRole('article').first().click()
    await app.at(ORDER)
  }
  async function removeFirst() {
    await cards.first().getByLabel('删除').click()
    await app.answer('是否要删除该单项')
  }
  await app.login()
  await app.tap('开单')
  await app.at(ORDER)
  await flipSwitches(app, '关联订货单', '运费')
  await choosePreOrder()
  // The goods have no rolls yet.
  await expect(cards).toHaveText([1, 2, 3].map(() => /数量：[1-9]\d*米/))
  // Changes the lines, so that choosing the pre-order again shows whether they are replaced: 3 are
  // expected afterwards, not 2 + 3.
  await removeFirst()
  await choosePreOrder()
  await app.answer('已填的单项将被清空', '清空并继续')
  await expect(cards).toHaveCount(3)
  await removeFirst()

  await expect(app.field('关联订货单')).not.toHaveValue('')
  // Typing another customer breaks the link to the pre-order, and choosing the old one again must
  // not restore it.
  await app.field('客户').fill('散客')
  await app.suggest('客户', '杭州雅致服饰')
  await expect(app.field('关联订货单')).toHaveValue('')
  await app.pick('提货人', '胡军')
  // Choosing even the same customer again empties the contact but fills in the address.
  await app.suggest('客户', '杭州雅致服饰')
  await expect(app.field('提货人')).toHaveValue('')
  await expect(app.field('客户地址')).not.toHaveValue('')

  await app.field('物流').fill('顺达物流')
  // With two lines left, the 100 is shared out as 50 each. Raising the first line to 70 makes the
  // order's freight 120, and removing that line leaves 50.
  await app.field('运费金额').fill('100')
  await cards.first().locator('h3').click()
  await app.at('/pages/tabbar/saleOrder/sub/orderItems')
  await typeRolls(app, 30)
  await app.field('运费').fill('70')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(app.field('运费金额')).toHaveValue('120')
  await removeFirst()
  await expect(app.field('运费金额')).toHaveValue('50')

  await app.field('客户').fill('散客')
  // A customer who is only typed has no stored address, so the one filled in before must be
  // emptied.
  expect(await app.sends(SAVE, () => app.tap('存草稿'))).toMatchObject({
    customerName: '散客',
    customerLocation: '',
    supplierOtherOrder: { totalPrice: 50 },
    items: [{ freight: 50 }],
  })
})

test("a linked pre-order's goods do not go to the customer before", async ({ app }) => {
  await app.login()
  await app.tap('开单')
  await app.at(ORDER)
  await flipSwitches(app, '关联订货单')
  await app.suggest('客户', '杭州雅致服饰')
  await app.pick('提货人', '胡军')
  await expect(app.field('客户地址')).not.toHaveValue('')
  await app.field('关联订货单').click()
  await app.at('/sub-order/pages/preOrderList')
  // Picks a pre-order of a different customer than the one already filled in.
  await search(app, '宁波海曙制衣厂')
  await rows(app, '宁波海曙制衣厂').first().click()
  await app.at(ORDER)
  await expect(app.field('客户')).toHaveValue('宁波海曙制衣厂')
  // The contact and address belonged to the former customer and must not go out under the new one.
  expect(await save(app)).toMatchObject({ authMerchantId: '', customerLocation: '' })
})

test('a typed customer and given lines survive the query, the save and a reopening', async ({
  app,
}) => {
  await app.login()
  await app.open(ORDER, { tItem: givenLines })
  await expect(app.text(/提花 A&B #1 100%/)).toBeVisible()
  // 30 yards are 30 × 0.9144 = 27.43 metres.
  await expect(app.text('27.43米 / 30码')).toBeVisible()
  await app.field('客户').fill('散客 & 朋友')
  const first = await app.sends(SAVE, () => app.tap('存草稿'))
  expect(first).toMatchObject({ customerName: '散客 & 朋友', status: 2, useMiaConver: 1 })
  // A name without a match is sent alone; an empty or old customerId must not go with it.
  expect(first).not.toHaveProperty('customerId')
  await app.expectTitle('销售单-修改中')

  await app.back()
  await openOrder(app, 'textile', { customerName: '散客 & 朋友' })
  await expect(app.field('客户')).toHaveValue('散客 & 朋友')
  expect(await save(app)).toMatchObject({ customerName: '散客 & 朋友', totalMiCount: 27.43 })
})

test('goods are priced for a customer whose name was typed just before', async ({ app }) => {
  await app.login()
  await app.open(ORDER)
  // Holds back the customer lookup, so that the goods are asked for while the typed name has no id
  // yet. The history price below must nevertheless be requested with a customerId that is not
  // empty.
  const release = await hold(app, '/customer/dropdownList')
  await app.field('客户').fill('上海简素设计')
  await app.tap('选择商品')
  release()
  await app.at('/pages/tabbar/saleOrder/sub/orderItems')
  const asked = await app.sends('/saleOrder/skuHistoryPrice', () =>
    chooseGoods(app, '全棉府绸', '藏青'),
  )
  expect(asked).toMatchObject({ customerId: expect.stringMatching(/./) })
})

test('a save waits for the attachment that is still on its way', async ({ app }) => {
  await app.login()
  await openOrder(app, 'textile', { status: 2 })
  let letThrough = () => {}
  // The promise runs its function at once, so letThrough is the real resolver before any upload is
  // intercepted.
  const held = new Promise<void>((resolve) => (letThrough = resolve))
  await app.page.route('**/attach/upload*', (route) => held.then(() => route.continue()))
  // Not awaited here, because the upload cannot finish until it is let through; it is awaited
  // after the save.
  const uploaded = choosePicture(app, () => app.top.getByLabel('添加附件').click())
  await expect(app.text('上传中')).toBeVisible()

  await app.tap('存草稿')
  // The draft was tapped while the upload hung. The save may only leave after the release, or its
  // body would lack the file's address.
  const body = await app.sends(SAVE, async () => letThrough())
  await uploaded
  expect(body.attachUrl).toContain('/files/')
})

test('an order that could not be read offers no save, and can be read again', async ({ app }) => {
  await app.login()
  // Only the next request for the order fails, so reloading succeeds. Until then the page must not
  // offer to save an order it has not read.
  await app.control('fail-next', { path: '/saleOrder/detail' })
  await openOrder(app, 'textile', { status: 2 })
  await expect(app.text('保存')).toBeHidden()
  await app.tap('重新加载')
  await app.expectTitle('销售单-修改中')
})

test('an order that waits for its signature is shared as a QR picture and as a link', async ({
  app,
}) => {
  // Signing is switched on before the login, so that the page offers its switch.
  await app.control('configure', {
    username: 'textile',
    showStatus: { hasElectronicSignature: true },
  })
  await app.login()
  const { id } = await openOrder(app, 'textile', { status: 2 })
  await app.top.getByRole('switch', { name: '电子签单' }).click()
  await app.pick('签单方式', '人脸验证')
  expect(await save(app)).toMatchObject({ needElectronicSignature: true, signType: 2 })
  await app.expectTitle('销售单-待签单')

  await app.tap('分享签单')
  // The wait for the download starts before the tap that causes it, or the event could be missed.
  const download = app.page.waitForEvent('download')
  const { url } = await app.sends('/attach/getQRCode', () => app.tap('分享二维码'))
  expect(url).toBe(`https://sign.example.com/#/?sourceId=${id}&status=1`)
  await download

  // The browser needs these permissions for the page to write the link and for the test to read it
  // back.
  await app.page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await app.tap('分享签单')
  await app.tap('分享链接')
  await app.expectToast('链接已复制')
  // The copied link must be the very one that was put into the QR picture.
  expect(await app.page.evaluate(() => navigator.clipboard.readText())).toBe(url)
})

// The two pages label the same field differently.
for (const [path, label] of [
  [ORDER, '选择币种'],
  ['/sub-order/pages/sub/preOrderDetail', '币种'],
] as const) {
  test(`a customer's currency holds in ${path}, however late the currencies come`, async ({
    app,
  }) => {
    await app.control('configure', { username: 'textile', showStatus: { moreCurrency: true } })
    const currencies = await app.records<{ id: string; name: string }>('currencies')
    const currencyId = currencies.find(({ name }) => name === '美元')?.id
    // Lets the real request through and changes only the currency in its answer, so the rest of
    // the customer stays as the server has it.
    await app.page.route('**/customer/get?*', async (route) => {
      const json = await (await route.fetch()).json()
      json.data.currencyId = currencyId
      await route.fulfill({ json })
    })
    await app.login()
    // Keeps the list of currencies back until the customer is chosen. The page then knows the
    // currency's id but has no name for it, and must fill the name in once the list arrives.
    const release = await hold(app, '/productCurrency/list')
    await app.page.evaluate((to) => (location.hash = to), path)
    await app.field('客户').fill('雅致')
    await app.top.getByRole('option', { name: '杭州雅致服饰' }).click()
    release()
    await app.settled()
    await expect(app.field(label)).toHaveValue('美元')
  })
}

test('an order from the customer page has the currency, address and debt of its customer', async ({
  app,
}) => {
  await app.control('configure', { username: 'textile', showStatus: { moreCurrency: true } })
  const currencies = await app.records<{ id: string; name: string }>('currencies')
  const currencyId = currencies.find(({ name }) => name === '美元')?.id
  const [customer] = await app.records<{ id: string; name: string }>('customers')
  await app.page.route('**/customer/get?*', async (route) => {
    const json = await (await route.fetch()).json()
    // Of the two addresses the last one is expected in the order.
    Object.assign(json.data, { currencyId, currencySign: '$', locations: ['旧仓库', '新仓库'] })
    await route.fulfill({ json })
  })
  await app.login()
  await app.open(ORDER, { cid: customer!.id, cname: customer!.name })
  await expect(app.field('选择币种')).toHaveValue('美元')
  await expect(app.field('客户地址')).toHaveValue('新仓库')
  await expect(app.text('前欠款')).toBeVisible()
})

test('another currency converts the cost prices; the saved order goes to print', async ({
  app,
}) => {
  await app.control('configure', { username: 'textile', showStatus: { moreCurrency: true } })
  await app.login()
  const { id, items } = await openOrder(app, 'textile', { status: 2 })
  // Choosing a currency asks for the goods again, and saving has to wait until the converted
  // prices are in.
  await app.sends('/product/getSkus', () => app.pick('选择币种', '美元'))
  await app.settled()
  const body = await save(app)
  expect(body).toMatchObject({ currencySign: '$', exchangeRate: 7.1 })
  // At a rate of 7.1 a converted cost falls below a seventh of the old unit price. With a unit
  // price of 21 the bound is 3, and even a cost of 21 becomes only 2.96.
  expect(Number(body.items?.[0]?.costPrice)).toBeLessThan(Number(items?.[0]?.unitPrice) / 7)

  const preview = await app.sends('/cloudPrint/getTemplateHtml', () => app.tap('打印/分享'))
  expect(preview).toMatchObject({ orderId: id })
})
