/*
 * Drives the overflow and loss documents of the demo app through a browser, from the line editor
 * to the booked document and back to the list. A line is filled in its own editor and handed to
 * the document page, whose save posts everything at once. Tests that check booking read the stock
 * total before the save and compare it afterwards, so the figure must be taken before anything is
 * booked. Settings changed through `control` stand in for companies with an approval flow or with
 * rolls that must come from stock.
 */
import { expect, test, type App, type DemoUser } from './support'
import { approveFully } from './support/approval'
import { look } from './support/inspect'
import { chooseGoods, lineTotals } from './support/lines'
import { filterBy, rows } from './support/lists'
import { inStock, takeRolls } from './support/stock'

const PAGES = '/sub-product/pages'

/**
 * The overflow assertions read a line's rolls under `cloth`, the loss assertions under `clothObj`,
 * so one type serves both bodies.
 */
type Line = Record<string, unknown> & Record<'cloth' | 'clothObj', Record<string, unknown>[]>

const counts = (app: App) => app.top.getByLabel('数量', { exact: true })

/**
 * `group` is the first path segment of the endpoint, `overflowReport` or `lossReport`. The wait
 * for the app to settle comes before the return, so callers can check title and stock straight
 * away. The cast is not checked at run time; the assertions on the body do that.
 */
async function save(app: App, group: string) {
  const body = await app.confirm('保存', `/${group}/insertOrUpdate`)
  await app.settled()
  return body as Record<string, unknown> & { items: Line[] }
}

/**
 * Stops in the line editor with goods chosen but no quantity, and nothing is saved yet. That is
 * why callers may still read their starting stock after this call.
 */
async function newLossLine(app: App, user: DemoUser = 'textile') {
  await app.login(user)
  await app.open(`${PAGES}/productLossList`)
  await look(app, 'loss-list')
  await app.tap('新增报损单')
  await app.at(`${PAGES}/productLoss`)
  await app.tap('选择商品')
  await app.at(`${PAGES}/productLossItem`)
  await chooseGoods(app, '水洗亚麻', '雾蓝')
}

test('an overflow of a new type is booked, revoked and deleted', async ({ app }) => {
  await app.login()
  const before = await inStock(app)
  await app.open(`${PAGES}/overflowReportList`)
  expect(app.sentTo('/overflowReport/list')).toEqual([
    { companyId: expect.anything(), pageNo: 1, pageSize: 20 },
  ])
  await app.tap('新增报溢单')
  await app.at(`${PAGES}/overflowReport`)
  await app.tap('保存')
  await app.expectToast('请填写单项数据！')

  await app.field('新增报溢类型').click()
  await app.field('名称').fill('年终')
  await app.pick('上级分组', '盘盈')
  await app.shot('overflow-type')
  // The wait is set up before the type is added. Started afterwards, it could miss a reload that
  // had already been answered.
  const reloaded = app.page.waitForResponse('**/customGroup/fullList*')
  const type = await app.sends('/customGroup/add', () => app.answer('新增报溢类型'))
  // Comparing the sorted key names pins down exactly which fields are sent, whatever their order,
  // so an extra form field would fail here.
  expect(Object.keys(type).toSorted()).toEqual(['companyId', 'name', 'pid', 'type'])
  await reloaded
  await app.field('报溢类型').first().click()
  await app.top.getByRole('searchbox').filter({ visible: true }).last().fill('年终')
  await app.top.getByLabel('年终', { exact: true }).last().click()
  await app.tap('确定')

  await app.tap('选择商品')
  await app.at(`${PAGES}/overflowReportItem`)
  await chooseGoods(app, '全棉府绸', '藏青')
  // The two refusals show the order of the checks: quantity first, then the warehouse once a
  // quantity is there.
  await app.tap('确定')
  await app.expectToast('请输入报溢数量')
  await counts(app).first().fill('2.5')
  // What is typed replaces the preset 1.
  await app.top.getByLabel('条数').first().click()
  await app.page.keyboard.type('3')
  await app.tap('确定')
  await app.expectToast('请选择仓库')
  await app.pick('仓库')
  await look(app, 'overflow-line')
  await app.tap('继续添加')
  await expect(app.field('颜色')).toHaveValue('')
  await app.field('颜色').fill('新色')
  await counts(app).first().fill('4')
  await app.tap('确定')
  await app.at(`${PAGES}/overflowReport`)

  const body = await save(app, 'overflowReport')
  // The first line is 3 rolls of 2.5, so 7.5, and the second adds 4: 11.5 in total.
  expect(body).toMatchObject({ status: 1, warehouseId: '0', styleType: 1, totalCount: 11.5 })
  const roll = { count: '2.5', enterCount: '2.5', orderPieces: '3' }
  // One typed row with 3 pieces is sent as three separate rolls of 2.5, each still carrying the
  // typed piece count of 3. The second line has a colour typed by hand, so it is checked by its
  // name.
  expect(body.items).toMatchObject([{ cloth: [roll, roll, roll] }, { colorName: '新色' }])
  await app.expectTitle('报溢单-已确认')
  await app.top.getByRole('button', { name: '明细' }).first().click()
  await expect(app.text('数量明细：2.5、2.5、2.5')).toBeVisible()
  await look(app, 'overflow')
  expect(await inStock(app)).toBeCloseTo(before + 11.5)

  await app.back()
  await app.at(`${PAGES}/overflowReportList`)
  await look(app, 'overflow-list')
  await rows(app, '盘盈/年终').click()
  await app.at(`${PAGES}/overflowReport`)
  // Revoking takes the 11.5 out of stock again and keeps the document as a draft. The deletion
  // that follows starts from that draft.
  await app.confirm('修改', '/overflowReport/revoke', '是否确定修改？')
  await app.expectTitle('报溢单 - 暂存')
  expect(await inStock(app)).toBe(before)
  await app.confirm('删除', '/overflowReport/del', '是否确定删除？')
  await app.at(`${PAGES}/overflowReportList`)
  await expect(rows(app, '盘盈/年终')).toHaveCount(0)
})

