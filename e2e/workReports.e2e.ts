/*
 * These browser tests follow production work from task to wages: dispatching, reporting,
 * correcting, approving and the statistics built on it. They run as a supervisor or as a worker,
 * and check the buttons and menus offered along with the bodies sent to the task and report
 * services. The path constants serve both to open pages and to assert where a tap leads, while
 * `fillers` holds the empty filters that the list requests share. Settings and failures are put in
 * place before the step that depends on them. Later steps use the data that earlier ones left, so
 * the order within a test matters.
 */
import { expect, test } from './support'
import { choosePicture } from './support/devices'
import { hold } from './support/hold'
import { lookIn } from './support/inspect'
import { applyFilterPopup, filterBy, menuTitles, rows, scrollToEnd, search } from './support/lists'
import { fromRow, openFromRow, TASKS } from './support/workshop'

const DETAIL = '/sub-factory/newXb/productionTaskDetaild'
const FORM = '/sub-factory/newXb/addReport'
const BATCH = '/sub-factory/newXb/batchReport'
const DISPATCH = '/sub-factory/newXb/dispatchList'
const REPORTS = '/sub-factory/newXb/workReportList'
const WAGES = '/sub-factory/newXb/statisticsList'
const DAILY = '/sub-factory/newXb/dayStatisticsList'
const TASK = '/xbc/xbsmProductionTask'
const REPORT = '/xbc/xbsmWorkReport'
/**
 * Nineteen digits are more than a JavaScript number holds exactly, so ids must stay strings from
 * answer to request. A number fails this matcher.
 */
const id = expect.stringMatching(/^\d{19}$/)
const picture = { url: expect.any(String), id }
/**
 * Filters that nobody has set still go out, as empty values. They are spread into the expected
 * list bodies, which are compared whole.
 */
const fillers = { companyId: id, customerId: '', orderTimeStart: '', orderTimeEnd: '', orderBy: [] }

const look = lookIn('work')

