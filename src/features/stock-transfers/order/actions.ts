/*
 * Defines the buttons of a transfer document and when each one shows. The staged and the simple
 * flow have separate lists, which `inFlow` narrows to documents of their own flow before they are
 * joined. Submitting, deciding and the approval record are added unwrapped, so their own
 * conditions alone apply in both flows.
 */
import type { TransferOrder } from '@/api/transfer'
import { storedApprovalIs, usualActions, type ActionRule, type DocumentState } from '@/documents'
import { isAt, isSimpleFlow } from '../progress'

type State = DocumentState<TransferOrder>
// prettier-ignore
type Command =
  | 'remove' | 'save' | 'saveOpen' | 'complete' | 'revoke' | 'distribution' | 'enter'
  | 'taskStart' | 'decide' | 'getDetShow'
type Rule = ActionRule<Command, TransferOrder>

/**
 * What counts as a draft differs by flow: "open" in the staged one, "not confirmed" in the simple
 * one.
 */
const remove = (isDraft: (state: State) => boolean): Rule => ({
  text: '删除',
  run: 'remove',
  danger: true,
  when: (state) => state.saved && isDraft(state) && !storedApprovalIs(state, 'approved'),
})

const revoke: Rule = {
  text: '撤销',
  run: 'revoke',
  when: ({ saved, confirmed }) => saved && confirmed,
}

const staged: Rule[] = [
  remove(({ open }) => open),
  usualActions.plainSave,
  revoke,
  {
    text: '配货完成',
    run: 'distribution',
    primary: true,
    when: ({ confirmed, form }) => confirmed && isAt(form, 'toPick'),
  },
  {
    text: '确认入库',
    run: 'enter',
    primary: true,
    when: ({ confirmed, form }) => confirmed && isAt(form, 'toReceive'),
  },
]

const simple: Rule[] = [
  remove(({ confirmed }) => !confirmed),
  { text: '保存', run: 'saveOpen', when: usualActions.plainSave.when },
  {
    text: '调拨完成',
    run: 'complete',
    primary: true,
    // Without an approval flow this shows at once; with one, only after approval.
    when: ({ form, hasApproveFlow, approved }) =>
      !isAt(form, 'transferred') && (!hasApproveFlow || approved),
  },
  revoke,
]

const inFlow = (isSimple: boolean, rules: Rule[]) =>
  rules.map((rule): Rule => ({
    ...rule,
    // The flow is checked on each call, as it depends on the document's configuration.
    when: (state) => isSimpleFlow(state.configObj) === isSimple && rule.when(state),
  }))

export const transferActions: Rule[] = [
  ...inFlow(false, staged),
  ...inFlow(true, simple),
  usualActions.submit,
  usualActions.decide,
  { ...usualActions.flowRecord, more: false },
]
