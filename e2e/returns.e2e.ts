/*
 * Drives the sales and purchase return forms of several editions in a browser and checks the
 * bodies they send. A typical test opens a form, links an order or adds goods, edits a line in its
 * own editor page, saves, and then works on the saved document: stock booking, voiding, copying,
 * reopening or approval. The helpers at the top carry these steps and wait for pages, dialogs and
 * sheets to change, because a later tap would otherwise land on the wrong layer. Values that a
 * test types come back in the saved body, so the expected figures can be followed from the steps
 * before them. Settings and forced failures are put in place before the step they are meant to
 * affect.
 */
import type { SaleOrder } from '@/api/types/sales'
import {
  addLine,
  editFirstLine,
  fillGoods,
  groups,
  prefixes,
  typeCount,
  type Edition,
} from './forms/documentSteps'
import { HOSTILE, recordsOf } from './forms/form'
import { expect, test, type App } from './support'
import { lookIn } from './support/inspect'
import {
  chooseGoods,
  flipSwitches,
  lineCards,
  lineTotals,
  pickAxis,
  rollInputs,
} from './support/lines'
import { rows } from './support/lists'

test.use({ viewport: { width: 360, height: 780 } })

const SALE = '/sub-refundorder/pages'
const PURCHASE = '/sub-purchaseReturn/pages'
/**
 * Fields other than the items are unknown to the compiler, so tests compare them with matchers or
 * convert them first.
 */
type Body = Record<string, unknown> & { items: Record<string, unknown>[] }

const look = lookIn('returns')

/**
 * The answer is given inside sends(), so the request it triggers is the one caught. The cast is
 * unchecked: bodies of actions such as a revoke may hold no items, and callers compare those as
 * plain objects.
 */
async function confirmed(app: App, path: string, question: string | RegExp) {
  const body = await app.sends(path, () => app.answer(question))
  await app.settled()
  return body as Body
}

/**
 * The path is the document's base, to which the save entry is added. The pattern covers both
 * wordings of the question, and the wait for the dialog keeps the next tap from meeting it.
 */
async function save(app: App, path: string) {
  await app.tap('保存')
  const body = await confirmed(app, `${path}/insertOrUpdate`, /您确定确认(退货|保存)吗/)
  await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
  return body
}

async function more(app: App, entry: string) {
  await app.more(entry)
  // The sheet lies over the page while it closes, so the next step waits for it to go.
  await app.top.locator('.van-action-sheet').waitFor({ state: 'hidden' })
}

/** Links the first order of the picker, and gives the picker's query. */
async function link(app: App, label: string, list: string) {
  // The form's path is read before the picker covers it, so that the return to the same form can
  // be checked.
  const page = (await app.top.getAttribute('data-path')) ?? ''
  const query = await app.sends(list, () => app.field(label).click())
  await expect(app.top).toHaveAttribute('data-path', /associatedsalesorder$/)
  await rows(app).first().click()
  await app.at(page)
  // The field is filled once the chosen order has been taken over; editing before that could meet
  // a form without lines.
  await expect(app.field(label)).not.toHaveValue('')
  return query
}

const editLine = (app: App, editor: string, edit: () => Promise<unknown>) =>
  editFirstLine(app, async () => {
    await app.at(editor)
    await edit()
    // The picture's name is the editor's path without its first five characters:
    // "/sub-refundorder/pages/orderItems" gives "refundorder-pages-orderItems".
    await look(app, editor.slice(5).replaceAll('/', '-'))
  })

/**
 * The word selects the captions of button and field: 付 when money is paid out on a sales return, 收
 * when it comes in on a purchase return. The amount of 20.5 is what the saved bodies are later
 * checked for.
 */
async function refund(app: App, word: '收' | '付') {
  await app.tap(`新增${word}款`)
  await app.field(`实${word}金额`).fill('20.5')
  await app.top
    .getByRole('dialog')
    .getByRole('button', { name: /确定|保存/ })
    .click()
  await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
}

async function firstOrder(app: App, user: Edition, collection: string) {
  const orders = await recordsOf(app, user, collection)
  // Takes the first order with status 1. The test data must hold one, or the caller fails when it
  // reads the id.
  return orders.find(({ status }) => status === 1)!
}

