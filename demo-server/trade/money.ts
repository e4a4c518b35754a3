/** The money rows inside orders, bookings and returns. */
import type { DocumentHeader, MoneyLine, PaymentLine, ReceiptLine } from '@/api/types/document'
import type { Id, Numeric } from '@/common/values'
import { accountItems, settleAccounts } from '../areas/accounts.ts'
import { employees } from '../areas/staff.ts'
import { findDocument, minus, plus, refuse, same, times, writeOffsOf } from '../core/index.ts'
import type { Company, Posting, Session } from '../core/index.ts'

/** The rows to store: a new one gets its id. */
export const rowsToKeep = <Row extends MoneyLine>(rows: Row[] | undefined, company: Company) =>
  (rows ?? []).map((row) => ({ ...row, id: row.id || company.nextId() }))

type AnyRow = ReceiptLine & PaymentLine

/**
 * What receipts, payments and complaints have settled of an order, as rows beside its own.
 * `sign` is -1 for a return, whose money goes the other way.
 */
export const rowsOfOthers = (company: Company, orderId: string, sign: 1 | -1 = 1): AnyRow[] =>
  writeOffsOf(company, orderId).map((entry) => {
    const { sourceId: id, settleId, orderTime: time, settles = [] } = entry
    const settled = times(entry.amount, sign)
    const ownDiscount = settles.length === 1 ? Math.max(times(entry.discount ?? 0, sign), 0) : 0
    const discount = Math.min(ownDiscount, settled)
    const amount = minus(settled, discount)
    const paper = findDocument(company, id)?.document as MoneyLine | undefined
    return {
      id,
      settleId: settleId as Id,
      salesman: paper?.salesman,
      discount,
      receiveAmount: amount,
      receiveTime: time,
      payAmount: amount,
      payTime: time,
      remark: entry.sourceType$ + entry.sourceNo,
    }
  })

export const settledBy = (row: AnyRow) => plus(row.receiveAmount ?? row.payAmount, row.discount)

/**
 * The document with its own money only. A save sends every row back, but what another document has
 * settled can be changed only there.
 */
export function withOwnMoney<
  Document extends { id?: Id; receives?: ReceiptLine[]; payables?: PaymentLine[] },
>(document: Document, { company }: Session, sign?: 1 | -1): Document {
  const others = rowsOfOthers(company, `${document.id}`, sign)

  function own<Row extends MoneyLine>(rows: Row[]) {
    for (const other of others) {
      const sent = rows.find(({ id }) => same(id, other.id))
      if (!sent || settledBy(sent) !== settledBy(other)) refuse(`请在${other.remark}中修改该款项`)
    }
    return rows.filter(({ id }) => !others.some((other) => same(other.id, id)))
  }

  const { receives, payables } = document
  return {
    ...document,
    ...(receives && { receives: own(receives) }),
    ...(payables && { payables: own(payables) }),
  }
}

/** What is due for goods of this worth, in the company's decimals. */
export const amountDue = (
  { otherCost, discount }: Pick<DocumentHeader, 'otherCost' | 'discount'>,
  goods: Numeric,
  { config }: Company,
) => times(minus(plus(goods, otherCost), discount), 1, Number(config.orderPriceAccuracy))

/** The names behind a row's ids. */
export const moneyNames = (row: MoneyLine, company: Company) => ({
  settleName: settleAccounts.find(company, row.settleId)?.name,
  accountName: accountItems.find(company, row.accountId)?.name,
  salesmanName: employees.find(company, row.salesman)?.name,
})

/** What a customer has paid on a booking, before there is an order. */
export const depositPostings = ({
  customerId: partyId,
  receives = [],
}: Pick<DocumentHeader, 'customerId'> & { receives?: ReceiptLine[] }): Posting[] =>
  receives.map(({ receiveAmount: paid, settleId, accountId }) => ({
    side: 'customer',
    partyId,
    paid,
    settleId,
    accountId,
  }))
