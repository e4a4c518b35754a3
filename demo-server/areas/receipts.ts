/** Money received from customers and paid to suppliers. */
import type { ById } from '@/api/types/common'
import type { DocumentHeader, PaymentLine, ReceiptLine } from '@/api/types/document'
import type { Payment, Receipt, WriteOffLine } from '@/api/types/money-document'
import type { Numeric } from '@/common/values'
import { cycle, daysAgo, defineArea, DocumentKind, entriesOf, findDocument } from '../core/index.ts'
import { isId, minus, page, plus, refuse, same, Status, submitForApproval } from '../core/index.ts'
import { sum, times, today } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { moneyNames } from '../trade/money.ts'
import { accountItems, settleAccounts } from './accounts.ts'
import { customers, suppliers } from './partners.ts'
import { stores } from './staff.ts'

/** `orderType` is the kind of order that the money was booked from, or -1. */
type Money = Receipt & Payment & { orderType?: number }

// prettier-ignore
const sides = {
  customer: {
    parties: customers, flowType: 'IN', itemCode: 9002, amount: 'receiveAmount', time: 'receiveTime',
    lines: 'receivables', total: 'receivableAmount', open: 'unreceivedAmount', noParty: '请选择客户',
    rest: 'unreceivePrice',
  },
  supplier: {
    parties: suppliers, flowType: 'OUT', itemCode: 9003, amount: 'payAmount', time: 'payTime',
    lines: 'payables', total: 'payableAmount', open: 'unpaidAmount', noParty: '请选择供应商',
    rest: 'unpaidPrice',
  },
} as const

type Side = keyof typeof sides

/**
 * Builds receipts and payments from one set of rules; `sides` supplies the field names that
 * differ. `flowType` is the side's normal direction, and a document with the other one is money
 * going back, which the totals and the postings count as negative.
 */
function moneyKind(
  name: string,
  side: Side,
  own: { title: string; prefix: string; typeCode: number; flowKey: string },
) {
  const { parties, flowType, itemCode, amount, time, lines, noParty } = sides[side]
  return new DocumentKind<Money>(name, {
    ...own,
    date: time,
    defaults: { flowType, orderType: -1, inAccountTimeType: 1 },
    totals: {
      // Money that went back counts against the rest.
      [`${amount}Sum`]: (money) => times(money[amount], money.flowType === flowType ? 1 : -1),
      discountSum: 'discount',
    },
    beforeSave(money, { company }) {
      // Only money booked from an order may lack a party, as `settleOrder` does for an order
      // without one. A settlement account is required either way.
      if (!isId(money.customerId) && !money.fromOrder) refuse(noParty)
      if (!isId(money.settleId)) refuse('请选择结算账户')
      // The party's current name wins; the name already on the document stays when no party is
      // found.
      money.customerName = parties.find(company, money.customerId)?.name ?? money.customerName
      // The side's own account item is only a default, so a chosen one is kept.
      money.accountId ||= accountItems.where(company, { code: itemCode })[0]?.id
      money.fromOrder ||= 0
      money.discount = plus(money.discount)
      money[amount] = plus(money[amount])
      // Must precede the next line, which takes its day from this time. A document with neither is
      // therefore booked today.
      money[time] ||= today()
      money.inAccountTime ||= money[time]?.slice(0, 10)
    },
    view: (money, company) => ({
      ...moneyNames(money, company),
      storeName: stores.find(company, money.storeId)?.name,
    }),
    postings(money) {
      // The ids in the write-off lines are those of the orders, or of the party itself for its
      // opening debt. `openLines` matches them to find what has been settled.
      const settles = money[lines]?.map(({ id, wipedAmount }) => ({ id, amount: wipedAmount }))
      // If the booking day is the day of creation, the time to the minute is kept; a document
      // moved to another day carries the day alone. The empty defaults make `startsWith` true, so
      // a missing booking day falls back to the creation time.
      const { inAccountTime = '', createTime = '' } = money
      // Booked on the day that it was made, it comes after what had been sold until then.
      const bookedOn = createTime.startsWith(inAccountTime)
        ? createTime.slice(0, 16)
        : inAccountTime
      const party = { side, partyId: money.customerId, settleId: money.settleId, settles, bookedOn }
      // Tax moves money, but settles no debt.
      const discount = minus(money.discount, money.taxAmount)
      // Money going back is posted with its signs reversed: 300 returned to a customer becomes a
      // payment of -300.
      if (money.flowType !== flowType)
        return [{ ...party, paid: minus(0, money[amount]), discount: minus(0, discount) }]
      return [{ ...party, paid: money[amount], discount }]
    },
  })
}

