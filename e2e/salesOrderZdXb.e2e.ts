/*
 * Drives sales orders through the zd and xb editions on a phone-sized page, checking both what the
 * screen shows and what a save sends. The helpers carry one order along: newOrder logs in and
 * opens the order page, openEditor and confirmLine go to the line editor and back, save returns
 * the request body, and reopen makes the stored order editable again. They share no variables, but
 * each leaves the app on the page where the next one starts, so their order matters. Profiles and
 * configurations are set before newOrder logs in.
 */
import type { ZdSaleOrder } from '@/api/types/sales'
import { expect, test, type App, type DemoUser } from './support'
import { inspect } from './support/inspect'
import { chooseGoods, flipSwitches, lineCards, lineTotals, pickAxis } from './support/lines'

/**
 * The two questions differ in wording, so save has to know the edition to answer the right one.
 * The keys also serve as the user names for the login.
 */
const pages = {
  zd: {
    order: '/pages/tabbar/saleOrder/zdindex',
    editor: '/pages/tabbar/saleOrder/sub/zdorderItems',
    question: '您确认销售吗？确认后，本单金额将入账；',
  },
  xb: {
    order: '/pages/tabbar/saleOrder/xbindex',
    editor: '/pages/tabbar/saleOrder/sub/xborderItems',
    question: '您确定确认销售吗？确认后，本单金额将入账；',
  },
}
type Edition = keyof typeof pages

test.use({ viewport: { width: 360, height: 780 } })

const storedOrders = (app: App, username: DemoUser) =>
  app.records<ZdSaleOrder>('saleOrders', username)

/**
 * The app is left to settle between typing the name and leaving the field, so that whatever the
 * typing set off has finished before the blur.
 */
async function newOrder(app: App, edition: Edition, customer = '散客老周') {
  await app.login(edition)
  await app.tap('开单')
  await app.at(pages[edition].order)
  await app.field('客户').fill(customer)
  await app.settled()
  await app.field('客户').blur()
}

/**
 * Without a card a new line is started; with one, the heading of that card is clicked. Cards count
 * from 0, which is why the test is for undefined: a plain truth test would take card 0 for a new
 * line.
 */
async function openEditor(app: App, edition: Edition, card?: number) {
  await (card === undefined ? app.tap('选择商品') : lineCards(app).nth(card).locator('h3').click())
  await app.at(pages[edition].editor)
}

/**
 * The editor is inspected first because confirming closes it. Arriving at the order page is the
 * proof that the line was accepted, so a refused line is tested with a bare tap on 确定 instead.
 */
async function confirmLine(app: App, edition: Edition) {
  await inspect(app, 'editor')
  await app.tap('确定')
  await app.at(pages[edition].order)
}

/**
 * The write goes out only once the question is answered, so the answer is given inside sends,
 * which hands back the body of that request. The cast checks nothing at run time; the callers
 * compare the fields they rely on.
 */
async function save(app: App, edition: Edition) {
  await app.tap('保存')
  const body = await app.sends('/zdb/saleOrder/insertOrUpdate', () =>
    app.answer(pages[edition].question),
  )
  await app.expectTitle('销售单-已保存')
  await inspect(app, 'order')
  return body as ZdSaleOrder
}

async function reopen(app: App) {
  await app.confirm('修改', '/zdb/saleOrder/revoke', '是否确定修改？')
  await expect(app.text('保存')).toBeVisible()
}

