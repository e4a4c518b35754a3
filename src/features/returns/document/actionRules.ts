/** The rows that the action tables of both sides have in common. */
import { sameValue } from '@/common/values'
import { ApprovalState, usualActions, type ActionRule } from '@/documents'
import type { ReturnCommand, ReturnForm, ReturnState } from '@/documents/returns'

export type Rule<Own extends string = never> = ActionRule<ReturnCommand | Own, ReturnForm>

export const approvalIs = ({ form }: ReturnState, state: keyof typeof ApprovalState) =>
  sameValue(form.approveStatus, ApprovalState[state])

/** The row, for users who hold this right. */
export const needing = <Own extends string>(right: string, rule: Rule<Own>): Rule<Own> => ({
  ...rule,
  when: (state) => rule.when(state) && state.may(right),
})

// These three ask no right of their own.
export const saveRule: Rule = {
  ...usualActions.save,
  when: (state) => !state.confirmed && !state.voided && !approvalIs(state, 'inApproval'),
}

export const reopenRule: Rule = {
  ...usualActions.reopen,
  when: (state) => state.confirmed && !approvalIs(state, 'approved'),
}

export const removeRule: Rule = {
  text: '删除',
  run: 'remove',
  danger: true,
  when: (state) => state.saved && !approvalIs(state, 'approved'),
}

/** The default edition saves before it submits, and can take the submission back. */
export const savingApprovalRules: Rule[] = [
  { ...usualActions.submit, run: 'saveAndSubmit' },
  usualActions.withdraw,
  usualActions.decide,
]

/** zd and xb have no "更多": all that they can do stands in the bar. */
export const flatBar = (remove: Rule, save: Rule, reopen: Rule): Rule[] => [
  usualActions.submit,
  usualActions.decide,
  remove,
  { ...usualActions.flowRecord, more: false },
  save,
  reopen,
  usualActions.print,
]
