/*
 * Follows a pre-order in the browser through booking, deposit, conversion, temporary changes,
 * approval and voiding, and checks the request bodies along the way. `book` leaves an unsaved
 * order of 300 metres open, and `save` sends it and returns the body. The tests then move between
 * the pre-order and the orders made from it, relying on the page beneath coming back when the
 * upper one is left or its order deleted. Quantities and prices typed in `book` are the basis of
 * the totals expected later.
 */
import type { SaleOrder } from '@/api/types/sales'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { chooseGoods, flipSwitches, lineCards, typeRolls } from './support/lines'
import { filterBy, menuTitles, rows } from './support/lists'

const LIST = '/sub-order/pages/preOrderList'
const ORDER = '/sub-order/pages/sub/preOrderDetail'
const EDITOR = '/sub-order/pages/sub/po_index'
const SALES_ORDER = '/pages/tabbar/saleOrder/index'
const SALES_LINE = '/pages/tabbar/saleOrder/sub/orderItems'
const SALES_LIST = '/sub-order/pages/orderList'
const PURCHASE_ORDER = '/sub-purchase/pages/preOrderIndex'

/** A new pre-order of 300 metres, not yet saved. */
async function book(app: App) {
  await app.open(LIST)
  await app.tap('新增订货单')
  await app.at(ORDER)
  await app.suggest('客户', '杭州雅致服饰')
  await app.tap('添加订单项')
  await app.at(EDITOR)
  await chooseGoods(app, '全棉府绸', '藏青')
  await app.field('数量').fill('300')
  await app.field('匹数').fill('6')
  await app.settled()
  // The price is typed last, after the page has settled, so 12.5 is the final value given to the
  // field.
  await app.field('单价').fill('12.5')
  await app.shot('pre-order-line')
  await app.tap('确定')
  await app.at(ORDER)
}

/**
 * Unlike a plain save, a temporary change goes to another path, hence the parameter. No title is
 * checked, because the resulting state depends on the caller.
 */
const save = (app: App, path = '/salePreOrder/insertOrUpdate') => app.confirm('保存', path)

