/** Debts for a period and statements of account, read off the ledger. */
import type { Partner } from '@/api/types/partner'
import type { SalesReturn } from '@/api/types/sales-return'
import { customers, suppliers } from '../areas/partners.ts'
import {
  balanceOf,
  chargedBy,
  editions,
  findDocument,
  ledgerOf,
  minus,
  paidBy,
  plus,
  same,
  select,
  sum,
} from '../core/index.ts'
import type { Company, LedgerEntry, ListQuery, Stored } from '../core/index.ts'
import type { GoodsDocument } from './goods.ts'

/**
 * Wording and settings that differ between the two sides. `linesOf` compares `moneyType` with an
 * entry's source type: money of that type keeps its own label, and money of another type is shown
 * under `withOrder`.
 */
export const sides = {
  customer: {
    parties: customers,
    caption: '客户',
    charged: '应收',
    paid: '已收',
    moneyType: 9,
    withOrder: '随单收款',
  },
  supplier: {
    parties: suppliers,
    caption: '供应商',
    charged: '应付',
    paid: '已付',
    moneyType: 14,
    withOrder: '随单付款',
  },
}

export type Side = keyof typeof sides

/** Money booked inside an order has no document of its own to open. */
const WITH_ORDER = 90

/**
 * Undefined when the source is not found, so callers read its fields with `?.` and fallbacks.
 */
const documentOf = (company: Company, entry: LedgerEntry) =>
  findDocument(company, entry.sourceId)?.document as GoodsDocument | undefined

/**
 * Splits a party's postings at the start of the period. With a `preUnpaid` of 100, an earlier
 * balance of 50 and a period balance of 30, `beforeDebt` is 150 and `totalDebt` 180. `lastPaid` is
 * searched in `own`, so it may lie outside the period.
 */
function accountOf(party: Stored<Partner>, ledger: LedgerEntry[], query: ListQuery) {
  const { startTime = '', endTime } = query
  const own = ledger.filter((entry) => same(entry.partyId, party.id))
  const entries = select(own, { startTime, endTime }, { date: 'orderTime' })
  // Only the day counts, so a posting on the start day belongs to the period. Without a start,
  // nothing sorts before the empty text and `beforeDebt` is `preUnpaid` alone.
  const earlier = own.filter(({ orderTime }) => orderTime.slice(0, 10) < startTime.slice(0, 10))
  const beforeDebt = plus(party.preUnpaid, balanceOf(earlier))
  return {
    party,
    entries,
    beforeDebt,
    charged: chargedBy(entries),
    paid: paidBy(entries),
    lastPaid: own.findLast(({ paid }) => Number(paid) > 0)?.paid ?? 0,
    currentDebt: balanceOf(entries),
    totalDebt: plus(beforeDebt, balanceOf(entries)),
  }
}

export type Account = ReturnType<typeof accountOf>

/** By `filterType`. */
const DEBT_FILTERS: Record<string, (account: Account) => unknown> = {
  // The filters test for non-zero, so a debt of -20 stays and one of 0 goes.
  1: (account) => account.totalDebt,
  2: (account) => account.currentDebt,
  3: (account) => account.charged,
  4: (account) => account.beforeDebt,
  // Keeps an account that charged 50 and was paid 50, although its period balance is 0.
  5: (account) => account.beforeDebt || account.charged || account.paid,
}

/** The accounts of the parties that a query selects, for its period. */
export function accountsOf(company: Company, side: Side, query: ListQuery) {
  const { groupId, businessId, filterType } = query
  // An id blanks the name, so the two never narrow the result together.
  const id = query.supplierId || query.customerId
  const name = id ? '' : query.supplierName || query.customerName
  const ledger = ledgerOf(company)
  // One ledger serves all the parties. A missing or unknown `filterType` keeps every account.
  return sides[side].parties
    .select(company, { id, name, groupId, businessId })
    .map((party) => accountOf(party, ledger, query))
    .filter(DEBT_FILTERS[`${filterType}`] ?? (() => true))
}

export function totalsOf(accounts: Account[]) {
  const total = (field: 'beforeDebt' | 'charged' | 'paid' | 'totalDebt') =>
    sum(accounts, (account) => account[field])
  return {
    beforeDebt: total('beforeDebt'),
    charged: total('charged'),
    paid: total('paid'),
    totalDebt: total('totalDebt'),
  }
}

/** A line for each posting, the oldest first. */
export function linesOf(company: Company, side: Side, accounts: Account[], query: ListQuery) {
  const { moneyType, withOrder } = sides[side]
  const lines = accounts.flatMap(({ party, entries }) =>
    entries.map((entry) => {
      const document = documentOf(company, entry)
      // A complaint's discount is neither goods nor money.
      const isMoney = entry.charged === undefined && entry.paid !== undefined
      const isWithOrder = isMoney && entry.sourceType !== moneyType
      // A discount settles debt as money does: 100 charged, 60 paid and 5 discount give 65 paid
      // and a change of 35.
      const paid = plus(entry.paid, entry.discount)
      // `filedUnder` puts money booked inside an order with the other money, so a query for
      // `moneyType` finds it although its line shows `WITH_ORDER`.
      return {
        orderType: isWithOrder ? WITH_ORDER : entry.sourceType,
        orderType$: isWithOrder ? withOrder : entry.sourceType$,
        filedUnder: isMoney ? moneyType : entry.sourceType,
        orderId: entry.sourceId,
        orderNo: entry.sourceNo,
        orderTime: entry.orderTime,
        styleType: editions[company.edition].styleType,
        customerName: party.name,
        currencySign: document?.currencySign,
        rate: entry.rate,
        remark: document?.remark ?? '',
        charged: plus(entry.charged),
        paid,
        change: minus(entry.charged, paid),
        refunded: (document as SalesReturn | undefined)?.refundPrice,
        items: entry.charged === undefined ? [] : (document?.items ?? []),
      }
    }),
  )
  const orderBy = [{ field: 'orderTime', rule: 1 }]
  // An empty remark in the query is part of every text and filters nothing.
  return select(lines, { filedUnder: query.orderType, orderBy }).filter(({ remark }) =>
    remark.includes(`${query.remark ?? ''}`),
  )
}