test('a task is dispatched, reported once, corrected, paused and continued', async ({ app }) => {
  await app.login('xb')
  await app.open(TASKS)
  expect(app.sentTo(`${TASK}/list`)).toEqual([
    { ...fillers, pageNo: 1, pageSize: 20, keyword: '', styleType: 4, state: '0' },
  ])
  await expect(menuTitles(app)).toHaveText(['时间段', '工种', '工序', '生产人员', '生产中'])
  await look(app, 'tasks')

  await openFromRow(app, TASKS, '派工', DISPATCH, '无指派')
  await app.tap('选好了')
  await app.expectToast('请输入员工')
  await app.tap('林志远')
  await look(app, 'dispatch')
  // The search hides the worker already chosen, but the choice must hold: the button still counts
  // (1) and one employee id is sent.
  await search(app, '许')
  await expect(app.text('林志远')).toBeHidden()
  const dispatched = await app.sends(`${TASK}/dispatch`, () => app.tap('(1)选好了'))
  expect(dispatched).toEqual({ ids: [id], empIds: [id] })
  await app.expectToast('派工成功！')
  await app.at(TASKS)

  await openFromRow(app, TASKS, '报工', FORM, /包装.*林志远/)
  await app.tap('确定')
  await app.expectToast('报工数量不能为空！')
  await app.field('报工数量').fill('30')
  // The space, the # and the emoji are dropped on the way: 'A线1' is what gets sent.
  await app.field('备注').fill('A线 #1\u{1F600}')
  await choosePicture(app, () => app.field('添加图片').click())
  await expect(app.field('查看图片')).toBeVisible()
  await look(app, 'report')
  // Keeps the second upload unanswered, so that 确定 is tapped while a picture is still under way.
  // The report has to wait for it, as the two pictures in its body show.
  const releaseUpload = await hold(app, '/attach/upload')
  await choosePicture(app, () => app.field('添加图片').click(), 1, { waits: false })
  await expect(app.text('上传中')).toBeVisible()
  // A handle stays bound to this very button, whereas a locator would look it up again and find
  // nothing once it is hidden.
  const confirm = await app.top.getByRole('button', { name: '确定' }).elementHandle()
  // Not awaited yet: the report goes out only after the upload is released, and waiting here would
  // keep `releaseUpload` from being reached.
  const reported = app.sends(`${TASK}/report`, () => app.tap('确定'))
  await expect(app.top.getByRole('button', { name: '确定' })).toBeHidden()
  releaseUpload()
  expect(await reported).toEqual({
    id: (dispatched.ids as string[])[0],
    companyId: id,
    employeeId: id,
    employeeName: '林志远',
    quantity: '30',
    workHours: '',
    remark: 'A线1',
    directFinish: false,
    reportTime: expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/),
    images: [picture, picture],
  })
  await app.expectToast('操作成功！')
  // A scripted click skips Playwright's check for visibility and so acts like a second tap that
  // comes late. The single request counted below shows that it sends nothing more.
  await confirm?.evaluate((button: HTMLElement) => button.click())
  await app.at(DETAIL)
  expect(app.sentTo(`${TASK}/report`)).toHaveLength(1)
  await look(app, 'task')

  await app.tap('待审批')
  await app.at(FORM)
  // This fills in the whole 300.00, yet the figure can still be overwritten: 35 is sent, with the
  // remark and both pictures of the first report.
  await app.tap('一键完成')
  await expect(app.field('报工数量')).toHaveValue('300.00')
  await expect(app.text('完工')).toBeHidden()
  await app.field('报工数量').fill('35')
  const corrected = await app.sends(`${REPORT}/update`, () => app.tap('确定'))
  expect(corrected).toMatchObject({ quantity: '35', remark: 'A线1', images: [{ id }, { id }] })
  await app.at(DETAIL)
  await expect(rows(app)).toContainText('报工：35个')

  // The task as it was before must not offer the same step again.
  await app.tap('暂停')
  // Set between the tap and the answer, so it hits the reload that follows the pause. The pause
  // itself goes through, as 继续 shows after 重新加载.
  await app.control('fail-next', { path: `${TASK}/detail` })
  await app.answer('是否确定要暂停？')
  await app.tap('重新加载')
  await expect(rows(app).getByRole('button')).toHaveText(['继续', '完工'])
  await app.tap('继续')
  await app.answer('是否确定要继续生产？')
  await expect(rows(app).getByRole('button')).toHaveText(['暂停', '完工'])
  await app.tap('完工')
  await app.answer('是否确定要完工？')
  await expect(rows(app).getByRole('button')).toHaveText(['继续生产'])
  await expect(app.text('报工')).toBeHidden()

  await app.tap('待审批')
  await app.at(FORM)
  // This is the task's only report, so the count falls from 35 back to 0.
  await app.tap('删除')
  await app.answer('是否确定要删除？')
  await app.at(DETAIL)
  await expect(rows(app)).toContainText('报工：0个')
  await app.back()
  await app.at(TASKS)
})

test('menus follow the trade and keep the period; tasks are dispatched together', async ({
  app,
}) => {
  await app.login('xb')
  await app.open(TASKS)
  await app.tap('批量派工')
  await app.tap('确定')
  await app.expectToast('请勾选单项！')
  for (const place of [1, 0]) await rows(app).nth(place).getByRole('checkbox').click()
  await app.tap('确定')
  await app.at(DISPATCH)
  await app.tap('许静')
  const body = await app.sends(`${TASK}/dispatch`, () => app.tap('(1)选好了'))
  expect(body.ids).toHaveLength(2)
  await app.at(TASKS)
  await expect(app.text('批量派工')).toBeVisible()

  await filterBy(app, '时间段', '本月', '确定')
  await app.settled()
  // Kept from the request made before a trade is chosen, to compare with the last one. The empty
  // object lets a missing request fail at the `expect` below and not as a TypeError here.
  const { startTime } = app.sentTo(`${TASK}/list`).at(-1) ?? {}
  await filterBy(app, '工种', '装配工')
  await app.settled()
  await filterBy(app, '工序')
  // The pattern is anchored at both ends, so a procedure of some other trade in the panel would
  // fail it.
  await expect(app.top.locator('.filter-bar__panel')).toHaveText(/^不限\s*组装\s*包装$/)
  await app.top.locator('.filter-bar__panel').getByText('包装').click()
  await app.settled()
  expect(startTime).toMatch(/-01 00:00:00$/)
  expect(app.sentTo(`${TASK}/list`).at(-1)).toMatchObject({ startTime, jobId: id, procedureId: id })
  expect(app.sentTo('/employee/dropdownList').at(-1)).toMatchObject({ jobId: id, procedureId: id })

  // Another trade empties the choices below it.
  await filterBy(app, '装配工', '车工')
  await expect(menuTitles(app)).toHaveText([/./, '车工', '工序', '生产人员', '生产中'])
  // The key itself must be gone, since an empty `procedureId` would be a different request.
  expect(Object.keys(app.sentTo(`${TASK}/list`).at(-1) ?? {})).not.toContain('procedureId')
})

