/*
 * Drives pre-purchase orders through a phone-sized page: they are saved, turned into purchase
 * orders whole or in part, voided, copied, filtered and submitted for approval. A test gives a
 * demo user its settings, logs in at a list and works on from there. The helpers tie a tap to the
 * request it causes, and the tests compare that request's body with expected sums and states.
 * Within a test the steps build on one another, since later rows, titles and counts depend on what
 * was stored before.
 */
import type { PrePurchase } from '@/api/types/pre-order'
import { addLine, chooseParty, fillGoods } from './forms/documentSteps'
import { recordsOf } from './forms/form'
import { expect, test, type App, type DemoUser } from './support'
import { lookIn } from './support/inspect'
import { chooseGoods, flipSwitches, lineCards, pickAxis } from './support/lines'
import { filterBy, rows } from './support/lists'

const PAGES = '/sub-purchase/pages'
const LISTS = '/sub-order/pages-purchase'
const API = '/purchasePreOrder'

test.use({ viewport: { width: 360, height: 780 } })

const look = lookIn('prepurchase')

/**
 * The settings go in before the login, so the session starts with them already in place. Leaving
 * config out sends an empty object.
 */
async function openList(app: App, user: DemoUser, list: string, config = {}) {
  await app.control('configure', { username: user, config })
  await app.login(user)
  await app.open(`${LISTS}/${list}`)
}

/**
 * Waits for the form's path before choosing the supplier, so the choice is made on the new order
 * and not on the list below it.
 */
async function startNew(app: App, user: DemoUser, page: string) {
  await app.tap('新增订货单')
  await app.at(`${PAGES}/${page}`)
  await chooseParty(app, '供应商', user)
}

/**
 * Returns the body that was sent, for the caller to compare; the cast to PrePurchase is not
 * checked at run time. A title other than the default is needed where saving leads to another
 * state, as it does under an approval flow.
 */
async function save(app: App, title = '采购订货单-已保存') {
  const body = await app.confirm('保存', `${API}/insertOrUpdate`)
  await app.expectTitle(title)
  await expect(app.top.getByRole('dialog')).toBeHidden()
  return body as PrePurchase
}

/**
 * Enters a deposit of 50, the amount the tests' later sums rely on. The entry for a new deposit
 * must be gone afterwards, so this works once per order.
 */
async function addDeposit(app: App) {
  await app.tap('新增订金')
  await app.field('实付金额').fill('50')
  await app.tap('确定')
  await expect(app.top.getByRole('dialog')).toBeHidden()
  await expect(app.text('新增订金')).toBeHidden()
}

/**
 * Converts a quantity of the first line alone: one checkbox is clicked and one field filled. The
 * page is passed in because it differs between the demo users' forms.
 */
async function convertPart(app: App, page: string, count: string) {
  await app.at(`/sub-order/pages/${page}`)
  await app.top.getByRole('checkbox').first().click()
  await app.top.getByLabel('转采购数量', { exact: true }).first().fill(count)
  await app.sends(`${API}/toPurchaseOrderInBatches`, () => app.tap('确定'))
}

