import { watch } from 'vue'
import type { Flag } from '@/api/types/common'
import type { DocumentRecord } from '@/api/types/document'
import { reportError } from '@/common/errors'
import { printOpener } from '@/common/contracts/print'
import { pick, type Numeric } from '@/common/values'
import { offer, usePage } from '@/platform/navigation'
import { watchFlag, type FlagName } from '@/store/flags'
import type { DocumentPage, DocumentWith } from './types'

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

interface Printed extends DocumentRecord {
  printNum?: Numeric
  shareNum?: Numeric
}

/**
 * A print or share that is counted changes the document. Unless the page holds edits it shows the record
 * anew: with its time alone, the next save would undo what others have saved since.
 */
export function followPrints<Form extends DocumentRecord, Stored extends object>(
  doc: DocumentPage<Form, Stored>,
) {
  async function showUnlessEdited(record: Stored) {
    if (doc.readOnly || (await doc.hasEdits?.()) === false) doc.fill(record)
  }

  const refreshOrder = ({ hideLoading }: { hideLoading: boolean }) =>
    doc.reload({
      quiet: hideLoading,
      take(record) {
        Object.assign(doc.form, pick(record as Printed, ['printNum', 'shareNum', 'updateTime']))
        // Not awaited: it waits itself for all that a save waits for, and so for the print.
        showUnlessEdited(record).catch(reportError)
      },
    })
  offer(printOpener, { refreshOrder, maySave: () => !doc.readOnly })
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
