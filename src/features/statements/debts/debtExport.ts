import type { SpreadsheetFormat, WebViewRequest } from '@/common/contracts/webView'
import { dayOf } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import type { Side } from '../side'
import type { DebtExport } from './sides'

interface Choice {
  side: Side
  companyName: string
  formatType: SpreadsheetFormat
}

/** The export of what a list query selects; nothing without a whole period. */
export function debtExport(
  kind: DebtExport,
  query: ListQuery,
  choice: Choice,
): WebViewRequest | undefined {
  const { companyId, filterType, startTime, endTime, groupId, businessId } = query
  if (!startTime || !endTime) return undefined
  const [idField, nameField] = kind.party
  const party = { [idField]: query.customerId, [nameField]: query.customerName }
  // The two sides' links have these fields in different orders.
  const selection =
    choice.side === 'customer' ? { ...party, groupId, businessId } : { groupId, ...party }
  return {
    title: kind.title,
    formatType: choice.formatType,
    from: `${choice.side}-excel`,
    params: { companyId, filterType, startTime, endTime, ...selection },
    exportTypeE: kind.exportTypeE,
    fileName: choice.companyName + kind.title + dayOf(endTime),
  }
}
