import { storedApprovalIs, usualActions, type ActionRule } from '@/documents'

export type StockCommand =
  'save' | 'submit' | 'taskStart' | 'toReset' | 'decide' | 'getDetShow' | 'remove' | 'reopen'

/** No button asks for a right. Saving and reopening heed the approval state even without a flow. */
const afterSubmitting: ActionRule<StockCommand>[] = [
  usualActions.decide,
  { text: '删除', run: 'remove', danger: true, when: ({ saved, approved }) => saved && !approved },
  { ...usualActions.flowRecord, more: false },
  usualActions.plainSave,
  {
    text: '修改',
    run: 'reopen',
    primary: true,
    when: (state) => state.saved && state.confirmed && !storedApprovalIs(state, 'approved'),
  },
]

export const stockActions: ActionRule<StockCommand>[] = [
  { ...usualActions.submit, run: 'submit' },
  usualActions.withdraw,
  ...afterSubmitting,
]

/** "提交审批" saves only what was changed, and cannot be withdrawn. */
export const plainActions: ActionRule<StockCommand>[] = [usualActions.submit, ...afterSubmitting]
