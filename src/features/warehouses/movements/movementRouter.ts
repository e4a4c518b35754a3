/** Where a tap on a stock movement leads. The movement list and the details pages differ in it. */
import type { StockLedgerRow, StockMovement } from '@/api/types/stock'
import { documentPage, editionOfStyle, type DocumentKey } from '@/common/documentRouter'
import type { Edition } from '@/common/edition'
import { joined } from '@/common/texts'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'

export type StockEdition = 'default' | 'bh'

/** A page, a message that names the document, or nothing. */
type Target = { path: string } | { message: string } | undefined
/**
 * Source type first, then edition. Either level may have gaps, and targetIn answers them
 * differently.
 */
type PagesBySourceType = Partial<Record<string, Partial<Record<Edition, string>>>>

const pagesOf = (key: DocumentKey) => ({
  default: documentPage(key, 'default'),
  bh: documentPage(key, 'bh'),
})

const tradePages: PagesBySourceType = {
  1: pagesOf('saleOrder'),
  4: pagesOf('saleRefundOrder'),
  13: pagesOf('purchaseOrder'),
  16: pagesOf('purchaseRefundOrder'),
}

/**
 * Types 11 and 19 have a default page only, so a bh row of these types leads nowhere.
 */
const ledgerPages: PagesBySourceType = {
  ...tradePages,
  7: pagesOf('inventorySupervisor'),
  11: { default: '/sub-factory/process/outProcess2' },
  19: { default: '/sub-factory/process/outProcess3' },
  24: pagesOf('transferOrder'),
}

/**
 * A source type outside the table gives a message with the document's type and number. A known
 * type without a page for the edition gives undefined, and the tap then does nothing.
 */
function targetIn(table: PagesBySourceType, row: StockMovement, edition?: Edition): Target {
  const pages = table[row.sourceType ?? '']
  if (!pages) return { message: joined('单据类型：', row.sourceType$, ',单号：', row.sourceNo) }
  const path = edition && pages[edition]
  return path ? { path } : undefined
}

/**
 * The edition comes from the row's own style here, while detailsTarget is told it by its page.
 */
export const ledgerTarget = (row: StockLedgerRow) =>
  targetIn(ledgerPages, row, editionOfStyle(row.styleType))

/** The details pages ignore manual movements. */
export const detailsTarget = (row: StockMovement, edition: StockEdition) =>
  Number(row.sourceType) >= 1 ? targetIn(tradePages, row, edition) : undefined

/**
 * The check for undefined must come first, since "in" throws on anything but an object.
 */
export function openTarget({ sourceId }: StockMovement, target: Target) {
  if (!target) return
  return 'path' in target ? navigateTo(target.path, { id: sourceId }) : toast(target.message, 1000)
}
