/*
 * Builds the state and commands of the document page for one kind, a direction joined with an
 * edition. The header lives in `doc.form`, the goods in `lines.items`. A record that is read fills
 * the form first, and the lines are then derived from both. A save goes the other way: the kind's
 * `fieldsOf` turns the lines into fields that are laid over the header.
 */
import { $api } from '@/api'
import type { StockDocumentItem } from '@/api/types/stock-document'
import type { Warehouse } from '@/api/types/warehouse'
import { sameValue } from '@/common/values'
import {
  headerToSave,
  presetDeliveryType,
  presetWarehouse,
  removeDocument,
  reopenDocument,
  saveDocument,
  START_QUESTION,
  statusToSave,
  useActions,
  useAllEmployees,
  useApproval,
  useDocument,
  useLines,
  useSubmission,
  useWarehouses,
} from '@/documents'
import { mayClear } from '@/platform/dialogs'
import type { Kind } from '../editions'
import { newForm, type StockForm } from './form'

export function useStockDocument(kind: Kind) {
  const { entries, variant } = kind
  const { remote } = $api.stockOutOrEnter

  const doc = useDocument<StockForm>({
    name: kind.name,
    captions: kind.captions,
    listFlag: kind.listFlag,
    readOnly: kind.readOnly,
    moduleType: kind.moduleType,
    rights: kind.rights,
    form: { ...newForm(kind), ...kind.newFields?.() },
    read: (id) => remote(`${entries.detail}.${variant}`, { id, ...kind.readQuery }),
    toForm: kind.toForm,
  })
  presetWarehouse(doc)
  // It has no field on the page, but is saved.
  presetDeliveryType(doc)
  const approval = useApproval(doc, kind.flowKey)

  const lines = useLines<StockDocumentItem<unknown>>(doc, {
    editor: kind.lineEditor,
    query: (line) => kind.editorQuery(doc.form, line),
    card: (line) => kind.card(line, doc),
  })
  // `linesOf` needs the filled form: bh folds pieces by its detail mode, and a textile entry
  // compares warehouse ids.
  doc.onFill((record) => (lines.items = kind.linesOf(record.items ?? [], doc.form)))

  async function chooseWarehouse({ id, name }: Warehouse) {
    if (sameValue(id, doc.form.warehouseId)) return
    // `moved` has to hand back the same object for a line that loses nothing, since the loss is
    // found by identity. Form and lines change only after the answer, so a refusal leaves both as
    // they were.
    const items = lines.items.map((line) => kind.moved?.(line) ?? line)
    const losesRolls = items.some((line, index) => line !== lines.items[index])
    if (losesRolls && !(await mayClear('布匹明细'))) return
    Object.assign(doc.form, { warehouseId: id, warehouseName: name })
    lines.items = items
  }

  // Nothing is checked here: the server refuses what is missing.
  const saving = {
    // The order counts: what the edition sets in `fieldsOf` wins over the header, such as bh's
    // text for `isBatchInput`.
    body: (): StockForm => ({
      ...headerToSave(doc.form),
      ...kind.fieldsOf(lines.items, doc.form, doc.configObj),
      status: statusToSave(doc),
      ...(kind.sendsRequestId && { requestId: doc.requestId }),
    }),
    send: (body: StockForm) =>
      remote(`${doc.saved ? entries.operate : entries.add}.${variant}`, body),
  }

  const actions = useActions(doc, kind.actions, {
    ...approval.commands,
    taskStart: useSubmission(doc, approval, saving),
    save: () => saveDocument(doc, saving),
    submit: () =>
      saveDocument(doc, { ...saving, question: START_QUESTION, submit: approval.toStart }),
    remove: () =>
      removeDocument(doc, {
        // Deleting writes status 0 through the same entry that saves a stored document.
        send: (id) => remote(`${entries.operate}.${variant}`, { id, status: 0 }, true),
      }),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => remote(`${entries.revoke}.${variant}`, { id }, true),
        title: kind.reopenedTitle,
      }),
  })

  return {
    kind,
    doc,
    approval,
    lines,
    actions,
    operators: useAllEmployees(doc),
    warehouses: useWarehouses(doc),
    chooseWarehouse,
  }
}

export type StockDocumentModel = ReturnType<typeof useStockDocument>
