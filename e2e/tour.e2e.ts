/** A new user's first days, from the menus alone: one product and one customer, from stock to money. */
import { addLine, editFirstLine } from './forms/documentSteps'
import { expect, test, type App } from './support'
import { decide } from './support/approval'
import { chooseGoods, flipSwitches, lineTotals, rollInputs, typeRolls } from './support/lines'
import { filterBy, press, rows, search } from './support/lists'
import { menu } from './support/menu'
import { takeRolls } from './support/stock'

const PRODUCT = '天丝牛仔'
const CUSTOMER = '宁波远洋服饰'

/** Submits the saved document in front and passes both steps of its flow. */
async function approve(app: App) {
  await app.expectTitle(/待提交/)
  await app.settled()
  await app.confirm('提交审批', '/approvalFlow/start', /提交审批/)
  await app.expectTitle(/审批中/)
  await app.settled()
  // The flow has two steps, so two decisions are taken in turn, each with its own comment. The
  // title is checked for 审批通过 after both.
  for (const comment of ['主管已核', '同意']) await decide(app, '同意', comment)
  await app.expectTitle(/审批通过/)
}

/** In stock, rolls, gone out, come in. */
async function expectStock(app: App, ...figures: string[]) {
  await menu(app, '库存总览')
  const card = app.top.locator('.stock-card').filter({ hasText: PRODUCT })
  // The figures become one pattern: '160米', '3', '0米', '160米' must follow the caption 总入库数 in that
  // order with nothing but white space between them. Swapping two arguments therefore fails even
  // when the numbers themselves are right.
  await expect(card).toContainText(new RegExp(`总入库数\\s*${figures.join('\\s*')}`))
}

/**
 * Both tests start here, and can add the same product number because each has its own copy of the
 * demo data. The price of 28.5 set on the colour is what later sales lines are expected to show
 * without typing it.
 */
async function addProductAndCustomer(app: App) {
  await menu(app, '商品管理')
  await app.tap('新增')
  await app.at('/sub-product/pages/productDetail')
  await app.top.getByPlaceholder('请输入商品编号').fill('N5001')
  await app.top.getByPlaceholder('请输入商品名称').fill(PRODUCT)
  await app.field('颜色').click()
  await app.at('/sub-product/pages/colorManage')
  await app.tap('藏青')
  await app.tap('确定（1）')
  await app.tap('颜色：藏青')
  await app.expectTitle('商品项')
  await app.field('单价').fill('28.5')
  // This 保存 leads from the colour's item back to the product's details; the next one sends the
  // whole product to the server.
  await app.tap('保存')
  await app.expectTitle('详情')
  await app.sends('/product/add', () => app.tap('保存'))
  await app.back()
  await app.at('/sub-product/pages/productManage')
  await expect(rows(app, PRODUCT)).toBeVisible()

  await menu(app, '客户管理')
  await app.tap('新增客户')
  await app.field('客户名').fill(CUSTOMER)
  await app.sends('/customer/add', () => app.tap('保存'))
  await app.back()
  await app.at('/sub-customer/customerList')
  await expect(rows(app, CUSTOMER)).toBeVisible()
}

