/*
 * Runs pre-orders of the zd, xb and bh editions through their own pages, from the first line to
 * conversion, approval, voiding or deletion. `newOrder` logs in and picks a customer, `editLine`
 * opens the line editor and returns to the order, and `save` hands back the request body for the
 * test to check. A saved order has to go through `modify` before its lines are edited, which
 * `openAgain` does as well. Totals and ids are checked in the request, and groupings and titles on
 * the screen.
 */
import type { SalePreOrder } from '@/api/types/pre-order'
import { expect, test, type App } from './support'
import { approveFully } from './support/approval'
import { choosePicture } from './support/devices'
import { inspect } from './support/inspect'
import { chooseGoods, flipSwitches, lineCards, pickAxis } from './support/lines'

type Edition = 'zd' | 'xb' | 'bh'

test.use({ viewport: { width: 360, height: 780 } })

const orderPage = (edition: Edition) => `/sub-order/pages/sub/${edition}PreOrderDetail`

async function newOrder(app: App, edition: Edition) {
  await app.login(edition)
  // Customers come from the demo company's own records, so no name is fixed here. With no record
  // the name falls back to an empty string.
  const [customer] = await app.records<{ name: string }>('customers', edition)
  await app.open(`/sub-order/pages/${edition}PreOrderList`)
  await app.tap('新增订货单')
  await app.at(orderPage(edition))
  await app.suggest('客户', customer?.name ?? '')
}

/** Fills in a new line, or the line of a card. */
async function editLine(app: App, edition: Edition, fill: () => Promise<void>, card?: number) {
  // The test is against undefined because 0 is a valid card, the first one.
  await (card === undefined
    ? app.tap('添加订单项')
    : lineCards(app).nth(card).locator('h3').click())
  await app.at(`/sub-order/pages/sub/${edition}Po_index`)
  await fill()
  await inspect(app, 'editor')
  await app.shot(`pre-${edition}-line`)
  await app.tap('确定')
  await app.at(orderPage(edition))
}

async function save(app: App, button = '保存', question = '您确定确认保存吗？') {
  const body = await app.confirm(button, '/salePreOrder/insertOrUpdate', question)
  // Saving ends in "已保存", while "修改" sends to the same path and ends in "修改中". Any other button
  // name passed in is held to the second title.
  await app.expectTitle(button === '保存' ? '订货单-已保存' : '订货单-修改中')
  await inspect(app, 'order')
  return body as SalePreOrder
}

const modify = (app: App) => save(app, '修改', '是否确定修改？')

/** Leaves the pre-order that was just saved, and opens it by its id. */
async function openAgain(app: App, edition: Edition) {
  // The id is taken from the request body, so the order must have been saved once before. It comes
  // back in the "修改中" state, ready for edits.
  const { id = '' } = await modify(app)
  await app.back()
  await app.open(orderPage(edition), { id })
}

/** A line that the demo company has sold, for its goods. */
async function soldGoods(app: App, username: Edition) {
  const [order] = await app.records<SalePreOrder>('saleOrders', username)
  // The empty `productName` stands in when there is no sales order or it has no line, which keeps
  // the result's shape.
  return { productName: '', ...order?.items?.[0] }
}

test('zd: a pre-order is saved, reopened and converted from a menu', async ({ app }) => {
  await newOrder(app, 'zd')
  const { productName, colorName, specName } = await soldGoods(app, 'zd')
  await editLine(app, 'zd', async () => {
    await chooseGoods(app, productName, colorName, specName)
    await app.suggest('单位', '卷')
    await app.field('单价').fill('90')
    await app.field('数量').fill('3')
    // The unit changes from rolls to metres after a price was typed. Once the page has settled,
    // the typed 90 must still stand; only then is it replaced by 1.5.
    await app.suggest('单位', '米')
    await app.field('数量').fill('200')
    await app.settled()
    await expect(app.field('单价')).toHaveValue('90')
    await app.field('单价').fill('1.5')
  })
  await editLine(app, 'zd', async () => {
    await app.field('商品').fill('来样')
    await app.field('规格').fill('加宽')
    // The goods name is typed again after the specification, and "加宽" must still be in the saved
    // line.
    await app.field('商品').fill('来样织带')
    await app.page.keyboard.press('Enter')
    await app.field('单位').fill('捆')
    await app.field('数量').fill('3')
  })
  await expect(lineCards(app).first()).toContainText(`${specName}/${colorName}`)
  const body = await save(app)
  // 200 metres and 3 bundles give a count of 203. Only the first line has a price, so the total is
  // 200 × 1.5 = 300.
  expect(body).toMatchObject({ styleType: 2, status: 1, totalCount: 203, totalPrice: 300 })
  expect(body.items).toMatchObject([
    { skuId: expect.stringMatching(/\d/), sign: '￥' },
    { productName: '来样织带', specName: '加宽', unitName: '捆' },
  ])
  expect(body).not.toHaveProperty('requestId')
  expect(app.sentTo('/zdb/product/simpleList')[0]).toMatchObject({ pageNo: 1, pageSize: 20 })
  // The last unit request carries the typed text under both `keyword` and `name`.
  expect(app.sentTo('/unit/list').at(-1)).toMatchObject({ pageNo: 1, keyword: '捆', name: '捆' })

  await openAgain(app, 'zd')
  // A colour typed over the picked one no longer matches a catalogue SKU, so `skuId` has to be
  // emptied.
  await editLine(app, 'zd', () => app.field('颜色').fill('香槟金'), 0)
  expect((await save(app)).items?.[0]).toMatchObject({ colorName: '香槟金', skuId: '' })
  await app.shot('pre-zd-order')
  await app.tap('转单')
  await app.shot('pre-zd-menu')
  await app.tap('转销售单')
  await app.at('/sub-order/pages/zdtransferOrderItemList')
})

