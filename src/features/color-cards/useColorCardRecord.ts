/*
 * Assembles the page state of one colour-card record: the document, its lines, its approval and
 * the commands the user may give. Reading fills the form, and the form's items are then copied
 * into `lines.items`, where they are edited. Saving builds its body from the form and those edited
 * lines, while reopening sends the form alone. The document has to be created first, since the
 * other parts are all built on it.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import type { ColorCardItem, ColorCardRecord } from '@/api/colorCardReceive'
import type { Named } from '@/api/types/common'
import { openPrint } from '@/common/contracts/print'
import { copyOf, sameValue } from '@/common/values'
import {
  DocumentStatus,
  removeDocument,
  reopenDocument,
  saveDocument,
  statusToSave,
  useActions,
  useApproval,
  useDocument,
  useLines,
  useSubmission,
  usualActions,
  type ActionRule,
  type SaveOptions,
} from '@/documents'
import {
  bookingSave,
  presetParties,
  presetStoreAndCurrency,
  REMOVED,
  useBookingCurrency,
} from '@/documents/booking'
import { toast } from '@/platform/dialogs'
import { bodyOf, cardOf, formOf, headerBody, newForm, totalsOf } from './form'
import { FLOW_KEY, printRequestOf, productTypeOf, RIGHTS } from './kinds'

type Command = 'taskStart' | 'decide' | 'getDetShow' | 'remove' | 'save' | 'reopen' | 'print'

const ACTIONS: ActionRule<Command>[] = [
  usualActions.submit,
  usualActions.decide,
  {
    ...usualActions.remove,
    more: false,
    // Deleting takes a saved record, the right to delete and no approval yet.
    when: (record) => record.saved && record.may('del') && !record.approved,
  },
  { ...usualActions.flowRecord, more: false },
  {
    ...usualActions.saveUnlessInApproval,
    // Narrows the usual rule by the edit right; the usual conditions still apply.
    when: (record) => usualActions.saveUnlessInApproval.when(record) && record.may('edit'),
  },
  usualActions.reopen,
  usualActions.print,
]

export function useColorCardRecord() {
  const { remote } = $api.colorCardReceive
  const doc = useDocument<ColorCardRecord>({
    name: '色卡送板单',
    listFlag: 'colorCardRecordList',
    rights: RIGHTS,
    moduleType: 2,
    form: newForm(),
    read: (id, loading) => remote('get', { id }, loading),
    toForm: formOf,
  })
  presetParties(doc)
  presetStoreAndCurrency(doc)
  const takeCurrencyOf = useBookingCurrency(doc)
  const approval = useApproval(doc, FLOW_KEY)

  const lines = useLines<ColorCardItem>(doc, {
    editor: '/sub-order/pages/sub/ccr_index',
    // A function, so the line page gets the customer and type as they are when it is called. Kind
    // 1 asks for colour cards, kinds 2 and 3 for finished goods.
    query: () => ({
      customerId: doc.form.customerId ?? '',
      ptype: productTypeOf(doc.form.receiveType),
    }),
    card: (line) => cardOf(line, doc.form),
  })
  // Working on a copy leaves `doc.form.items` as last read, which is what `headerBody` sends.
  doc.onFill(() => (lines.items = copyOf(doc.form.items ?? [])))

  /** The lines belong to their kind of record, so another kind starts without any. */
  async function changeKind({ id, name }: Named) {
    // Choosing the current kind again changes nothing and does not reach `mayClear`. If that
    // refuses, both the kind and the lines stay.
    if (sameValue(id, doc.form.receiveType) || !(await lines.mayClear())) return
    Object.assign(doc.form, { receiveType: id, receiveType$: name })
    lines.items = []
  }

  const saving: SaveOptions<ColorCardRecord, ColorCardRecord> = {
    ...bookingSave(() => lines.items),
    // Built on demand, so that it takes the form, the lines and the status of that moment.
    body: () => bodyOf(doc.form, lines.items, statusToSave(doc)),
    send: (body) => remote('insertOrUpdate', body, true),
  }

  // The commands written out here come after the approval's and would win over one of the same
  // name. `taskStart` and `save` share `saving`, so submitting and saving use the same body and
  // request.
  const actions = useActions<Command, ColorCardRecord>(doc, ACTIONS, {
    ...approval.commands,
    taskStart: useSubmission(doc, approval, saving),
    save: () => saveDocument(doc, saving),
    reopen: () =>
      reopenDocument(doc, {
        send: () => remote('saveToUpdate', headerBody(doc.form, DocumentStatus.open), true),
        // `finally` shows the message even if the reload fails.
        after: () => doc.reload().finally(() => toast('操作成功')),
      }),
    remove: () => removeDocument(doc, { ...REMOVED, send: (id) => remote('del', { id }, true) }),
    print: () => openPrint({ orderId: doc.id, ...printRequestOf(doc.form) }),
  })

  // Follows `lines.items` and uses the same function as `bodyOf`, so the page and the save add up
  // the lines alike.
  const totals = computed(() => totalsOf(lines.items))
  return { doc, lines, approval, actions, totals, changeKind, takeCurrencyOf }
}
