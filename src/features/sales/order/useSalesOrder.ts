/*
 * Builds the state of one sales order page from the shared document helpers and an `edition`
 * object that supplies what differs. The document comes first, because the lines, receipts and
 * customer are all attached to it. A stored record enters through `toForm` and the fill handler,
 * and the totals are computed from the lines, the form and the receipts. A pre-order chosen on
 * another page comes back through the offered contract and replaces the customer, the source, the
 * currency and, if it has items, the lines.
 */
import { computed, proxyRefs } from 'vue'
import type { SalePreOrder } from '@/api/types/pre-order'
import type { SaleOrder } from '@/api/types/sales'
import { preOrderPicker } from '@/common/contracts/preOrders'
import { signOf } from '@/common/texts'
import { pick } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import {
  createHook,
  loggedInSalesman,
  moneyTotals,
  presetCurrency,
  presetDeliveryType,
  presetStore,
  readAfterPrints,
  readAfterReturns,
  takeCurrency,
  useApproval,
  useChangeHistory,
  useDocument,
  useLines,
  useMoneyRows,
  usePayTypes,
  type LineOptions,
} from '@/documents'
import { navigateTo, offer } from '@/platform/navigation'
import { lowerFlag } from '@/store/flags'
import type { OrderForm, OrderLine, SalesOrderEdition } from './edition'
import { formOf, newForm } from './form'
import { useOrderCustomer } from './useOrderCustomer'

/**
 * Written to the form's `sourceType` beside the id and number of a linked pre-order.
 */
const PRE_ORDER = 5

/** The state of a sales order page. `lineRules` are its edition's own for the list of lines. */
export function useSalesOrder<
  Line extends OrderLine,
  OwnCommand extends string,
  Stored extends OrderLine,
>(
  edition: SalesOrderEdition<Line, OwnCommand, Stored>,
  lineRules: Pick<LineOptions<Line>, 'setBatchInput' | 'setCutIsntPieces' | 'onRemoved'> = {},
) {
  const doc = useDocument<OrderForm, SaleOrder<Stored>>({
    name: '销售单',
    ...pick(edition, ['rights', 'listFlag', 'caption']),
    moduleType: 2,
    form: { ...newForm(), ...edition.newFields?.() },
    read: (id, loading) => edition.api.get.get({ id }, loading),
    // The edition's fields are spread last and win over the shared ones; xb replaces
    // `specColorModel` this way.
    toForm: (record, form) => ({ ...formOf(record, form), ...edition.fieldsOf?.(record, form) }),
  })
  if (doc.isNew) Object.assign(doc.form, loggedInSalesman())
  presetStore(doc)
  presetDeliveryType(doc)
  presetCurrency(doc)
  lowerFlag('orderDelete')

  if (edition.refundFlag) readAfterReturns(doc, edition.refundFlag)

  const showsPrices = computed(() => edition.showsPrices(doc))
  const lines = useLines<Line>(doc, {
    ...lineRules,
    editor: edition.lineEditor,
    query: () => ({
      ...pick(doc.form, ['customerId', 'currencySign']),
      ...edition.editorQuery?.(doc.form),
    }),
    // Without `money` the card has no prices. The sign is read from the form, not from the line.
    card: (line) => ({
      ...edition.card(line, doc),
      money: showsPrices.value
        ? { sign: signOf(doc.form), unitPrice: line.unitPrice, totalPrice: line.totalPrice }
        : undefined,
    }),
  })

  const payTypes = usePayTypes(doc, edition.payTypes)
  const receipts = useMoneyRows(doc, {
    payTypes,
    salesman: edition.salesmanReceives ? () => doc.form : undefined,
  })
  const totals = computed(() => ({
    ...lines.totals,
    ...moneyTotals(lines.totals.goodsValue, doc.form, receipts.rows, doc.configObj),
  }))

  // The xb edition groups its cells by the mode in `doc.form`, so the form must already hold the
  // record's fields when this runs.
  doc.onFill((record) => {
    lines.items = edition.linesOf(record, doc)
    receipts.rows = record.receives ?? []
  })

  const customer = useOrderCustomer(doc, edition.customerDetails)
  const linked = createHook()

  // The question comes before any change, so a refusal leaves the order as it was. A pre-order
  // without items asks nothing and keeps the present lines. The hook runs last, so its listeners
  // find the new customer, currency and lines.
  async function returnChooseOrder(preOrder: SalePreOrder) {
    const { id, number, items } = preOrder
    if (items?.length && !(await lines.mayClear())) return
    customer.linkCustomer(preOrder)
    Object.assign(doc.form, { sourceId: id, sourceNo: number, sourceType: PRE_ORDER })
    // Its prices are in it, and the cost prices are converted to it.
    await takeCurrency(doc, preOrder)
    if (items?.length) lines.items = edition.linesOfPreOrder(items, doc)
    await linked.run()
  }
  // Between the awaits the form already names the new customer while the lines are still the old
  // ones, so the whole promise goes to `holdSave`.
  offer(preOrderPicker, { returnChooseOrder: (preOrder) => holdSave(returnChooseOrder(preOrder)) })
  readAfterPrints(doc)

  return proxyRefs({
    edition,
    doc,
    approval: useApproval(doc, 'saleOrder'),
    history: useChangeHistory(doc),
    customer,
    lines,
    payTypes,
    receipts,
    totals,
    showsPrices,
    returnChooseOrder,
    /** Runs once a pre-order has been taken into the order. */
    onPreOrder: linked.on,
    choosePreOrder: () =>
      navigateTo(edition.preOrderList, { isChoose: true, customerName: doc.form.customerName }),
  })
}

export type SalesOrder<
  Line extends OrderLine,
  OwnCommand extends string = string,
  Stored extends OrderLine = Line,
> = ReturnType<typeof useSalesOrder<Line, OwnCommand, Stored>>
