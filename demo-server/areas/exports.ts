/** The export links of statements and debt lists, answered with real files. */
import { defineArea, minus, plus, sum } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { pdfOf } from '../paper/pdf.ts'
import { formatAmount, workbookOf, type Cell, type Report } from '../paper/report.ts'
import { statementName } from '../paper/templates.ts'
import { accountsOf, linesOf, sides, totalsOf } from '../trade/statements.ts'
import type { Account, Side } from '../trade/statements.ts'
import { settleAccounts } from './accounts.ts'

/** A row for each document, or for each line of goods. */
type Detail = 'order' | 'line'

/**
 * Times are cut to their day, the first ten characters. An absent bound leaves a blank in the
 * text.
 */
const periodOf = ({ startTime = '', endTime = '' }: ListQuery) =>
  `对账期间：${startTime.slice(0, 10)} 至 ${endTime.slice(0, 10)}`

/** Several parties' figures are no one's balance, so their rows name the party instead. */
function statementRows(
  company: Company,
  side: Side,
  detail: Detail,
  accounts: Account[],
  query: ListQuery,
) {
  // The balance is carried from line to line, starting at the parties' joint debt before the
  // period, so the lines have to be handled in the order `linesOf` gives them.
  let balance = totalsOf(accounts).beforeDebt
  return linesOf(company, side, accounts, { orderType: query.orderType }).flatMap(
    (line): Cell[][] => {
      // Added before the rows are built, so a document shows the balance after it: 1000 brought
      // forward and a change of -300 print as 700.
      balance = plus(balance, line.change)
      const head = [line.orderTime.slice(0, 10), line.orderNo, line.orderType$]
      const last = accounts.length === 1 ? balance : line.customerName
      // A zero amount is shown as an empty cell, here and in the money row below.
      if (detail === 'order') return [[...head, line.charged || '', line.paid || '', last]]

      // Item amounts take the sign of their document. When the document's charge is negative, an
      // item of 36 counts as -36 whichever sign it was stored with; otherwise it stays as it is.
      // The remainder below comes out right only with matching signs.
      const signed = (amount: Cell) => (line.charged < 0 ? -Math.abs(plus(amount)) : plus(amount))
      // The quantity is the first count field that the item has, followed by its unit. The empty
      // last cell keeps the paid column in place.
      const goods = line.items.map((item) => [
        [item.productName, item.colorName, item.specName].filter(Boolean).join(' '),
        `${item.totalCount ?? item.refundCount ?? item.count ?? ''}${item.unitName ?? ''}`,
        plus(item.unitPrice),
        signed(item.totalPrice),
        '',
      ])
      // What the document charges beyond its goods, such as fees less discounts: goods of 1000
      // charged at 950 leave -50.
      const rest = minus(
        line.charged,
        sum(line.items, (item) => signed(item.totalPrice)),
      )
      // The label is for a remainder next to goods, so a document without goods, such as a plain
      // payment, goes without it.
      const money = [goods.length > 0 ? '费用及优惠' : '', '', '', rest || '', line.paid || '']
      // The extra row appears when there is a remainder or a payment. A document with no goods and
      // neither of these prints no row, though its change is still in the balance.
      const rows = rest || line.paid ? [...goods, money] : goods
      // The balance or party name stands on the document's last row, so it is not repeated for
      // each of its goods.
      return rows.map((row, index) => [...head, ...row, index === rows.length - 1 ? last : ''])
    },
  )
}

/**
 * The columns and the cells from `statementRows` must keep the same order: six columns by
 * document, nine by line, where name, quantity and price are added. A change to one needs the same
 * change in the other.
 */
function statementReport(
  company: Company,
  side: Side,
  detail: Detail,
  accounts: Account[],
  query: ListQuery,
): Report {
  const { caption, charged, paid } = sides[side]
  const totals = totalsOf(accounts)
  // One party gives its own name; none, several, or a party with an empty name give the general
  // caption.
  const name = (accounts.length === 1 && accounts[0]?.party.name) || `全部${caption}`
  const figures = {
    上期欠款: totals.beforeDebt,
    [`本期${charged}`]: totals.charged,
    [`本期${paid}`]: totals.paid,
    累计欠款: totals.totalDebt,
  }
  // The list of ids is JSON text in a link's query, and a real list inside `extras`.
  const ids = `${query.settleAccountIds}`.match(/\d+/g) ?? []
  // Both forms become text whose runs of digits are the ids, so ["12","15"] and 12,15 give the
  // same two. A missing value turns into the word undefined, has no digits and yields no
  // remittance lines.
  const remitTo = ids.map((id) => settleAccounts.get(company, id))
  return {
    title: `${company.profile.name} ${query.templateId ? statementName(query.templateId) : `${caption}对账单`}`,
    name,
    head: [`${caption}：${name}    ${periodOf(query)}`],
    columns: {
      日期: 11,
      单号: 15,
      类型: 9,
      ...(detail === 'line' && { 品名: 20, 数量: 9, 单价: 8 }),
      [charged]: 11,
      [paid]: 11,
      [accounts.length === 1 ? '欠款余额' : caption]: 13,
    },
    rows: statementRows(company, side, detail, accounts, query),
    foot: [
      Object.entries(figures)
        .map(([label, value]) => `${label}：${formatAmount(value)}`)
        .join('    '),
      ...remitTo.map((account) => `汇款账户：${account.name} ${account.account ?? ''}`),
      ...(query.remark ? [`备注：${query.remark}`] : []),
    ],
  }
}

