import type { Flag } from '@/api/types/common'
import { reportError } from '@/common/errors'
import type { Numeric } from '@/common/values'
import { watchFlag, type FlagName } from '@/store/flags'
import type { DocumentWith } from './types'

interface Returnable {
  /** What has been returned of the order already. */
  refundPrice?: Numeric
}

/** Once a return has been made from an order's page, the page must not offer it again. */
export function followReturns(doc: DocumentWith<Returnable>, returnList: FlagName) {
  watchFlag(returnList, () => doc.reload({ quiet: true, only: ['refundPrice'] }).catch(reportError))
}

/** Once the stock entry made from a document's page is deleted, the page offers "转入库" again. */
export function followStockEntries(doc: DocumentWith<{ hasInStock?: Flag }>, entryList: FlagName) {
  watchFlag(entryList, () => doc.reload({ quiet: true, only: ['hasInStock'] }).catch(reportError))
}
