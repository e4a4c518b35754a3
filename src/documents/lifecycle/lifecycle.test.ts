/*
 * Drives a document page through loading, saving, submission and approval against a fake server,
 * and checks the requests sent as well as the state shown. `open` mounts the page and hands back
 * its document, its approval and the means to save or submit; `sent` then lists what reached a
 * path. A test may change its `answers` after opening, since they are looked up anew on each
 * request. Questions are answered by calling `confirmModal`, which rejects when the write behind
 * it fails, so tests await it before they look at the result.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api'
import type { SaleOrder } from '@/api/types/sales'
import { fakeServer, ok, type FakeRequest } from '@/common/testing'
import { toast } from '@/platform/dialogs'
import { overlays } from '@/platform/dialogs/state'
import { TransportError } from '@/platform/http'
import { $store } from '@/store'
import { raiseFlags } from '@/store/flags'
import { inPage } from '../testing'
import { useActions, usualActions } from './actions'
import { readAfterReturns } from './readAfter'
import { removeDocument, reopenDocument, saveDocument, voidDocument } from './operations'
import { useApproval } from './useApproval'
import { useDocument } from './useDocument'
import { useSubmission } from './useSubmission'

const SAVE = '/saleOrder/insertOrUpdate'
const DETAIL = '/saleOrder/detail'
const START = '/approvalFlow/start'
const FLOW = '/approvalFlow/hasDeployModel'
const TASKS = '/flow/task/list'

/**
 * The id is a string because it exceeds 2^53: as a number, 9007199254740993 would become
 * 9007199254740992.
 */
const stored = { id: '9007199254740993', number: 'XS001', status: 2, approveStatus: 0, extra: null }
const refusal = { code: 1, message: '不行' }

type Answers = Record<string, (request: FakeRequest) => unknown>

async function open(
  answers: Answers = {},
  query: { id?: string } = { id: stored.id },
  mayEdit = true,
) {
  const usual: Answers = {
    [DETAIL]: () => ok(stored),
    // Echoes what was sent over the stored record, so a new document gets its id and number from
    // its first save.
    [SAVE]: ({ data }) => ok({ ...stored, ...data }),
    [FLOW]: () => ok(false),
    [TASKS]: () => ok({ data: [] }),
  }
  // A test's own answer goes before the usual one. A path without either, such as a delete,
  // succeeds with an empty object.
  const requests = fakeServer(
    (request) => (answers[request.path] ?? usual[request.path])?.(request) ?? ok({}),
  )
  const { doc, approval, saving, taskStart } = await inPage(() => {
    const page = useDocument<SaleOrder>({
      name: '销售单',
      listFlag: 'orderList',
      form: { status: '2', approveStatus: '-1' },
      read: (id) => $api.saleOrder.get.get({ id }),
    })
    readAfterReturns(page, 'refundList')
    const flow = useApproval(page, 'saleOrder')
    // Without `mayEdit` the page does not offer to save, which is what sends a submission down the
    // path that skips the save.
    useActions(page, [{ ...usualActions.save, when: () => mayEdit }], { save: vi.fn() })
    // Shared by `save` and `taskStart`, so both ways to submit go through the same check and build
    // the same body.
    const options = {
      check: () => page.form.remark === '错' && '有误',
      body: () => ({ ...page.form, requestId: page.requestId }),
      send: $api.saleOrder.insertOrUpdate.post,
    }
    return {
      doc: page,
      approval: flow,
      saving: options,
      taskStart: useSubmission(page, flow, options),
    }
  }, query)

  const save = (options = {}) => saveDocument(doc, { ...saving, ...options })
  // Builds a new array on each call, in the order of the requests, so a caller may change what it
  // gets.
  const sent = (path: string) => requests.filter((one) => one.path === path).map(({ data }) => data)
  return { doc, approval, taskStart, save, sent }
}

/**
 * Gives an answer that stays pending until `release` is called. The executor runs at once, so
 * `release` is set before it is returned.
 */
function held<T>() {
  let release!: (value: T) => void
  return { answer: new Promise<T>((resolve) => (release = resolve)), release }
}

afterEach(() => vi.restoreAllMocks())

test('a double tap sends one write, and an untouched record goes back as it came', async () => {
  const { doc, save, sent } = await open()
  // The second call comes while the first is still running and must add no request.
  await Promise.all([save(), save()])
  expect(sent(SAVE)).toEqual([{ ...stored, requestId: doc.requestId }])

  await save({ question: '保存？' })
  // Two taps on the confirmation and a third after it has closed add one write to the one above,
  // which makes two.
  await Promise.all([doc.question.confirmModal(), doc.question.confirmModal()])
  await doc.question.confirmModal()
  expect(sent(SAVE)).toHaveLength(2)
})