test('booked with a deposit, converted in one step, and free again once that order is deleted', async ({
  app,
}) => {
  // With isMultipleToPurchase at 0, converting is a single question about the whole order. The
  // tests that leave it out get a page where quantities are picked, which convertPart fills in.
  await openList(app, 'textile', 'prePurchaseList', { isMultipleToPurchase: 0 })
  await startNew(app, 'textile', 'preOrderIndex')
  await addLine(app, '选择商品', async () => {
    await flipSwitches(app, '下单匹数')
    await chooseGoods(app, '全棉府绸', '藏青')
    await expect(app.field('单价')).toHaveValue('12.5')
    await app.field('数量').fill('300')
    await app.field('匹数/支数').fill('6')
    await look(app, 'textile-line')
    await app.tap('继续添加')
    // The emptied quantity shows that the form has moved on to a second line. Without this wait
    // the next values could land in the first one.
    await expect(app.field('数量')).toHaveValue('')
    // A known colour is chosen and then typed over. The second line must therefore be saved with
    // the new name and an empty skuId, not with the SKU of the colour before.
    await app.suggest('颜色', '藏青')
    await app.field('颜色').fill('新调色')
    await app.field('数量').fill('10')
  })
  await addDeposit(app)
  await look(app, 'textile-new')
  const body = await save(app)
  // The lines add up to 300 + 10 = 310, and at 12.5 each that makes 3875. The deposit of 50 is
  // kept apart in payPrice and does not lower payablePrice.
  expect(body).toMatchObject({ status: 1, totalCount: 310, payablePrice: 3875, payPrice: 50 })
  expect(body.pays).toMatchObject([{ isPrereceive: '0', accountName: '订金', payAmount: '50' }])
  expect(body.items?.[1]).toMatchObject({ colorName: '新调色', skuId: '' })

  await app.more('转采购单')
  await app.sends(`${API}/toPurchaseOrder`, () => app.answer('您是否要转采购单？'))
  await app.settled()
  await app.more('查看采购单')
  await app.at(`${PAGES}/index`)
  await expect(lineCards(app)).toHaveCount(2)
  await app.more('删除')
  await app.answer('是否确定删除？删除后不可恢复')
  // Deleting the purchase order leads back to its source. The conversion is offered there again,
  // and answering with cancel proves that without creating another order.
  await app.at(`${PAGES}/preOrderIndex`)
  await app.more('转采购单')
  await app.answer('您是否要转采购单？', '取消')
  await app.more('删除')
  await app.sends(`${API}/list`, () => app.answer('是否确定删除？删除后不可恢复'))
  await app.at(`${LISTS}/prePurchaseList`)
})

test('converted in part, completed, resumed, voided and copied', async ({ app }) => {
  await openList(app, 'textile', 'prePurchaseList')
  await look(app, 'textile-list')
  await rows(app, '待采购单').first().getByText('商品：').click()
  await app.at(`${PAGES}/preOrderIndex`)
  await app.more('转采购单')
  await convertPart(app, 'transferOrderItemList', '120')
  await app.at(`${PAGES}/preOrderIndex`)
  await expect(lineCards(app).first()).toContainText('已转采购：120')

  await app.more('修改备注')
  await app.field('订单要求').fill('按确认样')
  expect(await app.sends(`${API}/updateRemark`, () => app.tap('保存'))).toMatchObject({
    requirements: '按确认样',
  })
  // The order of the pairs matters: the second entry takes back what the first one did, so the
  // state goes to 3 and then returns to 2.
  for (const [entry, state] of [
    ['完成转采购单', 3],
    ['撤销完成转采购', 2],
  ] as const) {
    await app.settled()
    await app.more(entry)
    const sent = await app.sends(`${API}/updateBatchStatus`, () => app.answer(entry))
    expect(sent.convertPurchaseOrderStatus).toBe(state)
  }
  await app.settled()
  await app.more('清除库存在订量')
  await app.answer('确认要清除库存在订量？')
  await app.expectToast('已完成清除在订量')

  await app.more('作废')
  const voided = await app.sends(`${API}/revoke`, () => app.answer('是否确定作废？作废后不可恢复'))
  expect(voided).toMatchObject({ status: 3 })
  await app.expectTitle('采购订货单-已作废')
  await app.more('复制新增')
  await app.expectTitle('采购订货单')
  // The copy has to go out without an id, because insertOrUpdate with the voided order's id would
  // refer to that order instead of a new one.
  expect(await save(app)).not.toHaveProperty('id')
})

