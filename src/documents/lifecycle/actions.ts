/** A page's buttons and its "更多" sheet, as one table of rules. */
import { computed } from 'vue'
import type { DocumentRecord } from '@/api/types/document'
import { allowsPrinting } from '@/common/companyConfig'
import { session } from '@/common/session'
import { isOn } from '@/common/values'
import { storedApprovalIs, type DocumentState } from './state'

export interface ActionRule<Command extends string, Form extends DocumentRecord = DocumentRecord> {
  text: string
  /** One of the commands given to `useActions`. */
  run: Command
  when(state: DocumentState<Form>): unknown
  /** Stands in the "更多" sheet instead of the bar. */
  more?: boolean
  /** Stands in a small menu, behind one button of this text. */
  menu?: string
  danger?: boolean
  /** Of the shown buttons with this mark, the first is the screen's primary one. */
  primary?: boolean
}

export interface DocumentAction extends Omit<ActionRule<string>, 'run' | 'when'> {
  run(): unknown
}

/** The actions whose rule holds, in the table's order. */
export function useActions<Command extends string, Form extends DocumentRecord>(
  state: DocumentState<Form>,
  table: readonly ActionRule<NoInfer<Command>, Form>[],
  commands: Record<Command, () => unknown>,
) {
  state.offersSave = () => table.some(({ text, when }) => text === '保存' && when(state))

  return computed<DocumentAction[]>(() =>
    table.filter((rule) => rule.when(state)).map((rule) => ({ ...rule, run: commands[rule.run] })),
  )
}

const mayDecide = (state: DocumentState) => state.inApproval && state.holdsTask

/** Stricter than the usual `remove`: what was approved stays, even once it is voided. */
export const mayRemoveUnapproved = ({ saved, approved, may }: DocumentState) =>
  saved && !approved && may('del')

/** By the record's own approval, which stands also where the flow has been taken down since. */
export const mayRemoveByRecord = (state: DocumentState) =>
  state.saved && state.may('del') && !storedApprovalIs(state, 'approved')

/** Under a flow only some users may take back what has been approved. */
export const mayReopen = (order: DocumentState) =>
  order.confirmed &&
  order.may('edit') &&
  (!order.hasApproveFlow || isOn(session.companyObj.isApprovalRevoke))

/** Rows that many tables share. To change one: `{ ...usualActions.submit, run: 'submit' }`. */
export const usualActions = {
  submit: {
    text: '提交审批',
    run: 'taskStart',
    primary: true,
    when: (state) => state.toSubmit || state.rejected,
  },
  withdraw: { text: '撤销审批', run: 'toReset', when: mayDecide },
  decide: { text: '审批', run: 'decide', primary: true, when: mayDecide },
  save: {
    text: '保存',
    run: 'save',
    primary: true,
    when: ({ readOnly, may }) => !readOnly && may(['add', 'edit']),
  },
  /** Not for a document that is in approval under a flow that has been taken down since. */
  saveUnlessInApproval: {
    text: '保存',
    run: 'save',
    primary: true,
    when: (state) =>
      !state.readOnly && state.may(['add', 'edit']) && !storedApprovalIs(state, 'inApproval'),
  },
  /** Asks for no right. */
  plainSave: {
    text: '保存',
    run: 'save',
    primary: true,
    when: (state) => !state.confirmed && !storedApprovalIs(state, 'inApproval'),
  },
  reopen: {
    text: '修改',
    run: 'reopen',
    when: (state) => state.confirmed && !storedApprovalIs(state, 'approved') && state.may('edit'),
  },
  print: {
    text: '打印/分享',
    run: 'print',
    primary: true,
    when: ({ saved, confirmed, may, configObj }) =>
      saved && may('print') && allowsPrinting(configObj, confirmed),
  },
  remove: {
    text: '删除',
    run: 'remove',
    more: true,
    danger: true,
    when: ({ saved, approved, voided, may }) => saved && may('del') && (!approved || voided),
  },
  abolish: {
    text: '作废',
    run: 'abolish',
    more: true,
    danger: true,
    when: ({ saved, voided, may }) => saved && !voided && may('abolish'),
  },
  copy: {
    text: '复制新增',
    run: 'setShowNewOrder',
    more: true,
    when: ({ voided, may }) => voided && may('add'),
  },
  history: { text: '变更历史', run: 'setshowhistory', more: true, when: (state) => state.saved },
  flowRecord: {
    text: '审核记录',
    run: 'getDetShow',
    more: true,
    when: (state) => state.hasFlowRecord,
  },
} as const satisfies Record<string, ActionRule<string>>

export type UsualCommand = (typeof usualActions)[keyof typeof usualActions]['run']