test('a product is stocked, sold, approved, printed, paid for and accounted', async ({ app }) => {
  // Triples the time allowed, since the steps form one long chain in which each needs the
  // documents and stock left by those before it.
  test.slow()
  // This user's documents go through an approval flow, which is why each one below is passed to
  // approve after saving.
  await app.login('approval')

  await test.step('add a product and a customer', () => addProductAndCustomer(app))

  await test.step('book three rolls in', async () => {
    await menu(app, '入库记录')
    await app.tap('新增入库单')
    await app.suggest('供应商', '南通华棉纺织')
    await app.tap('添加单项')
    await app.at('/sub-stockenter/pages/stockEnterOrderItems')
    await chooseGoods(app, PRODUCT, '藏青')
    await app.field('单价').fill('19')
    await typeRolls(app, 50.5, 48, 61.5)
    // 50.5 + 48 + 61.5 = 160 metres in three rolls, and 160 × 19 = 3,040.00.
    await expect(lineTotals(app)).toContainText(/数量：160米.*匹数：3匹.*3,040.00/)
    await app.tap('确定')
    await app.at('/sub-stockenter/pages/stockEnter')
    await app.tap('保存')
    await approve(app)
    await expectStock(app, '160米', '3', '0米', '160米')
  })

  await test.step('sell two of them, approve and print', async () => {
    // The stock overview was opened from the function centre, so one step back returns there.
    await app.back()
    await app.at('/pages/tabbar/func/index')
    await app.tap('开单')
    await app.at('/pages/tabbar/saleOrder/index')
    await app.suggest('客户', CUSTOMER)
    await app.tap('选择商品')
    await app.at('/pages/tabbar/saleOrder/sub/orderItems')
    await chooseGoods(app, PRODUCT, '藏青')
    // The switch has to be on before the editor's own 调库存 is tapped to reach the rolls. The taps
    // after it do the work of takeRolls, with a picture taken while both rolls are still ticked.
    await flipSwitches(app, '调库存')
    await app.tap('调库存')
    await app.top.getByRole('checkbox', { name: /^50.5米/ }).click()
    await app.top.getByRole('checkbox', { name: /^48米/ }).click()
    await app.shot('tour-rolls')
    await app.tap('确定')
    await app.at('/pages/tabbar/saleOrder/sub/orderItems')
    // Nobody typed this price: it comes from the product. The line then totals 50.5 + 48 = 98.5
    // metres, and 98.5 × 28.5 = 2,807.25.
    await expect(app.field('单价')).toHaveValue('28.5')
    await expect(lineTotals(app)).toContainText(/米数：98.5.*匹数：2匹.*2,807.25/)
    await app.shot('tour-line')
    await app.tap('确定')
    await app.at('/pages/tabbar/saleOrder/index')
    await app.tap('保存')
    await app.answer('您确定确认保存吗？')
    await approve(app)
    await app.shot('tour-order')

    await app.tap('打印/分享')
    await expect(app.top.getByRole('img', { name: '票据预览' })).toBeVisible()
    await app.shot('tour-print')
    await app.tap('云打印')
    await app.sends('/cloudPrint/order', () => app.choose('前台针式打印机'))
    // 160 − 98.5 leaves 61.5 metres in one roll. The last figure stays at 160 because a sale
    // raises what has gone out and does not lower what has come in.
    await expectStock(app, '61.5米', '1', '98.5米', '160米')
  })

  await test.step('take a part of the money', async () => {
    await menu(app, '收款记录')
    await app.tap('新增收款')
    await app.at('/sub-finance/financedetail')
    await app.field('收款金额').fill('2000')
    await app.suggest('客户', CUSTOMER)
    await expect(rows(app)).toContainText('2,807.25')
    // 2000 is less than the 2,807.25 still open on the only order, so the whole amount is set
    // against it without typing.
    await expect(rows(app).getByLabel('本次核销：')).toHaveValue(/^2000/)
    await app.tap('保存')
    await approve(app)
    // 2,807.25 − 2,000 = 807.25, the same debt the statement must show in the next step.
    await expect(app.top).toContainText(/客户欠款\s*￥\s*807.25/)
  })

  await test.step('read the statement', async () => {
    await menu(app, '应收款')
    await expect(rows(app, CUSTOMER)).toContainText('累计欠款：￥807.25')
    await app.tap(CUSTOMER)
    await app.at('/sub-finance/customerAccount')
    await expect(rows(app, '销售单')).toContainText('￥2,807.25')
    await expect(rows(app, '收款单')).toContainText('￥2,000.00')
    await expect(app.top.getByRole('region', { name: '合计' })).toContainText('累计欠款：￥807.25')
    await app.shot('tour-statement')
  })
})

/**
 * Unlike app.confirm, this takes no request path: the new title is what shows that the action went
 * through.
 */
async function confirm(app: App, button: string, question: string | RegExp, title: RegExp) {
  await app.tap(button)
  await app.answer(question)
  await app.expectTitle(title)
  await app.settled()
}

