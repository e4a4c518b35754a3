/*
 * Exercises the bh edition's sales order from an empty form to the saved, reopened or voided
 * document. The helpers split the path in two: newOrder logs in and fills the customer, newLine
 * opens the line editor, and handBack returns the lines to the order, whose cards and saved body
 * are then checked. Anything that changes the account's configuration or rights has to come before
 * newOrder, since that is where the login happens. Expected totals follow from the demo prices,
 * such as 32 for a piece of the first SKU.
 */
import type { BhSaleOrderItem, SaleOrder } from '@/api/types/sales'
import { expect, test, type App } from './support'
import { choosePicture } from './support/devices'
import { chooseGoods, flipSwitches, lineTotals, scanGoods } from './support/lines'

const ORDER = '/pages/tabbar/saleOrder/bhindex'
const EDITOR = '/pages/tabbar/saleOrder/sub/bhorderItems'
const PRICE = '/grocery/productSku/getSkuPrice'

// The first demo SKU by the piece and by the box, and the second by the piece.
const CUP = '6901234000001'
const CUP_BOX = '6901234000002'
const LARGE_CUP = '6901234000003'

async function newOrder(app: App) {
  await app.login('bh')
  await app.tap('开单')
  await app.at(ORDER)
  // A typed name is enough for a walk-in customer. Leaving the field commits it, and price
  // requests then go out with an empty customerId.
  await app.field('客户').fill('散客')
  await app.field('客户').blur()
}

async function newLine(app: App) {
  await app.tap('选择商品')
  await app.at(EDITOR)
}

async function handBack(app: App) {
  await app.tap('确定')
  await app.at(ORDER)
}

/**
 * Returns the body that was sent, not the server's answer. It expects the title of a plainly saved
 * order, so an order that waits for a signature cannot use it.
 */
async function save(app: App) {
  const body = await app.confirm(
    '保存',
    '/grocery/saleOrder/insertOrUpdate',
    '您确认销售吗？确认后，本单金额将入账；',
  )
  await app.expectTitle('销售单-已保存')
  await app.settled()
  return body as SaleOrder<BhSaleOrderItem>
}

/**
 * A saved order opens its lines read-only, so changes need this step first.
 */
async function reopen(app: App) {
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('销售单 - 修改中')
}

const cards = (app: App) => app.top.getByRole('article')

test('scanned labels add up, and a cash order settles itself', async ({ app }) => {
  await newOrder(app)
  await app.shot('bh-order-new')
  await newLine(app)
  await app.shot('bh-line-new')
  // The label holds barcode, quantity and batch between bars. Scanning the same one twice adds to
  // the line: 12 + 12 = 24.
  await scanGoods(app, `B|${CUP}|12|P01`)
  await scanGoods(app, `B|${CUP}|12|P01`)
  await expect(app.field('数量')).toHaveValue('24')
  await expect(app.field('单价')).toHaveValue('32')
  expect(app.sentTo(PRICE).at(-1)).toMatchObject({ customerId: '', batch: 'P01' })

  // Different goods do not overwrite the line. The first one is put on the order and the editor
  // goes on with the new goods.
  await scanGoods(app, `B|${LARGE_CUP}|60|P02`)
  await app.expectToast('添加成功！')
  await expect(app.field('规格')).toHaveValue('500ml')
  await expect(app.field('单价')).toHaveValue('28.8')
  await app.shot('bh-line-scanned')
  await handBack(app)
  await app.pick('结算方式', '现金')
  await app.shot('bh-order-filled')

  const body = await save(app)
  // 24 × 32 = 768 and 60 × 28.8 = 1728. Together they make the 2496 that the cash payment must
  // cover without being typed.
  expect(body.items).toMatchObject([
    { num: 24, totalCount: 24, totalPrice: 768, batch: 'P01', barCode: '', cloth: [] },
    { totalCount: 60, totalPrice: 1728, batch: 'P02', costPrice: 18 },
  ])
  expect(body).toMatchObject({
    customerName: '散客',
    receivePrice: 2496,
    receives: [{ receiveAmount: 2496 }],
    isAutoCutStock: '1',
    isBatchInput: '0',
    useMiaConver: '0',
  })
  expect(Object.keys(body).filter((field) => field.startsWith('source'))).toEqual([])
  await app.shot('bh-order-saved')

  await cards(app).first().click()
  await app.at(EDITOR)
  await expect(app.field('数量')).toHaveValue('24')
  // The line of a saved order can be looked at, but nothing that would change it is offered.
  await expect(app.top.getByRole('button', { name: /确定|扫码|更多功能/ })).toHaveCount(0)
})

