/*
 * Builds the state of one pre-purchase page out of the shared document, lines, deposits and
 * approval parts, with the edition supplying what differs. A loaded record is split: `toForm`
 * takes the header, while `onFill` puts the items and payments into their own lists. On the way
 * back `getOrderFromForm` joins the three into one request body. `doc` comes first because all the
 * other parts are built on it, and `money` follows the lines, the form and the deposits.
 */
import { computed, proxyRefs } from 'vue'
import { $api } from '@/api'
import type { PrePurchase } from '@/api/types/pre-order'
import type { Edition } from '@/common/edition'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { pick } from '@/common/values'
import { AccountItemCode, emptyFields, hasMoney } from '@/documents'
import { idOrName, loggedInSalesman } from '@/documents'
import { moneyTotals, paymentsOfRows, presetStore, rowsOfPayments } from '@/documents'
import { useApproval, useChangeHistory, useDocument, useLines, useMoneyRows } from '@/documents'
import { useConversion } from '@/documents/booking'
import { presetSupplier } from '@/documents/buying/form'
import { cardMoney } from '@/documents/buying/pairLines'
import { preOrderRights, prePurchasePlaces, sides } from '../editions'
import { inBatches } from './actions'
import type { Form, Line } from './edition'
import { prePurchaseEditions } from './editions'

/** Start empty, and go back to the server as they are. */
// prettier-ignore
const ECHOED = [
  'salesman', 'storeId', 'warehouseId', 'otherSubjectId', 'otherSubjectName', 'otherCost', 'remark',
] as const

/**
 * Called anew for each page, so two pages share neither the form nor its `purchaseOrderIds` array,
 * and both times are those of opening.
 */
const newForm = (): Form => ({
  ...emptyFields([...ECHOED, 'id', 'number', 'status', 'supplierId', 'supplierName', 'discount']),
  approveStatus: '-1',
  orderTime: formatTime(undefined, 2),
  deliveryTime: formatTime(undefined, 2),
  payType: 3,
  purchaseOrderIds: [],
})

/**
 * Makes a line read as never converted: with the count gone, its card shows 已转采购：0 and the unit.
 * It changes the line in place, and serves lines copied in a grid as well as whole copied
 * documents.
 */
function forgetConversions(line: Line) {
  delete line.alreadyPurchaseOrderCount
  delete line.purchaseQuantity
}

/** The state of a pre-purchase page. */
export function usePrePurchase(name: Edition) {
  const edition = prePurchaseEditions[name]
  const { listFlag, lineEditor } = prePurchasePlaces[name]

  const doc = useDocument<Form, PrePurchase>({
    name: '采购订货单',
    listFlag,
    rights: preOrderRights(name, 'purchase'),
    // The decimals and the switches are those of the sales configuration.
    moduleType: 2,
    form: { ...newForm(), ...edition.newFields?.() },
    read: (id) => $api.purchasePreOrder.remote(edition.detail ?? 'get', { id }),
    toForm(record, form) {
      // Suppliers are paid in the company's own currency.
      const { items: _items, pays: _pays, currencySign: _sign, ...header } = record
      // What the record lacks of these, the document no longer has.
      const { approveStatus, approveInstanceId, showModel } = record
      // A record without this list gets an empty one, as a new form has.
      const purchaseOrderIds = record.purchaseOrderIds ?? []
      return {
        ...form,
        ...header,
        approveStatus,
        approveInstanceId,
        showModel,
        purchaseOrderIds,
        ...edition.fieldsOf?.(record, form),
      }
    },
    ...pick(edition, ['caption', 'keepsFlag']),
  })
  // An opened document keeps the salesman of its record.
  if (doc.isNew) Object.assign(doc.form, loggedInSalesman())
  presetSupplier(doc)
  presetStore(doc)

  const lines = useLines<Line>(doc, {
    editor: lineEditor,
    query: () => edition.editorQuery?.(doc) ?? {},
    card(line) {
      const converted = `已转采购：${line.alreadyPurchaseOrderCount || 0}${line.unitName ?? ''}`
      // `rows` and `money` stand after the edition's card and so replace fields of the same name
      // in it. The converted quantity shows only where `inBatches` holds for the document.
      return {
        ...edition.card(line, doc),
        rows: inBatches(doc) ? [converted] : [],
        money: cardMoney(line),
      }
    },
  })
  // A grid can hand back further lines, which are copies of the edited one.
  lines.onLine((line, replaced) => replaced || forgetConversions(line))

  const deposits = useMoneyRows(doc, {
    typeName: '付',
    accountCode: AccountItemCode.purchaseDeposit,
    noDiscount: true,
    // A row that brings its own account code keeps it, and one without gets 9008. The name is set
    // and the remark blanked in either case; the edition's fields come last and can override all
    // of these.
    newRow: (row) => ({
      ...row,
      accountCode: row.accountCode || '9008',
      accountName: '订金',
      remark: '',
      ...edition.depositFields,
    }),
  })
  // The edition chooses which sum of the lines counts as goods. Being computed, the result is
  // current when `getOrderFromForm` takes the settled amount from it.
  const money = computed(() => {
    const goods = edition.roundsGoods ? lines.totals.totalPrice : lines.totals.goodsValue
    return moneyTotals(goods, doc.form, deposits.rows, doc.configObj)
  })

  // Both lists are replaced as a whole, so rows of an earlier fill do not linger; a record without
  // items leaves the lines empty.
  doc.onFill((record) => {
    lines.items = edition.linesOf(record.items ?? [], doc)
    deposits.rows = rowsOfPayments(record.pays)
  })
  // A copy must not look converted, so the links to purchase orders go from the header and the
  // counts from each line. `copyFields` is spread last and wins over these blanks.
  doc.onCopy(() => {
    Object.assign(doc.form, {
      ...emptyFields([
        'purchaseOrderId',
        'convertPurchaseOrderStatus',
        'convertPurchaseOrderStatus$',
      ]),
      purchaseOrderIds: [],
      ...edition.copyFields,
    })
    lines.items.forEach(forgetConversions)
  })

  // The order of the spreads matters: `toBody` comes last, so an edition can replace any field
  // before it. An empty id is sent as undefined, and deposit rows without money are dropped.
  const getOrderFromForm = (status: number): PrePurchase => ({
    id: doc.form.id || undefined,
    companyId: session.companyId,
    ...pick(doc.form, [...ECHOED, 'merchandiser', 'orderTime', 'deliveryTime']),
    ...(edition.fullHeader && { number: doc.form.number, requestId: doc.requestId }),
    ...idOrName(doc.form, 'supplierId', 'supplierName'),
    status,
    ...pick(lines.totals, ['totalCount', 'totalPieces', 'totalPrice']),
    payPrice: money.value.settled,
    pays: paymentsOfRows(deposits.rows.filter(hasMoney)),
    ...edition.toBody(lines.items, doc, money.value),
  })

  return proxyRefs({
    name,
    edition,
    doc,
    lines,
    deposits,
    money,
    convert: useConversion(doc, { listFlag, deleteFlag: 'purchaseDelete' }),
    approval: useApproval(doc, sides.purchase.key),
    history: useChangeHistory(doc),
    getOrderFromForm,
  })
}

export type PrePurchasePage = ReturnType<typeof usePrePurchase>
