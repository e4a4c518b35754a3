/*
 * Drives the editor for one line of a sales order in a real browser, from choosing goods and
 * entering rolls to the line's arrival in the order. Most tests start from newLine, which leaves
 * an empty line open for a chosen customer, and then switch on the optional fields they need.
 * Results are checked both on the screen and in the requests sent, with figures that can be worked
 * out by hand. Rolls come from typing, a picture or the stock picker, and the stock tests build on
 * each other's steps within one test, so their order matters.
 */
import type { Locator, Route } from '@playwright/test'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import {
  chooseGoods,
  flipSwitches,
  lineTotals,
  rollInputs,
  rollValues,
  typeRolls,
} from './support/lines'
import { rows } from './support/lists'

const ORDER = '/pages/tabbar/saleOrder/index'
const EDITOR = '/pages/tabbar/saleOrder/sub/orderItems'
const PICKER = '/pages/tabbar/saleOrder/sub/bufferstock'

/**
 * The customer comes before the goods, because the product queries of the editor carry a
 * customerId. On return the editor is open and nothing is chosen in it.
 */
async function newLine(app: App, user: 'textile' | 'sales' = 'textile') {
  await app.login(user)
  await app.open(ORDER)
  await app.suggest('客户', '杭州雅致服饰')
  await app.tap('选择商品')
  await app.at(EDITOR)
}

/**
 * A string matches anywhere in the name, so callers anchor a pattern with ^ where a figure such as
 * 25米 could also be the end of a longer one.
 */
const tile = (app: App, text: string | RegExp) => app.top.getByRole('checkbox', { name: text })

test('a line of typed rolls reaches the order', async ({ app }) => {
  await newLine(app)
  await app.shot('line-new')
  // The checks of the line come one at a time: the missing product is reported here, and the
  // missing quantity only once a product is chosen.
  await app.tap('确定')
  await app.expectToast('请输入正确商品名称')

  await chooseGoods(app, '全棉府绸', '藏青')
  expect(app.sentTo('/product/simpleList').at(-1)).toEqual({
    companyId: expect.anything(),
    customerId: expect.anything(),
    pageSize: 50,
    keyword: '全棉府绸',
    type: 1,
  })
  // Choosing the colour must not fetch the product a second time.
  expect(app.sentTo('/product/detail')).toHaveLength(1)
  expect(app.sentTo('/product/getSku')).toMatchObject([{ specId: '0' }])
  // The price history is asked for in the background, hence the poll. It carries no clothType
  // while the switch 下单类型 is off; the test of earlier prices turns it on and expects 1.
  await expect.poll(() => app.sentTo('/saleOrder/skuHistoryPrice')).not.toEqual([])
  expect(app.sentTo('/saleOrder/skuHistoryPrice')[0]).not.toHaveProperty('clothType')
  await expect(app.field('单位')).toHaveValue('米')
  await app.tap('确定')
  await app.expectToast('请输入销售数量')

  await typeRolls(app, 25.5, 30, 44.5)
  // 25.5 + 30 + 44.5 = 100 metres, which is 109.36 yards at 1.0936. At a price of 20 the amount
  // below becomes 2,000.00.
  await expect(lineTotals(app)).toContainText(/米数：100\s*码数：109.36\d*\s*匹数：3匹/)
  await app.field('单价').fill('20')
  await expect(lineTotals(app)).toContainText('2,000.00')
  await app.shot('line-typed')

  await app.tap('继续添加')
  await app.expectToast('添加成功！')
  // The next line keeps the product but starts without colour or rolls.
  await expect(app.field('商品')).toHaveValue('M1001')
  await expect(app.field('颜色')).toHaveValue('')
  expect(await rollValues(app)).toEqual([])
  await app.field('颜色').fill('新色')
  await app.field('颜色').blur()
  await typeRolls(app, 12)
  // Both clicks happen in one go inside the page, with no time to leave the editor between them.
  // The order must then hold two lines, the earlier one and this one, and not a third from the
  // second click.
  await app.text('确定').evaluate((button: HTMLElement) => [button.click(), button.click()])
  await app.at(ORDER)
  await expect(app.top.getByText('M1001/全棉府绸')).toHaveCount(2)

  await app.top.getByText('M1001/全棉府绸').first().click()
  await app.at(EDITOR)
  expect(await rollValues(app)).toEqual(['25.5', '30', '44.5'])
  await expect(app.text('继续添加')).toHaveCount(0)
  // A roll below 0 is taken off, and is still there when the line is opened again.
  await rollInputs(app).nth(1).fill('-2')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(app.top.getByText('M1001/全棉府绸')).toHaveCount(2)
  // 25.5 - 2 + 44.5 = 68. The negative roll lowers the quantity but is not counted as a piece,
  // which leaves 2匹.
  await app.top.getByText(/数量：\s*68米\/2匹/).click()
  await app.at(EDITOR)
  expect(await rollValues(app)).toEqual(['25.5', '-2', '44.5'])
})

