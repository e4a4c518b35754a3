/*
 * Follows approval tasks from a submitted document to the decision, and applications from their
 * form to the same decision. The tests take a suitable record from the demo data, act on it
 * through the pages, and check both the list rows and the exact bodies sent to the flow endpoints.
 * The last two tests open the decision page directly, once above a page that ignores the outcome
 * and once above the order that must show it.
 */
import type { ApprovalTask } from '@/api/types/approval'
import type { SaleOrder } from '@/api/types/sales'
import { expect, test } from './support'
import { filterBy, press, rows, search } from './support/lists'

test('a submitted order becomes a task, which is read, opened and decided', async ({ app }) => {
  await app.login('approval')
  const orders = await app.records<SaleOrder>('saleOrders', 'approval')
  // Needs an order with status 2 that has not entered approval yet. The empty defaults keep both
  // values strings for the calls below.
  const { id = '', number = '' } =
    orders.find((order) => order.status === 2 && order.approveStatus === 0) ?? {}
  await app.open('/pages/tabbar/saleOrder/index', { id })
  await app.tap('提交审批')
  await app.answer('您确定确认提交审批吗？')
  await app.expectTitle('销售单-审批中')

  await app.open('/sub-approve/pages/taskList')
  // The last request is the baseline. Its sorted keys show that no type filter is sent until one
  // is chosen, and the filtered request must then equal it plus key.
  const [tasks] = app.sentTo('/flow/task/list').slice(-1)
  expect(Object.keys(tasks ?? {}).sort()).toEqual(['assignee', 'pageNo', 'pageSize', 'tenantId'])
  expect(await app.sends('/flow/task/list', () => filterBy(app, '类型', '销售单'))).toEqual({
    ...tasks,
    key: 'saleOrder',
  })
  await app.shot('approval-tasks')

  const asked = await app.sends('/flow/task/history', () => press(app, number, '审批历史'))
  // History is looked up by the document number, not by the task id.
  expect(asked).toEqual({ businessKey: number, tenantId: tasks?.tenantId })
  await expect(app.text('审批中')).toBeVisible()
  await app.field('关闭弹窗').click()

  await app.tap(`单据编号：${number}`)
  await app.at('/pages/tabbar/saleOrder/index')
  await app.back()

  await press(app, number, '同意')
  await app.field('审批意见').fill('可以')
  await app.shot('approval-decide')
  // The first decision is made to fail, so the dialog must stay open with the typed comment for
  // another try.
  await app.control('fail-next', { path: '/flow/task/complete', message: '流程繁忙' })
  await app.answer('审批通过')
  await app.expectToast('流程繁忙')
  await expect(app.field('审批意见')).toHaveValue('可以')
  // Two quick clicks must count as one decision. With the failed attempt before it, that makes two
  // requests in all, not three.
  await app.text('确定').dblclick()
  await app.expectToast('操作成功！')
  // Approval by the first approver hands the order to the next step, so its row stays in the list
  // under a new step name.
  await expect(rows(app, number)).toContainText('总经理审批')
  expect(app.sentTo('/flow/task/complete')).toHaveLength(2)
  expect(app.sentTo('/flow/task/complete')[1]).toEqual({
    isPass: true,
    comment: '可以',
    taskId: expect.any(String),
    token: expect.stringMatching(/./),
  })

  await app.open('/sub-approve/pages/allTaskList')
  // This list covers everyone's tasks, so the request must not carry an assignee.
  expect(app.sentTo('/flow/task/list').at(-1)).not.toHaveProperty('assignee')
  await press(app, number, '拒绝')
  await app.answer('不审批通过')
  // Unlike the approval above, a rejection ends the flow, and no task for the order remains.
  await expect(rows(app, number)).toHaveCount(0)

  await app.open('/sub-approve/pages/historyList')
  expect(app.sentTo('/flow/task/history').at(-1)).toEqual({
    tenantId: tasks?.tenantId,
    pageNo: 1,
    pageSize: 20,
    name: '',
  })
  await app.shot('approval-history')
  await search(app, number)
  // The array fixes both number and order: the final rejection comes first, then the earlier
  // approval by the first approver.
  await expect(rows(app)).toHaveText([/销售单：.*审批不通过.*结束时间/, /审批通过.*主管审批/])
})

test('a task of each kind opens its own document', async ({ app }) => {
  await app.login('approval')
  await app.open('/sub-approve/pages/allTaskList')
  // Maps the kind shown on a task to the page it must open. Each round returns to the list,
  // because the next one looks for its row there.
  for (const [kind, path] of Object.entries({
    销售退货单: '/sub-refundorder/pages/index',
    收款单: '/sub-finance/financedetail',
    付款单: '/sub-finance/paymentDetail',
    非主营收入单: '/sub-otherOrder/pages/otherIncome',
    非主营支出单: '/sub-otherOrder/pages/otherExpense',
  })) {
    // The first digit must be 1 to 9, so a blank or zero amount fails.
    await expect(rows(app, kind).first()).toContainText(/金额：\s*[1-9]/)
    await rows(app, kind).first().getByRole('heading').click()
    await app.at(path)
    await expect(app.text('审批')).toBeVisible()
    await app.back()
    await app.at('/sub-approve/pages/allTaskList')
  }
  await app.shot('approval-all-tasks')
})

