/*
 * Sets up the production order's document and the actions on it. Line editors and the purchase
 * page reach the form through the offered contract, whose functions look up doc.form when called,
 * so they still hit the right lists after these have been replaced. A save sends the whole order,
 * while the two archive updates send one list under the product's key. After a purchase only the
 * purchase fields are read back, so unsaved input survives.
 */
import { watch } from 'vue'
import { $api } from '@/api'
import type { ProductionOrder } from '@/api/types/production-order'
import { succeeded } from '@/common/request'
import { settleTypeAheads } from '@/components/typeAhead'
import { presetStore, presetWarehouse, SAVE_QUESTION, saveDocument, useDocument } from '@/documents'
import type { Answer, DocumentPage } from '@/documents'
import { useSource } from '@/lists'
import { toast } from '@/platform/dialogs'
import { offer, usePage } from '@/platform/navigation'
import { productionOrderPage, type SaveLine } from '../contracts'
import { archiveKey, loadReceipt, newOrder, orderBody, takePurchases, type OrderForm } from './form'

export type OrderPage = DocumentPage<OrderForm, ProductionOrder>

const useStoreGroups = () => useSource(() => $api.store.groupStoreList.post())
export type StoreGroups = ReturnType<typeof useStoreGroups>['value']

const api = $api.manufactureOrder

/**
 * Takes a getter because the lists are replaced as a whole, for instance by getBomList; an array
 * held from the start would go stale.
 */
const saveInto =
  <Line>(lines: () => Line[]): SaveLine<Line> =>
  (line, replace, index = 0) => {
    // Puts a new object in the place of the old one, which is how useFinishedProduct notices an
    // edit. Without an index, the first line is replaced.
    if (replace) lines().splice(index, 1, line)
    else lines().push(line)
  }

export function useProductionOrder() {
  const page = usePage()
  const doc: OrderPage = useDocument({
    name: '生产单',
    listFlag: 'productionList',
    captions: { 1: '生产中', 2: '待确认' },
    moduleType: 2,
    form: newOrder(page.query),
    read: (id) => api.detail.get({ id }),
    toForm: loadReceipt,
  })
  presetStore(doc)
  presetWarehouse(doc)

  // Stays true if the reload throws, so the watch below asks again when the page is next on top.
  let awaitsPurchases = false
  async function getOrderDet() {
    awaitsPurchases = true
    await doc.reload({ take: (order) => takePurchases(doc.form, order) })
    awaitsPurchases = false
  }
  // Were that answer lost, the line would offer the same purchase again.
  watch(page.isTop, (shown) => shown && awaitsPurchases && getOrderDet())

  offer(productionOrderPage, {
    formData: () => doc.form,
    saveBomItems: saveInto(() => doc.form.bomItems),
    saveAssetItems: saveInto(() => doc.form.assetItems),
    saveProcedureItems: saveInto(() => doc.form.procedureItems),
    getOrderDet,
  })

  const saveOrder = (status: number) =>
    saveDocument(doc, {
      question: SAVE_QUESTION,
      // A function, so the form and the request id are read when saveDocument calls it, not when
      // saveOrder is called.
      body: () => orderBody(doc.form, status, doc.requestId),
      send: (body) => api.insertOrUpdate.post(body, true),
    })

  /** Writes lines to the product's archive. No `doc.write`: the order stays, and so does a read of it. */
  const writeBack = (send: (form: OrderForm) => Answer) => () =>
    doc.perform(async () => {
      // Has to come before send, which reads doc.form: what settles during the wait then goes
      // along.
      await settleTypeAheads()
      if (succeeded(await send(doc.form))) toast('更新成功！')
    })

  return {
    doc,
    groups: useStoreGroups(),
    saveOrder,
    upBomItems: writeBack((form) =>
      api.updateBom.post({
        ...archiveKey(form),
        placeTotal: form.produceTotal,
        bomItems: form.bomItems,
      }),
    ),
    upProcedure: writeBack((form) =>
      api.updateProcedure.post({ ...archiveKey(form), procedureItems: form.procedureItems }),
    ),
  }
}