test('xb: a grid is saved cell by cell, and grouped again by either axis', async ({ app }) => {
  await newOrder(app, 'xb')
  await editLine(app, 'xb', async () => {
    await chooseGoods(app, '万向轮拉杆箱')
    await pickAxis(app, '选择规格', '20寸', '24寸')
    await pickAxis(app, '选择颜色', '雾蓝', '银灰')
    await app.field('单价').fill('200')
    await app.field('雾蓝').fill('2')
    await app.field('银灰').fill('3')
    // This copies the quantities 2 and 3 to both sizes, making four cells: 2 × (2 + 3) = 10
    // pieces, and 10 × 200 = 2000.
    await app.tap('应用到所有规格中')
    await app.answer('是否确定应用到所有规格中？')
  })
  // Grouped by colour, each card adds up both sizes: 2 + 2 = 4 and 3 + 3 = 6.
  await flipSwitches(app, '优先颜色')
  await expect(lineCards(app)).toHaveText([/雾蓝.*数量：4个/, /银灰.*数量：6个/])

  const body = await save(app)
  expect(body).toMatchObject({ styleType: 3, totalCount: 10, totalPrice: 2000 })
  expect(new Set(body.items?.map((cell) => `${cell.specId}/${cell.colorId}`)).size).toBe(4)

  await openAgain(app, 'xb')
  // After reopening, the cards are grouped by size again, each with 2 + 3 = 5 pieces.
  await expect(lineCards(app)).toHaveText([/20寸.*数量：5个/, /24寸.*数量：5个/])
  await lineCards(app).first().getByText('明细').click()
  await expect(app.text('雾蓝(2)、银灰(3)')).toBeVisible()
  await app.shot('pre-xb-order')

  const addBlack = async () => {
    await pickAxis(app, '选择颜色', '黑色')
    await app.field('黑色').fill('1')
  }
  await editLine(app, 'xb', addBlack, 0)
  const ids = (await save(app)).items?.map(({ id }) => id)
  // The four saved cells keep their ids and the added black one has none yet. The set counts that
  // missing id as a fifth value, while the filter drops it.
  expect([new Set(ids).size, ids?.filter(Boolean).length]).toEqual([5, 4])
})

test('xb: in the general mode a picked SKU goes with its colour', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { specColorModel: -1 } })
  await newOrder(app, 'xb')
  await editLine(app, 'xb', async () => {
    await chooseGoods(app, '万向轮拉杆箱', undefined, '20寸')
    await expect(app.field('单价')).toHaveValue(/[1-9]/)
    await app.tap('选择颜色')
    await app.at('/sub-product/pages/colorManage')
    // The click on a colour has to cause a price request. The price of 210 is typed after it, so
    // that it is the one in force: 210 × 4 = 840.
    await app.sends('/zdb/product/getSalePrice', () =>
      app.top.getByRole('button', { name: '雾蓝' }).first().click(),
    )
    await app.at('/sub-order/pages/sub/xbPo_index')
    await app.suggest('颜色', '银灰')
    await app.field('单价').fill('210')
    await app.field('数量').fill('4')
  })
  await expect(app.text('20寸 / 银灰')).toBeVisible()
  expect((await save(app)).items).toMatchObject([
    { skuId: expect.stringMatching(/\d/), totalPrice: 840, cloth: { num: '4' } },
  ])

  // The saved order must be put back into modification before its line can be renamed.
  await modify(app)
  // Typing a name over the picked goods clears the product's id and number, the SKU and the
  // colour, but the line keeps its 840.
  const rename = async () => {
    await app.field('商品').fill('定制拉杆箱')
    await app.field('数量').click()
    await app.pick('副单位', '个')
    await expect(app.field('副单位')).toHaveValue('个')
  }
  await editLine(app, 'xb', rename, 0)
  expect((await save(app)).items).toMatchObject([
    {
      productId: '',
      productName: '定制拉杆箱',
      productNumber: '',
      skuId: '',
      colorName: '',
      totalPrice: 840,
    },
  ])
})

