/*
 * Takes dyeing and processing orders from their first line to completion, revocation or deletion,
 * and checks both the figures on screen and the bodies sent to the server. A line is edited on a
 * page of its own: startIssue opens that page from the order, and confirmLine hands the line back
 * and waits for the order page. Every test logs in by itself. In the longest one each step builds
 * on the quantities, prices and freight of the steps before, so a changed number there alters the
 * later expectations too. Some tests set the company's configuration or patch answers to reach the
 * state they need.
 */
import { recordsOf } from './forms/form'
import { expect, test, type App } from './support'
import { lookIn } from './support/inspect'
import {
  chooseGoods,
  flipSwitches,
  lineTotals,
  rollInputs,
  rollValues,
  typeRolls,
} from './support/lines'
import { applyFilterPopup, filterPopup, rows } from './support/lists'
import { takeRolls } from './support/stock'

const AT = '/sub-factory/process'
const SAVE = '/outProcedure/insertOrUpdate'

test.use({ viewport: { width: 360, height: 844 } })

const look = lookIn('outsourcing')

/**
 * Expects the order page on top and leaves the line editor open with a product chosen but no
 * quantity.
 */
async function startIssue(app: App, editor: string, product = '全棉府绸', color = '藏青') {
  await app.tap('选择出库商品')
  await app.at(`${AT}/sub/${editor}`)
  await app.pick('商品类型', '成品')
  await chooseGoods(app, product, color)
}

/**
 * `order` is relative to AT. It may also name a line editor, as when the choice of stock rolls is
 * confirmed.
 */
async function confirmLine(app: App, order: string) {
  await app.tap('确定')
  await app.at(`${AT}/${order}`)
}

/**
 * Matches by part of the text, so a label that occurs in several rows gives several rows.
 */
const figure = (app: App, label: string) =>
  app.top.locator('.figure-row').filter({ hasText: label })

