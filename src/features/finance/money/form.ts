/** A receipt or payment as the page holds it, and its way from and to the server. */
import dayjs from 'dayjs'
import type { WriteOffLine } from '@/api/types/money-document'
import { dayOf } from '@/common/dates'
import { dec, isNumeric, round, toNumber } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { hasId, isBlank, pick, sameValue, type Numeric } from '@/common/values'
import { emptyFields } from '@/documents'
import type { Amounts } from '../write-off/rules'
import type { MoneyRecord, MoneySide } from './sides'

/** The amount, the date and the deposit have one name here, whichever way the money goes. */
export interface MoneyForm extends MoneyRecord, Amounts {
  time: string
  isRefund: boolean
}

export const BookingMode = { day: 1, month: 2 }

// prettier-ignore
const FIELDS = [
  'number', 'approveInstanceId', 'fromOrder', 'isPrereceive', 'customerId', 'customerName', 'settleId',
  'accountId', 'storeId', 'salesman', 'taxAmount', 'discount', 'discountRemark', 'remark', 'picture', 'attachId',
] as const
const CURRENCY = [
  'currencyId',
  'currencyName',
  'currencySign',
  'currencyAlias',
  'exchangeRate',
] as const
/** Shown, but not sent. */
const NAMES = ['settleName', 'accountName', 'salesmanName', 'storeName'] as const

const fieldsOf = (side: MoneySide) => [...FIELDS, ...(side.hasCurrency ? CURRENCY : [])]
const today = () => formatTime(undefined, 3)

/** A lone "-" or "." counts as empty in the totals, and is no number to the server. */
const amountOf = (typed: Numeric) => (isBlank(typed) || isNumeric(typed) ? typed : '')

export const directionOf = (isRefund: boolean) => (isRefund ? 'refund' : 'plain')

export const newForm = (side: MoneySide): MoneyForm => ({
  ...emptyFields([...fieldsOf(side), 'amount', 'depositUsed']),
  ...side.newFields,
  status: 2,
  approveStatus: '-1',
  isRefund: false,
  time: today(),
  inAccountTime: today(),
  inAccountTimeType: BookingMode.month,
})

export const formOf = (side: MoneySide, record: MoneyRecord, form: MoneyForm): MoneyForm => ({
  ...form,
  ...pick(record, ['id', 'status', 'approveStatus', ...fieldsOf(side), ...NAMES]),
  customerId: record.customerId ?? '',
  settleId: record.settleId ?? '',
  accountId: record.accountId ?? '',
  salesman: record.salesman ?? '',
  storeId: hasId(record.storeId) ? record.storeId : '',
  isRefund: record.flowType === side.flowType.refund,
  amount: record[side.fields.amount] ?? '',
  depositUsed: record[side.fields.depositUsed] ?? '',
  time: dayOf(record[side.fields.time]),
  inAccountTime: dayOf(record.inAccountTime),
  inAccountTimeType: sameValue(record.inAccountTimeType, BookingMode.day)
    ? BookingMode.day
    : BookingMode.month,
})

export function bodyOf(
  side: MoneySide,
  form: MoneyForm,
  lines: WriteOffLine[],
  hasOwnDate: boolean,
): MoneyRecord {
  const { id, approveStatus, isRefund } = form
  const sendsApproval = approveStatus === '' || sameValue(approveStatus, 0)
  return {
    ...pick(form, [...fieldsOf(side), 'printNum', 'inAccountTime', 'inAccountTimeType']),
    ...(!isBlank(id) && { id }),
    ...(sendsApproval && { approveStatus }),
    isRefund,
    flowType: side.flowType[directionOf(isRefund)],
    taxAmount: amountOf(form.taxAmount),
    discount: amountOf(form.discount),
    [side.fields.amount]: amountOf(form.amount),
    [side.fields.depositUsed]: amountOf(form.depositUsed),
    // A stored document may lack a booking date, and must not lose its own for that.
    [side.fields.time]: (!hasOwnDate && form.inAccountTime) || form.time,
    [side.fields.lines]: lines,
  }
}

/** A month is booked on its last day, the running month today. */
export function bookingDayOfMonth(picked: string, now = dayjs()) {
  const day = now.isSame(picked, 'month') ? now : dayjs(picked).endOf('month')
  return day.format('YYYY-MM-DD')
}

/** The amount that settles the debt beside this discount, or the discount beside this amount. */
export function restOfDebt(form: MoneyForm, debt: Numeric, given: Numeric) {
  const owed = dec(debt).div(toNumber(form.exchangeRate) || 1)
  return round(
    owed
      .times(form.isRefund ? -1 : 1)
      .plus(dec(form.taxAmount))
      .minus(dec(given)),
    2,
  )
}

export const mentionsDeposit = (remark?: string) => /订金|定金/.test(remark ?? '')
