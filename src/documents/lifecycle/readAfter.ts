import type { DocumentRecord } from '@/api/types/document'
import { reportError } from '@/common/errors'
import { printOpener } from '@/common/contracts/print'
import type { Numeric } from '@/common/values'
import { offer } from '@/platform/navigation'
import { watchFlag, type FlagName } from '@/store/flags'
import type { DocumentPage, DocumentWith } from './types'

/** "退货" is offered on a locked order only, and not for what has been returned already. */
export function readAfterReturns(doc: DocumentWith, returnList: FlagName) {
  watchFlag(returnList, () => doc.readOnly && doc.reload({ quiet: true }).catch(reportError))
}

interface Counted {
  printNum?: Numeric
  shareNum?: Numeric
}

/** For a reload after another page's write: a page that is open for editing takes these fields alone. */
export const keepingEdits =
  <Form extends DocumentRecord, Stored>(
    doc: DocumentPage<Form, Stored>,
    fields: readonly (keyof Form)[],
  ) =>
  (record: Stored) => {
    if (doc.readOnly) return doc.fill(record)
    for (const field of fields) doc.form[field] = (record as unknown as Form)[field]
  }

export function readAfterPrints(doc: DocumentWith<Counted>) {
  const take = keepingEdits(doc, ['printNum', 'shareNum', 'updateTime'])
  offer(printOpener, {
    refreshOrder: ({ hideLoading }) => doc.reload({ quiet: hideLoading, take }),
  })
}
