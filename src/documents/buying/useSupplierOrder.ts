import { computed } from 'vue'
import type { ReceiptLine } from '@/api/types/document'
import type { PurchaseOrder } from '@/api/types/purchase'
import { useLines, type LineOptions } from '../cards/useLines'
import { loggedInSalesman, presetStore, presetWarehouse } from '../header/defaults'
import type { DocumentOptions, DocumentPage } from '../lifecycle/types'
import { useDocument } from '../lifecycle/useDocument'
import { rowsOfPayments } from '../money/payments'
import { moneyTotals } from '../money/totals'
import { AccountItemCode, hasMoney, useMoneyRows } from '../money/useMoneyRows'
import { usePayTypes } from '../money/usePayTypes'
import { newSupplierForm, presetSupplier, supplierBody, supplierFormOf } from './form'
import type { BoughtLine, SupplierForm } from './form'

export interface SupplierOrderRules<Form extends SupplierForm, Line> extends Omit<
  DocumentOptions<Form, PurchaseOrder>,
  'form' | 'toForm' | 'moduleType'
> {
  /** The document's own fields of a new form, and of the form for a record. */
  newFields?(): Partial<Form>
  fieldsOf?(record: PurchaseOrder, form: Form): Partial<Form>
  lines(doc: DocumentPage<Form, PurchaseOrder>): LineOptions<Line>
  /** Runs when the form has been filled. */
  linesOf(items: BoughtLine[], doc: DocumentPage<Form, PurchaseOrder>): Line[]
  /** The account item of a new payment. */
  accountCode?: number
  /** Only the three usual pay types are offered, whatever the company has set up. */
  fixedPayTypes?: boolean
  /** The amount due starts from the goods' rounded value, not from the exact one. */
  roundsGoods?: boolean
}

/** The state of a page whose record has the purchase order's shape: header, lines and payments. */
export function useSupplierOrder<Form extends SupplierForm, Line extends BoughtLine>(
  rules: SupplierOrderRules<Form, Line>,
) {
  const doc = useDocument<Form, PurchaseOrder>({
    ...rules,
    moduleType: 3,
    form: { ...newSupplierForm(), ...rules.newFields?.() } as Form,
    toForm: (record, form) => ({
      ...form,
      ...supplierFormOf(record),
      ...rules.fieldsOf?.(record, form),
    }),
  })
  if (doc.isNew) Object.assign(doc.form, loggedInSalesman())
  presetSupplier(doc)
  presetStore(doc)
  presetWarehouse(doc)

  const lines = useLines<Line>(doc, rules.lines(doc))
  const payTypes = usePayTypes(doc, {
    defaultBy: 'id',
    defaultAs: 'code',
    fixed: rules.fixedPayTypes,
  })
  const { accountCode = AccountItemCode.payment } = rules
  const payments = useMoneyRows(doc, { typeName: '付', accountCode, payTypes })

  const totals = computed(() => {
    const goods = rules.roundsGoods ? lines.totals.totalPrice : lines.totals.goodsValue
    return { ...lines.totals, ...moneyTotals(goods, doc.form, payments.rows, doc.configObj) }
  })

  doc.onFill((record) => {
    lines.items = rules.linesOf(record.items ?? [], doc)
    payments.rows = rowsOfPayments(record.payables)
  })

  /** The body without lines, status and the document's own fields. A save may add a cash payment. */
  function commonBody(cash: ReceiptLine[] = []) {
    const settled = cash.length > 0 ? totals.value.due : totals.value.settled
    const sent = [...payments.rows.filter(hasMoney), ...cash]
    return supplierBody(doc.form, sent, { ...totals.value, settled })
  }

  return { doc, lines, payTypes, payments, totals, commonBody }
}
