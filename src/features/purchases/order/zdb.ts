/** What the zd and the xb order have in common. Both are stored under /zdb/, and have no "更多". */
import { $api } from '@/api'
import { mayRemoveByRecord, usualActions } from '@/documents'
import type { BoughtLine } from '@/documents/buying/form'
import { submitRule } from './actionRules'
import type { PurchaseOrderEdition } from './edition'

export const zdbOrder = {
  api: $api.zdpurchaseOrder,
  captions: { 1: '已保存', 2: '修改中' },
  actions: [
    submitRule,
    usualActions.decide,
    { ...usualActions.remove, more: false, when: mayRemoveByRecord },
    { ...usualActions.flowRecord, more: false },
    usualActions.saveUnlessInApproval,
    usualActions.reopen,
    usualActions.print,
  ],
} satisfies Partial<PurchaseOrderEdition<BoughtLine>>