test('dye lots, batch input, adjusting, converting and photo reading', async ({ app }) => {
  await newLine(app)
  await app.tap('选择商品')
  await app.at('/sub-product/pages/productManage')
  await app.tap('M1002/弹力斜纹')
  await app.at(EDITOR)
  await app.tap('选择颜色')
  await app.at('/sub-product/pages/colorManage')
  await app.top.getByText(/卡其/).first().click()
  await app.at(EDITOR)
  await expect(app.field('单价')).toHaveValue('23.5')
  await app.tap('更多功能')
  await app.shot('line-settings')
  await app.answer('更多功能')
  await expect(app.text('批量输入')).toBeHidden()
  await flipSwitches(
    app,
    '缸号',
    '统+/-',
    '单位转换',
    '成本单价',
    '下单类型',
    '仓库',
    '可用库存',
    '商品类型',
  )
  await app.field('缸号：').fill('A1')
  await typeRolls(app, 10, 10, 12)
  await app.tap('新增缸号')
  await typeRolls(app, 10)

  await flipSwitches(app, '批量输入')
  // Equal rolls are gathered within a dye lot only: 10, 10, 12 of lot A1 become 10 twice and 12
  // once, while the 10 of the second lot stays on its own.
  expect(await rollValues(app)).toEqual(['10', '12', '10'])
  await expect(app.top.getByLabel('条数').first()).toHaveValue('2')
  // 3 × 10 + 12 + 10 = 52 metres in 5 rolls. Leaving batch input writes the three tens out as
  // single rolls again.
  await app.top.getByLabel('条数').first().fill('3')
  await expect(lineTotals(app)).toContainText(/米数：52.*匹数：5匹/)
  await app.shot('line-batch')
  await flipSwitches(app, '批量输入')
  expect(await rollValues(app)).toEqual(['10', '10', '10', '12', '10'])

  // Dividing by 0 is refused with a message and the dialog stays open, so it has to be cancelled.
  await app.tap('统+/-')
  await app.tap('除')
  await app.top.getByRole('dialog').getByRole('textbox').filter({ visible: true }).fill('0')
  await app.tap('确定')
  await app.expectToast('请输入正确的统+/-值')
  await app.tap('取消')

  await app.tap('单位转换')
  await app.settled()
  await app.tap('米转码1.0936')
  await app.tap('确定')
  // Each roll is multiplied and rounded to two places: 10 × 1.0936 = 10.936 gives 10.94, and 12 ×
  // 1.0936 = 13.1232 gives 13.12. The cost price goes the other way, as 14.6306 a yard is 16 a
  // metre divided by 1.0936.
  expect(await rollValues(app)).toEqual(['10.94', '10.94', '10.94', '13.12', '10.94'])
  await expect(app.field('单位')).toHaveValue('码')
  await expect(app.field('成本单价')).toHaveValue('14.6306')

  // The five rolls already there stay, and the picture adds five more.
  await choosePicture(app, () => app.top.getByRole('button', { name: '拍照识别' }).click())
  await expect(lineTotals(app)).toContainText('匹数：10匹')
  await flipSwitches(app, '细码备注', '商品参数', '其他参数')
  await app.text('其他参数').scrollIntoViewIfNeeded()
  await app.shot('line-remarks')
})