test('a loss takes a roll from stock and needs its reason', async ({ app }) => {
  await newLossLine(app)
  const before = await inStock(app)
  await expect(app.field('商品')).toHaveValue('水洗亚麻')
  await expect(app.field('可用库存')).toHaveValue(/\d米$/)
  await expect(app.field('剪版次数')).toHaveValue(/^\d+$/)
  await takeRolls(app, '选择库存', 60)
  await look(app, 'loss-line')
  await app.tap('确定')
  await app.at(`${PAGES}/productLoss`)
  await app.tap('保存')
  await app.expectToast('请输入报损原因！')
  await app.field('报损原因').fill('受潮')
  await look(app, 'loss')

  const { items } = await save(app, 'lossReport')
  // The line carries the id of the stock roll it came from, which a typed roll would not have.
  expect(items).toMatchObject([{ totalCount: 60, clothObj: [{ stockCountId: expect.anything() }] }])
  await app.expectTitle('报损单-已确认')
  expect(await inStock(app)).toBeCloseTo(before - 60)
})

test('a loss of part of a roll leaves the rest in stock', async ({ app }) => {
  await newLossLine(app)
  const before = await inStock(app)
  await takeRolls(app, '选择库存', 60)
  await counts(app).first().fill('12.5')
  await app.tap('确定')
  await app.at(`${PAGES}/productLoss`)
  await app.field('报损原因').fill('划破')
  const { items } = await save(app, 'lossReport')
  // Cutting 12.5 from the 60 metre roll marks it as split. `count` stays the typed string while
  // `outCount` is a number, and stock falls by 12.5, not by 60.
  expect(items).toMatchObject([{ clothObj: [{ count: '12.5', outCount: 12.5, isSplit: true }] }])
  expect(await inStock(app)).toBeCloseTo(before - 12.5)
})

test('metres taken for a line in yards show whole on a narrow phone', async ({ app }) => {
  await app.page.setViewportSize({ width: 360, height: 780 })
  await newLossLine(app)
  await app.suggest('单位', '码')
  await app.tap('选择库存')
  // The 60 metre roll is offered in yards: 60 / 0.9144 = 65.6168.
  await app.top.getByRole('checkbox', { name: /^65.6168码/ }).click()
  await app.tap('确定')
  await expect(counts(app).first()).toHaveValue('65.6168')
  // An input scrolls its text sideways when it does not fit, so a scroll width within the client
  // width means that all the digits can be seen.
  expect(
    await counts(app)
      .first()
      .evaluate((input) => input.scrollWidth <= input.clientWidth),
  ).toBe(true)
})

