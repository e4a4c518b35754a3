/** The rows that the action tables of both sides have in common. */
import { storedApprovalIs, usualActions, type ActionRule } from '@/documents'
import type { ReturnCommand, ReturnForm } from '@/documents/returns'

export type Rule<Own extends string = never> = ActionRule<ReturnCommand | Own, ReturnForm>

/** The row, for users who hold this right. */
export const needing = <Own extends string>(right: string, rule: Rule<Own>): Rule<Own> => ({
  ...rule,
  when: (state) => rule.when(state) && state.may(right),
})

// These three ask no right of their own.
export const saveRule: Rule = {
  ...usualActions.save,
  when: (state) => !state.confirmed && !state.voided && !storedApprovalIs(state, 'inApproval'),
}

export const reopenRule: Rule = {
  ...usualActions.reopen,
  when: (state) => state.confirmed && !storedApprovalIs(state, 'approved'),
}

export const removeRule: Rule = {
  text: '删除',
  run: 'remove',
  danger: true,
  when: (state) => state.saved && !storedApprovalIs(state, 'approved'),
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
