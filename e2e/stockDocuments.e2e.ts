/*
 * Books stock entries and stock outs of the textile pages and checks three things along the way:
 * what the user sees, what is sent, and how much of a dye lot the demo server then holds. Lines
 * are made in an editor page and return to the document, which sends them together on saving.
 * Rolls of a stock out come from a picker that depends on the warehouse in the document header, so
 * the header is filled first. Later tests cover part rolls, changed colours and the approval flow.
 */
import { addLine } from './forms/documentSteps'
import { expect, test, type App, type DemoUser } from './support'
import { approveFully } from './support/approval'
import { chooseGoods, lineTotals, rollInputs, rollValues, typeRolls } from './support/lines'
import { filterBy, rows } from './support/lists'
import { inStock } from './support/stock'

const PAGES = '/sub-stockenter/pages'
const PICKER = '/pages/tabbar/saleOrder/sub/bufferstock'

type Line = Record<string, unknown> & { cloth: Record<string, unknown>[] }
/**
 * A cast without a check at run time: a body with no `items` gives undefined here and fails in the
 * assertion that follows.
 */
const linesOf = (body: Record<string, unknown>) => body.items as Line[]

/** How much of a dye lot the demo server holds. */
const ofVat = (app: App, vat: string, username?: DemoUser) =>
  inStock(app, username, (lot) => lot.vat === vat)

/**
 * The warehouse is chosen before the line is added, because the picker offers the rolls of the
 * header's warehouse. Ends in the line editor with goods chosen and no rolls yet.
 */
async function newOutLine(app: App, user: DemoUser) {
  await app.login(user)
  await app.open(`${PAGES}/stockoutList`)
  await app.shot('stock-out-list')
  await app.tap('新增出库单')
  await app.at(`${PAGES}/stockout`)
  await app.pick('仓库', '门市仓')
  await app.tap('添加单项')
  await app.at(`${PAGES}/stockoutOrderItems`)
  await chooseGoods(app, '水洗亚麻', '雾蓝')
}

/**
 * Takes the whole 60 metre roll and checks that no 100 metre roll is offered. Returns the body of
 * the picker's request, so that a test can compare its warehouse with the one that is saved.
 */
async function takeRoll(app: App) {
  const asked = await app.sends('/stock/choose', () => app.tap('仓库出货'))
  await app.at(PICKER)
  await expect(app.top.getByRole('checkbox', { name: /^100米/ })).toHaveCount(0)
  await app.top.getByRole('checkbox', { name: /^60米/ }).click()
  await app.tap('确定')
  await app.at(`${PAGES}/stockoutOrderItems`)
  return asked
}

