/** Neither document has an approval or can be voided, and only printing needs a right. */
import { usualActions, type ActionRule, type DocumentState } from '@/documents'

export const platingLifecycle = {
  captions: { 1: '已保存', 2: '修改中' },
  readOnly: (_usual: boolean, { confirmed }: DocumentState) => confirmed,
}

export const platingActions: ActionRule<'remove' | 'save' | 'reopen' | 'print'>[] = [
  { text: '删除', run: 'remove', danger: true, when: ({ saved }) => saved },
  { ...usualActions.save, when: ({ confirmed }) => !confirmed },
  { ...usualActions.reopen, when: ({ saved, confirmed }) => saved && confirmed },
  usualActions.print,
]