test('a sales return is linked, shortened, refunded and booked into stock', async ({ app }) => {
  await app.login()
  await app.open(`${SALE}/index`)
  await app.expectTitle('销售退货单')
  await link(app, '关联销售单', '/saleOrder/list')
  await editLine(app, `${SALE}/orderItems`, async () => {
    await flipSwitches(app, '入库数量：', '统+/-', '缸号：')
    await rollInputs(app).first().fill('12')
    // The quantity for stock follows the typed roll count, so 12 stands in both, and both are
    // saved as 12.
    await expect(app.top.getByLabel('入库', { exact: true }).first()).toHaveValue('12')
  })
  await refund(app, '付')
  await look(app, 'sale')

  const body = await save(app, '/saleRefund')
  const order = (await recordsOf(app, 'textile', 'saleOrders')).find(
    ({ id }) => id === body.saleOrderId,
  ) as SaleOrder
  expect(body).toMatchObject({ status: 1, useMiaConver: 1, isAutoEnterStock: 0, refundPrice: 20.5 })
  // The returned line keeps the id of the order line it came from.
  expect(body.items[0]).toMatchObject({ id: order.items?.[0]?.id })
  expect(body.items[0]?.cloth).toContainEqual(
    expect.objectContaining({ count: '12', enterCount: '12' }),
  )
  // Exactly one payment is saved, and it has no value for the account code.
  expect(body.receives).toEqual([expect.not.objectContaining({ accountCode: expect.anything() })])
  await app.expectTitle('退货单-已保存')
  await app.field('关联销售单').click()
  // Once the return is saved, a tap on the linked order must leave its page in place.
  await app.at(`${SALE}/index`)

  await more(app, '转入库')
  await confirmed(app, '/saleRefund/inStock', '您是否要转入库？')
  // Booking asks twice: first whether to book, then whether to look at the stock entry. That entry
  // must have as many lines as the return.
  await app.answer('是否前往查看入库单？')
  await app.at('/sub-stockenter/pages/stockEnter')
  await expect(lineCards(app)).toHaveCount(body.items.length)
})

test("the order picker gets the party's name whole", async ({ app }) => {
  await app.login('zd')
  for (const [pages, party, order] of [
    [SALE, '客户', 'sale'],
    [PURCHASE, '供应商', 'purchase'],
  ]) {
    await app.open(`${pages}/zdindex`)
    await app.field(party!).fill(HOSTILE)
    // Moving the focus makes the form take over the typed name. The wait then lets its requests
    // finish before the picker opens.
    await app.field('退货原因').focus()
    await app.settled()
    const query = await app.sends(`/zdb/${order}Order/list`, () =>
      app.top.getByLabel(/^关联/).click(),
    )
    expect(query.keyword).toBe(HOSTILE)
    await app.settled()
  }
})

// Both directions share the tests below. The last column holds what the revoke request sends
// besides the id: nothing for a sale, the style for a purchase.
for (const [pages, label, order, path, subject] of [
  [SALE, '关联销售单', 'saleOrder', '/zdb/saleRefund', {}],
  [PURCHASE, '关联采购单', 'purchaseOrder', '/zdb/purchaseRefund', { styleType: 3 }],
] as const) {
  test(`xb: a ${order} goes back cell by cell, and is reopened`, async ({ app }) => {
    await app.login('xb')
    await app.open(`${pages}/xbindex`)
    expect(await link(app, label, `/zdb/${order}/list`)).toMatchObject({ styleType: 3 })
    await editLine(app, `${pages}/xborderItems`, () =>
      app.top.getByPlaceholder('数量').first().fill('2'),
    )
    const body = await save(app, path)
    expect(body).toMatchObject({ styleType: 3, specColorModel: 0 })
    expect(body).not.toHaveProperty('requestId')
    expect(body.items[0]).toMatchObject({ refundCount: '2', cloth: { num: '2' } })
    // Unlike the textile form, this one does not send the order line's id with the item. The
    // quantity goes out as the typed text, on the item and in its cloth.
    expect(body.items[0]).not.toHaveProperty('id')
    await look(app, `xb-${order}`)

    await app.tap('修改')
    // An exact comparison, so a further field in the reopening request would fail.
    expect(await confirmed(app, `${path}/revoke`, '是否确定修改？')).toEqual({
      id: expect.any(String),
      ...subject,
    })
    await app.expectTitle(/退货单-修改中$/)
  })

  test(`zd: a returned ${order} books its pair as typed`, async ({ app }) => {
    await app.login('zd')
    await app.open(`${pages}/zdindex`)
    await link(app, label, `/zdb/${order}/list`)
    await editLine(app, `${pages}/zdorderItems`, async () => {
      await app.field('数量').fill('3')
      await app.field('单价').fill('1.255')
      await app.field('副单位：').fill('1')
    })
    const body = await save(app, path)
    const cloth = { num: '3', otherUnitNum: '1' }
    // 3 times 1.255 is 3.765, and the half cent must be rounded up to 3.77.
    expect(body.items[0]).toMatchObject({ refundCount: '3', totalPrice: 3.77, cloth })
    await look(app, `zd-${order}`)

    // A saved return has to be reopened before its line can be changed.
    await app.tap('修改')
    await confirmed(app, `${path}/revoke`, '是否确定修改？')
    await editLine(app, `${pages}/zdorderItems`, () => app.field('数量').fill('300'))
    const corrected = await save(app, path)
    // The main quantity goes from 3 to 300 while the second unit stays at the typed 1; it must not
    // be recalculated from the other.
    expect(corrected.items[0]).toMatchObject({ cloth: { num: '300', otherUnitNum: '1' } })
  })
}

