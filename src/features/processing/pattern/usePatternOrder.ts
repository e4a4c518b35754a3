/*
 * Runs the page of one pattern order, which is a single flat form without lines. The form starts
 * from the blanks, the logged-in staff and the customer of the query, in that order, so the later
 * ones win. `formOf` turns an order that is read into the form, and `orderBody` turns the form
 * back for saving. The lookups take their queries from the same form, so the chosen customer and
 * pattern narrow what they offer.
 */
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { ProcessingOrder } from '@/api/types/processing'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { openPrint } from '@/common/contracts/print'
import { session } from '@/common/session'
import { hasId, sameValue } from '@/common/values'
import { useCandidates } from '@/components/typeAhead'
import {
  DocumentStatus,
  presetDeliveryType,
  presetStore,
  removeDocument,
  reopenDocument,
  SAVE_QUESTION,
  saveDocument,
  useActions,
  useDocument,
  usualActions,
} from '@/documents'
import { salesRights } from '../shared/kinds'
import { customerOfQuery, loggedInStaff, PATTERN_PRINT } from '../shared/order'
import { formOf, newForm, orderBody, type PatternForm } from './codec'

export function usePatternOrder() {
  const api = $api.process
  const doc = useDocument<PatternForm, ProcessingOrder>({
    name: '加工单',
    listFlag: 'patternList',
    rights: salesRights,
    captions: { 1: '已保存', 2: '修改中' },
    form: { ...newForm(), ...loggedInStaff(), ...customerOfQuery() },
    read: (id) => api.detail.get({ id }),
    toForm: formOf,
    // A confirmed order is locked until `reopen` revokes it. The buttons below follow the same
    // flag: both saves show while it is unset, 修改 once it is set.
    readOnly: (_, order) => order.confirmed,
  })
  presetStore(doc)
  presetDeliveryType(doc)

  const saveOrder = (status: DocumentStatus, question?: string) =>
    saveDocument(doc, {
      body: () => ({
        companyId: session.companyId,
        ...orderBody(doc.form),
        status,
        requestId: doc.requestId,
      }),
      question,
      send: api.insertOrUpdate.post,
    })

  const actions = useActions(
    doc,
    [
      { text: '删除', run: 'remove', danger: true, when: (order) => order.saved },
      { text: '暂存', run: 'keepOpen', when: (order) => !order.confirmed },
      { text: '保存', run: 'save', primary: true, when: (order) => !order.confirmed },
      { text: '修改', run: 'reopen', when: (order) => order.confirmed },
      usualActions.print,
    ],
    {
      keepOpen: () => saveOrder(DocumentStatus.open),
      // Sends the same body as `keepOpen`, but confirms the order, and so passes a question to ask
      // first.
      save: () => saveOrder(DocumentStatus.confirmed, SAVE_QUESTION),
      reopen: () =>
        reopenDocument(doc, {
          send: (id) => api.revoke.post({ id }, true),
          // With blanks, until the order is opened again.
          title: '加工单 - 修改中',
        }),
      remove: () =>
        removeDocument(doc, { send: (id) => api.delete.post({ id }, true), closeAfter: 0 }),
      print: () => openPrint({ orderId: doc.id, batchInput: false, ...PATTERN_PRINT }),
    },
  )

  // A function, so that the customer is read when a query is built and not once at setup. No
  // customer is sent as ''.
  const ofCustomer = () => ({ customerId: doc.form.customerId || '' })
  const textField = 'keyword'
  const lookups = {
    patterns: useCandidates(api.getSimpleList.post, { textField, query: ofCustomer }),
    products: useCandidates(api.getProductList.post, {
      textField,
      query: () => ({ ...ofCustomer(), type: ProductTypeCode.greige }),
    }),
    colors: useCandidates(api.getColorList.post, {
      textField: ['keyword', 'colorName'],
      // The query needs the pattern's id, so a pattern that was typed and has none offers no
      // colours.
      when: () => hasId(doc.form.artwareId),
      query: () => ({ ...ofCustomer(), artwareId: doc.form.artwareId }),
    }),
    units: useCandidates(api.getUnitList.post, { textField, query: () => ({ status: 1 }) }),
  }

  /** A colour that was chosen is the former pattern's own. A typed one can be any pattern's. */
  function changePattern({ id, name, number }: Named & { number?: string }) {
    // Has to compare before the new id is written below, or the two would always be equal. With
    // pattern 5 and a chosen colour, picking pattern 6 clears the colour, while picking 5 again
    // keeps it.
    if (hasId(doc.form.artwareColorId) && !sameValue(id, doc.form.artwareId))
      Object.assign(doc.form, { artwareColorId: '', artwareColorName: '' })
    // A pattern without a number writes '', so that the former one's number does not stay behind.
    Object.assign(doc.form, { artwareId: id, artwareName: name, artwareNumber: number ?? '' })
  }

  return { doc, actions, lookups, changePattern }
}
