/*
 * Takes stock transfers through three ways of working: staged, completed at once, and held by an
 * approval flow. The tests drive the list, document and line pages, and check three things along
 * the way: the request sent, the title that names the new state, and the stock the server then
 * holds. The first two log in as the default user, whose stock stockIn reads by default.
 */
import { expect, test, type App } from './support'
import { approveFully } from './support/approval'
import { look } from './support/inspect'
import { chooseGoods, lineTotals, rollValues, typeRolls } from './support/lines'
import { filterBy, rows } from './support/lists'
import { stockIn, takeRolls } from './support/stock'

const LIST = '/sub-stockenter/pages/transferOrderList'
const PAGE = '/sub-stockenter/pages/transferOrderDetail'
const LINE = '/sub-stockenter/pages/transferOrderItem'
const SAVE = '/transferOrder/insertOrUpdate'

/**
 * Expects the transfer document in front, and leaves the line editor open so that each test can
 * enter its own quantities.
 */
async function newLine(app: App) {
  await app.tap('添加单项')
  await app.at(LINE)
  await chooseGoods(app, '水洗亚麻', '雾蓝')
}

test('a staged transfer is planned, picked, received, revoked and deleted', async ({ app }) => {
  await app.login()
  // Taken before anything moves, as the reference for both the receipt and the revocation.
  const before = await stockIn(app, '门市仓')
  await app.open(LIST)
  await look(app, 'transfer-list')
  await app.tap('新增')
  await app.at(PAGE)
  await expect(app.field('调出仓库')).toHaveValue('总仓')
  await app.tap('保存')
  await app.expectToast('请选择入库仓库')
  await app.pick('调入仓库', '门市仓')
  await newLine(app)
  await expect(app.field('可调库存数量')).toHaveValue(/^[\d.]+米$/)
  await app.tap('确定')
  await app.expectToast('请输入预计调拨数量')
  await app.field('预计调拨数量').fill('100')
  await app.tap('确定')
  await app.at(PAGE)
  const saved = await app.sends(SAVE, () => app.tap('保存'))
  expect(saved).toMatchObject({ status: 1, isAutoCutStock: 1, totalTransferCount: 100 })
  await app.expectTitle('调拨单-待配货')

  await app.tap('配货完成')
  await app.expectToast('请选择库存')
  await rows(app).click()
  await app.at(LINE)
  await expect(app.field('预计调拨数量')).not.toBeEditable()
  // The picked roll may exceed the plan: 100 metres were planned, but 104 are moved, and the stock
  // check below counts 104.
  await takeRolls(app, '选择库存', 104)
  await expect(lineTotals(app)).toContainText('调出仓库数量：104米')
  await app.field('备注').fill('先到先发')
  await look(app, 'transfer-line')
  await app.tap('确定')
  await app.at(PAGE)
  await app.tap('明细')
  await look(app, 'transfer')
  await app.field('备注').fill('走小门')
  await app.confirm('配货完成', '/transferOrder/distribution', '是否确定配货完成？')
  await app.expectTitle('调拨单-待入库')
  await expect(app.field('备注')).not.toBeEditable()
  await expect(app.field('备注')).toHaveValue('走小门')
  const received = await app.confirm('确认入库', '/transferOrder/transfer', '是否确定入库完成？')
  expect(received).toEqual({ id: expect.any(String), status: 1, isAutoCutStock: 1 })
  await app.expectTitle('调拨单-已调入')
  // Compared loosely because before + 104 is a floating-point sum; after the revocation the same
  // total is simply read again, so toBe can be exact.
  expect(await stockIn(app, '门市仓')).toBeCloseTo(before + 104)

  await app.confirm('撤销', '/transferOrder/revoke', '是否确定撤销？')
  await app.expectTitle('调拨单-暂存')
  expect(await stockIn(app, '门市仓')).toBe(before)
  // Deleting goes through the same path as revoking, so only the question and the return to the
  // list tell the two apart.
  await app.confirm('删除', '/transferOrder/revoke', '是否确定删除？')
  await app.at(LIST)
  await expect(rows(app)).toHaveCount(4)

  const asked = await app.sends('/transferOrder/list', () => filterBy(app, '状态', '暂存'))
  expect(asked).toMatchObject({ status: 2, orderStatus: null, orderBy: [] })
  await expect(rows(app)).toHaveCount(1)
  await app.confirm('申请调拨', '/transferOrder/confirm', '是否确认申请调拨？')
  // The list is still filtered by 暂存, so a transfer that has moved on drops out of it.
  await expect(rows(app)).toHaveCount(0)
  // The menu now bears the chosen value as its title, so it is found as 暂存 and no longer as 状态.
  await filterBy(app, '暂存', '待配货')
  await expect(rows(app)).toHaveCount(2)
})

