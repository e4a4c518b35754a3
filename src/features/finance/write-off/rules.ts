/** How money is written off against a party's open documents. */
import type { WriteOffLine } from '@/api/types/money-document'
import { add, round, subtract, sumBy, toNumber } from '@/common/decimal'
import { sameValue, type Numeric } from '@/common/values'

/** Where a line holds its open amount. */
export type OpenField = 'unreceivedAmount' | 'unpaidAmount'

export interface Amounts {
  amount?: Numeric
  depositUsed?: Numeric
  discount?: Numeric
  taxAmount?: Numeric
}

const sizeOf = (value: Numeric) => Math.abs(toNumber(value))

export const availableTotal = ({ depositUsed, amount, discount, taxAmount }: Amounts) =>
  round(subtract(add(depositUsed, amount, discount), taxAmount), 2)

export const writtenOffTotal = (lines: readonly WriteOffLine[]) =>
  round(
    sumBy(lines, (line) => line.wipedAmount),
    2,
  )

export const isWrittenOff = (line: WriteOffLine) => toNumber(line.wipedAmount) !== 0

export const writeOffFault = (available: number, writtenOff: number) =>
  sizeOf(available) < sizeOf(writtenOff) && '已销账金额大于可供销账总额无法保存'

/**
 * Spreads a total over the lines in their order. Money coming in first takes up every credit (a
 * return, say), which then goes to the other lines as well; money going out pays off credits alone.
 */
export function spread(lines: readonly WriteOffLine[], total: number, openField: OpenField) {
  const openOf = (line: WriteOffLine) => toNumber(line[openField])
  const owed = sumBy(lines, (line) => Math.max(openOf(line), 0))
  const credits = sumBy(lines, (line) => Math.max(-openOf(line), 0))
  // More credit than the debts and the money take up could not be saved.
  const isTooMuch = subtract(credits, owed) > total
  const usedCredit = isTooMuch ? Math.max(subtract(owed, total), 0) : credits
  const left =
    total > 0
      ? { debts: add(total, usedCredit), credits: usedCredit }
      : { debts: 0, credits: sizeOf(total) }

  function shareOf(open: number) {
    const side = open > 0 ? 'debts' : 'credits'
    const rest = left[side]
    if (rest >= sizeOf(open)) {
      left[side] = round(subtract(rest, sizeOf(open)), 4)
      return open
    }
    left[side] = 0
    return round(open > 0 ? rest : -rest, 2)
  }

  return lines.map((line): WriteOffLine => {
    const wipedAmount = shareOf(openOf(line))
    // A line that keeps its share is not drawn again.
    return line.wipedAmount === wipedAmount ? line : { ...line, wipedAmount }
  })
}

/** A write-off keeps the open amount's sign and stays within it. */
export function clamp<Value extends Numeric>(writeOff: Value, open: Numeric) {
  const value = toNumber(writeOff)
  // "", "-" and "0." are on their way to a number.
  if (value === 0) return writeOff
  if (value > 0 !== toNumber(open) > 0) return '0'
  return sizeOf(value) > sizeOf(open) ? String(toNumber(open)) : writeOff
}

/**
 * The open lines, each with the write-off that the document already holds for it. Other money may
 * have settled a part of the line since.
 */
export const merge = (
  open: readonly WriteOffLine[],
  held: readonly WriteOffLine[],
  openField: OpenField,
) =>
  open.map((line): WriteOffLine => {
    const wipedAmount = held.find(({ id }) => sameValue(id, line.id))?.wipedAmount ?? 0
    return { ...line, wipedAmount: clamp(wipedAmount, line[openField]) }
  })
