/*
 * Drives the stocktaking pages in a browser and compares what a count line shows, what the sheet
 * sends and what the stock is afterwards. The difference is the counted quantity minus the book
 * quantity, and the stock moves by it on completion or, under a flow, on approval. The tests that
 * check stock read it first, so the later reading can be compared with that start. The textile
 * tests count single rolls, while the last two use the grocery pages with one plain quantity.
 * Request bodies come back from the action that sent them, so saving and checking form one step.
 */
import type { CountItem } from '@/api/stockTaking'
import { addLine } from './forms/documentSteps'
import { recordsOf } from './forms/form'
import { expect, test, type App } from './support'
import { approveFully } from './support/approval'
import { look } from './support/inspect'
import { chooseGoods, lineTotals, rollInputs, rollValues, typeRolls } from './support/lines'
import { filterBy, rows, search } from './support/lists'
import { stockIn } from './support/stock'

const PAGES = '/sub-stockenter/pages'
const SHEET = `${PAGES}/stockTakingDetail`
const LINE = `${PAGES}/stockTakingItem`

/**
 * The cast checks nothing at run time. A body without items gives undefined, and the matcher that
 * receives it then fails.
 */
const itemsOf = (body: Record<string, unknown>) => body.items as CountItem[]

/**
 * Confirms the completion question and returns the body sent to `path`. Waiting for the completed
 * title before returning means that a caller reads the stock only once the page shows the new
 * state.
 */
async function complete(app: App, path: string) {
  const body = await app.confirm('盘点完成', path, '是否确定盘点完成？')
  await app.expectTitle('盘点单-盘点完成')
  return body
}

test('a line of the plan is counted, and the completed sheet sets the stock', async ({ app }) => {
  await app.login()
  const before = await stockIn(app, '门市仓')
  await app.open(`${PAGES}/stockTakingPlan`)
  const paging = { companyId: expect.anything(), pageNo: 1, pageSize: 20 }
  // The whole list is compared, so opening the plan must have asked for the stock exactly once.
  // This has to stand before the filter and the search, because sentTo gathers every request since
  // the test began.
  expect(app.sentTo('/inventory/stockList')).toEqual([
    { ...paging, warehouseId: expect.any(String) },
  ])
  await look(app, 'count-plan')
  await filterBy(app, '总仓', '门市仓')
  await search(app, '水洗亚麻')
  await app.settled()
  await rows(app, '雾蓝').getByRole('button', { name: '盘点' }).click()
  await app.at(SHEET)
  await app.expectTitle('盘点单-待盘点')
  await expect(app.field('盘点人')).not.toHaveValue('')
  // Saving without an end time is refused with a toast. The pick that follows names no option, so
  // it just confirms what the wheel already shows.
  await app.tap('保存')
  await app.expectToast('请选择结束时间')
  await app.pick('结束时间')

  // Looked at but not counted, the entry keeps its book rolls and gains no count.
  await rows(app).click()
  await app.at(LINE)
  await rollInputs(app).click()
  await app.tap('确定')
  await app.at(SHEET)
  // With nothing counted, the difference is 0 - (60 + 45.5) = -105.5. The book rolls travel in
  // clothObj and the counted ones in realClothObj, which stays empty although the line was opened
  // and confirmed.
  const uncounted = await app.sends('/inventory/check', () => app.tap('保存'))
  expect(uncounted).toMatchObject({
    industry: 2,
    status: 2,
    approveStatus: 0,
    totalDiffNum: -105.5,
  })
  expect(itemsOf(uncounted)).toMatchObject([
    { clothObj: [{ count: 60 }, { count: 45.5 }], realClothObj: [] },
  ])
  await expect(app.field('单号')).toBeVisible()

  await rows(app).click()
  await app.at(LINE)
  // The second roll row gets a piece count of 2, so the total is 60 + 20 × 2 = 100 metres in 3
  // rolls. Against the books that makes 100 - 105.5 = -5.5.
  await typeRolls(app, 60, 20)
  await app.top.getByLabel('条数').nth(1).fill('2')
  await expect(lineTotals(app)).toContainText(/实际数量：100米\/3匹\s*差异数量：-5.5米/)
  await app.tap('查看')
  await expect(app.top.getByRole('dialog').getByLabel('明细', { exact: true })).toHaveCount(2)
  await app.shot('count-books')
  // The dialog's text serves as the question here, and answer presses its default confirm button
  // to close it.
  await app.answer('账面明细')
  await expect(app.top.getByRole('dialog')).toBeHidden()
  await app.tap('确定')
  await app.at(SHEET)
  await look(app, 'count-sheet')
  await app.sends('/inventory/check', () => app.tap('保存'))
  // Without a flow the completing request carries status 1, where the plain save above carried 2.
  expect(await complete(app, '/inventory/check')).toMatchObject({
    status: 1,
    inventoryStatus: 1,
    realCount: 100,
  })
  await expect(app.text('撤回')).toHaveCount(0)
  // Quantities have decimals, so the comparison allows for floating-point rounding.
  expect(await stockIn(app, '门市仓')).toBeCloseTo(before - 5.5)

  await app.open(`${PAGES}/stockTakingRecords`)
  expect(app.sentTo('/inventory/list')).toEqual([paging])
  await expect(rows(app, '-5.5')).toContainText('盘点完成')
  await look(app, 'count-records')
  // The first listing sent nothing but paging. Once a filter is used, the empty time limits are
  // sent as well, and toEqual would fail on any further field with a value.
  const asked = await app.sends('/inventory/list', () => filterBy(app, '状态', '待盘点'))
  expect(asked).toEqual({ ...paging, inventoryStatus: '0', startTime: '', endTime: '' })
})