test('a dyeing order goes out, comes back with its freight, and is reopened', async ({ app }) => {
  await app.login()
  await app.open(`${AT}/outProcessList2`)
  await look(app, 'list')
  await app.tap('新增染色单')
  await app.at(`${AT}/outProcess2`)
  await look(app, 'new')
  await app.tap('提交生产')
  await app.expectToast('请填写单项数据！')
  await app.suggest('染厂', '天彩', '绍兴天彩印染厂')

  await startIssue(app, 'orderItems')
  await flipSwitches(app, '纸管')
  await app.field('成本单价').fill('5')
  await app.field('成品颜色').fill('酒红')
  // The switch hides the field only as long as it is empty; with 0.5 in it the field must stay.
  await app.field('纸管（KG）').fill('0.5')
  // The net cloth goes by it, so that it is not hidden from a colleague who never switched it on.
  await flipSwitches(app, '纸管')
  await expect(app.field('纸管（KG）')).toHaveValue('0.5')
  await typeRolls(app, 60, 40)
  await look(app, 'issue')
  // Keeps the finished line and starts the next, which takes over the cost price but not the
  // quantity.
  await app.tap('继续添加')
  await expect(app.field('成本单价')).toHaveValue('5')
  // Typed key by key, so that the field also passes through "12." on its way. A quantity without
  // rolls hides the roll section, and the line is later sent with an empty `cloth`.
  await app.field('数量').pressSequentially('12.5')
  await expect(app.text('布匹明细')).toBeHidden()
  await app.tap('继续添加')
  await expect(app.field('数量')).toHaveValue('')
  await typeRolls(app, 3)
  // The third line ends up without a quantity, so it is not handed back: the body below has J1 and
  // J2 only.
  await rollInputs(app).first().fill('')
  await confirmLine(app, 'outProcess2')
  await expect(app.text('用料入库明细')).toBeHidden()

  expect(await app.sends(SAVE, () => app.tap('提交生产'))).toMatchObject({
    status: 2,
    outProcess: { type: 2 },
    outExitList: [
      { number: 'J1', totalCount: 100, totalPieces: 2, entryProductColor: '酒红' },
      { number: 'J2', totalCount: 12.5, cloth: [] },
    ],
    outEntryList: [],
  })
  await app.expectTitle('染色单-生产中')
  await expect(app.text('运费模块')).toBeVisible()

  // The freight outlives a save that stores no receipt line to hold its share.
  await app.suggest('选择物流', '顺达', '顺达物流')
  await app.field('总运费').fill('30')
  await app.sends(SAVE, () => app.tap('提交生产'))
  const number = await app.field('单号').inputValue()
  await app.back()
  await app.at(`${AT}/outProcessList2`)
  // The order is opened from the list, so what follows shows what was stored, not what the page
  // remembered.
  await app.sends('/outProcedure/getByOutProcessId', () => rows(app, number).click())
  await app.at(`${AT}/outProcess2`)
  await expect(rows(app, '成本单价').first()).toContainText('M1001/全棉府绸-藏青')

  await app.pick('计价方式', '按收货净布')
  await app.pick('付款方式', '现金')
  await rows(app, '回货：').first().locator('h3').click()
  await app.at(`${AT}/sub/orderArtItems`)
  await chooseGoods(app, '全棉府绸', '藏青')
  await app.field('染费单价').fill('2')
  // Two rolls of 50 and 41 make 91. Less 0.5 for each roll, 90 is left as net cloth. Against the
  // 100 that went out, 10 are lost, which is 10%, and at 5 for the cloth plus 2 for the dyeing
  // they cost 70.00.
  await typeRolls(app, 50, 41)
  await expect(app.field('回货净布')).toHaveValue('90')
  await expect(figure(app, '损耗率')).toContainText('10%')
  await expect(figure(app, '损耗金额')).toContainText('70.00')
  await app.field('备注').click()
  await look(app, 'receipt')
  await confirmLine(app, 'outProcess2')
  await expect(app.field('总运费')).toHaveValue('30')
  await expect(figure(app, '运费结算状态')).toContainText('已付')
  // The way of paying alone decides the state of the freight: cash counts as paid, a monthly
  // account as unpaid.
  await app.pick('付款方式', '月结')
  await expect(figure(app, '运费结算状态')).toContainText('未付')
  // Refused, as two issue lines face one receipt line. Deleting the line of 12.5 evens them out.
  await app.tap('生产完成')
  await app.expectToast('入库单项和出库单项数量不匹配！')

  await rows(app, '12.5').getByLabel('删除单项').click()
  await app.answer('是否要删除该单项')
  await expect(rows(app)).toHaveCount(2)
  await app.field('总运费').fill('48')
  await app.tap('染色时间')
  await look(app, 'stored')
  await app.tap('生产完成')
  // The dyeing costs 90 × 2 = 180. The loss of 70 and the freight of 48 make 118. The unit price
  // is cloth 500, dyeing 180 and freight 48, together 728, over the 91 that came back, which gives
  // 8.
  expect(await app.sends(SAVE, () => app.answer('您确定确认保存吗？'))).toMatchObject({
    status: 1,
    entrySumTotalPrice: 180,
    outEntryList: [
      {
        embryoCount: 90,
        freight: '48',
        totalAddLoss: 118,
        jingUnitPrice: 8,
        outExitNumbers: ['J1'],
      },
    ],
    supplierOtherOrder: { supplierName: '顺达物流', payablePrice: '48', payPrice: 0 },
  })
  await app.expectTitle('染色单-已保存')
  await app.confirm('撤销', '/outProcedure/updateStatus', '是否确定撤销？')
  await app.expectTitle('染色单-生产中')

  // An edited issue line carries its receipt line along.
  await rows(app, '成本单价').locator('h3').click()
  await app.at(`${AT}/sub/orderItems`)
  // With 1 for each of the two rolls the net cloth falls to 91 − 2 = 89, and 89 × 2 = 178.
  await app.field('纸管（KG）').fill('1')
  await confirmLine(app, 'outProcess2')
  await expect(figure(app, '总费用')).toContainText('178.00')

  // The freight stays with the order when its only line is replaced.
  await rows(app, '成本单价').getByLabel('删除单项').click()
  await app.answer('是否要删除该单项')
  await startIssue(app, 'orderItems')
  await typeRolls(app, 7)
  await confirmLine(app, 'outProcess2')
  await expect(app.field('总运费')).toHaveValue('48')
  await app.tap('打印/分享')
  await app.at('/pages/tabbar/saleOrder/sub/print')
})