test('an earlier price of the customer, and the price of cut goods', async ({ app }) => {
  await newLine(app)
  await flipSwitches(app, '下单类型')
  await chooseGoods(app, '全棉府绸', '藏青')
  await expect(app.text('历史价')).toBeVisible()
  // A price that fits nothing is typed first, so that the 18 further down can only come from the
  // chosen entry of the history.
  await app.field('单价').fill('1')
  const query = await app.sends('/saleOrder/skuHistoryPrice', () => app.tap('历史价'))
  expect(query).toMatchObject({ pageSize: 100, clothType: 1 })
  await app.shot('line-history')
  await app.top.getByRole('dialog').getByText(/^XS/).first().click()
  await expect(app.field('单价')).toHaveValue('18')

  // Changing to cut goods replaces the 18 just taken over. Two metres at 27 make 54.00.
  await app.tap('剪版')
  await expect(app.field('单价')).toHaveValue('27')
  await typeRolls(app, 2)
  await expect(lineTotals(app)).toContainText('54.00')
  await app.tap('确定')
  await app.at(ORDER)
  await expect(app.text('剪版')).toBeVisible()
})

test('a discount, an allowance for each roll and the ordered figures go with the line', async ({
  app,
}) => {
  await newLine(app)
  await flipSwitches(
    app,
    '折扣',
    '每匹加量',
    '下单数量',
    '下单匹数',
    '包装规格',
    '统+/-',
    '细码备注',
  )
  await chooseGoods(app, '全棉府绸', '藏青')
  await app.field('包装规格').fill('50米/包')
  await app.field('折扣').fill('90')
  await app.field('每匹加量').fill('-0.5')
  await app.field('下单数量').fill('60')
  await app.field('下单匹数').fill('2')
  await typeRolls(app, 30, 25)
  // Takes 2 off each roll, 30 to 28 and 25 to 23. The figures typed at first are still sent as
  // initCount.
  await app.tap('统+/-')
  await app.tap('减')
  await app.field('数量：').fill('2')
  await app.answer('统+/-')
  expect(await rollValues(app)).toEqual(['28', '23'])
  await app.field('单价').fill('20')
  // (28 + 23 - 2 × 0.5) × 20 × 90%
  await expect(lineTotals(app)).toContainText('900.00')
  await app.shot('line-optional')
  // What the amount goes by is not hidden, as on the phone of a colleague who uses neither.
  await flipSwitches(app, '折扣', '每匹加量', '下单数量')
  await expect(app.field('下单数量')).toBeHidden()
  await expect(app.field('折扣')).toHaveValue('90')
  await expect(app.field('每匹加量')).toHaveValue('-0.5')
  await app.tap('确定')
  await app.at(ORDER)
  const { items } = await app.confirm('保存', '/saleOrder/insertOrUpdate')
  // totalCount already includes the allowance: 28 + 23 - 2 × 0.5 = 50. The ordered quantity is
  // sent as 60 although its field was hidden before saving.
  expect(items).toMatchObject([
    {
      discount: '90',
      unifyAddCount: '-0.5',
      placeCount: '60',
      placePieces: '2',
      packSize: '50米/包',
      totalCount: 50,
      totalPrice: 900,
      cloth: [
        { count: 28, initCount: '30' },
        { count: 23, initCount: '25' },
      ],
    },
  ])
})

