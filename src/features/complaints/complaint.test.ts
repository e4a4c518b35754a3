/*
 * Covers a complaint from its buttons through its badge to its amounts. The first two tests are
 * tables over flow, status and approval status and need no page. The last one mounts a page with a
 * fake server and chooses an order through the callback that the complaint offers to the order
 * picker.
 */
import { expect, test } from 'vitest'
import { inject } from 'vue'
import { orderPicker } from '@/common/contracts/orderPicker'
import { fakeServer, ok } from '@/common/testing'
import { settleTypeAheads } from '@/components/typeAhead'
import { stageOf, type DocumentState } from '@/documents'
import { inPage } from '@/documents/testing'
import { pageKey } from '@/platform/navigation/page'
import { complaintActions } from './complaint'
import { complaintBadge } from './complaintBadge'
import { sides } from './sides'
import { useComplaint } from './useComplaint'

// The texts are joined in the order of complaintActions, so that order is checked as well. With a
// flow, 2/2 trades 保存 for 撤销审批 and 审批, and 1/1 has no 删除.
test.each([
  [false, 2, -1, '删除 保存'],
  [false, 1, -1, '删除 修改'],
  [false, 3, 2, '删除'],
  [true, 3, 0, '删除'],
  [true, 2, 0, '提交审批 删除 保存'],
  [true, 2, 3, '提交审批 删除 审核记录 保存'],
  [true, 2, 2, '撤销审批 审批 删除 审核记录'],
  [true, 1, 1, '审核记录 修改'],
  [true, 3, 2, '删除 审核记录'],
])('flow %s, status %i/%i offers %s', (flow, status, approveStatus, buttons) => {
  const form = { id: '1', status, approveStatus }
  // The task is held, every permission is given and nothing is read-only, so the flow and the two
  // statuses alone decide.
  const rest = { configObj: {}, showForm: {}, readOnly: false, holdsTask: true, may: () => true }
  const state: DocumentState = { ...stageOf(form, flow), form, ...rest }
  const shown = complaintActions.filter((rule) => rule.when(state))
  expect(shown.map(({ text }) => text).join(' ')).toBe(buttons)
})

// The same 2/3 reads 审批不通过 with a flow and 修改中 without one. Only the last row, with status 3,
// shows the caption sent by the server.
test.each([
  [false, 1, 1, '已保存', 'success'],
  [true, 1, 1, '审批通过', 'success'],
  [true, 2, 0, '待提交', 'primary'],
  [true, 2, 3, '审批不通过', 'danger'],
  [false, 2, 3, '修改中', 'danger'],
  [true, 2, 1, '修改中', 'primary'],
  [true, 3, 0, '服务器', 'primary'],
])('flow %s, a row at %i/%i reads %s', (flow, status, approveStatus, text, tone) => {
  expect(complaintBadge({ status, approveStatus, status$: '服务器' }, flow)).toEqual({ text, tone })
})

test('an order brings what it owes now, also when it is chosen again', async () => {
  let unreceivePrice = 100
  // The amount is read at each request, so changing the variable changes what the next choice
  // brings.
  fakeServer(({ data }) => ok({ ...data, number: 'XS7', unreceivePrice }))
  const { page, doc, typeAmount } = await inPage(() => ({
    page: inject(pageKey)!,
    ...useComplaint(sides.sale),
  }))
  const { selectPurchaseOrder } = page.offers.get(orderPicker) as {
    selectPurchaseOrder(row: { id: number }): void
  }
  // The row has nothing but its id, so the number and the amount must come from the server's
  // answer.
  selectPurchaseOrder({ id: 7 })
  await settleTypeAheads()
  typeAmount('preferential', '30')
  // 100 owed less the 30 typed leaves 70.
  expect(doc.form).toMatchObject({ saleOrderNo: 'XS7', preferential: '30', totalPrice: 70 })
  unreceivePrice = 60
  selectPurchaseOrder({ id: 7 })
  await settleTypeAheads()
  // Choosing the order again takes the new 60 and empties both the typed deduction and the total,
  // so the earlier 30 is not carried over.
  expect(doc.form).toMatchObject({ totalPriceOriginal: 60, preferential: '', totalPrice: '' })
})