export const receipts = moneyKind('receipts', 'customer', {
  title: '收款单',
  prefix: 'SK',
  typeCode: 9,
  flowKey: 'receiveOrder',
})

const payments = moneyKind('payments', 'supplier', {
  title: '付款单',
  prefix: 'FK',
  typeCode: 14,
  flowKey: 'payOrder',
})

/**
 * Lets the functions below choose the document kind by side, just as they choose the field names
 * from `sides`.
 */
const kinds = { customer: receipts, supplier: payments }

/** What a party still owes or is owed, the oldest first. Unconfirmed write-offs lock their share. */
function openLines(company: Company, side: Side, { customerId, recordId }: ListQuery) {
  // For a charge of 1000 with 300 and 200 settled, the line shows 500 open. An unconfirmed receipt
  // that writes off 100 more sets `lockWipedAmount` to 100 but leaves the open amount at 500, so
  // the line stays until confirmed money has settled it.
  const { parties, lines, total, open } = sides[side]
  const party = parties.get(company, customerId)
  const entries = entriesOf(company, party.id)
  const settled = entries.flatMap(({ settles = [] }) => settles)
  // The document named by `recordId` is left out, so that one being edited does not find its own
  // write-offs locked against it.
  const locked = kinds[side]
    .where(company, { customerId, status: Status.open })
    .flatMap((money) => (same(money.id, recordId) ? [] : (money[lines] ?? [])))
  // The debt from before the first document is shaped like an entry, with the party's id as its
  // source. Write-offs can then name it like any order, and it stands first in the list.
  const opening = {
    sourceId: party.id,
    sourceType: 0,
    sourceType$: '期初欠款',
    sourceNo: '',
    orderTime: party.createTime,
    charged: party.preUnpaid,
  }
  // Entries that charge nothing, such as plain payments, are no debts and drop out here. Their
  // write-offs have already been collected in `settled`. A negative charge is kept, so returns can
  // be set off too.
  return [opening, ...entries]
    .filter(({ charged }) => plus(charged) !== 0)
    .map(({ sourceId: id, charged, ...source }): WriteOffLine => ({
      id,
      orderType: source.sourceType,
      orderType$: source.sourceType$,
      orderNo: source.sourceNo,
      orderTime: source.orderTime,
      [total]: charged,
      [open]: minus(
        charged,
        sum(settled, (one) => (same(one.id, id) ? one.amount : 0)),
      ),
      lockWipedAmount: sum(locked, (one) => (same(one.id, id) ? one.wipedAmount : 0)),
    }))
    .filter((line) => line[open] !== 0)
}

/**
 * Just one of the two fields is read for an order, the one that `rest` in `sides` names.
 */
interface OpenOrder extends DocumentHeader<unknown> {
  unreceivePrice?: number
  unpaidPrice?: number
}

/** Books money from a list row, written off against that row's order. What exceeds it is an advance. */
function settleOrder(session: Session, side: Side, { id, ...line }: Money & ById, paid: Numeric) {
  // The id in the parameters is the order's. Taking it out of `line` keeps it from becoming the id
  // of the new receipt or payment.
  const { company } = session
  const { kind, document } = findDocument(company, id) ?? refuse('单据不存在')
  if (document.status !== Status.confirmed) refuse('单据未确认')
  // The remaining amount and the party's name are read from the view, not from the stored
  // document.
  const order = kind.view(company, document) as OpenOrder
  const rest = order[sides[side].rest] ?? 0
  const { sourceNo, sourceType, sourceType$, orderTime } = kind.source(document)
  const customerId = order[`${side}Id`]
  // An order without a party has no account to search, so its write-off is built from the order
  // alone.
  const open = isId(customerId) ? openLines(company, side, { customerId }) : []
  // Spreading a line that was not found adds nothing, and the fields below are set in both cases.
  // With 300 left on the order, 280 paid and a discount of 30, `wipedAmount` is min(300, 310) =
  // 300 and the other 10 is the advance.
  const writeOff: WriteOffLine = {
    ...open.find((one) => same(one.id, id)),
    id: document.id,
    orderNo: sourceNo,
    orderType: sourceType,
    orderType$: sourceType$,
    orderTime,
    wipedAmount: Math.min(rest, plus(paid, line.discount)),
  }
  // Entered as confirmed, so it counts at once. `fromOrder` is what lets `beforeSave` accept a
  // missing party.
  kinds[side].enter(session, {
    ...line,
    customerId,
    customerName: order[`${side}Name`],
    status: Status.confirmed,
    fromOrder: 1,
    orderType: sourceType,
    [sides[side].lines]: [writeOff],
  })
}

