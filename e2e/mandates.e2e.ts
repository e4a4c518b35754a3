/*
 * Follows the work that a company gives to a factory: binding by a scanned code, the list of
 * orders, their progress, and the turning of a finished order into a sale. The first test creates
 * a binding and the second works with an existing one and cancels it. Besides the contents, the
 * tests check the queries sent and the depth of the page stack.
 */
import { expect, test } from './support'
import { typeScan } from './support/devices'
import { depthOf, lookIn } from './support/inspect'
import { lineCards } from './support/lines'
import { filterBy, rows } from './support/lists'

const PAGES = '/sub-factory/mandate'
const FACTORY = '苏州云锦布业有限公司'
const RECORDS = '/share/orderArt/list'

test.use({ viewport: { width: 360, height: 780 } })

const look = lookIn('mandate')

test('a scanned code binds a factory, whose finished order becomes a sale', async ({ app }) => {
  await app.login()
  await app.top.getByRole('button', { name: '扫一扫' }).click()
  await typeScan(app, 'https://example.test/#/pages/index/mandatelogin?code=JG1002')
  await app.at(`${PAGES}/bind`)
  await expect(app.top).toContainText(`${FACTORY}邀请您绑定其加工厂所属客户`)
  await look(app, 'bind')
  const depth = await depthOf(app)

  // The next binding request is made to fail, which shows that the page passes on the server's
  // message and stays usable for a second attempt.
  await app.control('fail-next', { path: '/customer/accessCode/binding', message: '请稍后再试' })
  await app.tap('授权绑定')
  await app.expectToast('请稍后再试')
  const binding = await app.sends('/customer/accessCode/binding', () => app.tap('授权绑定'))
  expect(binding).toEqual({ companyId: expect.any(String), code: 'JG1002' })
  await app.at(`${PAGES}/processList`)
  // An unchanged depth means that the list took the place of the binding page, so going back does
  // not lead to a binding already made.
  expect(await depthOf(app)).toBe(depth)
  expect(app.sentTo(RECORDS)).toEqual([{ pageNo: 1, pageSize: 20 }])
  await look(app, 'records')

  const finished = await app.sends(RECORDS, () => filterBy(app, '状态', '已完成'))
  // Finished is asked for as stateList with 8; the second test expects the opposite filter as
  // notInStateList with the same 8.
  expect(finished).toEqual({ pageNo: 1, pageSize: 20, stateList: [8] })
  await expect(rows(app)).toHaveCount(3)
  await rows(app).first().getByText('花型：').click()
  await app.at(`${PAGES}/process`)
  await look(app, 'finished')
  await app.tap('转销售单')
  await app.at('/pages/tabbar/saleOrder/index')
  await expect(lineCards(app)).toContainText(['四面弹针织底布'])
  await expect(lineCards(app)).toContainText(['240'])
  // Only one page above the list: the sale has replaced the finished order instead of being
  // stacked on it.
  expect(await depthOf(app)).toBe(depth + 1)
})

test('the work of a bound factory is followed, and the binding cancelled', async ({ app }) => {
  await app.login()
  await app.open(`${PAGES}/companyList`)
  await look(app, 'factories')
  // The factory's name goes along as the keyword and must still be there once a filter is added.
  expect(await app.sends(RECORDS, () => app.tap('查看'))).toMatchObject({ keyword: FACTORY })
  await app.at(`${PAGES}/processList`)
  const open = await app.sends(RECORDS, () => filterBy(app, '状态', '未完成'))
  expect(open).toEqual({ pageNo: 1, pageSize: 20, keyword: FACTORY, notInStateList: [8] })

  const asked = await app.sends('/yhc/procedureState/listForCurState', () =>
    app.tap('工序状态：贴合-加工中'),
  )
  expect(asked.orderBy).toEqual([{ field: 'createTime', rule: 2 }])
  const popup = app.top.getByRole('dialog', { name: '工序进度' })
  // Hidden elements also match the text, so only visible ones are counted.
  await expect(popup.getByText(/完成时间/).filter({ visible: true })).toHaveCount(1)
  await look(app, 'procedures')
  await popup.getByRole('button').click()

  await rows(app).first().getByText('花型：').click()
  await app.at(`${PAGES}/process`)
  // An order that is not finished offers no way to turn it into a sale.
  await expect(app.text('转销售单')).toBeHidden()
  await look(app, 'progress')
  await app.back()
  await app.at(`${PAGES}/processList`)
  await app.back()
  await app.at(`${PAGES}/companyList`)

  await app.tap('取消关联')
  await app.expectToast('删除成功')
  // With its only factory gone, the list must show its empty state.
  await expect(app.text('暂无数据')).toBeVisible()
})
