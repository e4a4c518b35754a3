import { watch } from 'vue'
import { $api } from '@/api'
import type { StockDocumentItem } from '@/api/types/stock-document'
import { hasId, sameValue, type Id } from '@/common/values'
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
} from '@/documents'
import type { Kind } from '../kinds'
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
  presetDeliveryType(doc)
  const approval = useApproval(doc, kind.flowKey)

  const lines = useLines<StockDocumentItem<unknown>>(doc, {
    editor: kind.lineEditor,
    query: (line) => kind.editorQuery(doc.form, line),
    card: (line) => kind.card(line, doc),
  })
  doc.onFill((record) => (lines.items = kind.linesOf(record.items ?? [], doc.form)))

  function moveLines(id?: Id, former?: Id) {
    const { moved } = kind
    if (!moved || !hasId(former) || sameValue(id, former)) return
    lines.items = lines.items.map((line) => moved(line, former))
  }
  // At once, so that the lines which come with a record are never taken for the former ones.
  watch(() => doc.form.warehouseId, moveLines, { flush: 'sync' })

  // Nothing is checked here: the server refuses what is missing.
  const saving = {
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
        send: (id) => remote(`${entries.operate}.${variant}`, { id, status: 0 }, true),
      }),
    reopen: () =>
      reopenDocument(doc, {
        send: (id) => remote(`${entries.revoke}.${variant}`, { id }, true),
        title: kind.reopenedTitle,
      }),
  })

  return { kind, doc, approval, lines, actions, operators: useAllEmployees(doc) }
}

export type StockDocumentModel = ReturnType<typeof useStockDocument>
