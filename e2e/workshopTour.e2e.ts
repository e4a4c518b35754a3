/** A workshop's day, from the menus alone: one production order, from its materials to the wages. */
import { expect, test, type App } from './support'
import { lookIn } from './support/inspect'
import { press, rows, search } from './support/lists'
import { menu } from './support/menu'

const ORDER = '/sub-procedure/production'
const WORKER = '郑浩'

const look = lookIn('workshop-tour')

/**
 * Covers both status changes of the order: the button opens a confirmation, and the page title
 * then names the status reached, such as 生产单-待确认 after 保存.
 */
async function saveOrder(app: App, button: string, title: string) {
  await app.tap(button)
  await app.answer('您确定确认保存吗？')
  await app.expectTitle(title)
  await app.settled()
}

async function find(app: App, entry: string, number: string) {
  await menu(app, entry)
  await search(app, number)
  await app.settled()
}

test('an order is planned, supplied, dispatched, reported, approved and paid', async ({ app }) => {
  // Triples the time limit, from the configured 90 seconds to 270, since the whole chain runs as
  // one test.
  test.slow()
  await app.login('xb')

  await menu(app, '生产排单')
  await app.tap('新增生产单')
  await app.suggest('成品', '万向轮拉杆箱')
  await app.field('生产总数量').pressSequentially('200')
  await app.tap('生产工序')
  await app.tap('增加工序')
  await app.suggest('工序', '车缝')
  await app.tap('添加')
  await app.at(ORDER)
  await saveOrder(app, '保存', '生产单-待确认')
  await app.tap('基本信息')
  // Read only after the save. Later steps search by this number, so they find this order and not
  // others in the lists.
  const number = await app.field('生产单号').inputValue()

  // 300 metres are needed and 260 in stock.
  await app.tap('物料清单')
  await press(app, '牛津布', '采购')
  await expect(app.field('采购总数量')).toHaveValue('40')
  await app.field('单价').pressSequentially('18.5')
  await app.settled()
  await app.tap('保存')
  await app.at(ORDER)
  await app.tap('采购明细')
  // 40 metres at 18.5 make 740. A list with one pattern also demands exactly one row.
  await expect(rows(app)).toHaveText([/牛津布.*采购数量：40.*金额：¥740/])
  await saveOrder(app, '确认生产', '生产单-生产中')

  await find(app, '生产任务', number)
  await expect(rows(app)).toHaveText([/车缝.*万向轮拉杆箱.*无指派.*任务：200/])
  await press(app, number, '派工')
  await app.at('/sub-factory/newXb/dispatchList')
  await app.tap(WORKER)
  await app.tap('(1)选好了')
  await app.at('/sub-factory/newXb/productionTaskList')

  await press(app, WORKER, '主管报工')
  await app.field('报工数量').pressSequentially('82')
  // The piece rate behind every later amount: 82 pieces at 4.5 make 369.
  await expect(app.field('生产工价')).toHaveValue('4.5/个')
  await app.tap('确定')
  await app.at('/sub-factory/newXb/productionTaskDetaild')
  // Reporting alone approves nothing, so the approved count is still 0 beside the 82 reported.
  await expect(rows(app)).toContainText(/报工：82个.*审批数量：0/)
  await look(app, 'task')

  await find(app, '工序结算明细', number)
  // No wage line exists before approval. The same search after it must find one, which shows that
  // the approval creates the line.
  await expect(rows(app)).toHaveCount(0)
  await find(app, '报工管理', number)
  await press(app, WORKER, '审批')
  await app.answer('是否确定要审批？')
  await expect(rows(app)).toHaveText([/已审批.*工资：¥369\.00/])

  await menu(app, '统计加工报表')
  await expect(rows(app, WORKER)).toContainText('369.00')
  await look(app, 'wages')
  await menu(app, '工人结算统计')
  await expect(rows(app, WORKER)).toContainText('369')
  await look(app, 'settlement')
  await find(app, '工序结算明细', number)
  await expect(rows(app)).toHaveText([/369/])
  await look(app, 'payroll')

  await find(app, '生产排单', number)
  await press(app, number, '工序进度')
  await app.at('/sub-procedure/processProgress')
  await expect(rows(app)).toHaveText([/员工：郑浩.*完成数量：82/])
  // Returns to the order list, whose row heading leads back into the order.
  await app.back()
  await app.at('/sub-procedure/productionList')
  await rows(app, number).getByRole('heading').click()
  await app.at(ORDER)
  await app.tap('生产工序')
  // The order itself must carry the same wages, here with three decimals.
  await expect(rows(app)).toHaveText([/员工：郑浩.*实际工价合计：369\.000/])
})