test('a supervisor cannot report more than a self-finishing task has left', async ({ app }) => {
  await app.control('configure', { username: 'xb', config: { autoDoneProcedure: 1 } })
  await app.login('xb')
  await openFromRow(app, TASKS, '主管报工', BATCH, /\dh/)
  await app.field('冯德胜报工数量').fill('10')
  // 许静 gets hours but no quantity, which is refused although 冯德胜 has one.
  await app.field('许静报工工时').fill('2.5')
  await look(app, 'batch-hours')
  await app.tap('确定')
  await app.expectToast('请填写员工报工数量！')
  await app.back()
  await app.at(TASKS)

  await openFromRow(app, TASKS, '主管报工', BATCH, '无指派')
  await app.tap('确定')
  await app.expectToast('生产人员不能为空!')
  // 300 are left to report, so both numbers are cut down to 300.
  for (const text of ['900', '3001']) {
    await app.field('报工数量').fill(text)
    await expect(app.field('报工数量')).toHaveValue('300')
  }
  await app.tap('请选择')
  await app.at('/sub-factory/newXb/allEmpView')
  for (const name of ['冯德胜', '许静', '郑浩']) await app.tap(name)
  await app.tap('(3)选好了')
  await app.at(BATCH)
  await app.tap('确定')
  await app.expectToast('请填写员工报工数量！')
  await app.field('许静报工数量').fill('100.1')
  // Typed key by key against the 100.1 of 许静: 7 and 70 still fit, but 700 would make 800.1. The
  // field is then set to what is left, 300 - 100.1 = 199.9.
  await app.field('冯德胜报工数量').pressSequentially('700')
  await app.expectToast('总员工报工数量不能超过待报工数量！')
  await expect(app.field('冯德胜报工数量')).toHaveValue('199.9')
  // The two quantities now use up the 300, which finishes the task under this configuration, so
  // only 完工 is offered.
  await expect(app.text('确定')).toBeHidden()
  await look(app, 'batch')
  const { dtoList } = await app.sends(`${TASK}/reportBatch`, () => app.tap('完工'))
  // The typed quantity goes out as a string, the one that the page worked out as a number.
  expect(dtoList).toMatchObject([
    { quantity: '100.1', directFinish: true, images: [] },
    { quantity: 199.9, employeeId: id, workHours: '' },
  ])
  await app.at(DETAIL)
  await expect(rows(app).getByRole('button')).toHaveText(['继续生产'])
})

test('the quantity of a worker stays his when another joins him', async ({ app }) => {
  // Goes from the form to the list of workers and back. `from` is the text that opens the list:
  // 请选择 at first, later the names already chosen. The count in `button` includes those earlier
  // choices.
  async function choose(from: string, name: string, button: string) {
    await app.tap(from)
    await app.at('/sub-factory/newXb/allEmpView')
    await app.tap(name)
    await app.tap(button)
    await app.at(BATCH)
  }
  await app.login('xb')
  await openFromRow(app, TASKS, '主管报工', BATCH, '无指派')
  await choose('请选择', '冯德胜', '(1)选好了')
  // With one worker there is one plain quantity field. Once 许静 joins, each has a field of their
  // own, and the 20 must turn up in that of 冯德胜.
  await app.field('报工数量').fill('20')
  await choose('冯德胜', '许静', '(2)选好了')
  await expect(app.field('冯德胜报工数量')).toHaveValue('20')
  await app.back()
  await app.at(TASKS)

  // A worker of another trade, whom the task was given all the same, is offered too.
  await app.page.route(/employee\/(list|dropdownList)$/, (route) =>
    route.fulfill({ json: { code: 0, data: { data: [{ id: '7', name: '郑浩' }], total: 1 } } }),
  )
  // The lists answered above hold 郑浩 alone, so 冯德胜 and 许静 can come only from the task itself. The
  // (3) is those two and 郑浩.
  await openFromRow(app, TASKS, '主管报工', BATCH, '冯德胜,许静')
  await app.field('许静报工数量').fill('12')
  await choose('生产人员', '郑浩', '(3)选好了')
  await expect(app.field('许静报工数量')).toHaveValue('12')
  await app.back()
  await openFromRow(app, TASKS, '派工', DISPATCH, '冯德胜,许静')
  await app.tap('郑浩')
  await expect(app.text('(3)选好了')).toBeVisible()
})