test('a pre-order is booked with a deposit and turned into a sales order', async ({ app }) => {
  await app.page.goto('/')
  // With both settings at 0 a conversion asks one question and takes the whole order. Without this
  // setup, the partial conversion further down opens a page for choosing lines.
  const config = { isMultipleToSale: 0, isMultipleSaleToPurchase: 0 }
  await app.control('configure', { username: 'textile', config })
  await app.login()
  await book(app)

  await app.tap('新增订金')
  await app.field('备注').fill('现金')
  // The deposit is confirmed with a note but no amount; the note must still be there when the form
  // opens again.
  await app.answer('新增订金')
  // Without an amount it is not shown, but can be completed.
  await app.top.getByRole('button', { name: '新增订金' }).click()
  await expect(app.field('备注')).toHaveValue('现金')
  await app.field('实收金额').fill('500')
  await app.shot('pre-order-deposit')
  await app.answer('新增订金')
  await expect(rows(app, '账户：')).toContainText('500.00')
  // Once a deposit has an amount, no second one can be added.
  await expect(app.top.getByRole('button', { name: '新增订金' })).toBeHidden()
  await choosePicture(app, () => app.tap('修改图片'))

  const body = await save(app)
  // 300 × 12.5 = 3750. The deposit of 500 is reported beside the total and not taken off it.
  expect(body).toMatchObject({
    styleType: 1,
    status: 1,
    currencyName: '人民币',
    totalCount: 300,
    totalPieces: 6,
    totalPrice: 3750,
    receivePrice: 500,
    receives: [{ accountName: '订金', receiveAmount: '500' }],
    items: [{ colorName: '藏青', skuId: expect.any(String), totalPrice: 3750 }],
  })
  expect(body).not.toHaveProperty('approveStatus')
  expect(body).not.toHaveProperty('exchangeRate')
  await app.expectTitle('订货单-已保存')
  await app.shot('pre-order-saved')
  // Reopening uses the same path as voiding and differs in the status: 2 here, 3 when voided.
  const reopened = await app.confirm('修改', '/salePreOrder/revoke', '确定撤销订单吗？')
  expect(reopened).toMatchObject({ status: 2, delConverted: false })
  await app.expectTitle('订货单-修改中')
  await save(app)

  await app.more('转采购订货')
  const { purchaseItems } = await app.sends('/salePreOrder/toPurchasePreOrderInBatches', () =>
    app.answer('是否立即转采购订货单？'),
  )
  expect(purchaseItems).toMatchObject([{ purchaseCount: 300 }])
  await app.settled()
  await app.more('查看采购订货')
  await app.at(PURCHASE_ORDER)
  await expect(rows(app, '全棉府绸')).toContainText('300')
  // Voiding what was made from it frees the pre-order below.
  await app.more('作废')
  await app.answer('是否确定作废？作废后不可恢复')
  await app.expectTitle('采购订货单-已作废')
  await app.back()
  await app.at(ORDER)
  await app.more('转采购订货')
  // That the question is asked at all shows the order can be converted again; cancelling keeps it
  // unconverted for the sales order below.
  await app.answer('是否立即转采购订货单？', '取消')

  await app.more('转销售')
  // The outer call also waits for the order to be read again after the conversion, since the menu
  // entry used next depends on its new state.
  await app.sends('/salePreOrder/detail', async () => {
    await app.sends('/salePreOrder/toSaleOrder', () => app.answer('是否立即转销售单？'))
    await app.expectToast('已转销售单')
  })
  await app.more('查看销售单')
  await app.at(SALES_ORDER)
  await expect(app.field('结算方式')).toHaveValue('暂欠款')
  await expect(rows(app, '全棉府绸')).toContainText('300')
  await rows(app, '全棉府绸').getByRole('heading').click()
  await app.at(SALES_LINE)
  await app.field('颜色').fill('湖蓝')
  await app.tap('确定')
  await app.at(SALES_ORDER)
  await expect(lineCards(app)).toContainText('湖蓝')
  // `body` is from the first save, made after the picture was chosen. Typing another colour on the
  // sales line must not lose that picture.
  const [photographed] = body.items as { picture: string }[]
  await expect(lineCards(app).locator('img')).toHaveAttribute('src', photographed!.picture)

  // Deleting the sales order frees the pre-order that lies below it.
  await app.more('删除')
  await app.answer('是否确定删除')
  await app.at(ORDER)
  await app.more('转销售')
  // Cancelled again, so that the conversion can be started from the list instead.
  await app.answer('是否立即转销售单？', '取消')
  await app.back()
  await app.at(LIST)
  await rows(app).first().getByText('转销售', { exact: true }).click()
  await app.sends('/salePreOrder/toSaleOrder', () => app.answer('是否立即转销售单？'))
  await expect(rows(app).first()).toContainText('已转销售')
})

test('marked pre-orders are converted line by line', async ({ app }) => {
  await app.login('zd')
  await app.open('/sub-order/pages/zdPreOrderList')
  await app.shot('pre-order-list')
  await app.tap('批量转单')
  await app.tap('转销售单')
  await app.expectToast('请选择订单')

  // An order still being modified cannot be marked: three rows are tapped, but two checkboxes end
  // up checked.
  await rows(app, '修改中').getByRole('heading').click()
  for (const index of [1, 0]) await rows(app, '待转销售').nth(index).getByRole('heading').click()
  await expect(app.top.getByRole('checkbox', { checked: true })).toHaveCount(2)
  await app.shot('pre-order-marked')
  await app.tap('转销售单')
  await app.at('/sub-order/pages/zdtransferOrderItemList')

  const [first, last] = [rows(app).first(), rows(app).last()]
  await first.getByRole('checkbox').click()
  await last.getByRole('checkbox').click()
  await first.getByLabel('转销售数量').fill('200')
  // Both lines are ticked but only the first has a quantity, so nothing may be converted yet.
  await app.tap('确定')
  await app.expectToast('请填写已选的转单数量')
  await last.getByLabel('转销售数量').fill('999999')
  // 999999 is more than is left, so the field falls back to a four-digit amount ending in 000.
  await expect(last.getByLabel('转销售数量')).toHaveValue(/^\d000$/)
  await app.shot('pre-order-transfer')

  const { items } = await app.sends('/salePreOrder/toSaleOrderInBatches', () => app.tap('确定'))
  // The typed quantity stays the string '200', while the one the page cut down is sent as a
  // number.
  expect(items).toMatchObject([{ count: '200' }, { count: expect.any(Number) }])
  await app.at('/sub-order/pages/zdPreOrderList')
  await expect(rows(app, '部分转销售')).toHaveCount(2)
  await expect(app.top.getByRole('checkbox')).toHaveCount(0)

  await filterBy(app, '状态', '已转销售')
  await expect(rows(app)).toHaveCount(1)
})

