import { nextTick } from 'vue'
import type { DocumentRecord } from '@/api/types/document'
import { settleTypeAheads } from '@/components/typeAhead'
import { saveDocument, type SaveOptions } from './operations'
import type { DocumentPage } from './types'
import { START_QUESTION, type Approval } from './useApproval'

/**
 * "提交审批". The flow takes the document as it is stored, so what was changed since is saved first,
 * by the page's own save. `typed` is its body without what the save adds by itself; it must wait for
 * nothing, since what is entered meanwhile would pass for stored. Gives the command for the action table.
 */
export function useSubmission<Form extends DocumentRecord, Stored, Body extends DocumentRecord>(
  doc: DocumentPage<Form, Stored>,
  approval: Approval,
  saving: SaveOptions<Body, Stored>,
  typed: () => DocumentRecord | Promise<DocumentRecord> = saving.body,
) {
  let stored: string | undefined

  /** Without the fields that change by other writes. */
  async function content() {
    const { status: _, approveStatus: _state, approveInstanceId: _flow, ...rest } = await typed()
    return JSON.stringify(rest)
  }

  doc.onFill(async () => {
    stored = undefined
    if (!doc.hasApproveFlow || !doc.open) return
    // The fields that follow others have done so by then, and the user has had no time to type.
    await nextTick()
    stored = await content()
  })

  return async function taskStart() {
    await settleTypeAheads()
    if ((await content()) === stored) return doc.ask(START_QUESTION, approval.startStored)
    return saveDocument(doc, { ...saving, question: START_QUESTION, submit: approval.toStart })
  }
}