test('bh: a sales return is booked into stock, voided and copied', async ({ app }) => {
  await app.login('bh')
  await app.control('configure', { username: 'bh', config: { isBhTotalPieces: 1 } })
  const { id } = await firstOrder(app, 'bh', 'saleOrders')
  await app.open(`${SALE}/bhindex`, { saleOrderId: id })
  // The line is opened and confirmed without a change. That must not ask for a price, which could
  // replace the one taken from the order.
  await editLine(app, `${SALE}/bhorderItems`, async () => {})
  expect(app.sentTo('/grocery/productSku/getSkuPrice')).toEqual([])
  const first = await save(app, '/grocery/saleRefund')
  // This edition sends its switches as the text '0', where the textile form sends the number 0.
  expect(first).toMatchObject({ saleOrderId: id, isAutoEnterStock: '0', isBatchInput: '0' })
  await look(app, 'bh-sale')

  await more(app, '转入库')
  await confirmed(app, '/grocery/saleRefund/inStock', '您是否要转入库？')
  await app.answer('是否前往查看入库单？')
  await app.at('/sub-stockenter/pages/bh/stockEnter')
  await app.back()
  await app.at(`${SALE}/bhindex`)

  const debt = app.top.locator('.van-cell').filter({ hasText: '客户欠款' })
  // The debt is read before the voiding, as the figure to compare with.
  const owed = await debt.innerText()
  await more(app, '作废')
  expect(await confirmed(app, '/grocery/saleRefund/revoke', '是否确定作废')).toMatchObject({
    status: 3,
  })
  await app.expectTitle('退货单-已作废')
  // innerText() reads once without retrying, so the test first waits until the cell shows a figure
  // again. An empty cell would also differ from the old text and prove nothing.
  await expect(debt).toContainText(/\d/)
  expect(await debt.innerText()).not.toBe(owed)
  await more(app, '复制新增')
  const copy = await save(app, '/grocery/saleRefund')
  // A copy is a new document: it has no id, its link to the order is emptied, and it gets a
  // request id of its own.
  expect(copy).not.toHaveProperty('id')
  expect(copy.saleOrderId).toBe('')
  expect(copy.requestId).not.toBe(first.requestId)
})

for (const user of ['textile', 'zd', 'bh'] as const) {
  test(`${user}: a colour that has no SKU does not keep the old one`, async ({ app }) => {
    await app.login(user)
    for (const [pages, label, side] of [
      [SALE, '关联销售单', 'sale'],
      [PURCHASE, '关联采购单', 'purchase'],
    ] as const) {
      await app.open(`${pages}/${prefixes[user]}index`)
      await link(app, label, `${groups[user]}/${side}Order/list`)
      await editLine(app, `${pages}/${prefixes[user]}orderItems`, async () => {
        // The sale side types a colour that does not exist. The purchase side picks a real one but
        // lets the lookup of its SKU fail. Both must end without a SKU.
        if (side === 'sale') return app.field('颜色').fill('没有的颜色')
        const skuPath = `${groups[user]}/${user === 'bh' ? 'bhProduct' : 'product'}/getSku`
        await app.control('fail-next', { path: skuPath })
        const other = user === 'bh' ? '卡其' : '黑色'
        await app.sends(skuPath, () => app.suggest('颜色', other))
      })
      const { items } = await save(app, `${groups[user]}/${side}Refund`)
      // The product stays while the SKU is emptied. With the old SKU the line would show one
      // colour and return another.
      expect(items[0]).toMatchObject({ skuId: '', productId: expect.any(String) })
    }
  })
}

