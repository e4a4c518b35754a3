/** Opens the document that a task or a finished step is about. */
import { $api } from '@/api'
import type { ApprovalStep } from '@/api/types/approval'
import { documentPage, routedPage } from '@/common/documentRouter'
import type { Edition } from '@/common/edition'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import { hideToast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'

/** The editions that count their stock on sheets. */
const COUNT_SHEETS: Partial<Record<Edition, 'list.url' | 'list.url_bh'>> = {
  default: 'list.url',
  bh: 'list.url_bh',
}

/**
 * Count sheets go through the flow of stock outs, so their tasks bear its key. Nothing else in a task
 * tells the two apart, but only a count sheet is in the list of count sheets.
 */
async function isCountSheet({ key, orderId, orderNo: number }: ApprovalStep) {
  const entry = COUNT_SHEETS[session.edition]
  if (key !== 'stockOutflow' || !entry) return false
  const query = { companyId: session.companyId, number, pageNo: 1, pageSize: 20 }
  // Who may not see that list still has to reach the stock outs, and did not ask for it.
  const sheets = await rowsOf($api.stockTaking.remote(entry, query, true)).catch(hideToast)
  return !!sheets?.some(({ id }) => sameValue(id, orderId))
}

export async function openStepDocument(step: ApprovalStep) {
  const page = (await isCountSheet(step))
    ? documentPage('inventorySupervisor', session.edition)
    : routedPage('approval', step.key, session.edition)
  if (page) await navigateTo(page, { id: step.orderId })
}