for (const field of ['商品', '颜色']) {
  test(`stock rolls keep their pieces, and leave when ${field} is retyped`, async ({ app }) => {
    await newLossLine(app)
    await counts(app).first().fill('10')
    await takeRolls(app, '选择库存', 60)
    await app.top.getByLabel('条数').nth(1).fill('2')
    // Opening the picker again and confirming it must not reset the pieces of the roll already
    // taken. The total shows it: 10 + 60 × 2 = 130, where a reset to one piece would give 70.
    await takeRolls(app, '选择库存')
    await expect(lineTotals(app)).toContainText('数量：130')
    await app.field(field).fill('没有的')
    await app.field(field).blur()
    // The roll from stock belongs to the old goods and goes, while the 10 typed by hand stays.
    // With unknown goods there is no available stock to show and nothing to pick.
    await expect(lineTotals(app)).toContainText('数量：10米')
    await expect(app.field('可用库存')).toHaveValue('')
    await app.tap('选择库存')
    await app.expectToast('无库存')
    await app.suggest('颜色', '藏青')
  })
}

test('counts reprice a bulk line only where it has tiers', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/productLoss`)
  const tiers = [
    { startNum: 0, unitPrice: 10 },
    { startNum: 100, unitPrice: 8 },
  ]
  // A count of 150 reaches the tier that starts at 100, so the price becomes 8. With an empty tier
  // list the line keeps its own 7. `as const` keeps each pair a tuple, so `price` is typed as a
  // string and not as a mix of both elements.
  for (const [bulkPrices, price] of [
    [tiers, '8'],
    [[], '7'],
  ] as const) {
    const goods = { productName: '府绸', clothType: 1, sku: { bulkPrices } }
    const p = { ...goods, unitPrice: 7, priceTyped: false }
    // The line is handed straight to the editor as page data, with `priceTyped` false so that the
    // price does not count as entered by the user.
    await app.open(`${PAGES}/productLossItem`, { index: 0, p })
    await counts(app).first().fill('150')
    await expect(app.field('单价')).toHaveValue(price)
    await app.back()
    await app.at(`${PAGES}/productLoss`)
  }
})

test('found goods can be typed where rolls must come from stock', async ({ app }) => {
  await app.login()
  await app.control('configure', { username: 'textile', config: { mustFromStock: 1 } })
  await app.open(`${PAGES}/overflowReport`)
  await app.tap('选择商品')
  await app.at(`${PAGES}/overflowReportItem`)
  await chooseGoods(app, '全棉府绸', '藏青')
  await expect(counts(app)).toHaveCount(1)
  await expect(app.field('条数')).toBeDisabled()
})

test('under a flow a loss is submitted, approved and revoked', async ({ app }) => {
  await newLossLine(app, 'approval')
  await counts(app).first().fill('3')
  await app.tap('确定')
  await app.at(`${PAGES}/productLoss`)
  await app.field('报损原因').fill('划破')
  // Under a flow the save gives status 2 and a document waiting to be submitted, where the
  // overflow saved without one has status 1.
  expect(await save(app, 'lossReport')).toMatchObject({ status: 2 })
  await app.expectTitle('报损单-待提交')
  await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  await approveFully(app, '报损单')
  await expect(app.text('删除')).toHaveCount(0)
  // The request awaited here is the reading of the document's detail, after which the title is
  // back at waiting for submission.
  await app.confirm('撤销', '/lossReport/detail', '是否确定修改？')
  await app.expectTitle('报损单-待提交')

  await app.back()
  await app.at(`${PAGES}/productLossList`)
  // Under a flow the chosen state travels as `approveStatus`, and `status` is left out of the
  // query.
  const query = await app.sends('/lossReport/list', () => filterBy(app, '状态', '待提交'))
  expect([query.approveStatus, query.status]).toEqual(['0', undefined])
})

test('saving needs "edit", and the list notices a flow when it shows again', async ({ app }) => {
  await app.withhold('edit')
  await app.login()
  await app.open(`${PAGES}/overflowReportList`)
  await rows(app).first().click()
  await app.at(`${PAGES}/overflowReport`)
  await expect(app.text('删除')).toBeVisible()
  await expect(app.text('保存')).toHaveCount(0)

  await app.control('configure', { username: 'textile', config: { hasApprovalFlows: true } })
  await app.back()
  await app.at(`${PAGES}/overflowReportList`)
  // Coming back has not asked for the list again, so the approval states in the filter below come
  // from the changed setting and not from a reload.
  expect(app.sentTo('/overflowReport/list')).toHaveLength(1)
  const query = await app.sends('/overflowReport/list', () => filterBy(app, '状态', '审批中'))
  expect(query.approveStatus).toBe('2')
})