test('a line without rolls keeps its quantity; other goods do not go back into the old roll', async ({
  app,
}) => {
  await app.login()
  const goods = { productName: '麻布', productNumber: '麻布', unitName: '米', unitPrice: 3 }
  const cloth = [{ count: 60, stockCountId: '9' }]
  // The first line has a quantity but no rolls. The second has one roll of 60 that is tied to a
  // stock entry.
  const items = [
    { ...goods, refundCount: 80, refundPieces: 2 },
    { ...goods, refundCount: 60, colorName: '蓝', cloth },
  ]
  await app.open(`${SALE}/index`, { ids: { items } })
  // Confirming the line unchanged must not recount it from its missing rolls: 80 times 3 stays
  // 240.
  await editLine(app, `${SALE}/orderItems`, async () => {})
  await lineCards(app).last().getByRole('heading').click()
  await app.at(`${SALE}/orderItems`)
  await app.field('颜色').fill('红')
  await app.tap('确定')
  await app.at(`${SALE}/index`)
  // The new colour keeps the roll's count of 60 but loses its stock entry, because that roll was
  // of the old colour.
  expect((await save(app, '/saleRefund')).items).toMatchObject([
    { refundCount: 80, refundPieces: 2, totalPrice: 240, cloth: [] },
    { refundCount: 60, colorName: '红', cloth: [{ count: 60, stockCountId: '' }] },
  ])
})

test("zd: another customer's order takes the pick-up person away", async ({ app }) => {
  await app.login('zd')
  // The form starts with a customer and a pick-up person. Linking an order of another customer
  // must empty the person, who belongs to the first one.
  await app.open(`${SALE}/zdindex`, { ids: { customerId: '9', authMerchantId: '8', items: [] } })
  await link(app, '关联销售单', '/zdb/saleOrder/list')
  expect(await save(app, '/zdb/saleRefund')).toMatchObject({ authMerchantId: '' })
})

test('xb: a quantity can be applied to all specs', async ({ app }) => {
  await app.login('xb')
  for (const [pages, path] of [
    [SALE, '/zdb/saleRefund'],
    [PURCHASE, '/zdb/purchaseRefund'],
  ] as const) {
    await app.open(`${pages}/xbindex`)
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, 'xb')
      await pickAxis(app, '选择规格', '24寸')
      await typeCount(app, 'xb')
      // The count typed for one spec is copied to the other specs, so the colour has 7 in each of
      // them.
      await app.tap('应用到所有规格中')
      await app.answer('是否确定应用到所有规格中？')
    })
    // The edited line's own spec is emptied: the line gives way to the other spec's.
    await editLine(app, `${pages}/xborderItems`, async () => {
      await app.field('雾蓝').fill('')
      await pickAxis(app, '选择规格', '24寸')
      await app.top.getByRole('button', { name: '24寸' }).click()
      await pickAxis(app, '选择颜色', '银灰')
      await app.field('银灰').fill('2')
    })
    const { items } = await save(app, path)
    // The line's own 7 was emptied and is gone. What remains in the other spec is the new colour's
    // 2 and the copied 7, and both therefore have the same spec id.
    expect(items.map(({ refundCount }) => refundCount)).toEqual(['2', '7'])
    expect(items[0]?.specId).toBe(items[1]?.specId)
  }
})

