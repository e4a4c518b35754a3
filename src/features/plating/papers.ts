/** What the pages and the lists both know of the electroplating order and its return. */
import { PrintDocumentType, type PrintRequest } from '@/common/contracts/print'
import type { Rights } from '@/common/rights'

/**
 * `print` is the fixed part of a print request; `useOrder` adds the document's id to it.
 */
export interface Paper {
  page: string
  rights: Rights
  print: PrintRequest
}

export const orderPaper: Paper = {
  page: '/sub-electroplate/pages/electroplate',
  rights: { module: 'electroplateModule', group: 'electroplateOrder' },
  print: {
    orderType: PrintDocumentType.platingOrder,
    orderType$: '电镀单',
    styleType: 2,
    moduleType: 3,
  },
}

/**
 * It carries no `moduleType`: `platingReturn` adds 3 when it prints, while `useRecords` passes a
 * paper's request on as it stands.
 */
export const returnPaper: Paper = {
  page: '/sub-electroplate/pages/electroplateReturn',
  rights: { module: 'electroplateModule', group: 'electroplateRefund' },
  print: { orderType: PrintDocumentType.platingReturn, orderType$: '电镀退货单', styleType: 2 },
}
