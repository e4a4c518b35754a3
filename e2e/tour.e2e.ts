/** A new user's first day, from the menus alone: one product and one customer, from stock to money. */
import { expect, test, type App } from './support'
import { chooseGoods, flipSwitches, lineTotals, typeRolls } from './support/lines'
import { rows } from './support/lists'
import { menu } from './support/menu'

const PRODUCT = '天丝牛仔'
const CUSTOMER = '宁波远洋服饰'

/** Submits the saved document in front and passes both steps of its flow. */
async function approve(app: App) {
  await app.expectTitle(/待提交/)
  await app.settled()
  await app.confirm('提交审批', '/approvalFlow/start', /提交审批/)
  await app.expectTitle(/审批中/)
  for (const comment of ['主管已核', '同意']) {
    await app.settled()
    await app.tap('审批')
    await app.field('审批意见').fill(comment)
    await app.sends('/flow/task/complete', () => app.answer('审核', '同意'))
    await expect(app.text('审核')).toBeHidden()
  }
  await app.expectTitle(/审批通过/)
}

/** In stock, rolls, gone out, come in. */
async function expectStock(app: App, ...figures: string[]) {
  await menu(app, '库存总览')
  const card = app.top.locator('.stock-card').filter({ hasText: PRODUCT })
  await expect(card).toContainText(new RegExp(`总入库数\\s*${figures.join('\\s*')}`))
}

test('a product is stocked, sold, approved, printed, paid for and accounted', async ({ app }) => {
  test.slow()
  await app.login('approval')

  await test.step('add a product and a customer', async () => {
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
  })

  await test.step('book three rolls in', async () => {
    await menu(app, '入库记录')
    await app.tap('新增入库单')
    await app.suggest('供应商', '南通华棉纺织')
    await app.tap('添加单项')
    await app.at('/sub-stockenter/pages/stockEnterOrderItems')
    await chooseGoods(app, PRODUCT, '藏青')
    await app.field('单价').fill('19')
    await typeRolls(app, 50.5, 48, 61.5)
    await expect(lineTotals(app)).toContainText(/数量：160米.*匹数：3匹.*3,040.00/)
    await app.tap('确定')
    await app.at('/sub-stockenter/pages/stockEnter')
    await app.tap('保存')
    await approve(app)
    await expectStock(app, '160米', '3', '0米', '160米')
  })

  await test.step('sell two of them, approve and print', async () => {
    await app.back()
    await app.at('/pages/tabbar/func/index')
    await app.tap('开单')
    await app.at('/pages/tabbar/saleOrder/index')
    await app.suggest('客户', CUSTOMER)
    await app.tap('选择商品')
    await app.at('/pages/tabbar/saleOrder/sub/orderItems')
    await chooseGoods(app, PRODUCT, '藏青')
    await flipSwitches(app, '调库存')
    await app.tap('调库存')
    await app.top.getByRole('checkbox', { name: /^50.5米/ }).click()
    await app.top.getByRole('checkbox', { name: /^48米/ }).click()
    await app.shot('tour-rolls')
    await app.tap('确定')
    await app.at('/pages/tabbar/saleOrder/sub/orderItems')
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
    await expectStock(app, '61.5米', '1', '98.5米', '160米')
  })

  await test.step('take a part of the money', async () => {
    await menu(app, '收款记录')
    await app.tap('新增收款')
    await app.at('/sub-finance/financedetail')
    await app.field('收款金额').fill('2000')
    await app.suggest('客户', CUSTOMER)
    await expect(rows(app)).toContainText('2,807.25')
    await expect(rows(app).getByLabel('本次核销：')).toHaveValue(/^2000/)
    await app.tap('保存')
    await approve(app)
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
