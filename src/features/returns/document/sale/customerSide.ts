/** Goods that come back from a customer, who is refunded. */
import type { SalesReturn } from '@/api/types/sales-return'
import { isOn, pick } from '@/common/values'
import { AccountItemCode, emptyFields, idOrName } from '@/documents'
import type { ReturnSide } from '@/documents/returns'

// prettier-ignore
const ECHOED = [
  'authMerchantId', 'currencyId', 'currencyName', 'currencySign', 'exchangeRate',
] as const

/**
 * Spread ahead of what an order brings, so that the blanks clear an earlier customer when the new
 * order names none.
 */
const NOBODY = { customerId: '', customerName: '' }

export const customerSide: ReturnSide<SalesReturn> = {
  party: 'customer',
  link: 'saleOrder',
  linkLabel: '关联销售单',
  linkFault: '请选择关联的销售单，关联后才可以保存',
  saveQuestion: '您确定确认退货吗？确认后，本单金额将入账；',
  money: { typeName: '付', accountCode: AccountItemCode.customerRefund },
  newFields: () => ({ ...emptyFields(ECHOED), ...NOBODY }),
  // Missing names and ids become empty texts, so the form holds no `undefined` for the customer.
  fieldsOf: (record) => ({
    ...pick(record, [...ECHOED, 'agentId', 'receiveType', 'deliveryType']),
    ...pick(record, ['saleOrderId', 'saleOrderNo']),
    authMerchantName: record.authMerchantName ?? '',
    // A customer who was only typed goes by the name.
    customerId: isOn(record.isTempCustomer) ? '' : (record.customerId ?? ''),
    customerName: record.customerName ?? '',
  }),
  rowsOf: (record) => record.receives ?? [],
  // A customer who was only typed on the order is not taken over: both fields are blank and the
  // user has to choose.
  partyOf: (order) => ({
    ...NOBODY,
    ...(!isOn(order.isTempCustomer) && pick(order, ['customerId', 'customerName'])),
  }),
  // For a typed customer the id is blank and `idOrName` sends the name alone. The link goes out as
  // an empty text when no order is linked.
  toBody: ({ form, rows, totals }) => ({
    ...pick(form, [...ECHOED, 'agentId']),
    ...idOrName(form, 'customerId', 'customerName'),
    saleOrderId: form.saleOrderId || '',
    refundCount: totals.totalCount,
    receives: rows,
  }),
}
