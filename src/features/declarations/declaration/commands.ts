/** What the buttons of the declaration page run. */
import { $api } from '@/api'
import { Converted } from '@/common/contracts/transfer'
import {
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  SUBMIT_QUESTION,
} from '@/documents'
import { bookingSave, REMOVED, useConversion } from '@/documents/booking'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'
import { openBatch } from '../shared'
import { bodyOf, picksInBatches, unpickedItems } from './form'
import type { DeclarationPage } from './useDeclaration'

/**
 * The keys of the returned object are the names that the rules in `actions.ts` run, so renaming
 * one means changing its rule too.
 */
export function useDeclarationCommands({ doc, lines, approval, history }: DeclarationPage) {
  const { remote } = $api.declaration
  const convert = useConversion(doc, { listFlag: 'declarationList', deleteFlag: 'saleDisDelete' })

  // Saving and submitting share this path. Submitting adds a question and the start of the
  // approval; for a plain save the spread of `false` adds nothing.
  const save = (submits: boolean) =>
    saveDocument(doc, {
      ...bookingSave(() => lines.items),
      // A function, so the form, rows and status are read when the body is asked for, not when the
      // button is pressed.
      body: () => ({
        ...bodyOf(doc.form, lines.items),
        status: statusToSave(doc),
        requestId: doc.requestId,
      }),
      send: (body) => remote('insertOrUpdate', body, true),
      ...(submits && { question: SUBMIT_QUESTION, submit: approval.toStart }),
    })

  function toNotes() {
    // In batches, the conversion is left to the batch page. Otherwise the items not yet picked are
    // converted from here, after a question.
    if (picksInBatches(doc)) return openBatch('distribution', doc.form)
    const body = {
      items: unpickedItems(doc.id, lines.items),
      warehouseId: doc.form.warehouseId ?? '',
    }
    return convert('是否立即转配货单？', () => remote('toSaleDistributionInBatches', body, true))
  }

  // No items are sent: this only moves the status to fully converted, which also withdraws both
  // conversion buttons once the form shows it.
  function completeNotes() {
    const body = { convertSaleDistributionStatus: Converted.fully, saleDeclarationId: doc.id }
    convert('是否确定完成转配货单？', () => remote('updateBatchStatus', body, true))
  }

  function viewNotes() {
    const { saleDistributionIds: ids = [], number } = doc.form
    // A single note opens directly, while two or more open the list filtered by this declaration's
    // number. Batch picking opens the list even for one note.
    return picksInBatches(doc) || ids.length > 1
      ? navigateTo('/sub-stockenter/pages/saleDistributionList', { sourceNo: number })
      : navigateTo('/sub-stockenter/pages/sub/saleDistributionDetail', { id: ids[0] })
  }

  async function forceCompletion() {
    // The lists show nothing that this changes, so they are not told.
    await doc.write(remote('forceCompletion', { id: doc.id }, true), () => undefined)
    // The rows on screen are zeroed by hand, as nothing is reloaded here. If the write rejects,
    // neither this nor the toast is reached.
    for (const line of lines.items) line.saleQuantity = 0
    toast('已强制完成')
  }

  // The page's own commands come after the two spreads, so they win over shared ones of the same
  // name.
  return {
    ...approval.commands,
    ...history.commands,
    save: () => save(false),
    submit: () => save(true),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => remote('revoke', { id, requestId: doc.requestId }, true),
        // The toast waits for the reload to settle, so it appears over the refreshed page.
        after: () => doc.reload().finally(() => toast('操作成功')),
      }),
    remove: () => removeDocument(doc, { ...REMOVED, send: (id) => remote('del', { id }, true) }),
    toNotes,
    completeNotes,
    viewNotes,
    toDemand: () => openBatch('purDemandOrder', doc.form),
    forceCompletion: () => doc.ask('是否确定强制完成？', forceCompletion),
  }
}

/**
 * Derived from the returned object, so a rule that names a command not present there fails to
 * compile.
 */
export type DeclarationCommand = keyof ReturnType<typeof useDeclarationCommands>