test('zd: an order at the last price of its customer, saved and reopened', async ({ app }) => {
  // Product, price and customer all come from the first stored order, so the price expected below
  // is the one this customer last had. If no customer matches its id, undefined is passed on and
  // newOrder falls back to its default name.
  const [earlier] = await storedOrders(app, 'zd')
  const { productName = '', colorName, specName, unitPrice } = earlier?.items?.[0] ?? {}
  const customers = await app.records<{ id: string; name: string }>('customers', 'zd')
  await newOrder(app, 'zd', customers.find(({ id }) => id === earlier?.customerId)?.name)
  await openEditor(app, 'zd')
  await app.tap('确定')
  await app.expectToast('请输入正确商品名称')

  await flipSwitches(app, '可用库存', '单位转换')
  await chooseGoods(app, productName, colorName, specName)
  // One SKU lookup is allowed for the whole choice of goods. Matching an array also fixes its
  // length, so the price history is asked for once too, for this customer and with a page of one
  // record.
  expect(app.sentTo('/zdb/product/getSku')).toHaveLength(1)
  expect(app.sentTo('/zdb/saleOrder/skuHistoryPrice')).toMatchObject([
    { pageSize: 1, customerId: earlier?.customerId, clothType: 1 },
  ])
  await expect(app.text('历史价')).toBeVisible()
  await expect(app.field('可用库存')).toHaveValue(/米/)
  await app.field('数量').fill('200')
  // The price was never typed: it has to be filled in from the history and to survive the entry of
  // the quantity.
  await expect(app.field('单价')).toHaveValue(String(unitPrice))
  await app.field('副单位：').fill('2')
  await app.shot('zd-line')

  // Going on to another line keeps the product but empties the spec, and the second line is saved
  // with an empty specName.
  await app.tap('继续添加')
  await expect(app.field('规格')).toHaveValue('')
  await app.field('数量').fill('12')
  // Until a conversion is chosen, the main unit simply follows the quantity. With the factor, 12 ×
  // 0.9144 = 10.9728, which is saved as 10.97 metres.
  await expect(app.field('主单位：')).toHaveValue('12')
  await app.tap('单位转换')
  await app.tap('码转米0.9144')
  await app.answer('系数')
  await expect(app.text('系数：')).toBeHidden()
  await confirmLine(app, 'zd')
  await lineCards(app).first().getByText('明细').click()
  await expect(app.text('主数量：200米； 副数量：2卷')).toBeVisible()
  await app.shot('zd-order')

  const body = await save(app, 'zd')
  // The total adds the quantities as booked, 200 + 12 = 212, and not the converted 10.97 metres of
  // the second line.
  expect(body).toMatchObject({ status: 1, totalCount: 212, totalPieces: null, auxiliaryCount: 0 })
  expect(body.items).toMatchObject([
    { totalPrice: '260.00', cloth: { num: '200', otherUnitNum: '2' } },
    { specName: '', cloth: { unitName: '米', num: 10.97 } },
  ])
  expect(body).not.toHaveProperty('styleType')
  expect(body.items?.[0]).not.toHaveProperty('productPrice')

  // The back key leaves the question open while its write is on the way.
  await app.page.route('**/zdb/saleOrder/revoke', async (route) => {
    await app.page.goBack()
    // The pause gives a dialog that is wrongly closing the time to vanish; without it the next
    // check could pass on one that is about to go.
    await app.page.waitForTimeout(500)
    await expect(app.text('是否确定修改？')).toBeVisible()
    await route.continue()
  })
  await reopen(app)
  await app.expectTitle('销售单 - 修改中')
})

test('zd: processing figures survive the opening of their line', async ({ app }) => {
  await app.control('configure', { username: 'zd', profile: { industry: 4 } })
  await newOrder(app, 'zd')
  await openEditor(app, 'zd')
  await flipSwitches(app, '代加工')
  await expect(app.text('规格')).toBeHidden()
  await app.field('商品').fill('来料织带')
  await app.field('单位').fill('捆')
  // The weight is 10 × 0.25 = 2.5, which is saved as 3. Processing then costs 3 × 2 = 6.00, and
  // the line comes to 10 × 3 + 6 = 36.00.
  const figures = { 数量: '10', 单价: '3', 单重: '0.25', 加工单价: '2' }
  for (const [label, text] of Object.entries(figures)) await app.field(label).fill(text)
  await expect(lineTotals(app)).toContainText('36.00')
  await app.shot('zd-processing')
  await confirmLine(app, 'zd')
  expect(await save(app, 'zd')).toMatchObject({
    showModel: 1,
    items: [{ unitWeightCount: 3, processPrice: '6.00', cloth: { unitName: '捆', num: '10' } }],
  })

  await reopen(app)
  // With this local entry removed, the processing fields have to come back because the line itself
  // holds such figures, not because the browser remembers a switch.
  await app.page.evaluate(() => localStorage.removeItem('xsd_zdorderItems_djg'))
  await openEditor(app, 'zd', 0)
  await expect(app.field('单重')).toHaveValue('0.25')
  await expect(lineTotals(app)).toContainText('36.00')
})

