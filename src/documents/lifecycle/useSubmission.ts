import { nextTick } from 'vue'
import type { DocumentRecord } from '@/api/types/document'
import { settleTypeAheads } from '@/components/typeAhead'
import { emptyFields } from '../fields'
import { saveDocument, type SaveOptions } from './operations'
import type { DocumentPage } from './types'
import { START_QUESTION, type Approval } from './useApproval'

/** These change by other writes, too. */
const OTHERS = emptyFields(['status', 'approveStatus', 'approveInstanceId', 'updateTime'])

/**
 * "提交审批". The flow takes the document as it is stored, so a user who may save it first saves what was
 * changed since, by the page's own save. `typed` is the body without what the save adds by itself; it must
 * wait for nothing, since what is entered meanwhile would pass for stored. Gives the command for the table.
 */
export function useSubmission<Form extends DocumentRecord, Stored, Body extends DocumentRecord>(
  doc: DocumentPage<Form, Stored>,
  approval: Approval,
  saving: SaveOptions<Body, Stored>,
  typed: () => DocumentRecord | Promise<DocumentRecord> = saving.body,
) {
  let stored: string | undefined
  const content = async () => JSON.stringify({ ...OTHERS, ...(await typed()), ...OTHERS })

  doc.onFill(async () => {
    stored = undefined
    if (!doc.open) return
    // The fields that follow others have done so by then, and the user has had no time to type.
    await nextTick()
    stored = await content()
  })

  return async function taskStart() {
    await settleTypeAheads()
    if ((await content()) === stored) return doc.ask(START_QUESTION, approval.toStart)
    return saveDocument(doc, { ...saving, question: START_QUESTION, submit: approval.toStart })
  }
}