test('rolls come from stock, whole and in part, after a split and a merge', async ({ app }) => {
  await newLine(app)
  await flipSwitches(app, '调库存', '仓库', '可用库存', '成本单价')
  await app.tap('调库存')
  await app.expectToast('无库存')
  await chooseGoods(app, '水洗亚麻', '雾蓝')
  await app.tap('调库存')
  await app.at(PICKER)
  // The conversion of units is asked for before the stock.
  expect(app.requests.slice(-2).map(({ path }) => path)).toEqual([
    '/unitConvert/detail',
    '/stock/choose',
  ])

  const batch = app.top.getByRole('button', { name: '批量选择' })
  await batch.first().click()
  await app.tap('确定')
  await app.expectToast('批量选中的值需要大于0')
  await app.field('匹数').fill('2')
  await app.shot('stock-batch')
  await app.tap('确定')
  await expect(app.top).toContainText('已选数：198.5/2匹')
  await batch.first().click()
  // Batch choice sets the number of rolls and does not add to it: all four make 397 with the two
  // from before included, and choosing none goes back to 0.
  await app.tap('全选')
  await app.tap('确定')
  await expect(app.top).toContainText('已选数：397/4匹')
  await batch.first().click()
  await app.tap('全不选')
  await app.tap('确定')
  await expect(app.top).toContainText('已选数：0/0匹')

  await app.tap('拆分')
  await app.at(`${PICKER}Split`)
  await app.tap('60米')
  // Two pieces of 12.5 take 25 off the roll of 60, which leaves the 35 expected below.
  await app.field('米').fill('12.5')
  await app.field('匹数').fill('2')
  await app.shot('stock-split')
  const split = await app.sends('/stock/cloth/split', () => app.tap('确定'))
  expect(split.items).toEqual([{ count: 12.5, pieces: 2 }])
  await expect(app.text('35米')).toBeVisible()
  await app.tap('返回')
  await app.at(PICKER)

  await tile(app, /^35米/).click()
  await expect(tile(app, /95.5米/)).toHaveAttribute('aria-disabled', 'true')
  await app.tap('合并')
  await app.at(`${PICKER}Merge`)
  await expect(tile(app, /35米/)).toHaveAttribute('aria-disabled', 'true')
  // all() does not wait for tiles to appear, so the check before it also makes sure that the page
  // is filled. The two pieces split off become one roll of 25.
  for (const roll of await tile(app, /^12.5米/).all()) await roll.click()
  await app.shot('stock-merge')
  await app.sends('/stock/cloth/merge', () => app.tap('确定'))
  await app.at(PICKER)

  // A double click opens the quantity to take from a roll. It cannot exceed the roll, so 99
  // becomes 25. With 7.5 instead, the choice is 35 + 7.5 = 42.5 in two rolls.
  await tile(app, /^25米/).click({ clickCount: 2 })
  await app.field('出库数量').fill('99')
  await expect(app.field('出库数量')).toHaveValue('25')
  await app.field('出库数量').fill('7.5')
  await expect(app.top).toContainText('已选数：42.5/2匹')
  await app.shot('stock-picker')
  await app.tap('确定')
  await app.at(EDITOR)
  expect(await rollValues(app)).toEqual(['35', '7.5'])
  // A roll taken whole and one taken in part are told apart by their colour.
  await expect(rollInputs(app).nth(0)).toHaveCSS('color', 'rgb(59, 122, 28)')
  await expect(rollInputs(app).nth(1)).toHaveCSS('color', 'rgb(154, 100, 16)')
  await expect(app.field('仓库')).toHaveValue('门市仓')
  await expect(app.field('可用库存')).toHaveValue('105.5米')
  await expect(app.field('成本单价')).toHaveValue('21')
  await app.shot('line-from-stock')

  // The next line, in yards, finds only what this one has left.
  await app.tap('继续添加')
  await app.suggest('颜色', '雾蓝')
  await app.suggest('单位', '码')
  await app.tap('调库存')
  await app.at(PICKER)
  // The first line used 7.5 of the 25, so 17.5 metres are left, and 17.5 / 0.9144 = 19.1382 yards.
  await tile(app, /^19.1382码\s*\/17.5米/).click()
  await app.shot('stock-converted')
  await app.tap('单位转换')
  await app.shot('stock-conversion')
  await app.tap('关闭')
  const saved = await app.sends('/unitConvert/add', () => app.tap('确定'))
  expect(saved.toUnitList).toMatchObject([{ toUnitName: '米', coefficient: 0.9144, isDivision: 0 }])
  await app.at(EDITOR)
  // The cost follows the conversion just saved: 21 a metre × 0.9144 = 19.2 a yard, rounded.
  await expect(app.field('成本单价')).toHaveValue('19.2')

  // Rolls belong to the warehouse they were picked from, so changing it empties the line.
  await app.pick('仓库', '总仓')
  expect(await rollValues(app)).toEqual([])
})