test('zd: cut goods by the auxiliary quantity, from a chosen warehouse', async ({ app }) => {
  await app.control('configure', { username: 'zd', profile: { industry: 8 } })
  // The second warehouse is taken, so a form that merely kept the first one would not pass.
  const [, warehouse] = await app.records<{ id: string; name: string }>('warehouses', 'zd')
  await newOrder(app, 'zd')
  await openEditor(app, 'zd')
  await flipSwitches(app, '辅助数量', '下单数量', '成本单价', '仓库', '下单类型')
  await chooseGoods(app, '尼龙平纹带', undefined, '20mm')
  await app.suggest('材质', '藏青')
  await app.suggest('单位', '卷')
  await app.field('数量').fill('3')
  await app.tap('剪版')
  await app.settled()
  // What was booked in rolls stays.
  await expect(app.field('副单位：')).toHaveValue('3')
  // The auxiliary quantity is a factor: 10 × 3 × 4 = 120.00 is the amount and 10 × 2 × 4 = 80 the
  // cost, which leaves a profit of 40.00. The 12 under 下单数量 is saved as placeCount and does not
  // enter the amount.
  await app.field('数量').fill('10')
  await app.field('单价').fill('3')
  await app.field('辅助数量').fill('4')
  await app.field('下单数量').fill('12')
  await app.field('成本单价').fill('2')
  await app.pick('仓库', warehouse!.name)
  await expect(lineTotals(app)).toContainText('120.00')
  await expect(lineTotals(app)).toContainText('40.00')
  await app.shot('zd-optional')
  // As in goods booked in rolls, whose metres are not known yet.
  await app.field('主单位：').fill('0')
  await expect(lineTotals(app)).not.toContainText('利润')
  // It still multiplies the amount.
  await flipSwitches(app, '辅助数量')
  // The field is switched off but holds a value, so it stays on show; otherwise a factor nobody
  // can see would change the amount.
  await expect(app.field('辅助数量')).toHaveValue('4')
  await confirmLine(app, 'zd')
  expect((await save(app, 'zd')).items).toMatchObject([
    {
      clothType: 2,
      warehouseId: warehouse!.id,
      auxiliaryCount: '4',
      placeCount: '12',
      totalPrice: '120.00',
    },
  ])

  await openEditor(app, 'zd', 0)
  await expect(app.field('辅助数量')).toHaveValue('4')
  // The order has not stored the cost, so the profit is unknown.
  await expect(lineTotals(app)).toHaveText(/^合计\s*数量：10米\s*金额：￥120\.00$/)
})

for (const edition of ['zd', 'xb'] as const) {
  test(`${edition}: a void order is not saved; a typed customer is read back`, async ({ app }) => {
    await app.login(edition)
    const orders = await storedOrders(app, edition)
    // If no order has the wanted status, an empty id is opened and the title check below fails,
    // rather than the test passing on nothing.
    await app.open(pages[edition].order, {
      id: orders.find(({ status }) => status === 3)?.id ?? '',
    })
    await app.expectTitle('销售单-已作废')
    await expect(app.text('保存')).toBeHidden()
    await app.back()

    await app.open(pages[edition].order, {
      id: orders.find(({ status }) => status === 2)?.id ?? '',
    })
    await app.field('客户').fill('散客老周')
    const { id = '' } = await save(app, edition)
    await app.back()
    await app.open(pages[edition].order, { id })
    await reopen(app)
    // The second save changes nothing, so the name has to come from the stored order. A typed name
    // that belongs to no customer record is sent without a customerId.
    const body = await save(app, edition)
    expect([body.customerName, body.customerId]).toEqual(['散客老周', undefined])
  })
}