test('a typed line: units, batches, stock and the price rule', async ({ app }) => {
  await newOrder(app)
  await newLine(app)
  await flipSwitches(app, '仓库', '批号', '可用库存', '成本单价')
  // Confirming an empty line is refused with a message, and the editor stays open.
  await app.tap('确定')
  await app.expectToast('请输入正确商品名称')

  await chooseGoods(app, '不锈钢保温杯')
  // Until a spec and colour are chosen, the units have plain names. Afterwards the box also states
  // that it holds 24 pieces.
  await app.sends('/grocery/product/getUnitList', () => app.field('单位').click())
  await expect(app.top.getByRole('option')).toHaveText(['个', '箱'])
  await chooseGoods(app, '不锈钢保温杯', '米白', '500ml')
  // Stock is given in whole boxes, then loose pieces if there are some, then the total in pieces.
  await expect(app.field('可用库存')).toHaveValue(/^\d+箱(\d+个)?（\d+个）$/)
  await app.field('数量').fill('60')
  await app.settled()
  await expect(app.field('单价')).toHaveValue('32')

  await app.field('单位').click()
  await expect(app.top.getByRole('option')).toHaveText(['个', /箱\s*\(24个\)/])
  await app.shot('bh-line-units')
  await app.top.getByRole('option', { name: '箱' }).click()
  // A box costs less than 24 × 32 = 768, so changing the unit does not simply multiply the piece
  // price.
  await expect(app.field('单价')).toHaveValue('691.2')
  await app.suggest('批号', 'P01', 'P01 门市仓')
  await expect(app.field('仓库')).toHaveValue('门市仓')
  // A batch belongs to one SKU, so another colour must clear it. Otherwise the line would name a
  // batch of different goods.
  await app.suggest('颜色', '墨绿')
  await expect(app.field('批号')).toHaveValue('')
  await app.suggest('颜色', '米白')
  await app.suggest('批号', 'P02')
  await app.field('单价').fill('')
  // Typed key by key so that the input filter sees each character. The letter, the second point
  // and the third decimal are dropped, which leaves 12.34, and 60 × 12.34 = 740.40.
  await app.field('单价').pressSequentially('1a2.3.45')
  await expect(lineTotals(app)).toContainText('740.40')
  await app.shot('bh-line-typed')

  await app.tap('继续添加')
  await app.expectToast('添加成功！')
  // The next line inherits unit and price, while the spec and batch of the previous goods are
  // cleared.
  for (const [label, value] of Object.entries({ 单位: '箱', 单价: '12.34', 规格: '', 批号: '' })) {
    await expect(app.field(label)).toHaveValue(value)
  }

  // A product with one SKU needs no spec or colour, and a barcode replaces it on the same line.
  await chooseGoods(app, '原木抽纸')
  await expect(app.field('单价')).toHaveValue('2.8')
  await app.field('数量').fill('2')
  await app.tap('继续添加')
  await expect(app.field('数量')).toHaveValue('')
  await expect(app.field('可用库存')).toHaveValue(/包/)
  await app.field('数量').fill('3')
  // The barcode is filled in and confirmed at once, so its lookup has to finish before the line is
  // handed back. The quantity of 3 stays and is priced by the piece: 3 × 32 = 96.00.
  await app.field('条码').fill(CUP_BOX)
  await handBack(app)
  await expect(cards(app)).toHaveText([/60箱.*740.40/, /2包.*5.60/, /不锈钢保温杯.*3个.*96.00/])
})