test('two purchase orders are listed by their source, and a saved one leads back to it', async ({
  app,
}) => {
  await openList(app, 'textile', 'prePurchaseList')
  await rows(app, '待采购单').first().getByText('商品：').click()
  // Two partial conversions, of 1 and then 2, leave two purchase orders for one source. That is
  // why the menu entry below opens a list, while after a single conversion it opened the order
  // itself.
  for (const count of ['1', '2']) {
    await app.at(`${PAGES}/preOrderIndex`)
    await app.more('转采购单')
    await convertPart(app, 'transferOrderItemList', count)
  }
  await app.at(`${PAGES}/preOrderIndex`)
  const number = await app.field('单号').inputValue()
  await app.more('查看采购单')
  await app.at(`${LISTS}/purchaseList`)
  await expect(rows(app)).toHaveCount(2)
  const query = await app.sends('/purchaseOrder/list', () => filterBy(app, '状态', '修改中'))
  // Filtering by state must keep the source number in the query, or the list would widen to orders
  // from elsewhere.
  expect(query.sourceNo).toBe(number)

  await app.tap('保存')
  await app.expectToast('保存成功！')
  // Of the two orders one has now been saved, and the item list for the same source is expected to
  // hold a single row.
  await app.open(`${LISTS}/purchaseItemList`, { sourceNo: number })
  await expect(rows(app)).toHaveCount(1)
  await rows(app).getByText('商品：').click()
  await app.at(`${PAGES}/index`)
  await app.field('关联订货单').click()
  await app.at(`${PAGES}/preOrderIndex`)
  await expect(app.field('单号')).toHaveValue(number)
})

test('a given number can be emptied and typed anew', async ({ app }) => {
  await openList(app, 'textile', 'prePurchaseList', { isManualOrderNumber: 0 })
  await rows(app, '修改中').first().getByText('商品：').click()
  await app.at(`${PAGES}/preOrderIndex`)
  // Emptying first and then typing key by key takes the field through its blank state and through
  // each partial value. The characters &, # and % have a meaning in URLs and must arrive
  // unchanged.
  await app.field('单号').clear()
  await app.field('单号').pressSequentially('A&#%1')
  expect(await save(app)).toMatchObject({ number: 'A&#%1' })
})

test('the list filters and converts a row; a purchase order picks from it', async ({ app }) => {
  await openList(app, 'textile', 'prePurchaseList', { isMultipleToPurchase: 0 })
  const query = await app.sends(`${API}/list`, () => filterBy(app, '状态', '待采购单'))
  // toEqual also fails on an additional field, so this pins the whole query. One choice in the
  // filter turns into two conditions, status and the list of conversion states.
  expect(query).toEqual({
    companyId: expect.anything(),
    pageNo: 1,
    pageSize: 20,
    styleType: 1,
    orderBy: [{ field: 'orderTime', rule: '2' }],
    status: 1,
    convertPurchaseOrderStatusList: [1, 2],
  })
  await expect(rows(app)).toHaveCount(3)
  await app.tap('转采购')
  // The first attempt is made to fail. The question must still be there to be answered a second
  // time, and after that success one of the three rows no longer fits the filter, which leaves
  // two.
  await app.control('fail-next', { path: `${API}/toPurchaseOrder` })
  await app.sends(`${API}/toPurchaseOrder`, () => app.answer('是否确认转采购单？'))
  await app.settled()
  await app.answer('是否确认转采购单？')
  await app.expectToast('操作成功！')
  await expect(rows(app)).toHaveCount(2)

  await app.open(`${PAGES}/index`)
  const asked = await app.sends(`${API}/list`, () => app.field('关联订货单').click())
  expect(asked).toMatchObject({ status: 1, isToOrder: 0 })
  await app.at(`${LISTS}/prePurchaseList`)
  // Opened from a purchase order, the list serves for picking, so creating and sharing are not
  // offered, and a click on a row leads back to the purchase order.
  await expect(app.text(/新增订货单|分享/)).toBeHidden()
  await rows(app).first().click()
  await app.at(`${PAGES}/index`)
  await expect(app.field('关联订货单')).toHaveValue(/^CD/)
  await expect(lineCards(app)).toHaveCount(2)
})

