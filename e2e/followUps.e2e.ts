/*
 * Follows production and development items from a list through the follow form to their records,
 * as the user 'xb', who is logged in before each test. New records of every kind go to the same
 * `ADD` path and are told apart by `orderType`: 1 from the production schedule, 2 for quality
 * checks, 0 from development. After a save the tests check the body sent and then the page they
 * return to, where progress or status must have changed without a manual reload.
 */
import { expect, test, type App } from './support'
import { fillFollowRecord } from './support/followUps'
import { lookIn } from './support/inspect'
import { filterBy, menuTitles, rows } from './support/lists'

const PROGRESS = '/xbc/xbsmProductionOrderItem/progressPageList'
const ADD = '/xbc/xbsmFollow/add'

const look = lookIn('follow')

/**
 * Resolved at each use, so a card kept in a variable shows the new percentage after a save.
 */
const card = (app: App, orderNumber: string) =>
  app.top.locator('.progress').filter({ hasText: orderNumber })

test.beforeEach(({ app }) => app.login('xb'))

test('a follow item is completed from the summary, and its record changed', async ({ app }) => {
  const [owner] = await app.records<{ id: string; name: string }>('employees', 'xb')
  await app.open('/sub-procedure/scheduleFollowList')
  await filterBy(app, '负责人', owner!.name)
  await expect(rows(app, '开料')).toContainText(`负责人：${owner!.name}`)
  await look(app, 'summary')
  await app.tap('开料')
  await app.at('/sub-procedure/scheduleList')
  // The person chosen in the summary is carried into the list as `developerId`, and a single
  // request is made.
  expect(app.sentTo(PROGRESS)).toMatchObject([
    { developerId: owner!.id, overdue: 0, orderBy: [{ field: 'deliveryTime', rule: '1' }] },
  ])
  await look(app, 'progress')

  const item = card(app, 'DD24001')
  await expect(item).toContainText('50%')
  await item.getByRole('button', { name: '向右' }).click()
  // `exact` keeps out buttons whose names merely contain 跟进.
  await item.getByRole('button', { name: '跟进', exact: true }).first().click()
  await app.expectTitle('跟进 - 车缝')
  await expect(app.top.getByRole('radio', { name: '异常' })).toBeChecked()
  await app.tap('确定')
  await app.expectToast('跟进说明不能为空！')
  await app.tap('已完成')
  // The space and the # are there to be removed: the body below has 返工完成.
  await fillFollowRecord(app, '返工 完成#')
  await look(app, 'form')

  const sent = await app.sends(ADD, () => app.tap('确定'))
  expect(sent).toMatchObject({ orderType: 1, followStatus: 2, followDescription: '返工完成' })
  // Times are kept to the minute, so the seconds are sent as 00.
  expect(sent.followTime).toMatch(/ \d\d:\d\d:00$/)
  await app.at('/sub-procedure/scheduleList')
  // One more finished item out of six gives this step: 3/6 is 50%, 4/6 is 66.67%.
  await expect(item).toContainText('66.67%')

  await item.getByRole('button', { name: '车缝', exact: true }).click()
  await app.at('/sub-procedure/followList')
  await look(app, 'records')
  // The colour is read from the caption, so the check holds for whatever red the theme uses.
  const red = await app.text('异常').evaluate((caption) => getComputedStyle(caption).color)
  await expect(app.text(/来料色差偏大/)).toHaveCSS('color', red)
  await app.tap('修改')
  await app.field('跟进说明').fill('色差已解决')
  await app.sends('/xbc/xbsmFollow/update', () => app.tap('确定'))
  await app.at('/sub-procedure/followList')
  await expect(app.text('跟进说明:色差已解决')).toBeVisible()
})

test('a quality record is added and changed; a saved form takes no second tap', async ({ app }) => {
  await app.open('/sub-procedure/qcProductionOrderList')
  await look(app, 'qc-items')
  await rows(app, 'DD24002').getByRole('button', { name: 'QC跟进' }).click()
  await app.at('/sub-procedure/qcFollowList')
  await app.tap('新增跟进')
  await fillFollowRecord(app)
  await app.field('跟进项目').fill('尾期验货')
  await app.field('跟进数量').fill('约50')
  await look(app, 'qc-form')

  // An element handle stays bound to this very button, where a locator would search again and
  // might find one on the next page. The event dispatched below also skips the checks for
  // visibility, so it reaches a form that is already closing.
  const confirm = await app.top.getByRole('button', { name: '确定' }).last().elementHandle()
  const sent = await app.sends(ADD, () => app.tap('确定'))
  await app.expectToast('添加成功！')
  await confirm?.dispatchEvent('click')
  expect(sent).toMatchObject({
    orderType: 2,
    followItemId: 0,
    followQuantity: '约50',
    unqualifiedQuantity: '',
  })
  await app.at('/sub-procedure/qcFollowList')
  // The second click sent nothing: one record was added.
  expect(app.sentTo(ADD)).toHaveLength(1)
  await expect(rows(app)).toHaveText([/尾期验货/])
  await look(app, 'qc-records')

  await app.tap('尾期验货')
  await app.at('/sub-procedure/addQCFollowItem')
  await app.tap('已完成')
  await app.sends('/xbc/xbsmFollow/update', () => app.tap('确定'))
  await app.at('/sub-procedure/qcFollowList')
  await expect(rows(app)).toHaveText([/QC状态：已完成/])
  await app.back()
  await app.at('/sub-procedure/qcProductionOrderList')
  await expect(rows(app, 'DD24002')).toContainText('QC状态：已完成')

  await app.open('/sub-procedure/scheduleList')
  await card(app, 'DD24002').getByText('QC跟进记录').click()
  await app.at('/sub-procedure/followQCList')
  // Seeing 修改 first proves that the records are there, so the missing 新增跟进 is not just a page
  // still loading.
  await expect(app.text('修改')).toBeVisible()
  await expect(app.text('新增跟进')).toHaveCount(0)
  await look(app, 'qc-timeline')
})

test('development items are followed only while in development', async ({ app }) => {
  await app.open('/sub-factory/newXb/scheduleFollowList')
  await app.tap('打样')
  await app.at('/sub-factory/newXb/scheduleList')
  expect(app.sentTo('/xbc/xbsmDevelopmentOrderItem/progressPageList')).toMatchObject([
    { state: 1, orderBy: [] },
  ])
  await look(app, 'development')
  await card(app, 'KF24002').getByRole('button', { name: '跟进', exact: true }).first().click()
  await app.at('/sub-procedure/addFollowItem')
  await app.tap('已完成')
  await fillFollowRecord(app)
  expect(await app.sends(ADD, () => app.tap('确定'))).toMatchObject({ orderType: 0 })
  await expect(card(app, 'KF24002')).toContainText('75%')

  await filterBy(app, '开发中', '开发完成')
  await card(app, 'KF24004').getByRole('button', { name: '打样', exact: true }).click()
  // Once the finished item's record is visible, the absence of 修改 means that it can be read but
  // not changed.
  await expect(app.text('跟进说明:已完成，检查无误。')).toBeVisible()
  await expect(app.text('修改')).toHaveCount(0)
})

test('without employees the progress loads with no person and no presets', async ({ app }) => {
  // Set before the page opens, so that its own request for employees is the one that fails. The
  // list must still load, with the menu for the person left out.
  await app.control('fail-next', { path: '/employee/dropdownList' })
  await app.open('/sub-procedure/scheduleList')
  await expect(menuTitles(app)).toHaveText(['订货日期', '排序'])
  await expect(rows(app)).toHaveCount(4)
})