test('whose price a line has is not saved', async () => {
  const { doc, save, sent } = await open()
  // `priceTyped` is a mark for the page alone. It is dropped when the body is copied, at any
  // depth, while the price beside it is kept.
  Object.assign(doc.form, { items: [{ unitPrice: '5', priceTyped: true }] })
  await save()
  expect(sent(SAVE)).toMatchObject([{ items: [{ unitPrice: '5' }] }])
  expect(JSON.stringify(sent(SAVE))).not.toContain('priceTyped')
})

test('a save that asks nothing masks the page until its answer has filled the form', async () => {
  const answer = held()
  const { save } = await open({ [SAVE]: () => answer.answer })
  const saving = save()
  // Lets the save get as far as waiting for its answer, which is held back, so that the overlay
  // can be seen.
  await flushPromises()
  expect(overlays).toHaveLength(1)
  answer.release(ok(stored))
  await saving
  expect(overlays).toEqual([])
})

// None of the three counts as a record: `null` and `{}` have no keys, and an empty string is no
// object. The save then tries to read the document instead of filling the form from the answer.
test.each([null, '', {}])('a save answered with %j keeps the form, or reads it', async (data) => {
  const fresh = await open({ [SAVE]: () => ok(data) }, {})
  fresh.doc.form.remark = '急件'
  await fresh.save({ submit: fresh.approval.toStart })
  // The new document still has no id after such an answer, so there is nothing to start an
  // approval for.
  expect([fresh.doc.form.remark, fresh.sent(START)]).toEqual(['急件', []])

  const { doc, save, sent } = await open({ [SAVE]: () => ok(data) })
  await save()
  // One read comes from opening the page and the second from the save that was not echoed.
  expect([doc.form, sent(DETAIL).length]).toEqual([stored, 2])
})

// In each case the page does not yet know what it would overwrite or which status to give, so a
// save must not go out.
test.each([
  ['the record is on its way', { [DETAIL]: () => held().answer }],
  ['the record was refused', { [DETAIL]: () => refusal }],
  ['the record came as an error page', { [DETAIL]: () => '<html>502</html>' }],
  ['it is not known whether there is a flow', { [FLOW]: () => refusal }],
])('nothing is saved while %s', async (_, answers) => {
  const { save, sent } = await open(answers)
  await save()
  expect(sent(SAVE)).toEqual([])
})

test.each([refusal, '<html>502</html>'])('a failed save changes nothing: %j', async (failure) => {
  const answers: Answers = { [SAVE]: () => failure }
  const { doc, save, sent } = await open(answers)
  doc.form.remark = '加急'
  await save({ question: '保存？' })
  // The failure reaches the dialog, which stays open for another try, and the list flag is not
  // raised because nothing was stored.
  await expect(doc.question.confirmModal()).rejects.toThrow()
  expect([doc.form.remark, doc.question.show]).toEqual(['加急', true])
  expect($store.updateList.orderList).toBeFalsy()

  // From here the usual answer applies again, so the same dialog can succeed.
  delete answers[SAVE]
  await doc.question.confirmModal()
  // The body is built before the question is asked, not on confirming, so the repeat carries the
  // same content and the same `requestId`.
  expect(sent(SAVE)[1]).toEqual(sent(SAVE)[0])
  expect([doc.question.show, $store.updateList.orderList]).toEqual([false, true])
})

test('the record is asked for beside the flow, and shown only with it', async () => {
  const flow = held()
  const { doc, sent } = await open({ [FLOW]: () => flow.answer })
  // The record has been requested already but is not shown, because title and locking depend on
  // whether there is a flow.
  expect([sent(DETAIL).length, doc.saved]).toEqual([1, false])
  flow.release(ok(true))
  await flushPromises()
  expect(doc.title).toBe('销售单-待提交')
})

test('a reload that is overtaken by a save is dropped', async () => {
  const answers: Answers = {}
  const { doc, save } = await open(answers)
  const late = held()
  // Set after opening, so it holds back the reload and not the first read.
  answers[DETAIL] = () => late.answer
  const reloading = doc.reload()
  doc.form.remark = '新'
  await save()
  // The old record arrives after the save has filled the form. Taking it would bring back "旧" over
  // what was just stored.
  late.release(ok({ ...stored, remark: '旧' }))
  await reloading
  expect(doc.form.remark).toBe('新')
})

