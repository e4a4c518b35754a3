/*
 * Lists the buttons of a report page, each with its command and the state in which it shows.
 */
import {
  mayRemoveUnapproved,
  storedApprovalIs,
  usualActions,
  type ActionRule,
  type DocumentState,
} from '@/documents'

type Command = 'taskStart' | 'decide' | 'remove' | 'getDetShow' | 'save' | 'revoke'

const mayRevoke = ({ saved, confirmed, may }: DocumentState) => saved && confirmed && may('edit')

export const reportActions: ActionRule<Command>[] = [
  usualActions.submit,
  usualActions.decide,
  {
    ...usualActions.remove,
    more: false,
    when: mayRemoveUnapproved,
  },
  { ...usualActions.flowRecord, more: false },
  {
    ...usualActions.save,
    // A new report needs "edit" too.
    when: (state) => state.open && !storedApprovalIs(state, 'inApproval') && state.may('edit'),
  },
  {
    text: '撤销',
    run: 'revoke',
    primary: true,
    // This rule and the next run the same command under different texts; `hasApproveFlow` keeps
    // them from showing together.
    when: (state) => mayRevoke(state) && state.hasApproveFlow,
  },
  {
    text: '修改',
    run: 'revoke',
    primary: true,
    when: (state) => mayRevoke(state) && !state.hasApproveFlow,
  },
]