test('an entry books its rolls, is reopened, saved again and deleted', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/stockEnterList`)
  expect(app.sentTo('/stockEnter/list')).toEqual([
    { companyId: expect.anything(), pageNo: 1, pageSize: 20 },
  ])
  await app.shot('stock-entry-list')
  await app.tap('新增入库单')
  await app.at(`${PAGES}/stockEnter`)
  await app.suggest('供应商', '南通华棉纺织')
  await app.tap('添加单项')
  await app.at(`${PAGES}/stockEnterOrderItems`)
  await app.tap('确定')
  await app.expectToast('请输入正确商品名称')
  await chooseGoods(app, '全棉府绸', '藏青')
  await app.field('单价').fill('8.5')
  // An emptied colour does not stay empty: leaving the field puts the chosen colour back.
  await app.field('颜色').fill('')
  await app.field('颜色').blur()
  await expect(app.field('颜色')).toHaveValue('藏青')
  await app.field('缸号：').fill('K9')
  // What is below 0 is not booked, and takes nothing off.
  await typeRolls(app, 50, 49.5, -2)
  // 50 + 49.5 = 99.5 metres on 2 rolls, and 99.5 × 8.5 = 845.75. Counting the -2 would show 97.5
  // metres and 3 rolls.
  await expect(lineTotals(app)).toContainText(/数量：99.5米.*匹数：2匹.*845.75/)
  await app.field('仓库').click()
  await app.at('/sub-warehouse/pages/warehouse')
  await app.tap('门市仓')
  await app.at(`${PAGES}/stockEnterOrderItems`)
  await app.shot('stock-entry-line')
  await app.tap('确定')
  await app.at(`${PAGES}/stockEnter`)
  await app.tap('明细')
  await expect(app.text('缸号K9：50、49.5')).toBeVisible()
  await app.shot('stock-entry-new')

  const added = await app.sends('/stockEnter/add', () => app.tap('保存'))
  expect(added).toMatchObject({ status: 1, customerType: '2', companyId: expect.anything() })
  // `approveStatus` must be absent altogether when the company has no flow, and `productObj`,
  // checked below, is editor data that is not sent.
  expect(added).not.toHaveProperty('approveStatus')
  const [line] = linesOf(added)
  expect(line).toMatchObject({ count: 99.5, pieces: 2, clothType: 1, warehouseName: '门市仓' })
  expect(line).not.toHaveProperty('productObj')
  expect(line?.cloth).toHaveLength(2)
  // `toEqual` fixes the full set of fields of a roll. Its amounts remain the typed strings, while
  // the line's `count` above is a number.
  expect(line?.cloth[1]).toEqual({
    vat: 'K9',
    batch: '',
    colorDiff: '100',
    count: '49.5',
    enterCount: '49.5',
  })
  await app.expectTitle('入库单-已入库')
  // One request came from opening the list, the second from the save, which refreshes the list
  // behind the document. It is polled because that request need not have gone out when the title
  // changes.
  await expect.poll(() => app.sentTo('/stockEnter/list').length).toBe(2)
  await expect(app.field('操作人')).not.toHaveValue('')
  expect(await ofVat(app, 'K9')).toBe(99.5)

  // Revoking empties the dye lot at once, so K9 goes from 99.5 to 0 and, after the first roll is
  // changed to 51, to 51 + 49.5 = 100.5. Had the first booking stayed, the lot would hold 200.
  await app.confirm('修改', '/stockEnter/revoke', '是否确定修改？')
  await app.expectTitle('入库单-修改中')
  expect(await ofVat(app, 'K9')).toBe(0)
  await app.tap('数量：99.5米/2匹')
  await app.at(`${PAGES}/stockEnterOrderItems`)
  await rollInputs(app).first().fill('51')
  await app.tap('确定')
  await app.at(`${PAGES}/stockEnter`)
  // A document that already exists is saved through `operation`, not `add`.
  await app.sends('/stockEnter/operation', () => app.tap('保存'))
  await app.expectTitle('入库单-已入库')
  expect(await ofVat(app, 'K9')).toBe(100.5)
  await app.shot('stock-entry-booked')

  // Deleting uses the same endpoint as saving again; status 0 with the id is all it sends.
  const removal = await app.confirm('删除', '/stockEnter/operation', '是否确定删除？')
  expect(removal).toEqual({ id: expect.anything(), status: 0 })
  await app.at(`${PAGES}/stockEnterList`)
  expect(await ofVat(app, 'K9')).toBe(0)
})

test('the list filters and sorts, and a derived entry keeps its goods', async ({ app }) => {
  await app.control('configure', { username: 'textile', config: { showListTotal: 1 } })
  await app.login()
  await app.open(`${PAGES}/stockEnterList`)
  await app.sends('/stockEnter/list', () => filterBy(app, '来源', '采购单'))
  const query = await app.sends('/stockEnter/list', () => filterBy(app, '排序', '入库日期 ↑'))
  // The source chosen first must survive the sorting chosen second, so both `orderType` and
  // `orderBy` are in one query. The total is asked for with the very same query, or it would not
  // match the rows shown.
  expect(query).toEqual({
    companyId: expect.anything(),
    pageNo: 1,
    pageSize: 20,
    orderType: 13,
    orderBy: [{ field: 'enterTime', rule: '1' }],
  })
  await app.settled()
  expect(app.sentTo('/stockEnter/TotalCount').at(-1)).toEqual(query)
  await expect(rows(app)).toHaveCount(7)

  await rows(app).first().click()
  await app.at(`${PAGES}/stockEnter`)
  await expect(app.field('采购单')).toHaveValue(/^CG/)
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('入库单-修改中')
  // An entry made from a purchase order keeps its set of lines and their goods: lines can be
  // neither added nor removed and the product is locked, but the amounts of the rolls can still be
  // corrected.
  await expect(app.text('添加单项')).toBeHidden()
  await expect(app.top.getByLabel('删除单项')).toHaveCount(0)
  await app.top.getByRole('heading', { level: 3 }).click()
  await app.at(`${PAGES}/stockEnterOrderItems`)
  await expect(app.field('商品')).not.toBeEditable()
  await expect(rollInputs(app).first()).toBeEditable()

  await app.back()
  await app.at(`${PAGES}/stockEnter`)
  await app.pick('仓库', '门市仓')
  const moved = await app.sends('/stockEnter/operation', () => app.tap('保存'))
  expect(moved).toMatchObject({ warehouseName: '门市仓' })
  // The new warehouse of the header has to reach the lines as well, otherwise the document would
  // name one warehouse and its goods another.
  expect(linesOf(moved)[0]?.warehouseId).toBe(moved.warehouseId)
})

test('a stock out takes rolls from the warehouse of its header, and is listed', async ({ app }) => {
  await newOutLine(app, 'textile')
  const asked = await takeRoll(app)
  await expect(rollInputs(app)).toBeDisabled()
  await app.shot('stock-out-line')
  await app.tap('确定')
  await app.at(`${PAGES}/stockout`)
  // Its rolls are not in the other warehouse.
  await app.pick('仓库', '总仓')
  await app.answer('已填的布匹明细将被清空', '清空并继续')
  await expect(app.text('总数量：0')).toBeVisible()
  await app.pick('仓库', '门市仓')
  await addLine(app, /水洗亚麻/, () => takeRoll(app))

  // Another line cannot take the roll again, nor merge it away.
  await app.tap('添加单项')
  await app.at(`${PAGES}/stockoutOrderItems`)
  await chooseGoods(app, '水洗亚麻', '雾蓝')
  await app.tap('仓库出货')
  await app.at(PICKER)
  // The roll is still listed, but its name now starts with 0 metres left, because the unsaved
  // first line already holds all 60.
  await expect(app.top.getByRole('checkbox', { name: /60米/ })).toHaveAccessibleName(/^0米/)
  await app.tap('合并')
  await app.at(`${PICKER}Merge`)
  const roll = app.top.getByRole('checkbox', { name: /60米/ })
  await expect(roll).toHaveAttribute('aria-disabled', 'true')
  // Walks back through the merge page, the picker and the editor one step at a time, which drops
  // the second line before anything is saved.
  for (const path of [PICKER, `${PAGES}/stockoutOrderItems`, `${PAGES}/stockout`]) {
    await app.back()
    await app.at(path)
  }
  const before = await ofVat(app, 'G01')

  const added = await app.sends('/stockOutflow/add', () => app.tap('保存'))
  // The warehouse the picker asked for and the one that is saved must be the same, as the rolls
  // were offered for that warehouse.
  expect(added).toMatchObject({ status: 1, customerType: '1', warehouseId: asked.warehouseId })
  expect(added).not.toHaveProperty('companyId')
  expect(linesOf(added)).toMatchObject([
    { count: 60, pieces: 1, cloth: [{ outCount: 60, stockCountId: expect.anything() }] },
  ])
  await app.expectTitle('出库单-已出库')
  expect(await ofVat(app, 'G01')).toBe(before - 60)
  await app.tap('修改')
  await app.answer('是否确定修改？')
  await app.expectTitle('出库单-待出库')

  const stored = await app.control<{ number: string }[]>('records', {
    username: 'textile',
    collection: 'stockOuts',
  })
  await app.back()
  await app.at(`${PAGES}/stockoutList`)
  // All stored documents are expected in the unfiltered list, so the demo server's own records
  // give the count and no number is fixed here.
  await expect(rows(app)).toHaveCount(stored.length)
  await app.sends('/stockOutflow/list', () => filterBy(app, '来源', '手动单'))
  const query = await app.sends('/stockOutflow/list', () => filterBy(app, '排序', '出库日期 ↓'))
  expect(query).toMatchObject({ orderType: -1, orderBy: [{ field: 'outflowTime', rule: '2' }] })
  await rows(app, stored.at(-1)?.number).getByRole('heading').click()
  await app.expectTitle('出库单-待出库')
})

test('a roll taken in part is typed over, until the picker gives another amount', async ({
  app,
}) => {
  // Each tap moves the roll on: not chosen, whole, in part.
  async function takePart(amount: string, taps: number) {
    // `taps` depends on where the roll stands. A roll not yet chosen needs 2 to be taken in part;
    // one already taken in part needs 3, going through not chosen and whole and back to in part.
    await app.tap('仓库出货')
    await app.at(PICKER)
    await app.top.getByRole('checkbox', { name: /60米/ }).click({ clickCount: taps })
    await app.field('出库数量').fill(amount)
    await app.tap('确定')
    await app.at(`${PAGES}/stockoutOrderItems`)
  }
  await newOutLine(app, 'textile')
  await takePart('20', 2)
  await rollInputs(app).fill('18')
  await expect(lineTotals(app)).toContainText('数量：18米')
  // The typed 18 replaced the picker's 20, and now the picker's 25 replaces the 18, so both the
  // line and its roll are saved with 25.
  await takePart('25', 3)
  await app.tap('确定')
  await app.at(`${PAGES}/stockout`)
  const [line] = linesOf(await app.sends('/stockOutflow/add', () => app.tap('保存')))
  // `Number` lets the roll's amount match whether it is sent as a string or as a number.
  expect([line?.count, Number(line?.cloth[0]?.outCount)]).toEqual([25, 25])
})

test('another colour, typed or chosen, takes the stock rolls and the SKU off the line', async ({
  app,
}) => {
  await newOutLine(app, 'textile')
  await takeRoll(app)
  expect(await rollValues(app)).toEqual(['60'])
  await app.field('颜色').fill('新调的蓝')
  await app.field('颜色').blur()
  // Polled because the rolls leave the line some time after the field is left.
  await expect.poll(() => rollValues(app)).toEqual([])

  await app.suggest('颜色', '雾蓝')
  await takeRoll(app)
  // The company knows this colour, but the product has no SKU in it.
  await app.suggest('颜色', '酒红')
  expect(await rollValues(app)).toEqual([])
  await app.tap('仓库出货')
  await app.expectToast('无库存')
})

test('under a flow a stock out is saved, submitted, withdrawn and approved', async ({ app }) => {
  await newOutLine(app, 'approval')
  await takeRoll(app)
  await app.tap('确定')
  await app.at(`${PAGES}/stockout`)
  const added = await app.sends('/stockOutflow/add', () => app.tap('保存'))
  expect(added.status).toBe(2)
  await app.expectTitle('出库单-待提交')

  const start = await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  expect(start).toEqual({ key: 'stockOutflow', businessKey: expect.stringMatching(/^CK\d+:\d+$/) })
  // Submitting first stores the document with status 2 and `approveStatus` 0. The match is on the
  // whole array, so exactly one such request may have been sent so far.
  expect(app.sentTo('/stockOutflow/operation')).toMatchObject([{ status: 2, approveStatus: 0 }])
  await app.expectTitle('出库单-审批中')
  await expect(app.text('撤销审批')).toBeVisible()
  await expect(app.top.getByRole('dialog')).toHaveCount(0)
  await app.shot('stock-out-approval')
  await app.tap('撤销审批')
  await app.answer('是否要进行撤销审批该操作')
  await app.expectTitle('出库单-待提交')

  // Read while the document is withdrawn, so the difference of 60 covers the second submission and
  // its approval alone.
  const before = await ofVat(app, 'G01', 'approval')
  await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  await approveFully(app, '出库单')
  expect(await ofVat(app, 'G01', 'approval')).toBe(before - 60)
})