test('a voided document is reported as such, also when it cannot be read again', async () => {
  let reads = 0
  const { doc } = await open({
    // `reads++` gives 0 for the first read, which succeeds, and 1 for the next, which fails like a
    // lost connection.
    [DETAIL]: () => (reads++ ? Promise.reject(new TransportError('request:fail')) : ok(stored)),
  })
  voidDocument(doc, {
    send: async () => ok({}),
    after: () => doc.reload().finally(() => toast('作废成功')),
  })
  // This must not reject: the void itself went through, so an error of `after` is reported and
  // does not reach the dialog.
  await doc.question.confirmModal()
  expect(reads).toBe(2)
  await flushPromises()
  expect(document.querySelector('.van-toast')?.textContent).toBe('作废成功')
})

test('a reopened document is edited as it stands on the page', async () => {
  const { doc, sent } = await open({ [DETAIL]: () => ok({ ...stored, status: 1 }) })
  reopenDocument(doc, { send: async () => ok({}) })
  await doc.question.confirmModal()
  // One read means that reopening set status and title on the page itself, without fetching the
  // record.
  expect([sent(DETAIL).length, doc.readOnly, doc.title]).toEqual([1, false, '销售单-修改中'])
})

test('an order is read again after a return of it, unless it is being edited', async () => {
  const answers: Answers = { [DETAIL]: () => ok({ ...stored, status: 1 }) }
  const { doc } = await open(answers)
  // This record has status 2 where the first had 1, so taking it also opens the document for
  // editing. That is why the next flag below no longer leads to a reload.
  answers[DETAIL] = () => ok({ ...stored, refundPrice: 9 })
  raiseFlags('refundList')
  await flushPromises()
  expect([doc.form.refundPrice, doc.open]).toEqual([9, true])

  doc.form.remark = '未保存'
  raiseFlags('refundList')
  await flushPromises()
  expect(doc.form.remark).toBe('未保存')
})

test('a copy has no id and a key of its own; a deleted document writes no more', async () => {
  const { doc, save, sent } = await open()
  const { requestId } = doc
  // Sets the clock to another moment than that of opening, so a key made from the time could not
  // come out the same by chance.
  vi.spyOn(Date, 'now').mockReturnValue(1)
  doc.setShowNewOrder()
  expect(doc).toMatchObject({ saved: false, title: '销售单', readOnly: false })
  expect(doc.requestId).not.toBe(requestId)

  removeDocument(doc, { send: (id) => $api.saleOrder.delete.post({ id }) })
  await doc.question.confirmModal()
  // The page is still there while the toast shows, so a save can be tried, but it must send
  // nothing.
  await save()
  expect(sent(SAVE)).toEqual([])
})

// Without a flow the approval state is ignored: status 2 with approval 2 stays editable. Under a
// flow it decides while the status is 2, and a voided document stays voided although it was
// approved. Numbers and strings must give the same result.
test.each([
  [false, 1, 0, '销售单-已保存', true],
  [false, 2, 2, '销售单-修改中', false],
  [true, 2, -1, '销售单', false],
  [true, 2, '0', '销售单-待提交', false],
  [true, '2', '2', '销售单-审批中', true],
  [true, 2, 3, '销售单-审批不通过', false],
  [true, 1, 1, '销售单-审批通过', true],
  [true, 3, 1, '销售单-已作废', true],
])('flow %s, status %j, approval %j: %s', async (flow, status, approveStatus, title, readOnly) => {
  const { doc } = await open({
    [FLOW]: () => ok(flow),
    [DETAIL]: () => ok({ ...stored, status, approveStatus }),
  })
  expect([doc.title, doc.readOnly]).toEqual([title, readOnly])
})

test('after a failed start, confirming again starts without saving twice', async () => {
  const answers: Answers = { [FLOW]: () => ok(true), [START]: () => refusal }
  const { doc, approval, save, sent } = await open(answers, {})
  // Once the save has succeeded, the dialog goes on with the start alone, so confirming again
  // repeats only what failed.
  await save({ question: '提交？', submit: approval.toStart })
  await expect(doc.question.confirmModal()).rejects.toThrow()

  answers[START] = () => ok({ approveStatus: 2, processInstanceId: 'p1' })
  await doc.question.confirmModal()
  await flushPromises()
  expect(sent(SAVE)).toHaveLength(1)
  // The start is keyed by number and id together, the lookup of tasks by the number alone.
  expect(sent(START)[1]).toEqual({ businessKey: `XS001:${stored.id}`, key: 'saleOrder' })
  expect(sent(TASKS)).toMatchObject([{ businessKey: 'XS001' }])
  expect([doc.title, doc.question.show]).toEqual(['销售单-审批中', false])
})

