/** Money received from customers and paid to suppliers. */
import type { ById } from '@/api/types/common'
import type { DocumentHeader, PaymentLine, ReceiptLine } from '@/api/types/document'
import type { MoneyDocument, Payment, Receipt, WriteOffLine } from '@/api/types/money-document'
import type { Numeric } from '@/common/values'
import { defineArea, DocumentKind, findDocument, plus, refuse, Status } from '../core/index.ts'
import type { Company, Posting, Session } from '../core/index.ts'
import { accountItems, settleAccounts } from './accounts.ts'
import { employees } from './staff.ts'

const view = (document: MoneyDocument, company: Company) => ({
  settleName: settleAccounts.find(company, document.settleId)?.name,
  accountName: accountItems.find(company, document.accountId)?.name,
  salesmanName: employees.find(company, document.salesman)?.name,
})

const posting = (
  side: Posting['side'],
  { customerId, discount, settleId }: MoneyDocument,
  paid: Numeric,
  writeOffs: WriteOffLine[] = [],
): Posting => ({
  side,
  partyId: customerId,
  paid,
  discount,
  settleId,
  settles: writeOffs.map(({ id, wipedAmount }) => ({ id, amount: wipedAmount })),
})

export const receipts = new DocumentKind<Receipt>('receipts', {
  title: '收款单',
  prefix: 'SK',
  typeCode: 9,
  flowKey: 'receiveOrder',
  date: 'receiveTime',
  totals: { receiveAmountSum: 'receiveAmount', discountSum: 'discount' },
  view,
  postings: (receipt) => [posting('customer', receipt, receipt.receiveAmount, receipt.receivables)],
})

export const payments = new DocumentKind<Payment>('payments', {
  title: '付款单',
  prefix: 'FK',
  typeCode: 14,
  flowKey: 'payOrder',
  date: 'payTime',
  totals: { payAmountSum: 'payAmount', discountSum: 'discount' },
  view,
  postings: (payment) => [posting('supplier', payment, payment.payAmount, payment.payables)],
})

/** The confirmed order that money is booked on from a list, and the line that writes it off. */
function orderToSettle(company: Company, id: unknown, amount: Numeric, discount: Numeric) {
  const { kind, document } = findDocument(company, id) ?? refuse('单据不存在')
  if (document.status !== Status.confirmed) refuse('单据未确认')
  const { sourceNo, sourceType, sourceType$, orderTime } = kind.source(document)
  const writeOff: WriteOffLine = {
    id: document.id,
    orderNo: sourceNo,
    orderType: sourceType,
    orderType$: sourceType$,
    orderTime,
    wipedAmount: plus(amount, discount),
  }
  return { order: kind.view(company, document) as DocumentHeader<unknown>, writeOff }
}

const booked = { status: Status.confirmed, fromOrder: 1 }

export default defineArea({
  routes: {
    'POST /finance/receiveForOrder'({ id, ...line }: ReceiptLine & ById, session: Session) {
      const { order, writeOff } = orderToSettle(
        session.company,
        id,
        line.receiveAmount,
        line.discount,
      )
      const party = { customerId: order.customerId, customerName: order.customerName }
      receipts.enter(session, { ...line, ...party, ...booked, receivables: [writeOff] })
    },

    'POST /finance/payForOrder'({ id, ...line }: PaymentLine & ById, session: Session) {
      const { order, writeOff } = orderToSettle(session.company, id, line.payAmount, line.discount)
      const party = { customerId: order.supplierId, customerName: order.supplierName }
      payments.enter(session, { ...line, ...party, ...booked, payables: [writeOff] })
    },
  },
})
