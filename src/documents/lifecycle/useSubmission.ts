import type { DocumentRecord } from '@/api/types/document'
import { followEdits } from './followEdits'
import { saveDocument, type SaveOptions } from './operations'
import type { DocumentPage } from './types'
import { START_QUESTION, type Approval } from './useApproval'

/**
 * "提交审批". The flow takes the document as it is stored, so what was changed since is saved first,
 * by the page's own save. `typed` is as `followEdits` wants it. Gives the command for the action table.
 */
export function useSubmission<Form extends DocumentRecord, Stored, Body extends DocumentRecord>(
  doc: DocumentPage<Form, Stored>,
  approval: Approval,
  saving: SaveOptions<Body, Stored>,
  typed: () => DocumentRecord | Promise<DocumentRecord> = saving.body,
) {
  const isStored = followEdits(doc, typed)

  return async function taskStart() {
    if (await isStored()) return doc.ask(START_QUESTION, approval.startStored)
    return saveDocument(doc, { ...saving, question: START_QUESTION, submit: approval.toStart })
  }
}
