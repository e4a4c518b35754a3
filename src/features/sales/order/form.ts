/** The part of the header that all editions have: as it starts, as it is read, as it is sent. */
import type { SaleOrder } from '@/api/types/sales'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { isOn, pick } from '@/common/values'
import { deliveryBody, deliveryFields, emptyFields, idOrName } from '@/documents'
import type { OrderForm, OrderLine, OrderSheet } from './edition'

/** Start empty, and go back to the server as they came. */
// prettier-ignore
const ECHOED = [
  'salesman', 'authMerchantId', 'storeId', 'discount', 'otherSubjectId', 'otherSubjectName',
  'otherCost', 'remark', 'currencyId', 'currencyName', 'currencySign', 'exchangeRate', 'sourceId',
  'sourceNo',
] as const

export const newForm = (): OrderForm => ({
  ...emptyFields([...ECHOED, 'id', 'number', 'updateTime', 'customerId', 'customerName']),
  ...emptyFields(deliveryFields),
  status: '2',
  approveStatus: '-1',
  saleTime: formatTime(undefined, 2),
  refundPrice: 0,
  receiveType: 3,
  deliveryType: 1,
  deliveryTypeName: '自提',
})

/** The stored header. A typed customer has no id, and the name that the form holds is not overwritten. */
export function formOf(record: SaleOrder<unknown>, form: OrderForm): OrderForm {
  const { items: _items, receives: _receives, ...header } = record
  if (!isOn(record.isTempCustomer)) return header
  if (!form.customerName) return { ...header, customerId: '' }
  const { customerId, customerName } = form
  return { ...header, customerId, customerName }
}

export function commonBody({ form, receives, totals }: OrderSheet<OrderLine>) {
  return {
    companyId: session.companyId,
    ...pick(form, [...ECHOED, 'agentId', 'saleTime', 'receiveType', 'sourceType']),
    ...deliveryBody(form),
    ...idOrName(form, 'customerId', 'customerName'),
    receives,
    usePrereceiveAmount: 0,
    ...pick(totals, ['totalCount', 'totalPieces', 'totalPrice']),
    receivablePrice: totals.due,
    receivePrice: totals.settled,
    id: form.id || undefined,
  }
}