test("wages lead down to a day's reports, which are approved", async ({ app }) => {
  await app.login('xb')
  await app.open(WAGES, { year: '2025', month: '03' })
  expect(app.sentTo(`${REPORT}/statistics`)).toEqual([
    { ...fillers, pageNo: 1, pageSize: 20, keyword: '', year: '2025', month: '03' },
  ])
  await look(app, 'wages')
  await rows(app, '冯德胜').click()
  await app.at(DAILY)
  await expect(menuTitles(app)).toHaveText(['2025', '03', '工种', '冯德胜'])
  await look(app, 'daily')
  // A day's row narrows the reports to that day, from 00:00:00 to 23:59:59, and to its worker.
  await rows(app, '冯德胜-2025-03-07').click()
  await app.at(REPORTS)
  expect(app.sentTo(`${REPORT}/list`)).toMatchObject([
    { startTime: '2025-03-07 00:00:00', endTime: '2025-03-07 23:59:59', employeeId: id },
  ])

  await rows(app).getByRole('heading').click()
  await app.at(FORM)
  await app.field('报工数量').fill('100')
  await app.tap('确定')
  await app.at(REPORTS)
  // 100 pieces give ¥120.00, which is 1.20 a piece.
  await expect(rows(app)).toContainText('工资：¥120.00')
  await fromRow(app, REPORTS, '审批')
  const body = await app.sends(`${REPORT}/approve`, () => app.answer('是否确定要审批？'))
  expect(body).toEqual({ ids: [id] })
  await expect(app.text('取消审批')).toBeVisible()
  await rows(app).getByRole('heading').click()
  await app.at(FORM)
  // An approved report is read-only: no field to edit and no button to send, until the approval is
  // withdrawn.
  await expect(app.field('报工数量')).not.toBeEditable()
  await expect(app.top.getByRole('button', { name: /确定|删除|完工/ })).toHaveCount(0)
  await app.back()
  await app.at(REPORTS)
  await fromRow(app, REPORTS, '取消审批')
  await app.answer('是否确定要取消审批？')
  await expect(rows(app)).toContainText('待审批')
  await app.back()
  await app.at(DAILY)
  // The correction was made two pages further down, and the daily list must show the new wage on
  // return.
  await expect(rows(app, '2025-03-07')).toContainText('120.00')

  const ofTrade = await app.sends(`${REPORT}/statistics`, () => filterBy(app, '工种', '装配工'))
  expect(ofTrade, 'the worker stays chosen').toMatchObject({ jobId: id, employeeId: id })
})

test("this year's wages lead down by month and by day", async ({ app }) => {
  // A function, because the year, month and day pages use the same address and the last request
  // has to be read anew after each step.
  const lastQuery = () => app.sentTo(`${REPORT}/statistics`).at(-1)
  const common = { ...fillers, pageNo: 1, pageSize: 20, keyword: '' }
  const year = new Date().getFullYear()
  await app.login('xb')
  await app.open(WAGES)
  // The page's own default year is a number; once handed to the next page it is a string.
  expect(lastQuery()).toEqual({ ...common, year })
  await rows(app).first().click()
  await app.at('/sub-factory/newXb/monthStatisticsList')
  expect(lastQuery()).toEqual({ ...common, dateGroupType: 1, year: `${year}`, employeeId: id })
  await expect(rows(app).first()).toContainText(new RegExp(`-${year}-\\d\\d计件数量`))

  // Without its list of employees a page still shows the work of this one alone.
  await app.control('fail-next', { path: '/employee/dropdownList' })
  await rows(app).first().click()
  await app.at(DAILY)
  expect(lastQuery()).toEqual({ ...common, dateGroupType: 2, employeeId: id })
  // The failure set before was used up by the daily page, so it is set again for the next one.
  await app.control('fail-next', { path: '/employee/dropdownList' })
  await rows(app).first().click()
  await app.at(REPORTS)
  expect(app.sentTo(`${REPORT}/list`)).toMatchObject([{ employeeId: id }])
})

