import { nextTick } from 'vue'
import type { DocumentRecord } from '@/api/types/document'
import { settleTypeAheads } from '@/components/typeAhead'
import { emptyFields } from '../fields'
import type { DocumentPage } from './types'

/** These change by other writes, too. */
const OTHERS = emptyFields(['status', 'approveStatus', 'approveInstanceId', 'updateTime'])

/**
 * Tells the page's actions whether an open document has been changed since it was stored. `typed` is the
 * body of its save without what the save adds by itself; it must wait for nothing, since what is entered
 * meanwhile would pass for stored. Gives whether the document is known to be as it was stored.
 */
export function followEdits<Form extends DocumentRecord, Stored>(
  doc: DocumentPage<Form, Stored>,
  typed: () => DocumentRecord | Promise<DocumentRecord>,
) {
  let stored: string | undefined

  const content = async () => JSON.stringify({ ...(await typed()), ...OTHERS })

  doc.onFill(async () => {
    stored = undefined
    if (!doc.open) return
    // The fields that follow others have done so by then, and the user has had no time to type.
    await nextTick()
    stored = await content()
  })

  async function isStored() {
    await settleTypeAheads()
    return (await content()) === stored
  }

  doc.hasEdits = async () => !doc.readOnly && stored !== undefined && !(await isStored())
  return isStored
}