test('a sales order pulls a pre-order in', async ({ app }) => {
  await app.login()
  await app.open(SALES_ORDER)
  await flipSwitches(app, '关联订货单')
  await app.field('关联订货单').click()
  await app.at(LIST)
  // Opened from a sales order, the list serves as a picker: it asks for saved orders that are not
  // yet converted, and offers neither sharing nor adding.
  expect(app.sentTo('/salePreOrder/list')).toMatchObject([{ status: 1, isToOrder: 0 }])
  await expect(app.top.getByRole('button', { name: /分享|新增订货单/ })).toHaveCount(0)

  const number = await rows(app)
    .first()
    .getByText(/^DH\d+$/)
    .innerText()
  await rows(app).first().click()
  await app.at(SALES_ORDER)
  await expect(app.field('关联订货单')).toHaveValue(number)

  // What was ordered stands until its first roll is typed, so that the price alone can be changed.
  const line = rows(app, '数量：').first()
  // `parseFloat` stops at the unit, so a text such as "数量：300米" gives 300.
  const ordered = parseFloat((await line.innerText()).split('数量：')[1]!)
  await line.locator('h3').click()
  await app.at(SALES_LINE)
  await app.field('单价').fill('11')
  await app.tap('确定')
  await app.at(SALES_ORDER)
  // Saves a draft and returns the first line as sent, so that the line can be compared before and
  // after a roll is typed.
  const sentLine = async () => {
    const body = await app.sends('/saleOrder/insertOrUpdate', () => app.tap('存草稿'))
    return (body as SaleOrder).items?.[0]
  }
  const first = { totalCount: ordered, totalPrice: ordered * 11, cloth: [] }
  expect(await sentLine()).toMatchObject(first)
  await line.locator('h3').click()
  await app.at(SALES_LINE)
  // The first roll replaces the ordered quantity instead of adding to it: the total becomes 50.
  await typeRolls(app, 50)
  await app.tap('确定')
  await app.at(SALES_ORDER)
  expect(await sentLine()).toMatchObject({ totalCount: 50, cloth: [{ count: '50' }] })
})