test('under a flow only the approval of a completed sheet sets the stock', async ({ app }) => {
  await app.login('approval')
  const before = await stockIn(app, '门市仓', 'approval')
  await app.open(SHEET)
  await app.pick('结束时间')
  await app.tap('添加单项')
  await app.at(LINE)
  await app.pick('仓库', '门市仓')
  await chooseGoods(app, '水洗亚麻', '雾蓝')
  // Only the first roll is changed, from 60 to 52.5, and the second keeps its book value of 45.5.
  // That gives the -7.5 expected after approval.
  await rollInputs(app).first().fill('52.5')
  await app.tap('确定')
  await app.at(SHEET)
  await app.tap('保存')
  await app.expectTitle('盘点单-待提交')
  const completed = await app.confirm('盘点完成', '/inventory/check', '是否确定盘点完成？')
  expect(completed).toMatchObject({ status: 2, inventoryStatus: 1 })
  // Completion alone must leave the stock exactly as it was, since here the sheet still has to
  // pass its approval.
  expect(await stockIn(app, '门市仓', 'approval')).toBe(before)

  const started = await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批')
  expect(started).toMatchObject({ key: 'stockOutflow' })
  await app.open('/sub-approve/pages/taskList')
  // Opening the task brings the sheet to the front, where approveFully needs it to find the
  // approval button.
  await rows(app).first().getByRole('heading').click()
  await app.at(SHEET)
  await approveFully(app, '盘点单')
  expect(await stockIn(app, '门市仓', 'approval')).toBeCloseTo(before - 7.5)
})

test('the books are read at each choice, and leave the line with its goods', async ({ app }) => {
  await app.login()
  await app.open(SHEET)
  await app.tap('添加单项')
  await app.at(LINE)
  await chooseGoods(app, '水洗亚麻', '雾蓝')
  await expect(lineTotals(app)).toContainText('差异数量：0米')
  await app.tap('新增缸号')
  await look(app, 'count-line')

  // These are functions rather than started actions because each choice is made twice, first to be
  // cancelled and then to be accepted. The repeated warehouse pick covers choosing the value that
  // is already set.
  const chooseAgain = [
    () => app.pick('仓库', '门市仓'),
    () => app.pick('仓库', '门市仓'),
    () => app.suggest('颜色', '雾', '雾蓝'),
    () =>
      app
        .field('颜色')
        .fill('')
        .then(() => app.field('颜色').blur()),
  ]
  const question = '已填的实际数量将被清空'
  for (const choose of chooseAgain) {
    // A typed value makes the count differ from the books, which brings up the question.
    // Cancelling must keep every roll, and accepting must put the book rolls 60 and 45.5 back.
    await rollInputs(app).first().fill('1')
    const counted = await rollValues(app)
    await choose()
    await app.answer(question, '取消')
    expect(await rollValues(app)).toEqual(counted)
    await choose()
    await app.answer(question, '清空并继续')
    await expect.poll(() => rollValues(app)).toEqual(['60', '45.5'])
  }

  await app.tap('新增缸号')
  await app.field('缸号：').fill('K7')
  await typeRolls(app, 12)
  // No stock matches this colour, so the book rolls go and only the hand-typed roll of 12 remains,
  // without a question. With books of 0 the difference is 12 - 0 = 12.
  await app.field('颜色').fill('无此色')
  await app.field('颜色').blur()
  await expect.poll(() => rollValues(app)).toEqual(['12'])
  await expect(app.field('账面数量')).toHaveValue('0')
  await app.tap('确定')
  await app.at(SHEET)
  await app.pick('结束时间')
  expect(itemsOf(await app.sends('/inventory/check', () => app.tap('保存')))).toMatchObject([
    { colorName: '无此色', skuId: '', stockId: '', vat: 'K7', clothObj: [], totalDiffNum: 12 },
  ])
})

test('a count that was added by hand follows its line to another warehouse', async ({ app }) => {
  await app.login()
  await app.open(SHEET)
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '水洗亚麻')
    await app.field('颜色').fill('无此色')
    await app.field('颜色').blur()
    await app.settled()
    await app.tap('新增缸号')
    await typeRolls(app, 12)
  })
  // Reopens the line and changes only its warehouse. The typed 12 has to survive this, so the
  // saved item pairs the new warehouse id with the old difference.
  await addLine(app, /水洗亚麻/, () => app.pick('仓库', '门市仓'))
  await app.pick('结束时间')
  const shop = (await recordsOf(app, 'textile', 'warehouses')).find(({ name }) => name === '门市仓')
  expect(itemsOf(await app.sends('/inventory/check', () => app.tap('保存')))).toMatchObject([
    { warehouseId: shop?.id, totalDiffNum: 12 },
  ])
})