/**
 * Serves both the purchase and the return. The first answer makes the stock entry and the second
 * opens it, so the caller ends on that page and not on its own document.
 */
async function bookIn(app: App) {
  await app.more('转入库')
  await app.answer('您是否要转入库？')
  await app.answer('是否前往查看入库单？')
  await app.at('/sub-stockenter/pages/stockEnter')
}

test('cloth is bought, moved, counted, sold and partly returned, at a profit', async ({ app }) => {
  // Sets 400 seconds for the whole chain. Its steps share one stock, so changing a length or price
  // early on shifts the figures in most later checks.
  test.setTimeout(400_000)
  await app.login()
  await test.step('add a product and a customer', () => addProductAndCustomer(app))

  await test.step('buy four rolls and receive them', async () => {
    await menu(app, '采购开单')
    await app.suggest('供应商', '南通华棉纺织')
    await addLine(app, '选择商品', async () => {
      await chooseGoods(app, PRODUCT, '藏青')
      await app.field('单价').fill('19')
      // The lengths are chosen for later steps: 40 goes to the shop, 50 and 48 are sold, and 62
      // stays. Together they make 200 metres, costing 200 × 19 = 3,800.
      await typeRolls(app, 50, 48, 62, 40)
    })
    await confirm(app, '保存', '您确定确认保存吗？', /已保存/)
    await bookIn(app)
    await expectStock(app, '200米', '4', '0米', '200米')
  })

  await test.step('transfer one to the shop', async () => {
    await menu(app, '调拨记录')
    await app.tap('新增')
    await app.pick('调入仓库', '门市仓')
    await addLine(app, '添加单项', async () => {
      await chooseGoods(app, PRODUCT, '藏青')
      await app.field('预计调拨数量').fill('40')
    })
    await app.tap('保存')
    await app.expectTitle('调拨单-待配货')
    // The line so far holds only a planned 40 metres; the actual roll is attached here, before
    // picking is completed.
    await editFirstLine(app, () => takeRolls(app, '选择库存', 40))
    await confirm(app, '配货完成', '是否确定配货完成？', /待入库/)
    await confirm(app, '确认入库', '是否确定入库完成？', /已调入/)
  })

  await test.step('count it there, a metre short', async () => {
    await menu(app, '库存盘点')
    await filterBy(app, '总仓', '门市仓')
    await search(app, PRODUCT)
    await app.settled()
    // With the list narrowed to the shop and this product, the length is enough to find the
    // transferred roll.
    await press(app, '40米', '盘点')
    await app.pick('结束时间')
    await editFirstLine(app, () => typeRolls(app, 39))
    await app.sends('/inventory/check', () => app.tap('保存'))
    await confirm(app, '盘点完成', '是否确定盘点完成？', /盘点单-盘点完成/)
    // A transfer counts both ways: 200 + 40 = 240 has come in, and 40 moved plus the missing metre
    // makes 41 gone out. 240 − 41 = 199, still in four rolls.
    await expectStock(app, '199米', '4', '41米', '240米')
  })

  await test.step('take an order for two rolls', async () => {
    await menu(app, '销售报单')
    await app.tap('新增')
    await app.suggest('客户', CUSTOMER)
    await addLine(app, '添加订单项', async () => {
      await chooseGoods(app, PRODUCT, '藏青')
      // The order names no rolls yet, but 98 metres in 2 rolls must match the 50 and 48 picked for
      // it later.
      await app.field('数量').fill('98')
      await app.field('匹数').fill('2')
      await expect(app.field('单价')).toHaveValue('28.5')
    })
    await confirm(app, '保存', '您确定确认保存吗？', /已保存/)
    await app.tap('转配货单')
    await app.top.getByRole('checkbox').first().click()
    await app.field('转配货数量').fill('98')
    await app.field('转配货匹数').fill('2')
    await app.sends('/saleDeclaration/toSaleDistributionInBatches', () => app.tap('确定'))
    await app.expectTitle(/已保存/)
  })

  await test.step('pick and ship them, and make out the sales order', async () => {
    await menu(app, '配货明细')
    await rows(app, CUSTOMER).click()
    await app.at('/sub-stockenter/pages/distributionItemDetail')
    await flipSwitches(app, '调库存')
    await takeRolls(app, '调库存', 50, 48)
    await app.sends('/saleDistributionItem/distribution', () => app.tap('确定'))

    await menu(app, '发货列表')
    await press(app, CUSTOMER, '发货完成')
    await app.tap('确定')
    await expect(rows(app, CUSTOMER)).toContainText('已发货')

    await menu(app, '配货记录')
    await press(app, CUSTOMER, '转销售')
    await app.sends('/saleDistribution/toSaleOrder', () => app.answer('是否立即转销售单？'))
    await menu(app, '销售记录')
    await rows(app, CUSTOMER).getByText('商品：').click()
    await app.at('/pages/tabbar/saleOrder/index')
    await expect(app.text('大货')).toBeVisible()
    await confirm(app, '保存', '您确定确认保存吗？', /已保存/)
    await expect(app.top).toContainText('2,793.00')
    // The sale adds 98 to the 41 gone out, giving 139, and 240 − 139 leaves 101 metres: the rolls
    // of 62 and 39.
    await expectStock(app, '101米', '2', '139米', '240米')
  })

  await test.step('take one roll back', async () => {
    await menu(app, '销售退货记录')
    await app.tap('新增退货单')
    await app.field('关联销售单').click()
    await expect(app.top).toHaveAttribute('data-path', /associatedsalesorder$/)
    await rows(app, CUSTOMER).click()
    await app.at('/sub-refundorder/pages/index')
    // The return starts with both sold rolls. Emptying the first, of 50 metres, leaves only the 48
    // to be taken back.
    await editFirstLine(app, () => rollInputs(app).first().fill(''))
    await confirm(app, '保存', /您确定确认(退货|保存)吗/, /已保存/)
    await bookIn(app)
    // The returned 48 metres count as coming in: 240 + 48 = 288, while 139 gone out stays as it
    // was. 288 − 139 = 149.
    await expectStock(app, '149米', '3', '139米', '288米')
  })

  await test.step('pay the supplier and collect the rest', async () => {
    await menu(app, '采购记录')
    await expect(rows(app, PRODUCT)).toContainText('(未付¥3,800.00)')
    await press(app, PRODUCT, '付款')
    await app.tap('一键结清')
    await app.tap('保存')
    await expect(rows(app, PRODUCT)).not.toContainText('未付')

    await menu(app, '应收款')
    // The sale of 2,793.00 less the return of 48 × 28.5 = 1,368.00 leaves 1,425.00.
    await expect(rows(app, CUSTOMER)).toContainText('累计欠款：￥1,425.00')
    await press(app, CUSTOMER, '收款')
    await app.at('/sub-finance/financedetail')
    await app.field('收款金额').fill('1425')
    await app.tap('保存')
    await app.expectTitle('收款单-已确认')
    await menu(app, '销售记录')
    await expect(rows(app, CUSTOMER)).toContainText('2,793.00')
    // Nothing is left open on the sale although only 1,425 was paid, because the return covers the
    // other 1,368.
    await expect(rows(app, CUSTOMER)).not.toContainText('未收')
  })

  await test.step('read the profit and the value of what is left', async () => {
    await menu(app, '利润报表')
    await app.tap('客户利润')
    // The customer has one row for the sale and one for the return, so the amount tells them
    // apart.
    const profitOn = (amount: string) => rows(app, CUSTOMER).filter({ hasText: amount })
    // Cost is taken at the purchase price: 98 × 19 = 1,862, and 2,793 − 1,862 = 931. The return
    // mirrors it with 48 × 19 = 912 and a loss of 456.
    await expect(profitOn('2,793.00')).toContainText('总成本：￥1,862.00总利润：￥931.00')
    await expect(profitOn('-1,368.00')).toContainText('总成本：￥-912.00总利润：￥-456.00')
    await app.shot('tour-profit')
    await menu(app, '库存列表')
    // The rolls of 62, 39 and 48 are left, and 149 × 19 = 2,831.
    await expect(app.top).toContainText(/149米\/3匹\s*库存价值\s*￥2,831.00/)
  })
})