test('detail rows go one by one and come back merged; the goods leave by hand', async ({ app }) => {
  await newOrder(app)
  await flipSwitches(app, '批量输入')
  // With automatic deduction off, saving leaves the stock alone and the order offers 出库 as a
  // separate step.
  await app.top.getByRole('switch', { name: '自动扣减库存' }).click()
  await scanGoods(app, `B|${CUP}|5|P01`)
  await app.at(EDITOR)
  await expect(app.field('条码')).toHaveValue(CUP)
  await scanGoods(app, `B|${CUP}|5|P01`)
  await scanGoods(app, `B|${CUP}|5|P01`)
  // Enter moves on to a new row, which is why the 3 is typed through the keyboard without naming a
  // field: 5 + 5 + 5 + 3 = 18.
  await app.field('数量').press('Enter')
  await app.page.keyboard.type('3')
  await expect(lineTotals(app)).toContainText('数量：18个')
  await app.shot('bh-line-rows')
  // Other goods, chosen late, keep the rows and their pieces.
  await chooseGoods(app, '原木抽纸')
  await expect(lineTotals(app)).toContainText('数量：18包')
  await handBack(app)

  const { items, ...body } = await save(app)
  // The rows are sent one by one in the order of entry, so totalPieces is 4.
  expect(items?.[0]?.cloth?.map(({ count }) => Number(count))).toEqual([5, 5, 5, 3])
  expect(body).toMatchObject({ isBatchInput: '1', isAutoCutStock: '0', totalPieces: 4 })

  await app.confirm('出库', '/grocery/saleOrder/outStock', '是否确定出库？')
  await app.expectToast('操作成功！')
  await expect(app.top.getByRole('button', { name: '出库' })).toHaveCount(0)

  await reopen(app)
  await cards(app).first().click()
  await app.at(EDITOR)
  // On reopening, the three equal rows of 5 have become one row with 3 pieces.
  await expect(app.top.getByLabel('件数').first()).toHaveValue('3')
})

test('detail rows follow one another, as many side by side as the user says', async ({ app }) => {
  const widthOfRow = async () =>
    (await app.top.getByLabel('数量', { exact: true }).last().boundingBox())?.width
  await newOrder(app)
  await flipSwitches(app, '数量明细')
  await newLine(app)
  // Measured before the setting changes, as the reference for the comparison below.
  const width = (await widthOfRow()) ?? 0
  await app.tap('更多功能')
  const rowsPerLine = app.top.getByLabel('一行显示明细数量')
  await expect(rowsPerLine.getByRole('spinbutton')).toHaveValue('3')
  await rowsPerLine.locator('.van-stepper__minus').click()
  await app.shot('bh-line-switches')
  await app.answer('更多功能')
  // Going from three rows per line to two makes each about 1.5 times as wide, and 1.3 leaves room
  // for gaps. Polling allows for the layout to catch up.
  await expect.poll(widthOfRow).toBeGreaterThan(width * 1.3)

  const counts = app.top.getByLabel('数量', { exact: true })
  await counts.first().click()
  for (const count of ['12', '120.5', '7']) {
    await app.page.keyboard.type(count)
    await app.page.keyboard.press('Enter')
  }
  await expect(lineTotals(app)).toContainText('数量：139.5')
  // The values are read in document order, which shows that Enter went from row to row without
  // skipping or overwriting one.
  const typed = await counts.evaluateAll((rows) =>
    rows.map((row) => (row as HTMLInputElement).value),
  )
  expect(typed.slice(0, 3)).toEqual(['12', '120.5', '7'])
})

test('metres are priced as yards, and pieces are whole', async ({ app }) => {
  await app.control('configure', { username: 'bh', config: { isBhTotalPieces: 1 } })
  await newOrder(app)
  await flipSwitches(app, '按转换后单位计价')
  await newLine(app)
  const typed = { 商品: '桌布', 单位: '米', 数量: '100', 单价: '2' }
  for (const [label, text] of Object.entries(typed)) await app.field(label).fill(text)
  // The decimal point cuts the piece count off, so 2.5 becomes 2.
  await app.field('匹数').pressSequentially('2.5')
  // 100 metres are 109.36 yards, and the price applies to the yards: 109.36 × 2 = 218.72. The
  // saved line keeps the typed 100 in num and the yards in totalCount.
  await expect(lineTotals(app)).toContainText(/米数：100.*码数：109.36.*218.72/)
  await app.shot('bh-line-metres')
  await handBack(app)
  await expect(cards(app)).toContainText('数量：109.36码/2')
  expect(await save(app)).toMatchObject({
    useMiaConver: '1',
    priceForAfterConver: '1',
    items: [{ num: '100', totalCount: 109.36, totalPieces: 2 }],
  })
})

