/** Goods that go back to a supplier, who refunds the money. */
import type { PurchaseReturn } from '@/api/types/purchase-return'
import { pick } from '@/common/values'
import { emptyFields, idOrName } from '../fields'
import { SAVE_QUESTION } from '../lifecycle/operations'
import { paymentsOfRows, rowsOfPayments } from '../money/payments'
import { AccountItemCode } from '../money/useMoneyRows'
import type { LinkedOrder, ReturnForm, ReturnSide } from './kind'

const partyOf = ({ supplierId, supplierName }: ReturnForm) => ({
  supplierId: supplierId ?? '',
  supplierName: supplierName ?? '',
})

export const supplierSide: ReturnSide<PurchaseReturn> = {
  party: 'supplier',
  link: 'purchaseOrder',
  linkLabel: '关联采购单',
  linkFault: '请选择关联的采购单，关联后才可以保存',
  saveQuestion: SAVE_QUESTION,
  money: { typeName: '收', accountCode: AccountItemCode.supplierRefund },
  newFields: () => emptyFields(['supplierId', 'supplierName', 'warehouseId']),
  fieldsOf: (record) => ({
    supplierId: record.supplierId ?? '',
    // The answer to a save may lack the name of a supplier who was only typed.
    ...(record.supplierName && { supplierName: record.supplierName }),
    ...pick(record, ['warehouseId', 'warehouseName', 'purchaseOrderId', 'purchaseOrderNo']),
    receiveType: record.payType,
  }),
  rowsOf: (record) => rowsOfPayments(record.payables),
  partyOf,
  toBody: ({ form, rows, totals }) => ({
    ...idOrName(form, 'supplierId', 'supplierName'),
    warehouseId: form.warehouseId,
    purchaseOrderId: form.purchaseOrderId || '',
    refundTotal: totals.totalCount,
    payables: paymentsOfRows(rows),
  }),
}

// prettier-ignore
const BUYER = [
  'salesman', 'salesmanName', 'storeId', 'storeName', 'warehouseId', 'warehouseName',
] as const

/** Who bought the goods, and where they went. Nothing stays of an order linked before. */
export const buyerOf = (order: LinkedOrder): ReturnForm => ({
  ...emptyFields(BUYER),
  ...pick(order, BUYER),
})