test('xb: a grid is saved cell by cell and comes back as a card per spec', async ({ app }) => {
  await newOrder(app, 'xb')
  await openEditor(app, 'xb')
  // Specs belong to a product, so the picker refuses to open before goods are chosen.
  await app.tap('选择规格')
  await app.expectToast('请选择商品！')
  await chooseGoods(app, '万向轮拉杆箱')
  await pickAxis(app, '选择规格', '20寸', '24寸')
  await pickAxis(app, '选择颜色', '雾蓝', '银灰', '黑色')
  await app.tap('确定')
  await app.expectToast('请输入数量')
  await app.field('单价').fill('200')
  await app.tap('应用到所有规格中')
  await app.answer('是否确定应用到所有规格中？')
  // Two specs by three colours at 5 each would make 30. Emptying black takes it out under both
  // specs, leaving four cells: 20 pieces, and at 200 each a total of 4000.
  await app.field('统一数量:').fill('5')
  await app.field('黑色').fill('')
  await expect(app.top.getByRole('status', { name: '总计' })).toContainText('总数量：20个')
  await app.shot('xb-line')
  await confirmLine(app, 'xb')

  const body = await save(app, 'xb')
  expect(body).toMatchObject({ styleType: 3, specColorModel: 0, totalPieces: '', totalPrice: 4000 })
  // Each filled cell is an item of its own in the request, although the page groups them into one
  // card per spec; four different pairs show that no cell was sent in place of another.
  expect(new Set(body.items?.map((cell) => `${cell.specId}/${cell.colorId}`)).size).toBe(4)
  await expect(lineCards(app)).toHaveText([/20寸.*数量：10个/, /24寸.*数量：10个/])
  await lineCards(app).first().getByText('明细').click()
  await expect(app.text('雾蓝(5)、银灰(5)')).toBeVisible()
  await app.shot('xb-order')

  // The first lead is left without a quantity: the line of the next takes the edited one's place.
  await reopen(app)
  await app.expectTitle('销售单 - 修改中')
  // This opens the 20寸 card. Setting its uniform quantity to 0 empties it without deleting it, and
  // the two other specs are then added in the same editor.
  await openEditor(app, 'xb', 0)
  await app.field('统一数量:').fill('0')
  await pickAxis(app, '选择规格', '24寸', '28寸')
  for (const [spec, count] of [
    ['24寸', '1'],
    ['28寸', '2'],
  ] as const) {
    await app.tap(spec)
    // Colours are picked anew under each spec, so the spec has to be tapped first to make it the
    // current one.
    await pickAxis(app, '选择颜色', '黑色')
    await app.field('黑色').fill(count)
  }
  await confirmLine(app, 'xb')
  // The new 24寸 line stands first, where 20寸 was, and 28寸 goes to the end. The older 24寸 line
  // keeps its 10 pieces: equal specs are not merged.
  await expect(lineCards(app)).toHaveText([
    /24寸.*数量：1个/,
    /24寸.*数量：10个/,
    /28寸.*数量：2个/,
  ])

  await openEditor(app, 'xb', 1)
  await app.tap('删除')
  await app.answer('是否确定删除单项？')
  await app.at(pages.xb.order)
  await expect(lineCards(app)).toHaveCount(2)
})

test('xb: colour first empties the lines, and stays the mode of the stored order', async ({
  app,
}) => {
  await app.login('xb')
  const { id = '' } = (await storedOrders(app, 'xb')).find(({ status }) => status === 2) ?? {}
  await app.open(pages.xb.order, { id })
  await flipSwitches(app, '先选颜色')
  await expect(lineCards(app)).toHaveCount(0)
  await openEditor(app, 'xb')
  await chooseGoods(app, '商务双肩包')
  await pickAxis(app, '选择颜色', '藏青')
  await pickAxis(app, '选择规格', '中号', '大号')
  await app.field('统一数量:').fill('3')
  await confirmLine(app, 'xb')
  // Two sizes at 3 each make 6. The mode is saved as 1 here, against 0 for the grid that starts
  // from the spec, and after reopening it decides that the one card is headed by the colour.
  expect(await save(app, 'xb')).toMatchObject({ specColorModel: 1, totalCount: 6 })

  await app.back()
  await app.open(pages.xb.order, { id })
  await expect(lineCards(app)).toHaveText([/藏青.*数量：6个/])
})

