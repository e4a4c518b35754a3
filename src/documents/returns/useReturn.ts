import { computed, proxyRefs, watch, type Ref } from 'vue'
import type { ById } from '@/api/types/common'
import { orderPicker } from '@/common/contracts/orderPicker'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, type Id } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { withLoading } from '@/platform/dialogs'
import { navigateTo, offer, usePage } from '@/platform/navigation'
import { useLines } from '../cards/useLines'
import { emptyFields } from '../fields'
import { loggedInSalesman } from '../header/defaults'
import { useDeliveryTypes, useStores, useWarehouses } from '../header/references'
import { createHook } from '../lifecycle/hook'
import { useApproval } from '../lifecycle/useApproval'
import { useChangeHistory } from '../lifecycle/useChangeHistory'
import { useDocument } from '../lifecycle/useDocument'
import { moneyTotals } from '../money/totals'
import { refundRows, useMoneyRows } from '../money/useMoneyRows'
import { formOf, newForm } from './form'
import type { LinkedOrder, ReturnForm, ReturnKind, ReturnLine, ReturnRecord } from './kind'

/** The state of a return page: header, lines, refunds, and the order that it is linked to. */
export function useReturn<Line extends ReturnLine>(kind: ReturnKind<Line>) {
  const { side } = kind
  const { query } = usePage()
  const doc = useDocument<ReturnForm, ReturnRecord>({
    ...kind,
    form: { ...newForm(), ...side.newFields(), ...kind.newFields?.() },
    read: (id, loading) => kind.api.get.get({ id }, loading),
    toForm: (record, form) => ({
      ...form,
      ...formOf(record),
      ...side.fieldsOf(record),
      ...kind.fieldsOf?.(record, form),
    }),
  })
  if (doc.isNew) Object.assign(doc.form, loggedInSalesman())

  /** A default of a new return. It never replaces what an order or a proposal has brought. */
  function preset<Row>(
    field: 'storeId' | 'warehouseId' | 'deliveryType',
    rows: Ref<Row[]>,
    fieldsOf: (row: Row) => ReturnForm,
  ) {
    watch([rows, () => doc.form[field]], () => {
      const [row] = rows.value
      if (row && !query.id && !doc.saved && !doc.form[field]) Object.assign(doc.form, fieldsOf(row))
    })
  }
  preset('storeId', useStores(doc), ({ id, name }) => ({ storeId: id, storeName: name }))
  preset('deliveryType', useDeliveryTypes(doc), ({ id }) => ({ deliveryType: id }))
  if ('warehouseId' in doc.form) {
    preset('warehouseId', useWarehouses(doc), ({ id, name }) => ({
      warehouseId: id,
      warehouseName: name,
    }))
  }

  const lines = useLines<Line>(doc, {
    editor: kind.lines.editor,
    query: () => ({ currencySign: doc.form.currencySign, ...kind.lines.editorQuery?.(doc) }),
    card: (line) => ({
      ...kind.lines.card(line, doc),
      money: { sign: signOf(doc.form), unitPrice: line.unitPrice, totalPrice: line.totalPrice },
    }),
  })
  const refunds = useMoneyRows(doc, { ...refundRows, ...side.money })
  /** Only the money handed back settles a return; a row's discount does not. */
  const handedBack = () => refunds.rows.map(({ receiveAmount }) => ({ receiveAmount }))
  const totals = computed(() => ({
    ...lines.totals,
    ...moneyTotals(lines.totals.totalPrice, doc.form, handedBack(), doc.configObj),
  }))

  doc.onFill((record) => {
    lines.items = kind.lines.ofRecord((record.items ?? []) as Line[], doc)
    refunds.rows = side.rowsOf(record)
    // Under a flow too, where the other titles start with the approval's name.
    if (doc.voided) doc.title = `${kind.name}-已作废`
  })

  /** Another party's return must not lead to this one's order. Until it is saved, its lines do too. */
  function releaseOrder() {
    Object.assign(doc.form, emptyFields([`${side.link}Id`, `${side.link}No`]))
    if (!doc.saved) for (const line of lines.items) delete line.id
  }

  const linking = createHook<[order: LinkedOrder]>()
  const readOrder = (id: Id) => dataOf(kind.readOrder(id))

  /** The order's lines replace all of the return's. */
  function link(order: LinkedOrder) {
    Object.assign(doc.form, side.partyOf(order), kind.fieldsOfOrder?.(order, doc.form))
    doc.form[`${side.link}Id`] = order.id
    doc.form[`${side.link}No`] = order.number
    lines.items = kind.lines.ofOrder((order.items ?? []) as Line[], doc)
    holdSave(linking.run(order))
  }

  async function selectPurchaseOrder(row: ById) {
    if (!(await lines.mayClear())) return
    // Its lines replace all others, so the overlay lets nobody enter one meanwhile.
    const order = await withLoading('加载中...', () => readOrder(row.id))
    if (order) link({ ...row, ...order })
  }
  offer(orderPicker, { selectPurchaseOrder: (row) => holdSave(selectPurchaseOrder(row)) })

  const givenId = doc.isNew && kind.orderQuery && query[kind.orderQuery]
  if (givenId) {
    let given: LinkedOrder | undefined
    doc.onOpen(async () => (given = await readOrder(givenId)))
    doc.onNew(() => given && link(given))
  }

  const orderId = computed(() => doc.form[`${side.link}Id`])
  const leadsToOrder = computed(() => doc.saved && kind.orderPage !== undefined)

  function goOrder() {
    if (doc.saved && kind.orderPage) return navigateTo(kind.orderPage, { id: orderId.value })
    return navigateTo(kind.picker, { name: doc.form[`${side.party}Name`], ...kind.pickerQuery })
  }

  return proxyRefs({
    kind,
    doc,
    lines,
    refunds,
    totals,
    approval: kind.flowKey ? useApproval(doc, kind.flowKey) : undefined,
    history: useChangeHistory(doc),
    showsLink: computed(() => !leadsToOrder.value || hasId(orderId.value)),
    linkIsShut: computed(() => doc.readOnly && !leadsToOrder.value),
    goOrder,
    selectPurchaseOrder,
    releaseOrder,
    /** Runs once an order has been taken into the return. */
    onLink: linking.on,
  })
}

export type ReturnPage<Line extends ReturnLine = ReturnLine> = ReturnType<typeof useReturn<Line>>
