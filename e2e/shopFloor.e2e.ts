/*
 * Follows work on the shop floor from picking material, through returns and finished work, to
 * approval. Each step opens a form from a row of its list, fills it, compares the request with the
 * expected body and checks that the list shows the result. The steps within a test build on each
 * other: a return needs the picking saved before it, and an approval the work submitted before it.
 * Screens are captured under one shared name along the way.
 */
import { expect, test } from './support'
import { lookIn } from './support/inspect'
import { filterBy, rows } from './support/lists'
import { openFromRow } from './support/workshop'

const PROCEDURES = '/sub-procedure/wprocedureList'
const PICKING = '/sub-procedure/sub/productionDetail'
const PICKINGS = '/sub-procedure/pickingReturnList'
const RETURN = '/sub-procedure/sub/returnDetail'
const MINE = '/sub-procedure/myWPList'
const FINISH = '/sub-procedure/sub/myWPDetail'
const APPROVALS = '/sub-procedure/approvalRecordList'
const APPROVAL = '/sub-procedure/sub/approvalDetail'
const SAVE_PICKING = '/xbc/pickRecord/insertOrUpdate'
const APPROVE = '/xbc/finishRecord/approve'
/**
 * Ids have to arrive as strings: 19 digits are more than a JavaScript number can hold exactly, so
 * one that had passed through a number could come out changed. The matcher rejects numbers
 * altogether.
 */
const id = expect.stringMatching(/^\d{19}$/)
/**
 * Times are sent to the minute, without seconds.
 */
const minute = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)

const look = lookIn('floor')

test('material is picked, and a return that was entered too high is corrected', async ({ app }) => {
  await app.login('xb')
  await app.open(PROCEDURES)
  const orderBy = [{ field: 'createTime', rule: '2' }]
  // An exact comparison of the whole log: opening the page asks for the list once, with these
  // filters and nothing more.
  expect(app.sentTo('/xbc/produceOrderProcedure/progressList')).toEqual([
    { companyId: id, pageNo: 1, pageSize: 20, states: [2, 3], orderBy },
  ])
  await look(app, 'procedures')
  await openFromRow(app, PROCEDURES, '领料确认', PICKING, '组装')
  await app.tap('保存')
  await app.expectToast('请输入生产数量或添加原料内容')
  await app.pick('员工', '郑浩')
  await app.pick('领料扎/缸号', 'A02')
  await app.tap('是否需要原材料')
  await app.tap('领料项')
  await app.pick('原料', '防爆拉链')
  await app.field('本次领料').fill('12.5')
  // Picking the same material again must neither clear the 12.5 already entered nor add a second
  // entry.
  await app.pick('原料', '防爆拉链')
  await look(app, 'material')
  await app.answer('本次领料')
  await expect(rows(app)).toContainText('本次领料：12.5')
  await look(app, 'picking')
  const picking = await app.confirm('保存', SAVE_PICKING, '是否立即保存？')
  expect(picking).toEqual({
    procedureEmployeeId: 0,
    orderProcedureId: id,
    produceOrderId: id,
    procedureId: id,
    employeeId: id,
    isPickMaterial: true,
    orderTime: minute,
    produceCount: 0,
    vat: 'A02',
    materials: [expect.objectContaining({ materialName: '防爆拉链', pickCount: '12.5' })],
  })
  // The material is matched by objectContaining above, which would let an extra id through, so its
  // absence is checked separately.
  expect(picking).not.toHaveProperty('materials.0.id')
  await app.at(PROCEDURES)

  // A return is entered as a change, and a negative one corrects it: 4 gives a total of 4, then −1
  // gives 4 − 1 = 3.
  for (const [thisReturnCount, returnCount] of [
    ['4', 4],
    ['-1', 3],
  ] as const) {
    await openFromRow(app, PICKINGS, '退回原料', RETURN, '郑浩')
    // The field starts empty on the second visit too. Showing the earlier 4 there would invite
    // counting it twice.
    await expect(app.field('本次退回')).toHaveValue('')
    await app.field('本次退回').fill(thisReturnCount)
    await look(app, 'return')
    await app.tap('保存')
    expect(await app.sends(SAVE_PICKING, () => app.answer('是否立即保存？'))).toEqual({
      id,
      pickCount: 12.5,
      returnTime: minute,
      materials: [expect.objectContaining({ thisReturnCount, returnCount })],
    })
    await app.at(PICKINGS)
    await expect(rows(app, '郑浩')).toContainText(`退回数量：${returnCount}`)
  }
  await look(app, 'pickings')
})