test('xb without a grid: returned goods are one SKU and its quantity', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { specColorModel: -1 } })
  await app.login('xb')
  // The second warehouse is taken, skipping the first in the list.
  const [, warehouse] = await app.records<{ id: string; name: string }>('warehouses', 'xb')
  for (const [pages, path] of [
    [SALE, '/zdb/saleRefund'],
    [PURCHASE, '/zdb/purchaseRefund'],
  ] as const) {
    // A sales return has the mode of its order, and a purchase return that of the company.
    await app.open(`${pages}/xbindex`, pages === SALE ? { ids: { specColorModel: -1 } } : {})
    await addLine(app, '选择商品', async () => {
      if (pages === SALE) {
        await flipSwitches(app, '仓库')
        await app.pick('出货仓库', warehouse!.name)
      }
      await chooseGoods(app, '万向轮拉杆箱', '雾蓝', '20寸')
      await app.field('数量').fill('3')
      await app.field('单价').fill('80.5')
      // 3 pieces at 80.5 make 241.50, shown in the editor and saved as 241.5.
      await expect(lineTotals(app)).toContainText('241.50')
      await look(app, `xb-general-${path.slice(5)}`)
    })
    const body = await save(app, path)
    expect(body).toMatchObject({ specColorModel: -1 })
    // Matching against an array also fixes its length, so there is exactly one line. The SKU must
    // contain a digit, which an empty one would not, and the warehouse is checked for sales
    // returns alone.
    expect(body.items).toMatchObject([
      {
        skuId: expect.stringMatching(/\d/),
        refundCount: '3',
        totalPrice: 241.5,
        cloth: { num: '3' },
        ...(pages === SALE && { warehouseId: warehouse!.id }),
      },
    ])
  }
})

test('a purchase order is returned in part, and the return leads back to it', async ({ app }) => {
  await app.login()
  const { id } = await firstOrder(app, 'textile', 'purchaseOrders')
  await app.open('/sub-purchase/pages/index', { id })
  await more(app, '退货')
  await app.at(`${PURCHASE}/index`)
  await editLine(app, `${PURCHASE}/orderItems`, async () => {
    await rollInputs(app).first().fill('10')
    await expect(lineTotals(app)).toContainText('数量')
  })
  await refund(app, '收')
  const body = await save(app, '/purchaseRefund')
  // Inside arrayContaining() a roll is compared in full, so it may hold no fields but these three.
  // The rolls that were not edited are left open.
  expect(body).toMatchObject({
    purchaseOrderId: id,
    isAutoCutStock: 0,
    items: [{ cloth: expect.arrayContaining([{ vat: 'C31', count: '10', enterCount: '10' }]) }],
    payables: [{ payAmount: '20.5' }],
  })
  await app.expectTitle('采购退货单-已保存')
  await look(app, 'purchase')

  // The saved line can still be opened, but its rolls are locked.
  await editLine(app, `${PURCHASE}/orderItems`, () =>
    expect(rollInputs(app).first()).toBeDisabled(),
  )
  await app.field('关联采购单').click()
  await app.at('/sub-purchase/pages/index')
  await app.tap('更多')
  // An entry that is bound to be there is awaited first. Without it, the check for the hidden one
  // would also pass while the sheet is still closed.
  await expect(app.text('变更历史')).toBeVisible()
  await expect(app.text('退货')).toBeHidden()
  await app.tap('取消')

  await app.back()
  await app.at(`${PURCHASE}/index`)
  // While the return stands, the order offers no second one. Voiding it must bring the entry back,
  // which the last steps follow from the order's page.
  await more(app, '作废')
  await confirmed(app, '/purchaseRefund/revoke', '是否确定作废')
  await app.back()
  await app.at('/sub-purchase/pages/index')
  await more(app, '退货')
  await app.at(`${PURCHASE}/index`)
})

test('bh: a purchase return needs its order, and then leaves stock', async ({ app }) => {
  await app.login('bh')
  await app.control('configure', { username: 'bh', config: { refundNeedLink: 1 } })
  await app.open(`${PURCHASE}/bhindex`)
  // Saving without a link must end in the message. The order is linked after that, and the same
  // form can then be saved.
  await app.tap('保存')
  await app.expectToast('请选择关联的采购单，关联后才可以保存')
  await link(app, '关联采购单', '/grocery/purchaseOrder/list')
  await editLine(app, `${PURCHASE}/bhorderItems`, async () => {
    await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
    await expect(app.field('单价')).toHaveValue('18')
    await app.field('单位').click()
    await app.top.getByRole('option', { name: '箱' }).click()
    // Changing the unit converts the price: 432 for a box is 24 times the 18 of a single piece.
    await expect(app.field('单价')).toHaveValue('432')
    await app.field('数量').fill('1')
  })
  expect(await save(app, '/grocery/purchaseRefund')).toMatchObject({
    isOutStock: 0,
    refundTotal: 1,
  })
  await look(app, 'bh-purchase')
  await more(app, '转出库')
  await confirmed(app, '/grocery/purchaseRefund/outStock', '您是否要扣库存？')
  // The stored record is read as well, since the request alone does not show that the stock was
  // booked.
  expect((await recordsOf(app, 'bh', 'purchaseRefunds')).at(-1)).toMatchObject({ hasOutStock: 1 })
})

