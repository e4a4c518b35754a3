/** A document that takes goods from a supplier and pays for them: as it starts, is read and is sent. */
import type { Code } from '@/api/types/common'
import type { DocumentHeader, ReceiptLine } from '@/api/types/document'
import type { PurchaseItem, PurchaseOrder } from '@/api/types/purchase'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { pick } from '@/common/values'
import { usePage } from '@/platform/navigation'
import { emptyFields, idOrName, lineBody } from '../fields'
import type { DocumentWith } from '../lifecycle/types'
import { paymentsOfRows } from '../money/payments'
import type { LineTotals, MoneyTotals } from '../money/totals'

/** The page holds `enterTime` and `payType` under the names that the shared fields know. */
export interface SupplierForm extends Omit<PurchaseOrder, 'items' | 'payables'> {
  saleTime?: string
  receiveType?: Code
}

export type BoughtLine = PurchaseItem<unknown>

/** Start empty, and go back to the server as they are. */
// prettier-ignore
const ECHOED = [
  'salesman', 'storeId', 'warehouseId', 'discount', 'otherSubjectId', 'otherSubjectName',
  'otherCost', 'remark',
] as const

export const newSupplierForm = (): SupplierForm => ({
  ...emptyFields([...ECHOED, 'id', 'number', 'status', 'supplierId', 'supplierName']),
  approveStatus: '-1',
  saleTime: formatTime(undefined, 2),
  receiveType: 3,
})

export function supplierFormOf(record: PurchaseOrder): SupplierForm {
  // Suppliers are paid in the company's own currency.
  const { items: _items, payables: _payables, currencySign: _sign, ...header } = record
  return { ...header, saleTime: record.enterTime, receiveType: record.payType }
}

/** The supplier list opens a new document with `cid` and `cname`. */
export function presetSupplier(
  doc: DocumentWith<Pick<DocumentHeader, 'supplierId' | 'supplierName'>>,
) {
  const { cid, cname = '' } = usePage().query
  if (doc.isNew && cid) Object.assign(doc.form, { supplierId: cid, supplierName: cname })
}

export const supplierBody = (
  form: SupplierForm,
  payments: readonly ReceiptLine[],
  totals: LineTotals & MoneyTotals,
): PurchaseOrder => ({
  id: form.id || undefined,
  companyId: session.companyId,
  ...pick(form, [...ECHOED, 'merchandiser']),
  ...idOrName(form, 'supplierId', 'supplierName'),
  enterTime: form.saleTime,
  payType: form.receiveType,
  usePrereceiveAmount: form.usePrereceiveAmount || 0,
  takeTotal: totals.totalCount,
  takePieces: totals.totalPieces,
  totalPrice: totals.totalPrice,
  payablePrice: totals.due,
  payPrice: totals.settled,
  payables: paymentsOfRows(payments),
})

/** A stored line with what it received under the names that cards, totals and editors know. */
export const receivedLine = <Line extends BoughtLine>(line: Line): Line => ({
  ...line,
  totalCount: line.takeCount,
  totalPieces: line.takePieces,
  showBase: false,
})

// prettier-ignore
const LINE_FIELDS = [
  'supplierProductNumber', 'productType', 'picture', 'attachId', 'totalPrice', 'unitPrice', 'skuId',
  'remark',
] as const

/** What every edition sends of a line. The editors' custom parameters are not among it. */
export const receivedLineBody = (line: BoughtLine) => ({
  ...lineBody(line, LINE_FIELDS),
  takeCount: line.totalCount,
  takePieces: line.totalPieces,
})