test('a confirmed order takes its rolls out of stock, and reopening puts them back', async ({
  app,
}) => {
  await newLine(app)
  await flipSwitches(app, '调库存')
  await chooseGoods(app, '水洗亚麻', '雾蓝')
  await app.tap('调库存')
  await tile(app, /^60米/).click()
  await tile(app, /^45.5米/).click({ clickCount: 2 })
  await app.field('出库数量').fill('5.5')
  await app.tap('确定')
  await app.at(EDITOR)
  await app.tap('确定')
  await app.at(ORDER)

  // Opens the stock list on top of the order and goes back, so the order is still in front for the
  // next step.
  async function listedStock() {
    await app.open('/sub-warehouse/pages/commodityStockList')
    const text = await rows(app, /水洗亚麻.*雾蓝/).innerText()
    await app.back()
    await app.at(ORDER)
    const [, metres, pieces] = /([\d.]+)米\/(\d+)匹/.exec(text) ?? []
    return { metres: Number(metres), pieces: Number(pieces) }
  }
  const before = await listedStock()
  await app.tap('保存')
  await app.answer('您确定确认保存吗？')
  await app.expectTitle('销售单-已保存')
  // 60 + 5.5 = 65.5 metres leave the stock but just one piece, because the roll of 45.5 was only
  // cut and still counts.
  expect(await listedStock()).toEqual({ metres: before.metres - 65.5, pieces: before.pieces - 1 })

  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.tap('数量：65.5米/2匹')
  await app.at(EDITOR)
  await app.tap('调库存')
  // Reopened, the order offers its own rolls again at full length, with the whole one checked and
  // the cut one shown as partly chosen.
  await expect(tile(app, /^60米/)).toBeChecked()
  await expect(tile(app, /^45.5米/)).toHaveAttribute('aria-checked', 'mixed')
  await expect(app.top).toContainText('已选数：65.5/2匹')
})

test('a late SKU is dropped, and "确定" waits for the one that counts', async ({ app }) => {
  await newLine(app)
  await chooseGoods(app, '全棉府绸')
  await typeRolls(app, 10)
  const held: Route[] = []
  // Holds both SKU requests, so that "确定" is tapped while neither has been answered.
  await app.page.route('**/product/getSku?*', (route) => void held.push(route))
  for (const color of ['藏青', '米白']) {
    await app.field('颜色').fill(color)
    await app.top.getByRole('option', { name: color }).first().click()
  }
  await app.tap('确定')
  await expect.poll(() => held.length).toBe(2)
  await expect(app.page.getByText('加载中...'), 'nothing can be changed meanwhile').toBeVisible()
  // The newer request is let go first, so the answer for the colour no longer chosen tends to come
  // last.
  for (const route of held.reverse()) await route.continue()
  await app.at(ORDER)
  await expect(app.top).toContainText('180.00')
  // A single stock query shows that the dropped SKU was not followed up. The 180.00 above is 10
  // metres at 18.
  expect(app.sentTo('/stock/getStocksBySkuIds')).toHaveLength(1)
})