test('an application is saved, listed and decided', async ({ app }) => {
  await app.login('zd')
  // The applications need the task list to know who may decide. When that lookup fails, the page
  // offers a reload instead of a partial list.
  await app.control('fail-next', { path: '/flow/task/list' })
  await app.open('/sub-approve/pages/flowApplicationList')
  await app.tap('重新加载')
  await expect(rows(app)).toHaveCount(3)
  expect(app.sentTo('/approveApply/list')[0]).toEqual({ pageNo: 1, pageSize: 20 })
  // Of the three applications, one can be decided by this user.
  await expect(app.top.getByRole('button', { name: '同意' })).toHaveCount(1)

  await app.tap('审批申请')
  await app.at('/sub-approve/pages/addFlowApplicationOrder')
  await expect(app.field('类型')).toHaveValue('客户评级')
  await app.tap('选择')
  await app.at('/sub-customer/selCustomerList')
  await rows(app).first().click()
  await app.at('/sub-approve/pages/addFlowApplicationOrder')
  await app.pick('审批数据', '重点客户')
  await app.field('审批备注').fill('按时回款')
  await app.shot('approval-apply')
  await app.tap('保存')
  // toEqual rejects extra fields, so this is the whole body. The chosen level is sent as a pair of
  // its numeric value and its text.
  expect(
    await app.sends('/approveApply/add', () => app.answer('您确定确认保存吗？', '确认')),
  ).toEqual({
    approveKey: 'customerLevel',
    remark: '按时回款',
    sourceId: expect.stringMatching(/^\d+$/),
    sourceName: expect.stringMatching(/./),
    content: { value: expect.stringMatching(/^\d+$/), text: '重点客户' },
  })
  await app.expectToast('保存成功！')
  await app.at('/sub-approve/pages/flowApplicationList')
  await expect(rows(app, '按时回款').getByRole('button', { name: '同意' })).toBeVisible()
  await app.shot('approval-applications')

  // Its task has a key that neither the task list's dictionary nor the router knows.
  await app.open('/sub-approve/pages/taskList')
  await app.tap(/^单据编号：SQ/)
  await app.at('/sub-approve/pages/taskList')
  await app.back()

  await press(app, '按时回款', '拒绝')
  await app.answer('不审批通过')
  await expect(rows(app, '按时回款')).toContainText('审批不通过')

  // Counted beforehand because an empty result has no tasks to match, so filtering must not
  // trigger another task lookup.
  const lookups = app.sentTo('/flow/task/list').length
  expect(
    await app.sends('/approveApply/list', () => filterBy(app, '状态', '待提交')),
  ).toMatchObject({ approveStatus: '0' })
  await expect(rows(app)).toHaveCount(0)
  expect(app.sentTo('/flow/task/list')).toHaveLength(lookups)
})

test('the decision page works above a page that does not listen to it', async ({ app }) => {
  await app.login('approval')
  await app.open('/sub-approve/pages/taskList')
  const tasks = await app.records<{ id: string; endTime?: string }>('approvalTasks', 'approval')
  // A task without an end time is still open and can be decided.
  const taskId = tasks.find((task) => !task.endTime)?.id
  // The form is passed in directly, as a calling page would do. The markup in the customer's name
  // is there to show how such text is rendered.
  await app.open('/sub-approve/pages/submitApprovalDet', {
    approvalForm: {
      taskId,
      approvalInfos: [{ info: { dataSort: ['客户', '说明'], data: { 客户: '<b>华美</b>' } } }],
    },
    items: [
      {
        productName: '全棉府绸',
        colorName: '藏青',
        unitName: '米',
        orderDeadline: 15,
        days: 10,
        startNum: 500,
        totalCount: 800,
        unitPrice: 12,
        minUnitPrice: 12.5,
        commissionPrice: 2,
      },
    ],
  })
  // Matching the tags as text proves they were escaped. Rendered as HTML they would vanish and
  // leave just the name.
  await expect(app.top).toContainText('<b>华美</b>')
  await app.shot('approval-page')
  const sent = await app.confirm('同意', '/flow/task/complete', '您是否要进行审批该操作？')
  expect(sent).toMatchObject({ taskId, isPass: true, comment: '' })
  await app.expectToast('操作成功！')
  await app.at('/sub-approve/pages/taskList')
})

test('the page below the decision page takes over the outcome', async ({ app }) => {
  const order = '/pages/tabbar/saleOrder/index'
  await app.login('approval')
  const tasks = await app.records<ApprovalTask & { endTime?: string }>('approvalTasks', 'approval')
  const task = tasks.find(({ key, endTime }) => key === 'saleOrder' && !endTime)
  await app.open(order, { id: task?.orderId ?? '' })
  await app.expectTitle('销售单-审批中')
  // Opened on top of the order page, which stays below it in the stack and receives the outcome.
  await app.open('/sub-approve/pages/submitApprovalDet', { approvalForm: { taskId: task?.id } })
  await app.field('审批意见').fill('价格太低')
  expect(
    await app.confirm('拒绝', '/flow/task/complete', '您是否要进行审批该操作？'),
  ).toMatchObject({ taskId: task?.id, isPass: false, comment: '价格太低' })
  await app.at(order)
  // The order was not opened again, so the new title shows that the page itself took over the
  // rejection.
  await app.expectTitle('销售单-审批不通过')
})