test('a picking whose order cannot be read does not take the plan for produced', async ({
  app,
}) => {
  await app.login('xb')
  // The failure is armed before the form opens, so that it strikes while the form loads its order.
  await app.control('fail-next', { path: '/xbc/produceOrder/detail' })
  await openFromRow(app, PROCEDURES, '领料确认', PICKING, '开料')
  await expect(app.field('本次生产数量')).toHaveValue('')
  await expect(app.field('领料扎/缸号')).toBeHidden()
  await app.field('本次生产数量').fill('7')
  await app.pick('员工', '林志远')
  // Without the order the form lacks data for its request, so saving stays blocked even though the
  // visible fields are filled.
  await expect(app.top.getByRole('button', { name: '保存' })).toBeDisabled()
  await app.tap('加载失败，点击重试')
  await app.settled()
  await expect(app.field('员工')).toHaveValue('林志远')
  const body = await app.confirm('保存', SAVE_PICKING, '是否立即保存？')
  // The retry has to keep the typed 7 and the chosen employee. The A01 was never entered here: it
  // comes with the order that has now been read.
  expect(body).toMatchObject({ produceCount: 7, vat: 'A01', procedureEmployeeId: id })
})

test('finished work is submitted, kept as a draft and approved in part', async ({ app }) => {
  await app.login('xb')
  await app.open(MINE)
  await look(app, 'mine')
  await openFromRow(app, MINE, '提交审批', FINISH, '组装')
  await app.tap('详情')
  await app.field('本次完成数量').fill('33')
  await look(app, 'finish')
  await app.tap('提交')
  const submit = () => app.answer('是否立即提交？')
  expect(await app.sends('/xbc/finishRecord/insertOrUpdate', submit)).toEqual({
    procedureEmployeeId: id,
    orderProcedureId: id,
    produceOrderId: id,
    procedureId: id,
    employeeId: id,
    finishCount: '33',
    vat: 'A01',
    lossCount: '',
    lossPrice: '',
    lossRemark: '',
  })
  await app.at(MINE)
  await expect(rows(app, '待审批：33')).toHaveCount(1)

  await openFromRow(app, APPROVALS, '审批', APPROVAL, '33个')
  await expect(app.field('审批通过数量')).toHaveValue('33')
  // The 33 submitted pieces are split into 30 approved and 3 to be reworked.
  await app.field('审批通过数量').fill('30')
  await app.field('本次返工数量').fill('3')
  await look(app, 'approval')
  const draft = await app.confirm('暂存', APPROVE, '是否立即保存？')
  expect(draft).toMatchObject({ state: 1, returnTime: minute, materials: [], ch: false })
  await app.at(APPROVALS)
  await openFromRow(app, APPROVALS, '审批', APPROVAL, '33个')
  // Nothing is typed after reopening, so the 30 and the 3 in this request come from the stored
  // draft. The draft went out with state 1, the decision goes out with state 3.
  const decision = await app.confirm('审批', APPROVE, '是否立即审批？')
  expect(decision).toMatchObject({ state: 3, approveCount: '30', reworkCount: '3' })
  await app.at(APPROVALS)
  await expect(rows(app, '33个').getByRole('button')).toHaveCount(0)

  // The progress page is opened by order number, which is read from the text of the row. Without a
  // match it would be empty, and the checks below would fail.
  const number = (await rows(app, '33个').innerText()).match(/SC\d+/)?.[0] ?? ''
  await app.open('/sub-procedure/processProgress', { number })
  await expect(rows(app)).toHaveCount(6)
  await expect(rows(app, '累计返工数量：3')).toContainText('完成数量：30')
  await look(app, 'progress')
  await filterBy(app, '状态', '已完成')
  await app.settled()
  expect(app.sentTo('/xbc/procedureEmployee/progressList').at(-1)).toMatchObject({
    keyword: number,
    state: '3',
    states: [2, 3],
  })
})

test('a long press starts a batch, in which only pending records can be ticked', async ({
  app,
}) => {
  await app.login('xb')
  await app.open(APPROVALS)
  const pending = rows(app, '待审批')
  const count = await pending.count()
  await pending.first().getByRole('heading').hover()
  await app.page.mouse.down()
  // The selection has to appear while the button is still down, which tells a long press from a
  // click.
  await expect(app.text('已选')).toBeVisible()
  await app.page.mouse.up()
  // The press only starts the selection and ticks nothing, so approving at this point is refused.
  await app.tap('批量审批')
  await app.expectToast('请选择单项！')
  // The approved row is clicked first and must not be counted: two ids are sent for three clicks.
  for (const row of [rows(app, '已审批').first(), pending.nth(1), pending.first()]) {
    await row.getByRole('heading').click()
  }
  await look(app, 'approvals')
  await app.tap('批量审批')
  const confirm = () => app.answer('是否进行批量审批该操作？')
  expect(await app.sends('/xbc/finishRecord/batchApprove', confirm)).toEqual({ idList: [id, id] })
  // The locator is evaluated afresh on each use, so the number of pending rows had to be read
  // before the approval to compare it now.
  await expect(pending).toHaveCount(count - 2)
  await expect(app.top.locator('.bottom-bar')).toContainText('已选 0 项')
})
