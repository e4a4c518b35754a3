import { sameValue } from '@/common/values'
import { ApprovalState, usualActions, type ActionRule } from '@/documents'

export type StockCommand =
  'save' | 'submit' | 'taskStart' | 'toReset' | 'decide' | 'getDetShow' | 'remove' | 'reopen'

/** No button asks for a right. Saving and reopening heed the approval state even without a flow. */
const afterSubmitting: ActionRule<StockCommand>[] = [
  usualActions.decide,
  { text: '删除', run: 'remove', danger: true, when: ({ saved, approved }) => saved && !approved },
  { ...usualActions.flowRecord, more: false },
  {
    text: '保存',
    run: 'save',
    primary: true,
    when: ({ confirmed, form }) =>
      !confirmed && !sameValue(form.approveStatus, ApprovalState.inApproval),
  },
  {
    text: '修改',
    run: 'reopen',
    primary: true,
    when: ({ saved, confirmed, form }) =>
      saved && confirmed && !sameValue(form.approveStatus, ApprovalState.approved),
  },
]

export const stockActions: ActionRule<StockCommand>[] = [
  { ...usualActions.submit, run: 'submit' },
  usualActions.withdraw,
  ...afterSubmitting,
]

/** "提交审批" submits what is stored, without saving, and cannot be withdrawn. */
export const plainActions: ActionRule<StockCommand>[] = [usualActions.submit, ...afterSubmitting]