test('a document that its start has approved at once is closed, and read again', async () => {
  const answers: Answers = {
    [FLOW]: () => ok(true),
    [START]: () => ok({ approveStatus: 1, processInstanceId: 'p1' }),
  }
  const { doc, approval, save } = await open(answers)
  await save({ question: '提交？', submit: approval.toStart })
  // Changed after the page was opened, so the remark can only come from a read that follows the
  // start.
  answers[DETAIL] = () => ok({ ...stored, status: 1, approveStatus: 1, remark: '已出库' })
  await doc.question.confirmModal()
  expect([doc.title, doc.readOnly, doc.confirmed]).toEqual(['销售单-审批通过', true, true])
  expect(doc.form.remark).toBe('已出库')
})

test('a start answered without its state reads the document instead of failing', async () => {
  const answers: Answers = { [FLOW]: () => ok(true), [START]: () => ok(null) }
  const { doc, taskStart } = await open(answers)
  // The start tells nothing, so the state under approval has to come from this record.
  answers[DETAIL] = () => ok({ ...stored, approveStatus: 2 })
  await taskStart()
  await doc.question.confirmModal()
  expect([doc.title, doc.question.show]).toEqual(['销售单-审批中', false])
})

test('a submission saves what was changed, and only then', async () => {
  const answers: Answers = {
    [FLOW]: () => ok(true),
    [START]: () => ok({ approveStatus: 2, processInstanceId: 'p1' }),
    // A save would fail, so the submissions of the unchanged document below succeed only if they
    // send none.
    [SAVE]: () => refusal,
  }
  const { doc, approval, taskStart, sent } = await open(answers)
  await taskStart()
  await doc.question.confirmModal()
  expect([sent(SAVE), sent(START).length, doc.title]).toEqual([[], 1, '销售单-审批中'])

  // Rejected on this page it is still what is stored.
  await approval.approvalOperation({ code: 0, data: 3 })
  await taskStart()
  await doc.question.confirmModal()
  expect([sent(SAVE), sent(START).length]).toEqual([[], 2])

  await approval.approvalOperation({ code: 0, data: 3 })
  // The check finds this remark faulty, so the user is not even asked.
  doc.form.remark = '错'
  await taskStart()
  expect(doc.question.show).toBe(false)

  doc.form.remark = '加急'
  await taskStart()
  await expect(doc.question.confirmModal()).rejects.toThrow()
  // The refused save keeps what was typed and stops the submission: the count of starts is still
  // 2.
  expect([doc.form.remark, doc.question.show, sent(START).length]).toEqual(['加急', true, 2])

  delete answers[SAVE]
  await doc.question.confirmModal()
  // The first entry is the refused try and the second its repeat. Only then does the third start
  // go out.
  expect(sent(SAVE)).toMatchObject([{ remark: '加急' }, { remark: '加急' }])
  expect([doc.form.remark, doc.title, sent(START).length]).toEqual(['加急', '销售单-审批中', 3])
})

test('a user who may not save submits the document as it is stored', async () => {
  const answers = {
    [FLOW]: () => ok(true),
    [START]: () => ok({ approveStatus: 2 }),
    // The empty remark shows that the reload before the start replaces what was typed.
    [DETAIL]: () => ok({ ...stored, remark: '' }),
  }
  const { doc, approval, taskStart, save, sent } = await open(answers, undefined, false)
  const businessKey = `XS001:${stored.id}`
  const submit = () => save({ question: '提交？', submit: approval.toStart })
  for (const button of [taskStart, submit]) {
    // If the typed number were used, the key would begin with "7" instead of "XS001".
    Object.assign(doc.form, { number: '7', remark: '加急' })
    await button()
    await doc.question.confirmModal()
    expect([sent(SAVE), sent(START).pop()]).toMatchObject([[], { businessKey }])
    expect(doc.form).toMatchObject({ number: 'XS001', remark: '' })
  }
  expect(sent(START)).toHaveLength(2)
})

test('a decision that passes the document on looks for the next task', async () => {
  const tasks = [{ id: 't1' }, { id: 't2' }]
  const { doc, approval } = await open({
    [FLOW]: () => ok(true),
    [DETAIL]: () => ok({ ...stored, approveStatus: 2 }),
    [TASKS]: () => ok({ data: tasks }),
  })
  expect([doc.holdsTask, approval.approvalForm.taskId]).toEqual([true, 't1'])

  // Empties the very array that the server answers from, so the next lookup finds no task.
  tasks.length = 0
  // The answer 2 leaves the document under approval, so the page looks for a further task; the 3
  // below rejects it and makes it editable.
  await approval.approvalOperation({ code: 0, data: 2 })
  await flushPromises()
  expect([doc.holdsTask, doc.title]).toEqual([false, '销售单-审批中'])

  await approval.approvalOperation({ code: 0, data: 3 })
  expect([doc.readOnly, doc.title]).toEqual([false, '销售单-审批不通过'])
})
