/*
 * Checks what can be done from a list row: booking a receipt or payment in the popup, opening the
 * approval history from the badge, and confirming. A fake server answers the requests and records
 * them, so the tests can count what was sent. The last test covers the badge rules alone.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { toast } from '@/platform/dialogs'
import { approvalRules, approvalRulesWithoutVoid, badgeOf } from '../status'
import { useListApproval } from './useListApproval'
import { useRowReceipt } from './useRowReceipt'

// Only toast is replaced, so its calls can be read. The other dialogs stay real.
vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<object>()),
  toast: vi.fn(),
}))

/**
 * `answers` overrides single paths. Otherwise account '2' is the default one, and the pay type
 * 'bound' has account '7'.
 */
function serve(answers: Record<string, unknown> = {}) {
  const accounts = [{ id: '1' }, { id: '2', first: 1 }]
  return fakeServer(({ path, data }) => {
    if (path in answers) return answers[path]
    // 0 stands for a pay type without an account, which makes the popup fall back to the default.
    if (path === '/payType/detail') return ok({ settleAccountId: data.id === 'bound' ? '7' : 0 })
    return ok({ data: path === '/settleAccount/list' ? accounts : [] })
  })
}

const newList = () => ({ reload: vi.fn(async () => {}) })

test('the popup opens on the pay type’s account, else on the default one; choices load once', async () => {
  const requests = serve()
  // The index becomes the code: 'bound' is 0 and 'loose' is 1.
  const payTypes = ref(['bound', 'loose'].map((typeId, code) => ({ code, typeId, name: '' })))
  const { state, onClickReceive } = useRowReceipt(newList(), { payTypes })
  // '0' finds 'bound' although it is a text, 1 finds 'loose', and 9 finds no pay type. The last
  // two therefore end at account '2'.
  for (const [receiveType, settleId] of [
    ['0', '7'],
    [1, '2'],
    [9, '2'],
  ]) {
    await onClickReceive({ id: 'a', receiveType })
    expect(state.receiptObj.settleId).toBe(settleId)
  }
  // Three openings share one request for the accounts.
  expect(requests.filter(({ path }) => path === '/settleAccount/list')).toHaveLength(1)
})

test('a payment is sent once, under its own field names', async () => {
  const requests = serve()
  const list = newList()
  const { onClickReceive, onSaveReceive } = useRowReceipt(list, { isPay: true })
  await onClickReceive({ id: 'a' })
  // The empty id must not win over the row's 'a', and settleName must not be sent at all.
  const entered = {
    id: '',
    settleId: '2',
    settleName: '现金',
    receiveAmount: '5',
    receiveTime: 't',
  }
  // The second save starts while the first is under way, and the third comes after it has ended.
  // Neither may book the payment again.
  await Promise.all([onSaveReceive(entered), onSaveReceive(entered)])
  await onSaveReceive(entered)
  expect(
    requests.filter(({ path }) => path === '/finance/payForOrder').map(({ data }) => data),
  ).toEqual([{ id: 'a', settleId: '2', payAmount: '5', payTime: 't' }])
  expect(list.reload).toHaveBeenCalledOnce()
})

test('a booking answered by a gateway’s page is no success', async () => {
  // The answer is a text and not the usual response object, so the popup has to stay open with the
  // list not reloaded.
  serve({ '/finance/receiveForOrder': '<html>' })
  const list = newList()
  const { state, onClickReceive, onSaveReceive } = useRowReceipt(list)
  await onClickReceive({ id: 'a' })
  await onSaveReceive({ receiveAmount: 1 })
  expect(state.showReceipt).toBe(true)
  expect(toast).not.toHaveBeenLastCalledWith('保存成功！')
  expect(list.reload).not.toHaveBeenCalled()
})

// An approval of 0 never opens the history. With status 1 the user is told that there was no
// approval flow, with status 2 nothing happens. The approvals -1 and 3 open it without a message.
test.each([
  [1, '0', false, true],
  [2, 0, false, false],
  [1, -1, true, false],
  [2, 3, true, false],
])('a tap on the badge of status %j, approval %j', async (status, approveStatus, opens, tells) => {
  serve()
  // The mock is shared by the whole file and would still hold the calls of earlier tests.
  vi.mocked(toast).mockClear()
  const approval = useListApproval('saleOrder')
  await approval.getDetShow({ number: 'XS1', status, approveStatus })
  expect(approval.history.detShow.value).toBe(opens)
  expect(vi.mocked(toast).mock.calls).toEqual(tells ? [['该单没有走审批流程！']] : [])
})

// Confirming is allowed only after a clear answer that there is no flow. A failed check counts
// like a flow.
test.each([
  ['no flow', ok(false), true],
  ['a flow', ok(true), false],
  ['a failed check', '<html>', false],
])(
  'rows can be confirmed once the answer is there, with %s: %s',
  async (_name, answer, allowed) => {
    serve({ '/approvalFlow/hasDeployModel': answer })
    const approval = useListApproval('saleOrder')
    // Before the answer has come, confirming is refused in all three cases.
    expect(approval.allowsConfirming).toBe(false)
    await approval.checked
    expect(approval.allowsConfirming).toBe(allowed)
  },
)

test('a void document shows as void, except on lists without that rule', () => {
  // The status is void while the approval still says 待提交, so the text shows which rule came first.
  const row = { status: '3', approveStatus: 0, approveStatus$: '待提交' }
  expect(badgeOf(approvalRules, row)?.text).toBe('已作废')
  expect(badgeOf(approvalRulesWithoutVoid, row)?.text).toBe('待提交')
  // With approval 1 and no rule for void, no rule fits and there is no badge.
  expect(badgeOf(approvalRulesWithoutVoid, { ...row, approveStatus: 1 })).toBeUndefined()
})