test('a colour-first grid is the same when it is opened again', async ({ app }) => {
  await openList(app, 'xb', 'xbPrePurchaseList')
  await startNew(app, 'xb', 'xbPreOrderIndex')
  await flipSwitches(app, '先选颜色')
  await addLine(app, '选择商品', async () => {
    await chooseGoods(app, '万向轮拉杆箱')
    await pickAxis(app, '选择颜色', '雾蓝')
    await pickAxis(app, '选择规格', '20寸', '24寸')
    await app.field('20寸').fill('3')
    await app.field('24寸').fill('2')
    await app.field('单价').fill('1.5')
    await app.field('备注').fill('加急')
    await look(app, 'xb-line')
  })
  // One grid becomes two items: 3 × 1.5 = 4.5 and 2 × 1.5 = 3. Their sum, 7.5, is what finds the
  // row in the list further down.
  expect(await save(app)).toMatchObject({
    specColorModel: 1,
    items: [{ totalPrice: 4.5, remark: '加急' }, { totalPrice: 3 }],
  })
  await app.back()
  await app.at(`${LISTS}/xbPrePurchaseList`)
  await rows(app, '￥7.5').getByText('商品：').click()
  await app.at(`${PAGES}/xbPreOrderIndex`)
  // An array with one pattern also demands exactly one card, so both sizes must be gathered under
  // the colour, with 3 + 2 = 5 as the quantity.
  await expect(lineCards(app)).toHaveText([/雾蓝.*数量：5/s])
  await look(app, 'xb-saved')
  await lineCards(app).locator('h3').click()
  await app.at(`${PAGES}/xbPreOrderItems`)
  await expect(app.field('20寸')).toHaveValue('3')
  await expect(app.field('24寸')).toHaveValue('2')
})

// Both users share these steps, and their names build the paths of list and form. The page for
// converting is the same for the two.
for (const user of ['zd', 'bh'] as const) {
  test(`a ${user} pre-purchase is saved, and converted in part from its list`, async ({ app }) => {
    await openList(app, user, `${user}PrePurchaseList`, { isBhTotalPieces: 1 })
    await startNew(app, user, `${user}PreOrderIndex`)
    await addLine(app, '选择商品', async () => {
      if (user === 'bh') {
        await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
        await expect(app.field('单价')).toHaveValue('18')
      }
      await fillGoods(app, user)
      await app.field('数量').fill('10')
      if (user === 'bh') {
        await app.field('匹数').pressSequentially('3.7')
        await app.field('匹数').blur()
        // 3.7 becomes 3 once the field is left: the fraction is cut off, where rounding would give
        // 4.
        await expect(app.field('匹数')).toHaveValue('3')
      }
      await look(app, `${user}-line`)
    })
    await addDeposit(app)
    await expect(app.top.locator('.money-row')).toContainText('订金：')
    expect((await save(app)).items).toMatchObject([{ totalCount: '10', totalPrice: '123.50' }])
    await app.back()
    await app.at(`${LISTS}/${user}PrePurchaseList`)
    // 123.50 less the deposit of 50 leaves 73.50. The locator is evaluated anew at each use, so it
    // still finds the row after its state has changed.
    const row = rows(app, '(未收￥73.50)')
    await row.getByText('转采购', { exact: true }).click()
    await convertPart(app, 'zdtransferOrderItemList', '4')
    await app.at(`${LISTS}/${user}PrePurchaseList`)
    await expect(row).toContainText('部分转采购单')
    await look(app, `${user}-list`)
    const seeded = (await recordsOf(app, user, 'purchasePreOrders')).find(
      ({ status }) => status === 3,
    )
    // If no seeded order had status 3, the row would be looked up by the text "undefined" and the
    // check would fail instead of being passed over.
    await expect(rows(app, `${seeded?.number}`)).toContainText(`订货日期：${seeded?.orderTime}`)
    await row.getByText('商品：').click()
    await app.at(`${PAGES}/${user}PreOrderIndex`)
    await look(app, `${user}-saved`)
  })
}

test('under a flow it is saved as open, then submitted and printed', async ({ app }) => {
  await openList(app, 'approval', 'prePurchaseList')
  await startNew(app, 'approval', 'preOrderIndex')
  await addLine(app, '选择商品', async () => {
    await fillGoods(app, 'textile')
    await app.field('数量').fill('10')
  })
  // Under a flow a plain save leaves the order waiting with status 2, whereas the first test's
  // save gave 1. Hence the title passed to save.
  expect(await save(app, '采购订货单-待提交')).toMatchObject({ status: 2 })
  await app.tap('提交审批')
  await app.answer('是否要进行提交审批该操作')
  await app.expectTitle('采购订货单-审批中')
  await expect(app.text('审批')).toBeVisible()
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
})