/**
 * Takes the fixed choices first and returns the route handler, so one function serves the PDF and
 * Excel links for both sides.
 */
const statement =
  (side: Side, detail: Detail, format: 'pdf' | 'excel') =>
  (query: ListQuery, { company }: Session) => {
    const report = statementReport(company, side, detail, accountsOf(company, side, query), query)
    return format === 'pdf' ? pdfOf(report) : workbookOf([report])
  }

/** A sheet for each party. */
const allStatements =
  (side: Side) =>
  (query: ListQuery, { company }: Session) => {
    // Each account is wrapped in a list of its own, so its sheet counts as a single party's
    // statement and shows a running balance.
    const groups = accountsOf(company, side, query).map((account) => [account])
    // With no matching party there is still one sheet, with an empty account list, so the workbook
    // is not left without sheets.
    const sheets = groups.length > 0 ? groups : [[]]
    return workbookOf(
      sheets.map((accounts) => statementReport(company, side, 'line', accounts, query)),
    )
  }

const debtList =
  (side: Side) =>
  (query: ListQuery, { company }: Session) => {
    const { caption, charged, paid } = sides[side]
    const accounts = accountsOf(company, side, query)
    // An account and the totals carry the same four figures, so one function fills the party rows
    // and the closing sum. The order of the cells follows `columns` below.
    const row = (name: string, of: ReturnType<typeof totalsOf>) => [
      name,
      of.beforeDebt,
      of.charged,
      of.paid,
      of.totalDebt,
    ]
    return workbookOf([
      {
        title: `${company.profile.name} ${charged}款列表`,
        name: `${charged}款列表`,
        head: [periodOf(query)],
        columns: {
          [caption]: 22,
          上期欠款: 14,
          [`本期${charged}`]: 14,
          [`本期${paid}`]: 14,
          累计欠款: 14,
        },
        rows: [
          ...accounts.map((account) => row(account.party.name, account)),
          row('合计', totalsOf(accounts)),
        ],
        foot: [],
      },
    ])
  }

/**
 * `word` shapes the link and `side` picks the data, so the two must be passed as a matching pair.
 * The Custom links give the same Excel reports as the plain ones.
 */
const routesOf = (side: Side, word: 'sale' | 'purchase') => ({
  [`GET /export/${word}StmtList`]: debtList(side),
  [`GET /exportStmt/${word}StmtList4All4Excel`]: allStatements(side),
  [`GET /exportStmt/${word}StmtList`]: statement(side, 'line', 'pdf'),
  [`GET /exportStmt/${word}StmtOrder`]: statement(side, 'order', 'pdf'),
  [`GET /exportStmt/${word}StmtList4Excel`]: statement(side, 'line', 'excel'),
  [`GET /exportStmt/${word}StmtOrder4Excel`]: statement(side, 'order', 'excel'),
  [`GET /exportStmt/${word}CustomExcel`]: statement(side, 'line', 'excel'),
  [`GET /exportStmt/${word}CustomOrderExcel`]: statement(side, 'order', 'excel'),
})

export default defineArea({
  fileRoutes: {
    ...routesOf('customer', 'sale'),
    ...routesOf('supplier', 'purchase'),
    'GET /exportTemp/toPdf': (
      { orderType, extras }: { orderType: string; extras: string },
      session,
    ) => {
      // The two lists together decide the report: 35 is a customer's by line, 64 a customer's by
      // document, 65 a supplier's by document, and other codes fall to a supplier's by line.
      const side = ['35', '64'].includes(orderType) ? 'customer' : 'supplier'
      const detail = ['64', '65'].includes(orderType) ? 'order' : 'line'
      // `extras` holds the whole statement query as JSON text, and its fields are used as if they
      // had come in the link itself.
      return statement(side, detail, 'pdf')(JSON.parse(extras), session)
    },
  },
})
