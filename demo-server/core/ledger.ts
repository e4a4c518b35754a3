/** Debts, statements and account balances, all derived from the confirmed documents. */
import type { CurrencyFields } from '@/api/types/finance'
import type { Numeric } from '@/common/values'
import type { Company } from './company.ts'
import { documentKinds, findDocument, Status, type Posting, type Source } from './document.ts'
import { minus, plus, same, sum, times } from './values.ts'

/** The amounts are in the document's currency; `rate` is what one of it is worth in yuan. */
export type LedgerEntry = Posting & Source & { rate: Numeric }

/** Every posting, the oldest first. */
export function ledgerOf(company: Company): LedgerEntry[] {
  const entries = documentKinds.flatMap((kind) =>
    kind.confirmed(company).flatMap((document) => {
      const postings = kind.options.postings?.(document, company) ?? []
      const source = kind.source(document)
      const { exchangeRate } = document as CurrencyFields
      return postings.map((posting) => ({
        ...posting,
        ...source,
        orderTime: posting.bookedOn || source.orderTime,
        // The carrier of a sale in dollars is paid in yuan.
        rate: (posting.side === 'customer' && exchangeRate) || 1,
      }))
    }),
  )
  return entries.sort((a, b) => a.orderTime.localeCompare(b.orderTime))
}

export const entriesOf = (company: Company, partyId: unknown) =>
  ledgerOf(company).filter((entry) => same(entry.partyId, partyId))

/** In yuan, as debts are. */
export const chargedBy = (entries: LedgerEntry[]) =>
  sum(entries, ({ charged = 0, rate }) => times(charged, rate))

/** In yuan. What was let off counts as paid. */
export const paidBy = (entries: LedgerEntry[]) =>
  sum(entries, ({ paid, discount, rate }) => times(plus(paid, discount), rate))

/** By how much the entries change a debt. */
export const balanceOf = (entries: LedgerEntry[]) => minus(chargedBy(entries), paidBy(entries))

/** What a customer owes us or we owe a supplier, now or at the end of a day. */
export function debtOf(company: Company, party: { id: string; preUnpaid?: Numeric }, day = '9') {
  const entries = entriesOf(company, party.id)
  return plus(party.preUnpaid, balanceOf(entries.filter((e) => e.orderTime.slice(0, 10) <= day)))
}

/** What a party owed just before a document. Of one minute, the lower id is the earlier document. */
export function debtBefore(
  company: Company,
  party: { id: string; preUnpaid?: Numeric },
  documentId: string,
  time: string,
) {
  const earlier = entriesOf(company, party.id).filter(
    ({ orderTime, sourceId }) =>
      sourceId !== documentId &&
      (orderTime < time || (orderTime === time && sourceId < documentId)),
  )
  return plus(party.preUnpaid, balanceOf(earlier))
}

/** The entries of other documents that settle this one, each with its share. */
export const writeOffsOf = (company: Company, documentId: string) =>
  ledgerOf(company)
    .filter(({ sourceId }) => sourceId !== documentId)
    .flatMap((entry) =>
      (entry.settles ?? [])
        .filter(({ id }) => same(id, documentId))
        .map(({ amount }) => ({ ...entry, amount })),
    )

export const settledOn = (company: Company, documentId: string) =>
  sum(writeOffsOf(company, documentId), ({ amount }) => amount)

/** A party's money that is not yet written off against any document. */
export function advanceOf(company: Company, partyId: unknown) {
  // What was written off against a document that is void or deleted is free again.
  const stands = (id: unknown) =>
    same(id, partyId) || (findDocument(company, id)?.document.status ?? Status.void) !== Status.void
  const unsettled = ({ paid, discount, settles = [] }: Posting) =>
    minus(plus(paid, discount), ...settles.map(({ id, amount }) => (stands(id) ? amount : 0)))
  return Math.max(0, sum(entriesOf(company, partyId), unsettled))
}

/** What has come into a settlement account, less what has left it. */
export function cashFlowOf(company: Company, settleId: unknown) {
  const entries = ledgerOf(company).filter((entry) => same(entry.settleId, settleId))
  return sum(entries, ({ side, paid }) => (side === 'customer' ? paid : minus(0, paid)))
}