/** Part payments of the oldest debts; the newest two are still open. */
function seedMoney(session: Session, side: Side) {
  const { company } = session
  const { parties, amount, time, lines, open } = sides[side]
  // Takes the oldest open line of each party and passes over those below 200, for which the
  // formula further down would give a payment of 0.
  const debts = parties.rows(company).flatMap(({ id, businessId }) => {
    const [oldest] = openLines(company, side, { customerId: id })
    return oldest && Number(oldest[open]) >= 200 ? [{ customerId: id, businessId, oldest }] : []
  })
  // The last five parties in reverse, so index 0 belongs to the last one and gets the most recent
  // day.
  for (const [index, { customerId, businessId, oldest }] of debts
    .slice(-5)
    .toReversed()
    .entries()) {
    // Half the debt, rounded down to a full hundred: 1250 open gives floor(6.25) * 100 = 600. The
    // fourth document adds a discount of 20 and writes off 620. As at least 200 is open, half of
    // it plus 20 cannot exceed the debt.
    const paid = Math.floor(Number(oldest[open]) / 200) * 100
    const discount = index === 3 ? 20 : 0
    const { id } = kinds[side].enter(session, {
      status: index < 2 ? Status.open : Status.confirmed,
      createTime: daysAgo(index + 1),
      customerId,
      salesman: isId(businessId) ? businessId : session.user.id,
      settleId: cycle(settleAccounts.rows(company), 2 * index).id,
      storeId: stores.rows(company)[0]?.id,
      discount,
      [amount]: paid,
      [time]: daysAgo(index + 1),
      [lines]: [{ ...oldest, wipedAmount: paid + discount }],
    })
    // Where the company has an approval flow for this kind, the newest open document is also
    // handed in for approval.
    if (index === 0 && kinds[side].hasFlow(company)) submitForApproval(session, id)
  }
}

const pathsUnder = (base: string) => ({
  save: base,
  detail: `${base}/detail`,
  list: `${base}/list`,
  totals: `${base}/TotalCount`,
  revoke: `${base}/revoke`,
  remove: `${base}/del`,
})

const actions = ['list', 'detail', 'add', 'edit', 'del', 'abolish', 'print']

export default defineArea({
  routes: {
    ...receipts.routes(pathsUnder('/finance/receive')),
    ...payments.routes(pathsUnder('/finance/pay')),
    'POST /finance/receivable/list': (query: ListQuery, { company }) =>
      page(openLines(company, 'customer', query), query),
    'POST /finance/payable/list': (query: ListQuery, { company }) =>
      page(openLines(company, 'supplier', query), query),
    'POST /finance/receive/orderType': () => [
      { orderType: -1, name: '手动单' },
      { orderType: 1, name: '销售单' },
      { orderType: 4, name: '销售退货单' },
    ],
    'POST /finance/receiveForOrder': (line: ReceiptLine & ById, session) =>
      settleOrder(session, 'customer', line, line.receiveAmount),
    'POST /finance/payForOrder': (line: PaymentLine & ById, session) =>
      settleOrder(session, 'supplier', line, line.payAmount),
    'POST /finance/quickReceive'(receipt: Receipt, session) {
      // An empty, missing or zero amount is refused here, since `beforeSave` does not check the
      // amount.
      if (!Number(receipt.receiveAmount)) refuse('请输入收款金额')
      receipts.save(session, { ...receipt, status: Status.confirmed })
    },
  },

  after: ['accounts', 'saleOrders', 'purchaseOrders'],
  // Needs the orders and the accounts first: the debts come from the orders' entries, and each
  // payment names a settlement account.
  seed(session) {
    seedMoney(session, 'customer')
    seedMoney(session, 'supplier')
  },

  rights: [
    { module: 'financeModule', group: 'receiveOrder', name: '收款单', actions },
    { module: 'financeModule', group: 'payOrder', name: '付款单', actions },
  ],
  // prettier-ignore
  menus: [
    { module: 'financeModule', name: '收款记录', icon: 'gold-coin-o', route: '/sub-finance/collectionrecord', needs: 'receiveOrder.list', order: 10 },
    { module: 'financeModule', name: '付款记录', icon: 'paid', route: '/sub-finance/paymentList', needs: 'payOrder.list', order: 11 },
    { module: 'financeModule', name: '快速收款', icon: 'cashier-o', route: '/sub-home/pages/collection', needs: 'receiveOrder.add', order: 12 },
  ],
})
