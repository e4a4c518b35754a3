/*
 * Sorts user messages by kind and opens what they are about. openSource looks up a page by source
 * key and the session's edition and passes it the source's id. A message without a key gets a
 * toast, while a key without a page only leaves a debug line.
 */
import type { UserMessage } from '@/api/news'
import { routedPage } from '@/common/documentRouter'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { logDebug } from '@/platform/log'
import { navigateTo } from '@/platform/navigation'

type Message = Partial<UserMessage>

/**
 * A caption here does not mean that a page exists, as openSource looks that up separately.
 */
export const sourceCaptions: Record<string, string> = {
  saleOrder: '销售单',
  saleRefundOrder: '销售退货单',
  purchaseOrder: '采购单',
  purchaseRefundOrder: '采购退货单',
  stockEnter: '入库单',
  stockOutflow: '出库单',
  salePreOrder: '销售订货单',
  purchasePreOrder: '采购订购单',
  saleDeclarationOrder: '客户报单',
  inventorySupervisor: '库存盘点单',
  transferOrder: '调拨单',
  removeCustomerStock: '订单库存转备货',
  payOrder: '付款单',
  receiveOrder: '收款单',
  noncoreIncome: '非主营收入',
  noncoreExpend: '非主营支出',
}

export const isApprovalNotice = ({ msgType }: Message) => sameValue(msgType, 9)

export const showToDetail = (message: Message) =>
  isApprovalNotice(message) || message.sourceKey === 'TODO_TASK'

/** Opens the document or to-do that the message is about. */
export async function openSource({ sourceKey, sourceId }: Message) {
  if (!sourceKey) return toast('此单暂不支持跳转')
  const page = routedPage('message', sourceKey, session.edition)
  if (page) await navigateTo(page, { id: sourceId })
  else logDebug(`No page shows messages about ${sourceKey}`)
}
