import { watch } from 'vue'
import type { Code, Flag } from '@/api/types/common'
import { reportError } from '@/common/errors'
import type { Numeric } from '@/common/values'
import { usePage } from '@/platform/navigation'
import { watchFlag, type FlagName } from '@/store/flags'
import type { DocumentWith } from './types'
import { watchEdits } from './watchEdits'

interface Returnable {
  /** What has been returned of the order already. */
  refundPrice?: Numeric
}

/** Once a return has been made from an order's page, the page must not offer it again. */
export function followReturns(doc: DocumentWith<Returnable>, returnList: FlagName) {
  watchFlag(returnList, () => doc.reload({ quiet: true, only: ['refundPrice'] }).catch(reportError))
}

interface Movable {
  hasInStock?: Flag
  hasOutStock?: Flag
  /** How far a transfer is. */
  orderStatus?: Code
}

const readWhetherMoved = (doc: DocumentWith<Movable>, field: keyof Movable) =>
  doc.reload({ quiet: true, only: [field] }).catch(reportError)

/**
 * An approval can move the goods at once, and the page must not offer to move them again. That of a
 * transfer lets them be picked.
 */
export function followApproval(doc: DocumentWith<Movable>, field: keyof Movable) {
  watchEdits(
    doc,
    () => Number(doc.approved),
    () => doc.approved && readWhetherMoved(doc, field),
  )
}

/** Once the stock entry made from a document's page is deleted, the page offers "转入库" again. */
export function followStockEntries(doc: DocumentWith<Movable>, entryList: FlagName) {
  watchFlag(entryList, () => readWhetherMoved(doc, 'hasInStock'))
  followApproval(doc, 'hasInStock')
}

/**
 * The documents made from one lead back to it, and so can open it a second time, above itself. What is
 * saved there shows here too, unless something may have been typed here.
 */
export function followSecondPage(
  doc: DocumentWith,
  listFlag: FlagName,
  isUntouched = () => doc.readOnly,
) {
  const { isTop } = usePage()
  let follows = false
  watch(isTop, (shown) => (follows = !shown && isUntouched()), { flush: 'sync' })
  // A document that was deleted there cannot be read. Reopening reads it in any case.
  watchFlag(listFlag, () => follows && doc.reload({ quiet: true }).catch(() => {}))
}