test('a line of a read-only order can only be looked at', async ({ app }) => {
  await app.login()
  await app.open(ORDER)
  const p = { productNumber: 'M1', productName: '府绸', unitName: '米', cloth: [{ count: 8 }] }
  // The line is handed over as page parameters, and the flag travels as the string 'true'.
  await app.open(EDITOR, { index: 0, isDisabled: 'true', p })
  await expect(rollInputs(app)).toBeDisabled()
  await expect(app.field('商品')).not.toBeEditable()
  await expect(app.top.getByRole('button', { name: /确定|更多功能|选择|拍照/ })).toHaveCount(0)
})

test('cost and profit need their right', async ({ app }) => {
  // Runs before the page's own scripts on each load, so the cost switch is already on. What stays
  // hidden is then due to the user and not to the setting.
  await app.page.addInitScript(() => localStorage.setItem('switchSellcostPrice', 'true'))
  await newLine(app, 'sales')
  await expect(app.field('单价')).toBeVisible()
  await expect(app.top).not.toContainText(/成本单价|利润/)
})

test('a long name leaves the number and the link beside it, also in a large font', async ({
  app,
}) => {
  await app.page.setViewportSize({ width: 320, height: 640 })
  await app.login()
  await app.page.addStyleTag({ content: 'html .van-cell { font-size: 18.2px }' })
  await app.open(ORDER)
  await app.open(EDITOR, {
    index: 0,
    p: { productNumber: 'M1', productName: '高密弹力斜纹提花布' },
  })
  const middle = async (part: Locator) => {
    const { y, height } = (await part.boundingBox())!
    return y + height / 2
  }
  // A precision of -1 allows a difference of less than 5 pixels between the two centres. A link
  // pushed onto another row by the long name would be further off.
  expect(await middle(app.text('选择商品'))).toBeCloseTo(await middle(app.field('商品')), -1)
})

test('a key changes no more of the page with 500 rolls than with 10', async ({ app }) => {
  await app.login()
  await app.open(ORDER)

  async function changesByKeys(rolls: number) {
    const cloth = Array.from({ length: rolls }, (_, index) => ({ count: 20 + (index % 9) }))
    await app.open(EDITOR, {
      index: 0,
      p: { productName: '府绸', unitName: '米', unitPrice: 9, cloth },
    })
    await rollInputs(app).last().click()
    // The observer starts after the click, so opening the page and focusing are not counted. The
    // handle keeps pointing to the live object, whose count is read once the keys are done.
    const changes = await app.top.evaluateHandle((top) => {
      const seen = { count: 0 }
      const everything = { subtree: true, childList: true, attributes: true, characterData: true }
      new MutationObserver((records) => (seen.count += records.length)).observe(top, everything)
      return seen
    })
    for (const key of ['Enter', '2', '8', '.', '5']) await app.page.keyboard.press(key)
    // The last of 10 rolls is 20 + 9 % 9 = 20. Reading 28.5 and not 20 with more digits shows that
    // Enter came before a fresh entry.
    expect((await rollValues(app)).at(-1)).toBe('28.5')
    const { count } = await changes.jsonValue()
    await app.back()
    await app.at(ORDER)
    return count
  }

  const few = await changesByKeys(10)
  // With 50 times as many rolls, work done for each roll would multiply the changes far beyond the
  // factor of 2 allowed here.
  expect(await changesByKeys(500)).toBeLessThan(2 * few)
})

test('an exact article number that is typed chooses its product', async ({ app }) => {
  await newLine(app)
  await app.field('商品').fill('Y4001')
  // Leaving the field is enough to choose the product. No suggestion is clicked, yet its name and
  // unit appear.
  await app.field('商品').blur()
  await expect(app.text('水洗亚麻')).toBeVisible()
  await expect(app.field('单位')).toHaveValue('米')
})