test('a report by the hour is corrected; pending reports are approved together', async ({
  app,
}) => {
  await app.login('xb')
  await app.open(REPORTS)
  await look(app, 'reports')
  const hourly = rows(app, /\dh/).filter({ hasText: '待审批' })
  await hourly.first().getByRole('heading').click()
  await app.at(FORM)
  await app.field('报工工时').fill('2.5')
  // Only 45 is picked. The hour 17 is where the picker already stood, and the seconds go out as
  // 00.
  await app.pick('报工日期', '45')
  await app.pick('生产人员', '许静')
  expect(await app.sends(`${REPORT}/update`, () => app.tap('确定'))).toMatchObject({
    workHours: '2.5',
    employeeName: '许静',
    reportTime: expect.stringMatching(/ 17:45:00$/),
  })
  await app.at(REPORTS)
  await expect(rows(app, '17:45')).toContainText('2.5h')

  await app.tap('更多筛选')
  await app.pick('审批状态', '未审批')
  await applyFilterPopup(app)
  await app.settled()
  await expect(app.text('审批总数量')).toBeHidden()
  // `count` does not wait, so the filtered list has to be settled first. The two approved reports
  // then drop out of it.
  const pending = await rows(app).count()
  await app.tap('批量审批')
  for (const place of [0, 1]) await rows(app).nth(place).getByRole('checkbox').click()
  await app.tap('确定')
  await app.answer('是否确定要批量审批？')
  await expect(rows(app)).toHaveCount(pending - 2)
  await expect(app.text('批量审批')).toBeVisible()
})

test('approving pending reports one by one leaves none of them out', async ({ app }) => {
  await app.login('xb')
  const [stored] = await app.records<object>('workReports', 'xb')
  // Copies of one stored report, r0 to r22, so there is more than a page of 20.
  let pending = Array.from({ length: 23 }, (_, id) => ({
    ...stored,
    id: `r${id}`,
    approvalStatus: 0,
  }))
  await app.page.route(`**${REPORT}/list`, (route) => {
    const { pageNo, pageSize } = route.request().postDataJSON()
    const data = pending.slice((pageNo - 1) * pageSize, pageNo * pageSize)
    return route.fulfill({ json: { code: 0, data: { data, pageNo, total: pending.length } } })
  })
  // Approved reports leave `pending`, which shifts the later pages: with pages of 20, r20 moves
  // from the second page to the first once r0 is approved.
  await app.page.route(`**${REPORT}/approve`, (route) => {
    const { ids } = route.request().postDataJSON()
    pending = pending.filter(({ id }) => !ids.includes(id))
    return route.fulfill({ json: { code: 0 } })
  })
  await app.open(REPORTS)
  await app.tap('更多筛选')
  await app.pick('审批状态', '未审批')
  await applyFilterPopup(app)
  // Without `exact`, the name would also match longer ones such as 取消审批.
  await rows(app).first().getByRole('button', { name: '审批', exact: true }).click()
  await app.sends(`${REPORT}/approve`, () => app.answer('是否确定要审批？'))
  await expect(rows(app).first()).toContainText('已审批')
  // One scroll may come before the next page is there, so scrolling and counting are repeated for
  // up to ten seconds. The short inner timeout keeps a try brief. Of 23 reports, 22 are still
  // pending.
  await expect(async () => {
    await scrollToEnd(app)
    await expect(rows(app)).toHaveCount(22, { timeout: 500 })
  }).toPass({ timeout: 10_000 })
})

test("a worker reaches this month's wages and the tasks from the home page", async ({ app }) => {
  // With this setting, reporting all that is left finishes a task, which the last step relies on.
  await app.control('configure', { username: 'workshop', config: { autoDoneProcedure: 1 } })
  await app.login('workshop')
  await app.tap('本月统计')
  await app.at(WAGES)
  await expect(menuTitles(app)).toHaveText([/^\d{4}$/, /^\d\d$/, '生产人员'])
  await app.back()
  await app.tap('生产任务')
  await app.at(TASKS)
  await expect(menuTitles(app)).toHaveText(['时间段', '工序', '状态'])
  await expect(app.text(/派工|主管报工|工种/)).toBeHidden()
  await openFromRow(app, TASKS, '报工', FORM)
  await expect(app.field('生产人员')).toHaveValue('赵国庆')
  // What finishes a task is not his to send.
  await app.tap('一键完成')
  await expect(app.text('确定')).toBeHidden()
})