/**
 * The option name matches as a substring, so the first hit is taken. Nothing waits for the
 * recalculation here, which leaves that to the retrying expectations of the caller.
 */
async function chooseUnit(app: App, unit: string) {
  await app.field('单位').click()
  await app.top.getByRole('option', { name: unit }).first().click()
}

test('general merchandise is counted, completed and withdrawn', async ({ app }) => {
  await app.login('bh')
  const before = await stockIn(app, '门市仓', 'bh')
  await app.open(`${PAGES}/bh/stockTakingRecords`)
  await app.tap('新增盘点单')
  await app.at(`${PAGES}/bh/stockTakingDetail`)
  await app.tap('添加单项')
  await app.at(`${PAGES}/bh/stockTakingItem`)
  await app.tap('确定')
  await app.expectToast('请输入/选择商品')
  await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
  await expect(app.text('账面数量:1500 匹数:0')).toBeVisible()
  await app.pick('仓库', '门市仓')
  await expect(app.field('实际数量')).toHaveValue('120')

  // Other goods have other books.
  await app.field('颜色').fill('无此色')
  await app.field('颜色').blur()
  await expect(app.text('账面数量:0 匹数:0')).toBeVisible()
  await expect(app.field('实际数量')).toHaveValue('')
  await expect(app.text('差异数量:0 匹数:0')).toBeVisible()
  // An unknown colour leaves the purchase price alone, while another product empties it.
  await expect(app.field('进货价')).toHaveValue('18')
  await app.suggest('商品', '纯棉毛巾')
  await expect(app.field('进货价')).toHaveValue('')
  await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
  await app.sends('/grocery/inventory/stockList', () => app.pick('仓库', '门市仓'))
  await expect(app.text('账面数量:120 匹数:0')).toBeVisible()

  // The books follow the unit, also when they are read again.
  await chooseUnit(app, '箱')
  await expect(app.field('实际数量')).toHaveValue('5')
  await expect(app.field('进货价')).toHaveValue('432')
  await app.sends('/grocery/inventory/stockList', () => app.pick('仓库', '门市仓'))
  await expect(app.text('账面数量:5 匹数:0')).toBeVisible()
  await expect(app.field('进货价')).toHaveValue('432')
  await chooseUnit(app, '个')
  await expect(app.text('账面数量:120 匹数:0')).toBeVisible()
  await expect(app.field('进货价')).toHaveValue('18')
  await app.field('实际数量').fill('117')
  await app.pick('仓库', '门市仓')
  await app.answer('已填的实际数量将被清空', '取消')
  await expect(app.field('实际数量')).toHaveValue('117')
  await look(app, 'count-bh-line')
  await app.tap('确定')
  await app.at(`${PAGES}/bh/stockTakingDetail`)
  await app.pick('结束时间')
  const saved = await app.sends('/grocery/inventory/check', () => app.tap('保存'))
  expect(saved).toMatchObject({ status: 2, realCount: 117, totalDiffNum: -3, totalDiffPieces: 0 })
  for (const field of ['id', 'approveStatus', 'totalCount']) expect(saved).not.toHaveProperty(field)
  // The difference is taken from the books again, not from the saved 117, so 118 - 120 = -2.
  await addLine(app, /不锈钢保温杯/, () => app.field('实际数量').fill('118'))
  const completed = await complete(app, '/grocery/inventory/check')
  expect(completed).toMatchObject({ realCount: 118, totalDiffNum: -2 })
  expect(await stockIn(app, '门市仓', 'bh')).toBe(before - 2)

  await app.confirm('撤回', '/grocery/inventory/revoke', '是否确定撤回？')
  await app.expectTitle('盘点单-待盘点')
  // Withdrawing gives back the 2 pieces that completion took off.
  expect(await stockIn(app, '门市仓', 'bh')).toBe(before)
  await app.tap('删除')
  await app.answer('是否确定删除？')
  await app.at(`${PAGES}/bh/stockTakingRecords`)
  await expect(rows(app)).toHaveCount(3)
})

test('counted merchandise starts at the books of its own SKU', async ({ app }) => {
  await app.login('bh')
  await app.open(`${PAGES}/bh/stockTakingDetail`)
  await addLine(app, '添加单项', () => chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml'))
  await addLine(app, /不锈钢保温杯/, async () => {
    // The count was not edited, so a new colour replaces it with that SKU's books without asking.
    await app.suggest('颜色', '米白')
    await expect(app.field('实际数量')).toHaveValue('1320')
  })

  // These goods have neither colour nor spec.
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '原木抽纸')
    await expect(app.text('账面数量:1560 匹数:0')).toBeVisible()
    await expect(app.field('实际数量')).toHaveValue('1560')
  })
})
