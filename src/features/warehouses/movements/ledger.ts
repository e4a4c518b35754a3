/*
 * Turns a stock ledger row into three columns, income, expense and balance, each with a quantity,
 * a unit price and an amount. The row's orderType decides which of its fields fill income or
 * expense, and the balance is there for any type. ledgerRows turns the columns into table rows,
 * and ledgerTotals labels the sums in the order in which they are shown.
 */
import type { StockLedgerRow, StockLedgerTotals } from '@/api/types/stock'
import { dec, formatMoney, round, toNumber } from '@/common/decimal'
import { joined } from '@/common/texts'
import type { Numeric } from '@/common/values'

type Column = [quantity: Numeric, unitPrice: Numeric, amount: Numeric]

const NOTHING: Column = [0, 0, 0]

/** Quantity, unit price and amount of what came in, what went out, and the balance. */
export function ledgerColumns(row: StockLedgerRow) {
  const moved = (count: Numeric, unitPrice: Numeric, amount: Numeric): Column => [
    joined(count, row.stockUnitName),
    unitPrice || 0,
    amount || 0,
  ]
  // Object keys are text, so an orderType of 3 or '3' finds the same column. Type 3 fills the
  // income and leaves the expense at NOTHING; a type in neither table leaves both there.
  const incomes: Partial<Record<string, Column>> = {
    3: moved(row.stockUnitEnterCount, row.stockUnitEnterUnitPrice, row.enterPrice),
    50: moved(row.stockUnitOverflowCount, row.stockUnitOverflowUnitPrice, row.overflowPrice),
  }
  const expenses: Partial<Record<string, Column>> = {
    2: moved(row.stockUnitOutflowCount, row.stockUnitOutflowUnitPrice, row.outflowPrice),
    46: moved(row.stockUnitLossCount, row.stockUnitLossUnitPrice, row.lossPrice),
  }
  const { amountClosingBalanceCount: count, amountClosingBalancePrice: amount } = row
  // An amount of 100 over a count of 3 gives 33.3333. A count of 0 is replaced by 1 to avoid
  // dividing by zero, so the price then equals the amount.
  const unitPrice = round(dec(amount).div(toNumber(count) || 1), 4)
  return {
    income: incomes[row.orderType ?? ''] ?? NOTHING,
    expense: expenses[row.orderType ?? ''] ?? NOTHING,
    balance: [count || 0, unitPrice, amount || 0] as Column,
  }
}

/** The same, line by line under the three headings. */
export function ledgerRows(row: StockLedgerRow) {
  const { income, expense, balance } = ledgerColumns(row)
  const columns = [income, expense, balance]
  return [
    ['数量：', ...columns.map(([quantity]) => quantity)],
    ['单价：', ...columns.map(([, unitPrice]) => unitPrice)],
    ['金额：', ...columns.map(([, , amount]) => formatMoney(amount))],
  ]
}

/**
 * The default lets the labels show with zeros before any totals are there.
 */
export const ledgerTotals = (totals: StockLedgerTotals = {}) => [
  { label: '上期结存数量', value: totals.openingBalanceCount || 0 },
  { label: '上期结存金额', value: totals.openingBalancePrice || 0, money: '￥' },
  { label: '收入数量', value: totals.stockUnitEnterCount || 0 },
  { label: '收入金额', value: totals.enterPrice || 0, money: '￥' },
  { label: '发出数量', value: totals.stockUnitOutflowCount || 0 },
  { label: '发出金额', value: totals.outflowPrice || 0, money: '￥' },
  { label: '结存数量', value: totals.amountClosingBalanceCount || 0 },
  { label: '结存金额', value: totals.amountClosingBalancePrice || 0, money: '￥' },
]
