/** The part of the header that every return has: as it starts, as it is read, as it is sent. */
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { pick } from '@/common/values'
import { emptyFields } from '../fields'
import type { ReturnForm, ReturnRecord, ReturnSheet } from './kind'

/** Start empty, and go back to the server as they came. */
const ECHOED = [
  'salesman',
  'storeId',
  'discount',
  'otherSubjectId',
  'otherSubjectName',
  'remark',
] as const

// prettier-ignore
const READ = [
  ...ECHOED, 'refundTime', 'otherCost', 'id', 'number', 'status', 'approveStatus',
  'approveInstanceId', 'styleType', 'salesmanName', 'storeName',
] as const

export const newForm = (): ReturnForm => ({
  ...emptyFields([...ECHOED, 'id', 'number', 'status']),
  approveStatus: '-1',
  refundTime: formatTime(undefined, 2),
  receiveType: 3,
})

export const formOf = (record: ReturnRecord): ReturnForm => pick(record, READ)

export const commonBody = ({ form, items, totals }: ReturnSheet): ReturnRecord => ({
  companyId: session.companyId,
  ...pick(form, [...ECHOED, 'refundTime', 'receiveType', 'otherCost']),
  // Until the dictionary or a record has named one.
  deliveryType: form.deliveryType === undefined ? 1 : form.deliveryType,
  items,
  totalPrice: totals.totalPrice,
  refundablePrice: totals.due,
  refundPrice: totals.settled,
  id: form.id || undefined,
})
