/** The state of a dyeing or an outsourced processing order. */
import { $api } from '@/api'
import type { OutsourcedOrder } from '@/api/types/outsourcing'
import { once } from '@/common/async'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { isOn, sameValue } from '@/common/values'
import {
  checkFlow,
  loadAccountItems,
  loggedInSalesman,
  presetDeliveryType,
  useDocument,
  useEmployees,
  usePayTypes,
} from '@/documents'
import { usePage } from '@/platform/navigation'
import type { Kind } from '../kinds'
import type { OrderDraft } from './body'
import { formOf, newForm, type OrderForm } from './form'
import { usePairedLines } from './usePairedLines'

export function useOrder(kind: Kind) {
  const api = $api.outProcedure
  const { query } = usePage()

  const doc = useDocument<OrderForm, OutsourcedOrder>({
    name: kind.name,
    listFlag: 'orderList',
    rights: { module: 'processModule', group: kind.group },
    moduleType: 2,
    form: newForm(),
    // The records lists know only the id of the order's process, and say so with `isQC`.
    read: (id, loading) =>
      query.isQC !== undefined && sameValue(id, query.id)
        ? api.getByOutProcessIdOutProcedure.post({ outProcessId: id }, loading)
        : api.getByIdOutProcedure.post({ id }, loading),
    toForm: (order, form): OrderForm => formOf(order, form, payTypes.offered[0]),
    captions: { 1: '已保存', 2: kind.openCaption },
    readOnly: (_, { confirmed, inApproval }) => confirmed || inApproval,
  })
  // The flow is the sales order's, and this page can't submit to it.
  checkFlow(doc, 'saleOrder')
  const payTypes = usePayTypes(doc)
  const employees = useEmployees(doc)
  const lines = usePairedLines(doc, kind)
  presetDeliveryType(doc)

  if (doc.isNew) {
    const { salesman, salesmanName } = loggedInSalesman()
    Object.assign(doc.form, { followedId: salesman, followedName: salesmanName })
    if (query.cid) Object.assign(doc.form, { factoryId: query.cid, factoryName: query.cname ?? '' })
  }
  doc.onNew(() => (doc.form.isAutoCutStock = isOn(doc.configObj.isAutoCutStock)))

  // The page opens without these two, but a save waits for them.
  const accountItems = once(loadAccountItems)
  const procedure = once(async () => {
    const wanted = { companyId: session.companyId, pageSize: 1, number: kind.procedureNumber }
    return (await rowsOf($api.procedure.getProcedureList.post(wanted)))[0]
  })

  async function presetPricingType() {
    const found = await procedure()
    // The caption is there once the user has chosen.
    if (!found || !doc.isNew || doc.form.pricingType$) return
    Object.assign(doc.form, {
      pricingType: found.pricingType || 2,
      pricingType$: found.pricingType$,
    })
  }
  doc.onOpen(() => void Promise.all([presetPricingType(), accountItems()]).catch(reportError))

  /** Gives the function that tells what the page holds at the moment of the save. */
  async function prepareSave() {
    const hasFreight = isOn(doc.form.supplierOtherOrder.totalPrice)
    const [found, items] = await Promise.all([procedure(), hasFreight ? accountItems() : []])
    return (): OrderDraft => ({
      kind,
      form: doc.form,
      issues: lines.issues.items,
      receipts: lines.receipts.items,
      procedure: found,
      accountItems: items,
      config: doc.configObj,
    })
  }

  return { kind, doc, payTypes, employees, ...lines, prepareSave }
}

export type Order = ReturnType<typeof useOrder>
