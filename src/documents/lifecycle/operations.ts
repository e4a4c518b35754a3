/** The writes that most documents have. A page's own ones are `doc.ask` and `doc.write`. */
import type { DocumentRecord } from '@/api/types/document'
import { reportError } from '@/common/errors'
import type { Id } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead'
import { toast, withLoading } from '@/platform/dialogs'
import { raiseFlags, type FlagName } from '@/store/flags'
import { DocumentStatus } from './state'
import type { Answer, DocumentPage, DocumentWith } from './types'
import { START_QUESTION } from './useApproval'

export const TOAST_MS = 1500

export const SAVE_QUESTION = '您确定确认保存吗？'
export const SUBMIT_QUESTION = '您确定确认提交审批吗？'

const isRecord = (data: unknown) => typeof data === 'object' && Object.keys(data ?? {}).length > 0

/** A copy. Whose price a line has is known only to the page. */
const asSent = <Body>(body: Body) =>
  JSON.parse(
    JSON.stringify(body, (key, value) => (key === 'priceTyped' ? undefined : value)),
  ) as Body

export interface SaveOptions<Body, Stored> {
  /** The first fault of the form as a message; nothing when it may be saved. */
  check?(): string | false | undefined
  /** Built once: a repeat after a failure sends the same body. */
  body(): Body | Promise<Body>
  /** `asked` tells whether the user confirmed; such saves usually show the loading overlay. */
  send(body: Body, asked: boolean): Answer<Stored>
  /** Without one the save goes at once. */
  question?: string
  questionTitle?: string
  done?: string
  /** Tells the list of the save, where that is not done by its flag. */
  signal?(): void
  /** A second write in place of the toast: `approval.toStart`. */
  submit?(): Promise<unknown>
}

export function saveDocument<Form extends DocumentRecord, Stored, Body>(
  doc: DocumentPage<Form, Stored>,
  {
    check,
    body,
    send,
    question,
    questionTitle,
    done = '保存成功！',
    submit,
    signal,
  }: SaveOptions<Body, Stored>,
) {
  return doc.perform(async () => {
    // Who may not save submits the document as it is stored, and sees it so.
    if (submit && doc.saved && !doc.offersSave?.())
      return doc.ask(START_QUESTION, () => doc.reload().then(submit))

    await settleTypeAheads()
    const fault = check?.()
    if (fault) return toast(fault)

    const prepared = asSent(await body())
    const store = async () => {
      const record = await doc.write(send(prepared, Boolean(question)), signal)
      if (isRecord(record)) {
        doc.fill(record)
      } else {
        // Saved, but not echoed. The form stays as typed unless the record can be read.
        await doc.reload().catch(reportError)
      }
      if (submit && doc.saved) await doc.question.continueWith(submit)
      else toast(done)
    }
    if (question) return doc.ask(question, store, questionTitle)
    // The answer fills the form, so nothing may be typed that it would overwrite.
    return withLoading('加载中...', store)
  })
}

interface RemoveOptions {
  send(id: Id): Answer
  question?: string
  done?: string
  /** Raised besides the list flag. */
  flags?: FlagName[]
  /** How long the page stays after the toast has appeared. */
  closeAfter?: number
}

/** The page stays while the toast shows, but writes nothing more. */
export function removeDocument(doc: DocumentWith, options: RemoveOptions) {
  const { question = '是否确定删除？删除后不可恢复', done = '删除成功！', flags = [] } = options
  doc.ask(question, async () => {
    await doc.write(options.send(doc.id))
    raiseFlags(...flags)
    toast(done)
    doc.leave(options.closeAfter ?? TOAST_MS)
  })
}

interface StatusOptions<Data> {
  send(id: Id): Answer<Data>
  question?: string
  /** The whole title afterwards. */
  title?: string
  /** Raised besides the list flag. */
  flags?: FlagName[]
  after?(data: Data): unknown
}

function changeStatus<Data>(
  doc: DocumentWith,
  status: DocumentStatus,
  {
    send,
    question,
    title,
    flags = [],
    after,
  }: StatusOptions<Data> & { question: string; title: string },
) {
  doc.ask(question, async () => {
    const data = await doc.write(send(doc.id))
    raiseFlags(...flags)
    doc.form.status = status
    doc.title = title
    // What follows may fail, but the change must not look failed or be offered a second time.
    doc.question.show = false
    try {
      await after?.(data)
    } catch (error) {
      reportError(error)
    }
  })
}

/** It is saved as it stands on the page. */
export function reopenDocument<Data>(doc: DocumentWith, options: StatusOptions<Data>) {
  const usual = { question: '是否确定修改？', title: `${doc.name}-修改中` }
  changeStatus(doc, DocumentStatus.open, { ...usual, ...options })
}

export function voidDocument<Data>(doc: DocumentWith, options: StatusOptions<Data>) {
  const usual = { question: '是否确定作废？作废后不可恢复', title: `${doc.name}-已作废` }
  changeStatus(doc, DocumentStatus.voided, { ...usual, ...options })
}

/**
 * For a form that goes back whole. A new document has no id yet, not an empty one. Only the flow may set
 * an approval state: none is sent but 0 or "".
 */
export const headerToSave = <Form extends DocumentRecord>(form: Form): Form => {
  const header = { ...form }
  if (!header.id) delete header.id
  if (header.approveStatus) delete header.approveStatus
  return header
}

/** Under a flow a save keeps the document open: only its approval confirms it. */
export const statusToSave = (doc: DocumentWith) =>
  doc.hasApproveFlow ? DocumentStatus.open : DocumentStatus.confirmed