test('xb: in the general mode a line drops its SKU with its colour', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { specColorModel: -1 } })
  await newOrder(app, 'xb')
  await openEditor(app, 'xb')
  await flipSwitches(app, '成本单价', '仓库')
  await chooseGoods(app, '万向轮拉杆箱', '雾蓝', '20寸')
  // Typing over the picked colour leaves a combination that the chosen SKU no longer describes,
  // hence the empty skuId in the saved line, while the typed colour name is kept.
  await app.field('颜色').fill('香槟金')
  await app.field('数量').fill('4')
  await app.field('单价').fill('210')
  await app.field('成本单价').fill('150')
  // The profit is 4 × (210 − 150) = 240.00; the amount saved below is 4 × 210 = 840.
  await expect(lineTotals(app)).toContainText('240.00')
  const [, warehouse] = await app.records<{ id: string; name: string }>('warehouses', 'xb')
  await app.pick('仓库', warehouse!.name)
  await app.shot('xb-general')
  await confirmLine(app, 'xb')
  await expect(app.text('20寸 / 香槟金')).toBeVisible()
  expect(await save(app, 'xb')).toMatchObject({
    specColorModel: -1,
    items: [
      {
        skuId: '',
        colorName: '香槟金',
        totalPrice: 840,
        cloth: { num: '4' },
        warehouseId: warehouse!.id,
      },
    ],
  })
  await openEditor(app, 'xb', 0)
  // The pattern is anchored at both ends, so a profit shown after the 840.00 would fail it: the
  // cost price does not come back with the stored line.
  await expect(lineTotals(app)).toHaveText(/^合计\s*数量：4个\s*金额：￥840\.00$/)
})

test('zd: whole prices, one product name, and parameters on every line', async ({ app }) => {
  const config = { unitPriceAccuracy: 0, productNameAndNumberSplit: 1 }
  await app.control('configure', { username: 'zd', config })
  await app.page.route('**/customParam/list*', (route) =>
    route.fulfill({ json: { code: 0, data: [{ id: 1, name: '唛头' }] } }),
  )
  await newOrder(app, 'zd')
  await openEditor(app, 'zd')
  await flipSwitches(app, '其他参数')
  await app.field('商品').fill('来料织带')
  await app.field('单位').fill('捆')
  // The keys are sent one by one because the limit on decimals works while typing. With an
  // accuracy of 0, 12.5 has to end as 12, neither rounded to 13 nor run together as 125.
  await app.field('单价').pressSequentially('12.5')
  await app.field('唛头').fill('A1')
  await app.tap('继续添加')
  // The next line keeps product, unit and price but starts with an empty parameter, so a value
  // cannot slip from one line to the next unnoticed.
  await expect(app.field('唛头')).toHaveValue('')
  await app.field('唛头').fill('B2')
  await confirmLine(app, 'zd')
  expect((await save(app, 'zd')).items).toMatchObject(
    ['A1', 'B2'].map((value) => ({
      productName: '来料织带',
      unitPrice: 12,
      customParamsObj: [{ value }],
    })),
  )
})

test('zd: a parameter that was unticked stays hidden', async ({ app }) => {
  await app.page.route('**/customParam/list*', (route) =>
    route.fulfill({ json: { code: 0, data: [{ id: 1, name: '唛头' }] } }),
  )
  await newOrder(app, 'zd')
  await openEditor(app, 'zd')
  await flipSwitches(app, '其他参数')
  await expect(app.field('唛头')).toBeVisible()
  await app.field('其他参数设置').click()
  await app.top.getByRole('checkbox', { name: '唛头' }).click()
  await app.answer('其他参数设置')
  await expect(app.field('唛头')).toBeHidden()

  // The editor is left without confirming a line, so the choice of parameters has to be remembered
  // apart from the order.
  await app.back()
  await openEditor(app, 'zd')
  await expect(app.field('其他参数设置')).toBeVisible()
  // A hidden check passes at once while the parameters are still loading, so it must wait until
  // the app has settled.
  await app.settled()
  await expect(app.field('唛头')).toBeHidden()
})
