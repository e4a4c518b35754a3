/** The money rows inside orders, bookings and returns. */
import type { DocumentHeader, MoneyLine, ReceiptLine } from '@/api/types/document'
import { accountItems, settleAccounts } from '../areas/accounts.ts'
import { employees } from '../areas/staff.ts'
import type { Company, Posting } from '../core/index.ts'

/** The rows to store: a new one gets its id. */
export const rowsToKeep = <Row extends MoneyLine>(rows: Row[] | undefined, company: Company) =>
  (rows ?? []).map((row) => ({ ...row, id: row.id || company.nextId() }))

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
  receives.map(({ receiveAmount: paid, settleId }) => ({
    side: 'customer',
    partyId,
    paid,
    settleId,
  }))