test('a simple transfer drops stock rolls with their source or colour, and completes at once', async ({
  app,
}) => {
  await app.login()
  await app.control('configure', { username: 'textile', config: { simpleTransferFlow: 1 } })
  await app.open(PAGE)
  await expect(app.field('调出仓库')).toHaveCount(0)
  await newLine(app)
  await typeRolls(app, 5)
  await takeRolls(app, '选择库存', 104)
  await app.pick('调出仓库', '总仓')
  // The typed 5 belongs to no warehouse or colour and survives each change below. The rolls of 104
  // and 60 came from stock, so a new source drops the first and a new colour the second.
  expect(await rollValues(app)).toEqual(['5', '104'])
  await app.pick('调出仓库', '门市仓')
  expect(await rollValues(app)).toEqual(['5'])
  await takeRolls(app, '选择库存', 60)
  await chooseGoods(app, '全棉府绸', '藏青')
  expect(await rollValues(app)).toEqual(['5'])
  await takeRolls(app, '选择库存', 45.5)
  await app.tap('确定')
  await app.expectToast('请选择调出/入仓库')
  await app.pick('调入仓库', '总仓', 'B区')
  await expect(app.field('调入仓库')).toHaveValue('总仓/B区')
  await look(app, 'transfer-simple-line')
  await app.tap('确定')
  await app.at(PAGE)

  const saved = await app.sends(SAVE, () => app.tap('调拨完成'))
  // 5 typed + 45.5 from stock = 50.5 metres in 2 pieces. The target has two ids because B区 was
  // chosen within 总仓.
  expect(saved).toMatchObject({
    status: 1,
    items: [
      { transferCount: 50.5, pieces: 2, toWarehouseIds: [expect.anything(), expect.anything()] },
    ],
  })
  await app.expectTitle('调拨单-已调入')
  // An exact match with no earlier reading, so it relies on B区 holding nothing at the start.
  expect(await stockIn(app, 'B区')).toBe(50.5)
})

test('under a flow a transfer stays open until it is approved', async ({ app }) => {
  await app.login('approval')
  await app.open(LIST)
  await rows(app, '暂存').click()
  await app.at(PAGE)
  // The staged transfer without a flow was saved with status 1; here the same button must send 2.
  expect(await app.sends(SAVE, () => app.tap('保存'))).toMatchObject({ status: 2 })
  await app.expectTitle('调拨单-待提交')
  const started = await app.confirm('提交审批', '/approvalFlow/start', '是否要进行提交审批该操作')
  expect(started).toMatchObject({ key: 'transferOrder' })
  await app.expectTitle('调拨单-审批中')
  await expect(app.text('保存')).toHaveCount(0)
  // Read while the document is still open, to find its row in the list afterwards.
  const number = await app.field('调拨单号').inputValue()
  await approveFully(app, '调拨单')
  await expect(app.text('配货完成')).toBeVisible()
  await app.back()
  await expect(rows(app, number)).toContainText('待配货')
})
