/*
 * Runs the page of a development order: its form, its items, and saving, reopening and printing.
 * The stored record serves as the form, while the items and the factory switch are kept beside it
 * and are joined to it again in the body of a save. A save and a reopening both require at least
 * one item, and both tell the list of the change afterwards.
 */
import { ref } from 'vue'
import { $api } from '@/api'
import type { DevelopmentItem, DevelopmentOrder } from '@/api/types/processing'
import { openPrint } from '@/common/contracts/print'
import { session } from '@/common/session'
import { copyOf, sameValue } from '@/common/values'
import {
  DocumentStatus,
  loggedInSalesman,
  presetStore,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
  useDocument,
  useLines,
  usualActions,
} from '@/documents'
import { toast } from '@/platform/dialogs'
import { raiseFlags } from '@/store/flags'
import { salesRights } from '../shared/kinds'
import { customerOfQuery, datesOfToday, DEVELOPMENT_PRINT } from '../shared/order'
import { itemCard } from './item'

const DONE = '操作成功'
const LIST_DELAY_MS = 1000

/** The list hears of a change a second later, also when the page has been left by then. */
const tellList = () => void setTimeout(() => raiseFlags('devList'), LIST_DELAY_MS)

/**
 * The logged-in salesman starts out as the merchandiser too.
 */
function newForm(): DevelopmentOrder {
  const { salesman, salesmanName } = loggedInSalesman()
  return {
    ...datesOfToday(),
    ...customerOfQuery(),
    salesmanId: salesman,
    salesmanName,
    merchandiserId: salesman,
    merchandiserName: salesmanName,
    remark: '',
  }
}

export function useDevelopmentOrder() {
  const api = $api.develop
  const doc = useDocument<DevelopmentOrder>({
    name: '开发单',
    rights: salesRights,
    moduleType: 2,
    captions: { 1: '已保存', 2: '修改中' },
    form: newForm(),
    read: (id, loading) => api.remote('detail', { id }, loading),
    // The stored record is the form; the answer of a save is merged into it.
    toForm: (record, form): DevelopmentOrder =>
      doc.phase === 'opening' ? record : { ...form, status: DocumentStatus.confirmed, ...record },
    // A confirmed order can be read but not edited until it has been reopened.
    readOnly: (_, order) => order.confirmed,
  })
  presetStore(doc)

  const isFactoryDev = ref(false)
  const lines = useLines<DevelopmentItem>(doc, {
    editor: '/sub-factory/dev/subItems',
    card: itemCard,
  })
  doc.onFill((order) => {
    // Filling only turns the switch on. A record without the flag leaves it as it stands, so an
    // answer that omits it does not undo the user's choice.
    if (sameValue(order.isFactoryDev, 1)) isFactoryDev.value = true
    // The list works on a copy, apart from the record's own items. An answer without items leaves
    // the current ones in place.
    if (order.items) lines.items = copyOf(order.items)
  })

  // The result is `false` when there is an item and the text to show when there is none.
  const check = () => lines.items.length === 0 && '请填写单项数据！'

  // The page's items and switch come after the form, so they win over the stored ones spread from
  // it. A blank item id becomes `undefined`, so a new item is not sent with an empty id.
  const body = () => ({
    ...doc.form,
    companyId: session.companyId,
    status: DocumentStatus.confirmed,
    isFactoryDev: isFactoryDev.value ? '1' : '0',
    items: lines.items.map((item) => ({ ...item, id: item.id || undefined })),
    requestId: doc.requestId,
  })

  // An order without items is turned down here before the question is put.
  function reopen() {
    const fault = check()
    if (fault) return toast(fault)
    reopenDocument(doc, {
      question: '您确定确认修改吗？',
      // With blanks, until the order is opened again.
      title: '开发单 - 修改中',
      send: (id) => api.remote('revoke', { id }, true),
      after() {
        toast(DONE)
        tellList()
      },
    })
  }

  const actions = useActions(
    doc,
    [
      { text: '保存', run: 'save', primary: true, when: (order) => !order.confirmed },
      { text: '修改', run: 'reopen', when: (order) => order.saved && order.confirmed },
      usualActions.print,
    ],
    {
      save: () =>
        saveDocument(doc, {
          check,
          body,
          question: SAVE_QUESTION,
          send: (order) => api.remote('insertOrUpdate', order, true),
          signal: tellList,
          done: DONE,
        }),
      reopen,
      print: () =>
        openPrint({
          orderId: doc.id,
          batchInput: false,
          ...DEVELOPMENT_PRINT,
          styleType: doc.form.styleType,
          moduleType: 2,
        }),
    },
  )

  return { doc, lines, actions, isFactoryDev }
}