// The third column completes the names of two entries, one that starts the step and one that
// revokes it, such as startTakeDelivery and revokeTakeDelivery.
for (const [pages, path, start, step, note] of [
  [SALE, 'saleRefund', 'TakeDelivery', '收货', '待收货'],
  [PURCHASE, 'purchaseRefund', 'Distribution', '配货', '待配货'],
]) {
  test(`${step} is started and taken back`, async ({ app }) => {
    await app.login()
    const returns = await recordsOf(app, 'textile', `${path}s`)
    await app.open(`${pages}/index`, { id: returns.find((one) => one.materialStatus)!.id })
    await more(app, `生成${step}`)
    expect(await confirmed(app, `/${path}/start${start}`, `生成${step}`)).toMatchObject({
      status: 2,
    })
    await expect(app.field('货物状态')).toHaveValue(note!)
    // Starting the goods receipt leaves the sales return editable, while starting the picking
    // locks the purchase return.
    await expect(app.field('退货原因')).toBeEditable({ editable: step === '收货' })
    await more(app, `撤销${step}`)
    await confirmed(app, `/${path}/revoke${start}`, `撤销${step}`)
    await expect(app.field('货物状态')).toHaveValue(`待生成${step}`)
  })
}

test('the copy of a picked return can be edited, and offers nothing that needs an id', async ({
  app,
}) => {
  await app.login()
  const returns = await recordsOf(app, 'textile', 'purchaseRefunds')
  const { id } = returns.find((one) => one.materialStatus)!
  // The real answer is fetched and three of its fields are changed, so the rest of the document
  // stays lifelike. The route must stand before the form asks for its detail.
  await app.page.route('**/purchaseRefund/detail*', async (route) => {
    const answer = await (await route.fetch()).json()
    Object.assign(answer.data, { status: 3, materialStatus: 2, hasOutStock: 1 })
    await route.fulfill({ json: answer })
  })
  await app.open(`${PURCHASE}/index`, { id })
  await more(app, '复制新增')
  // The source is voided and picked, which would lock it. The copy must not inherit that state,
  // and without an id it has no further actions to offer.
  await expect(app.field('退货原因')).toBeEditable()
  await expect(app.text('更多')).toBeHidden()
  expect(await save(app, '/purchaseRefund')).not.toHaveProperty('id')
})

test('a submission that fails after its save is repeated alone', async ({ app }) => {
  await app.login('approval')
  const { id } = await firstOrder(app, 'approval' as Edition, 'purchaseOrders')
  await app.open(`${PURCHASE}/index`, { purchaseId: id })
  await save(app, '/purchaseRefund')
  await app.expectTitle('采购退货单-待提交')
  await app.control('fail-next', { path: '/approvalFlow/start' })
  await app.tap('提交审批')
  await confirmed(app, '/approvalFlow/start', '您确定确认提交审批吗？')
  // The question is answered a second time without another tap on the button, so after the failure
  // the submission is offered again by itself.
  await confirmed(app, '/approvalFlow/start', '您确定确认提交审批吗？')
  await app.expectTitle('采购退货单-审批中')
  // One save comes from the helper and one from the first attempt to submit. The repeated attempt
  // adds none, otherwise there would be three.
  expect(app.sentTo('/purchaseRefund/insertOrUpdate')).toHaveLength(2)
})