test('a partly converted pre-order is edited in place, completed, voided and copied', async ({
  app,
}) => {
  await app.login()
  await book(app)
  const first = await save(app)
  await app.more('转销售')
  await app.at('/sub-order/pages/transferOrderItemList')
  await rows(app).getByRole('checkbox').click()
  await app.field('转销售数量').fill('100')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(rows(app, '全棉府绸')).toContainText('已转销售单：100米')

  await app.more('临时修改')
  await app.top.getByLabel('删除单项').click()
  await app.expectToast('已转单的不能删除！')
  await rows(app, '全棉府绸').getByRole('heading').click()
  await app.at(EDITOR)
  await expect(app.field('单位')).not.toBeEditable()
  // 100 metres are already converted, so 40 is too little and the line is raised to 100. The 250
  // typed next is above that floor and stays.
  await app.field('数量').fill('40')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(rows(app, '全棉府绸')).toContainText('数量：100米')
  await rows(app, '全棉府绸').getByRole('heading').click()
  await app.at(EDITOR)
  await app.field('数量').fill('250')
  await app.tap('确定')
  await app.at(ORDER)
  expect(await save(app, '/salePreOrder/tempUpdate')).toMatchObject({ totalCount: 250 })

  await app.more('完成转销售单')
  await app.sends('/salePreOrder/detail', () => app.answer('是否确定完成转销售单？'))
  await app.more('撤销完成转销售单')
  // Taking the completion back returns the status to 2, so the order is open for further
  // conversion.
  const resumed = await app.sends('/salePreOrder/updateBatchStatus', () =>
    app.answer('是否要进行撤销完成转销售单该操作'),
  )
  expect(resumed).toMatchObject({ convertSaleOrderStatus: 2 })
  await app.expectToast('撤销成功')
  await app.settled()
  await app.more('查看销售单')
  await app.at(SALES_LIST)
  await expect(rows(app)).toHaveCount(1)
  await app.back()
  await app.at(ORDER)
  await app.more('清除库存在订量')
  await app.sends('/salePreOrder/forceCompletion', () => app.answer('确认要清除库存在订量？'))
  await app.expectToast('清除库存在订量成功')
  // The menu is opened and chosen from in separate steps, to leave room for a picture in between.
  await app.tap('更多')
  await app.shot('pre-order-more')
  await app.choose('作废')
  // This tick is what makes the request carry `delConverted: true`.
  await app.tap('是否作废已转单')
  await app.shot('pre-order-void')
  const voided = await app.sends('/salePreOrder/revoke', () => app.answer('确认要作废吗'))
  expect(voided).toMatchObject({ status: 3, delConverted: true })
  await app.expectToast('作废成功')

  await app.more('复制新增')
  await app.expectTitle('订货单')
  const copy = await save(app)
  expect(copy.requestId).not.toBe(first.requestId)
  await app.expectTitle('订货单-已保存')
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
})

test('under a flow a pre-order is saved, then submitted', async ({ app }) => {
  await app.login('approval')
  await book(app)
  await expect(app.text('提交审批')).toBeHidden()
  // Under a flow the order is saved with status 2, where a save without one sends 1.
  expect(await save(app)).toMatchObject({ status: 2 })
  await app.expectTitle('订货单-待提交')

  await app.tap('提交审批')
  await app.answer('您确定确认提交审批吗')
  await app.expectTitle('订货单-审批中')
  // Submitting sends the order a second time, now with `approveStatus` 0; index 1 is that second
  // request.
  expect(app.sentTo('/salePreOrder/insertOrUpdate')[1]).toMatchObject({ approveStatus: 0 })
  await app.back()
  await app.at(LIST)
  await expect(rows(app).first()).toContainText('审批中')
  await expect(menuTitles(app)).toHaveText(['日期', '业务员', '状态', '类型', '排序'])
})

test('what is typed over a pick leaves no id behind', async ({ app }) => {
  await app.login()
  await book(app)
  await rows(app, '全棉府绸').getByRole('heading').click()
  await app.at(EDITOR)
  await app.field('颜色').fill('新调色')
  await app.tap('确定')
  await app.at(ORDER)

  await app.tap('添加订单项')
  await app.at(EDITOR)
  await app.field('商品').fill('没有的货')
  await app.tap('确定')
  await app.expectToast('请输入/选择商品')
  // Going back drops the refused line, so the saved order still has one line.
  await app.back()
  await app.at(ORDER)

  await app.field('客户').fill('路过的客人')
  const { customerId, customerName, items } = await save(app)
  expect([customerId, customerName]).toEqual(['', '路过的客人'])
  // The typed colour empties `colorId`, `skuId` and `sku`, just as the typed customer empties
  // `customerId`; otherwise the order would point at records its text no longer names.
  expect(items).toEqual([expect.objectContaining({ colorId: '', skuId: '', sku: {} })])
})