test('a photographed order replaces the lines, unless nothing was recognised', async ({ app }) => {
  async function photograph(what: string) {
    await app.tap('拍照识别')
    await choosePicture(app, () => app.choose(what))
  }

  await newOrder(app)
  await photograph('识别单个商品')
  await app.at(EDITOR)
  await expect(app.field('数量')).toHaveValue('120')
  await handBack(app)

  // The empty answer is given once, so the second attempt below gets the regular recognition
  // result.
  await app.page.route(
    '**/ai/analyzeImg',
    (route) => route.fulfill({ json: { code: 0, data: [] } }),
    {
      times: 1,
    },
  )
  await photograph('识别整单（替换现有商品）')
  await app.expectToast('未识别到商品')
  await expect(cards(app)).toHaveCount(1)

  await photograph('识别整单（替换现有商品）')
  await expect(cards(app)).toHaveCount(3)
  // Red text marks the product name and unit that matched nothing in the catalogue.
  await expect(cards(app).locator('.text-danger')).toHaveText(['竹纤维洗碗巾', '袋'])
  await cards(app).last().scrollIntoViewIfNeeded()
  await app.shot('bh-order-photo')
  // Unmatched goods can still be saved. They keep their recognised name, unit and amount but carry
  // no productId.
  const unmatched = (await save(app)).items?.[2]
  expect(unmatched).toMatchObject({ productName: '竹纤维洗碗巾', unitName: '袋', totalPrice: 130 })
  expect(unmatched).not.toHaveProperty('productId')
})

test("an order for the customer's address waits for a signature, and is voided", async ({
  app,
}) => {
  // Must precede the login inside newOrder, so that the order starts with signature type 2, shown
  // as 人脸验证.
  await app.control('configure', { username: 'bh', config: { signType: 2 } })
  await newOrder(app)
  const [customer] = await app.records<{ name: string; locations: string[] }>('customers', 'bh')
  await app.suggest('客户', customer!.name)
  await app.top.getByRole('switch', { name: '电子签单' }).click()
  await expect(app.field('签单方式')).toHaveValue('人脸验证')
  await app.field('签单人姓名').fill('周敏')
  await scanGoods(app, CUP)
  await app.at(EDITOR)
  await app.field('数量').fill('2')
  await handBack(app)
  // The order ends as 待签单 here, so the save helper and its expected title do not fit.
  const body = await app.confirm(
    '保存',
    '/grocery/saleOrder/insertOrUpdate',
    '您确认销售吗？确认后，本单金额将入账；',
  )
  // The order is sent with the last of the customer's addresses, although none was picked.
  expect(body).toMatchObject({
    customerLocation: customer!.locations.at(-1),
    needElectronicSignature: true,
    signType: 2,
    idName: '周敏',
  })
  await app.expectTitle('销售单-待签单')
  await app.more('作废')
  const voided = await app.sends('/grocery/saleOrder/revoke', () => app.answer('是否确定作废？'))
  expect(voided).toEqual({ id: expect.any(String), status: 3 })
  await app.expectTitle('销售单 - 已作废')
})

test('without the right to prices the editor shows none', async ({ app }) => {
  await app.withhold('unitPrice')
  await newOrder(app)
  // Stores the cost column as switched on before the editor opens. The missing right must win over
  // this setting.
  await app.page.evaluate(() => localStorage.setItem('xsd_zdorderItems_costPrice', 'true'))
  await newLine(app)
  await scanGoods(app, `B|${CUP}|12|P01`)
  await expect(lineTotals(app)).toContainText('数量：12个')
  await expect(app.top.getByText(/单价|金额/)).toHaveCount(0)
})