test('material that has left stock is locked until the stock out is revoked', async ({ app }) => {
  await app.login()
  await app.open(`${AT}/outProcess3`)
  // With this switch the save itself takes the rolls out of stock, which is what locks the order
  // afterwards.
  await app.field('提交生产扣库存').click()
  await startIssue(app, 'orderItems3', '水洗亚麻', '雾蓝')
  await flipSwitches(app, '调库存')
  await app.tap('调库存')
  await app.top.getByRole('checkbox', { name: /^60米/ }).click()
  await app.tap('确定')
  await app.at(`${AT}/sub/orderItems3`)
  await expect(app.field('成本单价')).toHaveValue('21')
  await app.field('工艺').fill('磨毛')
  await confirmLine(app, 'outProcess3')
  await expect(rows(app)).toContainText('仓库：门市仓')

  await app.tap('提交生产')
  await app.expectTitle('加工单-修改中')
  await expect(app.text('选择出库商品')).toBeHidden()
  await look(app, 'locked')
  await rows(app, '磨毛').locator('h3').click()
  await app.at(`${AT}/sub/orderItems3`)
  // The line can still be opened to be read, but offers no way to hand back a change.
  await expect(app.text('确定')).toBeHidden()
  await app.back()

  await app.confirm('撤销出库', '/outProcedure/revokeOutStock', '是否确定撤销出库？')
  await expect(app.text('选择出库商品')).toBeVisible()

  // Read before the deletion, while the order is still there; as the newest one it is the last
  // record.
  const orders = await app.records<{ outProcessId: string }>('outProcessingOrders')
  await app.tap('删除')
  expect(await app.sends('/outProcess/delete', () => app.answer(/是否确定删除/))).toEqual({
    id: orders.at(-1)?.outProcessId,
  })
  await app.at('/pages/tabbar/home/index')
})

test('a receipt line converts, adjusts, and forgets the fees of the rolls that it drops', async ({
  app,
}) => {
  await app.login()
  await app.control('configure', { username: 'textile', config: { mustFromStock: 1 } })
  // The page gets an order in production whose first returned roll points to a stock entry. Only
  // the answer is changed, not the stored order.
  await app.page.route('**/outProcedure/getByOutProcessId', async (route) => {
    const json = await (await route.fetch()).json()
    Object.assign(json.data, { status: 2, pricingType: 2 })
    json.data.outEntryList[0].cloth[0].stockCountId = '77'
    await route.fulfill({ json })
  })
  await app.open(`${AT}/outProcessList3`)
  await app.tap('筛选')
  await app.pick('状态', '生产完成')
  await expect(filterPopup(app)).toContainText('加工厂')
  // An exact match, so a filter that was left empty must not be sent at all.
  expect(await app.sends('/outProcess/getDyeProductList', () => applyFilterPopup(app))).toEqual({
    companyId: expect.any(String),
    type: 3,
    pageNo: 1,
    pageSize: 20,
    status: '1',
  })
  await expect(rows(app, '生产中')).toHaveCount(0)
  await rows(app).first().click()
  await rows(app, '回货：').locator('h3').click()
  await app.at(`${AT}/sub/orderArtItems3`)

  await expect(app.text('新增缸号')).toBeVisible()
  // An emptied colour gets its value back once the field is left.
  await app.field('颜色').fill('')
  // The colours drop down over the next rows, so a tap could land on one of them.
  await app.field('杂费').focus()
  await expect(app.field('颜色')).not.toHaveValue('')
  // Another warehouse drops the roll that was tied to stock, so one roll of 94 remains and the
  // figures must follow.
  await app.pick('出货仓库', '门市仓')
  expect(await rollValues(app)).toEqual(['94'])
  await expect(lineTotals(app)).toContainText('数量：94')
  await expect(figure(app, '总费用')).toContainText('235.00')

  await flipSwitches(app, '细码备注', '统+/-', '单位转换')
  await app.field('回货净布').fill('1')
  await app.tap('统+/-')
  await app.top.getByRole('radio', { name: '除' }).click()
  // A division by 0 is refused, and the dialog stays open for another value.
  await app.field('数量：').fill('0')
  await app.answer('计算方式')
  await app.expectToast('请输入正确的统+/-值')
  // Dividing 94 by 2 gives a roll of 47. The net cloth typed as 1 is replaced by 94.
  await app.field('数量：').fill('2')
  await app.answer('计算方式')
  await expect(app.top.getByLabel('入库', { exact: true }).first()).toHaveValue('47')
  await expect(app.field('回货净布')).toHaveValue('94')
  await expect(app.field('净成本')).toHaveValue('39.04')

  await app.tap('单位转换')
  await app.tap('码转米0.9144')
  // 94 × 0.9144 = 85.95 for the line and 47 × 0.9144 = 42.98 for the roll, each rounded to two
  // decimals from its own value.
  await app.answer('码转米0.9144')
  await expect(lineTotals(app)).toContainText('数量：85.95')
  await expect(app.top.getByLabel('入库', { exact: true }).first()).toHaveValue('42.98')
})