test('xb: no line is added before the company’s mode is known', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { specColorModel: 1 } })
  await app.login('xb')
  await app.open('/sub-order/pages/xbPreOrderList')
  await inspect(app, 'list')
  await app.shot('pre-xb-list')
  let release = () => {}
  // A promise runs its callback at once, so `release` already holds the real resolver when the
  // route below is set up.
  const released = new Promise<void>((resolve) => (release = resolve))
  // Holds back the company's settings until `release` is called. It is set after the list has
  // loaded and before the order page opens, so the page is caught while the mode is still unknown.
  await app.page.route(/companyConfig/i, (route) => released.then(() => route.continue()))
  await app.tap('新增订货单')
  await expect(app.top.getByRole('button', { name: '添加订单项' })).toBeDisabled()
  release()
  await app.tap('添加订单项')
  await app.at('/sub-order/pages/sub/xbPo_index')
  await expect(app.top.getByRole('heading', { level: 2 }).first()).toHaveText('颜色')
})

test('zd: a pre-order is approved, partly converted and completed', async ({ app }) => {
  await app.control('configure', { username: 'zd', config: { hasApprovalFlows: true } })
  await newOrder(app, 'zd')
  const { productName, colorName, specName } = await soldGoods(app, 'zd')
  await editLine(app, 'zd', async () => {
    await chooseGoods(app, productName, colorName, specName)
    await app.field('数量').fill('10.3')
  })
  // The `save` helper does not fit here: it expects "已保存", whereas under an approval flow a saved
  // order waits in "待提交".
  await app.tap('保存')
  await app.answer('您确定确认保存吗？')
  await app.expectTitle('订货单-待提交')
  await app.tap('提交审批')
  await app.answer('是否要进行提交审批该操作')
  await app.expectTitle('订货单-审批中')
  // Submitting for approval must not send the order itself a second time.
  expect(app.sentTo('/salePreOrder/insertOrUpdate')).toHaveLength(1)
  await app.shot('pre-zd-approval')
  await approveFully(app, '订货单', '同意订货')

  await app.tap('转单')
  await app.tap('转采购订货单')
  await app.at('/sub-order/pages/zdtransferOrderItemList')
  await app.top.getByRole('checkbox').click()
  // 4.1 of 10.3 leaves 6.2 open, so the order is only partly converted until "完成转采购订货" closes it.
  await app.field('转采购订货数量').fill('4.1')
  await app.tap('确定')
  await app.at(orderPage('zd'))
  await expect(lineCards(app)).toContainText('已转采购订货：4.1')
  await app.shot('pre-zd-converted')
  const state = await app.confirm(
    '完成转采购订货',
    '/salePreOrder/updateBatchStatus',
    '是否确定完成转采购订货单？',
  )
  expect(state).toMatchObject({ convertPurchasePreorderStatus: 3 })
  await expect(app.text('转销售')).toBeVisible()
})

test('bh: a pre-order is priced by the catalogue, reopened, voided and copied', async ({ app }) => {
  await newOrder(app, 'bh')
  // Local storage belongs to the page's origin, so the app must already be open. It is set before
  // the line editor, where "可用库存" is then expected.
  await app.page.evaluate(() => localStorage.setItem('xsd_zdorderItems_stock', 'true'))
  const { productName, colorName, specName } = await soldGoods(app, 'bh')
  await editLine(app, 'bh', async () => {
    await chooseGoods(app, productName, colorName, specName)
    await expect(app.field('单价')).toHaveValue(/\d/)
    await expect(app.field('可用库存')).toHaveValue(/\d/)
    await app.field('数量').fill('24')
  })
  await editLine(
    app,
    'bh',
    async () => {
      // On reopening, the line with 24 pieces shows 32, and raising the quantity to 60 must leave
      // that price alone.
      await expect(app.field('单价')).toHaveValue('32')
      await app.field('数量').fill('60')
      await app.settled()
      await expect(app.field('单价')).toHaveValue('32')
    },
    0,
  )
  const first = await save(app)
  expect(first).toMatchObject({ styleType: 4, status: 1, totalCount: 60, attachUrl: '' })
  // `priceTyped` must stay out of the request.
  expect(first.items?.[0]).not.toHaveProperty('priceTyped')

  await openAgain(app, 'bh')
  await app.shot('pre-bh-order')
  await choosePicture(app, () => app.top.getByRole('button', { name: /附件/ }).click())
  const { requestId, id, attachUrl } = await save(app)
  expect(attachUrl).toBeTruthy()
  await app.more('作废')
  expect(await app.sends('/salePreOrder/revoke', () => app.answer('是否确定作废？'))).toMatchObject(
    { id, status: 3 },
  )
  await app.expectToast('作废成功')
  await app.more('复制新增')
  const copy = await save(app)
  // A copy is a new order: its own id is empty, its lines carry no id, and its `requestId` differs
  // from that of the voided one.
  expect([copy.id, copy.items?.[0]?.id]).toEqual(['', undefined])
  expect(copy.requestId).not.toBe(requestId)

  // The order deleted here is the copy just saved, not the voided original.
  await app.more('删除')
  await app.sends('/salePreOrder/del', () => app.answer('是否确定删除？删除后不可恢复'))
  await app.at('/sub-order/pages/bhPreOrderList')
  await inspect(app, 'list')
  await app.shot('pre-bh-list')
})