// Two editions give no style, so the value is undefined there and the query must not contain one.
for (const [user, styleType] of [['textile'], ['zd'], ['xb', 3], ['bh', 4]] as const) {
  test(`${user}: purchase returns are listed, confirmed and opened`, async ({ app }) => {
    await app.login(user)
    await app.tap('功能')
    await app.at('/pages/tabbar/func/index')
    const base = `${groups[user]}/purchaseRefund`
    const query = await app.sends(`${base}/list`, () => app.tap('采购退货记录'))
    expect(query).toMatchObject({ customerId: '', status: '', orderBy: [] })
    expect(query.styleType).toBe(styleType)
    await expect(rows(app).first()).toContainText('已收退款：')
    await expect(rows(app, '分享')).toHaveCount(2)
    await look(app, `list-${user}`)
    // The button is found by its position, as the last one in the last row that is being modified.
    const confirm = () => rows(app, '修改中').last().getByRole('button').last().click()
    expect(await app.sends(`${base}/confirm`, confirm)).toEqual({ id: expect.any(String) })
    await app.settled()

    // A voided return opens for reading: its reason is locked and it cannot be saved.
    await rows(app, '已作废').click()
    await app.at(`${PURCHASE}/${prefixes[user]}index`)
    await expect(app.field('退货原因')).not.toBeEditable()
    await expect(app.text('保存')).toBeHidden()
  })
}

test('bh: rows, conversion and present prices of a sales return', async ({ app }) => {
  await app.login('bh')
  await app.open(`${SALE}/bhindex`)
  await addLine(app, '选择商品', async () => {
    await fillGoods(app, 'bh')
    await typeCount(app, 'bh')
  })
  await flipSwitches(app, '批量输入', '自动入库')
  // In batch mode the number of pieces repeats the roll: 2 pieces of 7 become two rolls and a
  // quantity of 14.
  await editLine(app, `${SALE}/bhorderItems`, () => app.top.getByLabel('件数').first().fill('2'))
  await app.tap('更新单价')
  await app.sends('/grocery/productSku/getSkuPrice', () =>
    app.answer('更新所有商品的单价', '更新单价'),
  )
  await app.tap('更多功能')
  await app.top.getByRole('switch', { name: '按转换后单位计价' }).click()
  // The choice applies to this document alone and not to later returns.
  await app.answer('以后的退货单', '仅本单')
  await look(app, 'bh-switches')
  await app.answer('更多功能')

  const body = await save(app, '/grocery/saleRefund')
  expect(body).toMatchObject({ isBatchInput: '1', useMiaConver: '1', isAutoEnterStock: '1' })
  expect(body.items[0]).toMatchObject({
    num: 14,
    refundPieces: 2,
    cloth: [{ count: '7' }, { count: '7' }],
  })
  expect(Number(body.items[0]?.unitPrice)).not.toBe(12.35)
})

test('rolls from stock come from the warehouse of the purchase return', async ({ app }) => {
  await app.login()
  await app.open(`${PURCHASE}/index`)
  // The warehouse is chosen before the goods, because the rolls offered from stock depend on it.
  await app.pick('仓库', '门市仓')
  await addLine(app, '选择商品', async () => {
    await chooseGoods(app, '水洗亚麻', '雾蓝')
    await flipSwitches(app, '调库存')
    await app.tap('调库存')
    await app.top.getByRole('checkbox', { name: /^60米/ }).click()
    await app.tap('确定')
    await app.at(`${PURCHASE}/orderItems`)
    await app.field('单价').fill('20')
  })
  await editLine(app, `${PURCHASE}/orderItems`, async () => {
    // The whole roll of 60 at 20 comes to 1,200.00. Reducing it to 50 in the next step takes part
    // of the roll, so it is saved as split.
    await expect(lineTotals(app)).toContainText('￥1,200.00')
    await app.field('明细').fill('50')
  })
  const { items, warehouseId } = await save(app, '/purchaseRefund')
  expect(items[0]).toMatchObject({
    refundCount: 50,
    cloth: [{ warehouseId, stockCountId: expect.any(String), outCount: 50, isSplit: true }],
  })
})

test('zd: under a flow all actions stand in the bar', async ({ app }) => {
  await app.login('zd')
  await app.control('configure', { username: 'zd', config: { hasApprovalFlows: true } })
  await app.open(`${SALE}/zdindex`)
  await link(app, '关联销售单', '/zdb/saleOrder/list')
  // With an approval flow the save gives status 2, waiting to be submitted, instead of the 1 of a
  // finished return. Submitting is then a direct tap, without the sheet of further actions.
  expect(await save(app, '/zdb/saleRefund')).toMatchObject({ status: 2 })
  await app.expectTitle('销售退货单-待提交')
  await look(app, 'zd-flow')
  await app.tap('提交审批')
  await confirmed(app, '/approvalFlow/start', '是否要进行提交审批该操作')
  await app.expectTitle('销售退货单-审批中')
  await expect(app.text('审核记录')).toBeVisible()
})
