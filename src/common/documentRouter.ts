/** Which page shows a kind of document. Every one of them loads it by the query field `id`. */
import { editions, type Edition } from './edition'
import { getFunction } from './rights'
import { sameValue } from './values'

// prettier-ignore
const PAGES = {
  saleOrder: { default: '/pages/tabbar/saleOrder/index', zd: '/pages/tabbar/saleOrder/zdindex', xb: '/pages/tabbar/saleOrder/xbindex', bh: '/pages/tabbar/saleOrder/bhindex' },
  saleRefundOrder: { default: '/sub-refundorder/pages/index', zd: '/sub-refundorder/pages/zdindex', xb: '/sub-refundorder/pages/xbindex', bh: '/sub-refundorder/pages/bhindex' },
  purchaseOrder: { default: '/sub-purchase/pages/index', zd: '/sub-purchase/pages/zdindex', xb: '/sub-purchase/pages/xbindex', bh: '/sub-purchase/pages/bhindex' },
  purchaseRefundOrder: { default: '/sub-purchaseReturn/pages/index', zd: '/sub-purchaseReturn/pages/zdindex', xb: '/sub-purchaseReturn/pages/xbindex', bh: '/sub-purchaseReturn/pages/bhindex' },
  stockEnter: { default: '/sub-stockenter/pages/stockEnter', zd: '/sub-stockenter/pages/zd/stockEnter', xb: '/sub-stockenter/pages/xb/stockEnter', bh: '/sub-stockenter/pages/bh/stockEnter' },
  stockOutflow: { default: '/sub-stockenter/pages/stockout', zd: '/sub-stockenter/pages/zd/stockout', xb: '/sub-stockenter/pages/xb/stockout', bh: '/sub-stockenter/pages/bh/stockout' },
  salePreOrder: { default: '/sub-order/pages/sub/preOrderDetail', zd: '/sub-order/pages/sub/zdPreOrderDetail', xb: '/sub-order/pages/sub/xbPreOrderDetail', bh: '/sub-order/pages/sub/bhPreOrderDetail' },
  purchasePreOrder: { default: '/sub-purchase/pages/preOrderIndex', zd: '/sub-purchase/pages/zdPreOrderIndex', xb: '/sub-purchase/pages/xbPreOrderIndex', bh: '/sub-purchase/pages/bhPreOrderIndex' },
  saleDeclarationOrder: '/sub-order/pages/sub/declarationDetail',
  saleComplaintOrder: '/sub-order/pages/sub/saleComplaint',
  purchaseComplaintOrder: '/sub-purchase/pages/purchaseComplaint',
  payOrder: '/sub-finance/paymentDetail',
  receiveOrder: '/sub-finance/financedetail',
  noncoreExpend: '/sub-otherOrder/pages/otherExpense',
  noncoreIncome: '/sub-otherOrder/pages/otherIncome',
  transferOrder: '/sub-stockenter/pages/transferOrderDetail',
  productLoss: '/sub-product/pages/productLoss',
  inventorySupervisor: { default: '/sub-stockenter/pages/stockTakingDetail', zd: '/sub-stockenter/pages/stockTakingDetail', xb: '/sub-stockenter/pages/stockTakingDetail', bh: '/sub-stockenter/pages/bh/stockTakingDetail' },
  TODO_TASK: '/sub-workbench/pages/sub/todoDetail',
} satisfies Record<string, string | Record<Edition, string>>

export type DocumentKey = keyof typeof PAGES

const isDocumentKey = (key: string): key is DocumentKey => Object.hasOwn(PAGES, key)

/** Nothing when the kind has a page for each edition and none is given. */
export function documentPage(key: DocumentKey, edition?: Edition) {
  const pages = PAGES[key]
  return typeof pages === 'string' ? pages : edition && pages[edition]
}

/** Approval tasks and messages name their documents by the same keys, but for these. */
const NOT_ROUTED: Record<'approval' | 'message', DocumentKey[]> = {
  approval: ['inventorySupervisor', 'TODO_TASK'],
  message: ['saleComplaintOrder', 'purchaseComplaintOrder'],
}

/** The page behind a task's or a message's key. Some keys, such as `removeCustomerStock`, have none. */
export function routedPage(from: keyof typeof NOT_ROUTED, key: string, edition: Edition) {
  if (!isDocumentKey(key) || NOT_ROUTED[from].includes(key)) return undefined
  return documentPage(key, edition)
}

/** The edition that a document was made in, which need not be the company's. */
export const editionOfStyle = (styleType: unknown) =>
  (Object.keys(editions) as Edition[]).find((name) =>
    sameValue(editions[name].styleType, styleType),
  )

/** The first edition in whose rights group the user holds the action. */
export const firstEditionWith = (action: string, module: string, group: string) =>
  (Object.keys(editions) as Edition[]).find((name) =>
    getFunction(action, module, group + editions[name].rightsSuffix),
  )

/** The page of the first edition in which the user may add such a document. */
export function firstAddablePage(module: string, key: DocumentKey) {
  const edition = firstEditionWith('add', module, key)
  return edition && documentPage(key, edition)
}
