/** What the buttons of every return do. */
import { openPrint } from '@/common/contracts/print'
import { copyOf, isOn } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead'
import { toast } from '@/platform/dialogs'
import {
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  SUBMIT_QUESTION,
  voidDocument,
} from '../lifecycle/operations'
import { DocumentStatus } from '../lifecycle/state'
import { useSubmission } from '../lifecycle/useSubmission'
import { hasAmount } from '../money/useMoneyRows'
import { commonBody } from './form'
import type { ReturnLine, ReturnRecord } from './kind'
import type { ReturnPage } from './useReturn'

/**
 * Gives the text of the first fault, the missing link before the missing lines, or false when
 * there is none. The link is asked for only if both the kind and the company's configuration
 * demand it.
 */
function faultOf<Line extends ReturnLine>({ kind, doc, lines }: ReturnPage<Line>) {
  const lacksLink = isOn(doc.configObj.refundNeedLink) && !doc.form[`${kind.side.link}No`]
  if (kind.needsLink && lacksLink) return kind.side.linkFault
  return lines.items.length === 0 && '请填写单项数据！'
}

/**
 * Refund rows with a zero amount are left out, while negative ones are sent.
 */
export function returnBody<Line extends ReturnLine>(
  page: ReturnPage<Line>,
  status: number,
): ReturnRecord {
  const { kind, doc, lines, totals } = page
  const sheet = {
    form: doc.form,
    items: kind.lines.toBody(lines.items, doc),
    rows: page.refunds.rows.filter(hasAmount),
    totals,
    configObj: doc.configObj,
  }
  // Later spreads win: the kind's own fields over those of its side, and these over the common
  // ones. Status and `requestId` come last, so no spread can replace them.
  return {
    ...commonBody(sheet),
    styleType: kind.styleType,
    ...kind.side.toBody(sheet),
    ...kind.toBody?.(sheet),
    status,
    requestId: kind.sendsRequestId ? doc.requestId : undefined,
  }
}

/** For a write of the page's own that sends the whole return, in the status that it has. */
export function askWithBody<Line extends ReturnLine>(
  page: ReturnPage<Line>,
  question: string,
  action: (body: ReturnRecord) => unknown,
) {
  const { doc } = page
  return doc.perform(async () => {
    // Has to come before the check, as a lookup that is still running could change the lines that
    // are checked and sent.
    await settleTypeAheads()
    const fault = faultOf(page)
    if (fault) return toast(fault)
    // Copied before the question is put, so edits made while it is open do not reach the body that
    // the user agrees to.
    const body = copyOf(returnBody(page, Number(doc.form.status)))
    doc.ask(question, () => action(body))
  })
}

export function returnCommands<Line extends ReturnLine>(page: ReturnPage<Line>) {
  const { kind, doc, approval } = page
  const { api, styleType } = kind
  // Shared by saving, submitting and `taskStart`. Check and body are functions, so they read the
  // page when a command runs and not when the commands are created.
  const saving = {
    check: () => faultOf(page),
    body: () => returnBody(page, statusToSave(doc)),
    send: api.insertOrUpdate.post,
    question: kind.side.saveQuestion,
  }
  // Set up once with the commands, not at each click. Without an approval it stays empty, and the
  // button does nothing.
  const taskStart = approval && useSubmission(doc, approval, saving)

  return {
    ...page.history.commands,
    setShowNewOrder: doc.setShowNewOrder,
    taskStart: () => taskStart?.(),
    toReset: () => approval?.commands.toReset(),
    decide: () => approval?.commands.decide(),
    getDetShow: () => approval?.commands.getDetShow(),
    save: () => saveDocument(doc, saving),
    saveAndSubmit: () =>
      saveDocument(doc, {
        ...saving,
        // Replaces the body of a plain save: the status is open whatever `statusToSave` would
        // give, and `isStart` goes along. Check and send remain those of `saving`.
        body: (): ReturnRecord => ({ ...returnBody(page, DocumentStatus.open), isStart: true }),
        question: SUBMIT_QUESTION,
        submit: approval?.toStart,
      }),
    remove: () => removeDocument(doc, { send: (id) => api.delete.post({ id, styleType }, true) }),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => api.revoke.post({ id, styleType }, true),
        title: `${kind.name}-修改中`,
      }),
    abolish: () =>
      voidDocument(doc, {
        // Goes to the same endpoint as `reopen`; the voided status in the body tells the two
        // apart.
        send: (id) => api.revoke.post({ id, status: DocumentStatus.voided }, true),
        title: `${kind.name}-已作废`,
      }),
    // The kind's fields are spread last, so a kind can replace `orderId` and `batchInput` too.
    print: () => openPrint({ orderId: doc.id, batchInput: false, ...kind.print(doc.form) }),
  }
}

/**
 * Follows the object above, including the commands that the page's history brings.
 */
export type ReturnCommand = keyof ReturnType<typeof returnCommands>