// The editors differ on purpose of the expectation: after 20 is retyped as 15, `orderItems` keeps
// 20 as `outCount`, while `orderItems3` lowers it to 15.
for (const [order, editor, outCount] of [
  ['outProcess2', 'orderItems', 20],
  ['outProcess3', 'orderItems3', 15],
] as const) {
  test(`a split roll retyped from 20 to 15 in ${editor} takes ${outCount}`, async ({ app }) => {
    await app.login()
    await app.open(`${AT}/${order}`)
    await startIssue(app, editor, '水洗亚麻', '雾蓝')
    await flipSwitches(app, '调库存')
    await app.tap('调库存')
    // The double click asks for a part of the roll, where a single one would take all 60.
    await app.top.getByRole('checkbox', { name: /^60米/ }).click({ clickCount: 2 })
    await app.field('出库数量').fill('20')
    await confirmLine(app, `sub/${editor}`)
    await rollInputs(app).first().fill('15')
    await confirmLine(app, order)

    const { outExitList } = await app.sends(SAVE, () => app.tap('提交生产'))
    const [roll] = (outExitList as { cloth: { count: string; outCount: string }[] }[])[0]!.cloth
    // Both values travel as strings, so they are compared as numbers.
    expect([Number(roll?.count), Number(roll?.outCount)]).toEqual([15, outCount])
  })
}

test('a roll added from stock counts in the loss and the net cost of what came back', async ({
  app,
}) => {
  await app.login()
  const orders = await recordsOf(app, 'textile', 'dyeingOrders')
  await app.open(`${AT}/outProcess2`, { id: orders[1]?.id ?? '' })
  // A completed order has to be revoked before its lines can be changed.
  await app.confirm('撤销', '/outProcedure/updateStatus', '是否确定撤销？')
  await rows(app, '成本单价').locator('h3').click()
  await app.at(`${AT}/sub/orderItems`)
  await flipSwitches(app, '调库存')
  await takeRolls(app, '调库存', 100)
  await confirmLine(app, 'outProcess2')
  await expect(app.field('总运费')).toHaveValue('')
  // Of the 300 that now went out 190 came back, so the loss is 110 / 300 = 36.67%. The receipt
  // line is recalculated although only the issue line was touched.
  const { outExitList, outEntryList } = await app.sends(SAVE, () => app.tap('提交生产'))
  expect(outExitList).toMatchObject([{ totalCount: 300 }])
  expect(outEntryList).toMatchObject([{ totalCount: 190, loss: 36.67, jingUnitPrice: 27.89 }])
})

test('a typed product is name and number, also where the company keeps them apart', async ({
  app,
}) => {
  await app.login()
  await app.control('configure', { username: 'textile', config: { productNameAndNumberSplit: 1 } })
  await app.open(`${AT}/outProcess2`)
  await app.tap('选择出库商品')
  await app.at(`${AT}/sub/orderItems`)
  await flipSwitches(app, '幅宽')
  await app.field('幅宽').fill('150')
  // The characters &, # and % have a meaning in a URL, so the name would be cut or garbled if it
  // were passed on unescaped.
  await app.field('商品').fill('来料&#%')
  await app.suggest('单位', '米')
  await app.field('数量').pressSequentially('2.5')
  await confirmLine(app, 'outProcess2')
  expect(await app.sends(SAVE, () => app.tap('提交生产'))).toMatchObject({
    outExitList: [{ productName: '来料&#%', totalCount: 2.5, width: '150' }],
  })
})

test('under a flow the title and the buttons follow the approval', async ({ app }) => {
  await app.login('approval')
  const [order] = await recordsOf(app, 'approval', 'dyeingOrders')
  let state = {}
  // Reads `state` at the time of each answer, so the loop only has to set it before it opens the
  // order. Being spread last, it wins over the stored fields.
  await app.page.route('**/outProcedure/getById', async (route) => {
    const json = await (await route.fetch()).json()
    await route.fulfill({ json: { ...json, data: { ...json.data, ...state } } })
  })
  for (const [status, approveStatus, caption, buttons] of [
    [2, 0, '待提交', ['删除', '提交生产', '生产完成']],
    [2, 2, '审批中', ['删除']],
    [2, 3, '审批不通过', ['删除', '提交生产', '生产完成']],
    [1, 1, '审批通过', []],
  ] as const) {
    state = { status, approveStatus }
    await app.open(`${AT}/outProcess2`, { id: order?.id ?? '' })
    await app.expectTitle(`染色单-${caption}`)
    // Looks for all five captions, so that the count also proves the absence of those not listed
    // in the row.
    const offered = app.top.getByRole('button', {
      name: /^(删除|提交生产|生产完成|撤销|提交审批)$/,
    })
    await expect(offered).toHaveCount(buttons.length)
    for (const button of buttons) await expect(app.text(button)).toBeVisible()
    await app.back()
    await app.at('/pages/tabbar/home/index')
  }
})
