/*
 * Binds one document of either noncore kind to a page, with the side passed in naming its api,
 * permission group and amount field. The server's record fills the form, the action table decides
 * from the document's state which actions apply, and the commands at the end carry them out.
 * Saving runs through send, which turns the server's answer into a complete document, while
 * deleting, reopening and voiding only send a new status. A save and a delete also hand over the
 * signal that emits the side's event.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import { sumBy } from '@/common/decimal'
import { emitEvent } from '@/common/events'
import { allEnabled } from '@/common/queries'
import { dataOf, isOk, rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { pick, sameValue, type Id } from '@/common/values'
import {
  defineReference,
  DocumentStatus,
  mayRemoveUnapproved,
  presetFrom,
  reopenDocument,
  saveDocument,
  START_QUESTION,
  statusToSave,
  storedApprovalIs,
  useActions,
  useApproval,
  useChangeHistory,
  useDocument,
  usualActions,
  voidDocument,
  type ActionRule,
  type DocumentState,
} from '@/documents'
import { showModal, toastSuccess } from '@/platform/dialogs'
import type { Noncore, NoncoreSide } from './sides'

const NEW = -1
const DELETED = 0
/**
 * On a later save only these are taken over from the answer; every other field except the lines
 * stays as the form has it.
 */
const STATES = ['status', 'approveStatus', 'approveInstanceId', 'updateTime'] as const

const useEmployees = defineReference(() => rowsOf($api.employee.list.post(allEnabled())))
const useStores = defineReference(() => rowsOf($api.store.list.post(allEnabled())))

/**
 * Both the caption and the read-only rule below ask this, so a form whose status becomes 0 is
 * labelled and locked alike.
 */
const isDeleted = ({ form }: DocumentState) => sameValue(form.status, DELETED)

/**
 * Each run name has to be a key of the commands given to useActions below, as 'save' is for
 * save(false) and 'submit' for save(true).
 */
const actionTable = [
  {
    ...usualActions.submit,
    run: 'submit',
    when: (state) => usualActions.submit.when(state) && state.may('edit'),
  },
  usualActions.withdraw,
  usualActions.decide,
  {
    text: '保存',
    run: 'save',
    primary: true,
    // Saving is withheld while the stored approval is still running, even from a user who may
    // edit.
    when: (state) => !state.readOnly && !storedApprovalIs(state, 'inApproval') && state.may('edit'),
  },
  {
    text: '修改',
    run: 'revokeOrder',
    primary: true,
    when: usualActions.reopen.when,
  },
  {
    text: '删除',
    run: 'delOrder',
    more: true,
    danger: true,
    when: mayRemoveUnapproved,
  },
  usualActions.abolish,
  usualActions.history,
  usualActions.flowRecord,
] as const satisfies ActionRule<string>[]

/** The state and the actions of an income or expense document. */
export function useNoncoreDocument(side: NoncoreSide) {
  const { api } = side
  const { companyId } = session
  const read = (id: Id = '') => api.detail.get({ companyId, id }, true)
  const doc = useDocument<Noncore>({
    ...pick(side, ['name', 'approvalName', 'listFlag', 'keepsFlag']),
    rights: { module: 'financeModule', group: side.flowKey },
    moduleType: 4,
    form: {
      id: '',
      status: NEW,
      approveStatus: '-1',
      approveInstanceId: '',
      remark: '',
      items: [],
      applicantId: session.companyObj.employeeId,
      applicantName: session.companyObj.employeeName,
    },
    read,
    caption: (usual, state) => (isDeleted(state) ? '已删除' : usual),
    readOnly: (usual, state) => usual || isDeleted(state),
  })
  const approval = useApproval(doc, side.flowKey)
  const history = useChangeHistory(doc)
  const employees = useEmployees(doc)
  const stores = useStores(doc)
  presetFrom(doc, stores, ({ id, name }) => ({ storeId: id, storeName: name }))

  // Follows the lines as they change: two expense lines with a payPrice of 30 and 12.5 give 42.5.
  const totalPrice = computed(() => sumBy(doc.form.items ?? [], (line) => line[side.fields.amount]))
  const signal = () => emitEvent(side.event, { msg: '页面更新' })

  /** A first save takes in the whole answer, a later one the states and the lines. */
  async function send(body: Noncore) {
    const answer = await api.insertOrUpdate.post(body, true)
    // A refused save goes back as it came, before anything is merged or read again.
    if (!isOk(answer)) return answer
    const stored = answer.data ?? {}
    // A first save has an empty id in its body, so the whole answer is spread over the form and
    // brings the new id, which the read below needs.
    const merged: Noncore = { ...doc.form, ...(body.id ? pick(stored, STATES) : stored) }
    // The answer need not repeat the lines. Sent again without their new ids, they would be doubled.
    const { items } = stored.items?.length
      ? stored
      : await dataOf(read(merged.id)).catch(() => doc.form)
    return { ...answer, data: { ...merged, items } }
  }

  const save = (submit: boolean) =>
    saveDocument(doc, {
      check: () => !doc.form.items?.length && '请添加单项',
      // The keys after the spread override the form's own. The approval state goes out only while
      // the stored one is still to be submitted, and is otherwise set to undefined.
      body: () => ({
        ...doc.form,
        companyId,
        totalPrice: totalPrice.value,
        approveStatus: storedApprovalIs(doc, 'toSubmit') ? doc.form.approveStatus : undefined,
        requestId: doc.requestId,
        status: statusToSave(doc),
      }),
      send,
      signal,
      done: '操作成功',
      ...(submit && { question: START_QUESTION, submit: approval.toStart }),
    })

  async function delOrder() {
    if (!(await showModal({ title: '是否删除这个单' }))) return
    await doc.write(api.changeStatus.post({ id: doc.id, status: DELETED }, true), signal)
    toastSuccess('操作成功')
    // Set only after the write has gone through: if that throws, the form keeps its old status and
    // stays as editable as it was.
    doc.form.status = DELETED
    doc.setCaption('已删除')
    doc.leave(1000)
  }

  // Returns a function, so nothing is posted until reopenDocument or voidDocument calls it.
  const sendStatus = (status: DocumentStatus) => () => api.changeStatus.post({ id: doc.id, status })

  const actions = useActions(doc, actionTable, {
    ...approval.commands,
    ...history.commands,
    save: () => save(false),
    submit: () => save(true),
    delOrder: () => doc.perform(delOrder),
    revokeOrder: () => reopenDocument(doc, { send: sendStatus(DocumentStatus.open) }),
    abolish: () => voidDocument(doc, { send: sendStatus(DocumentStatus.voided) }),
  })

  return { doc, actions, approval, history, employees, stores, totalPrice }
}
