/** Every movement of money through a settlement account: listed, summed and exported. */
import dayjs from 'dayjs'
import type { Id } from '@/common/values'
import {
  defineArea,
  documentKinds,
  groupBy,
  minus,
  page,
  plus,
  select,
  sum,
} from '../core/index.ts'
import { TIME_FORMAT, type Company, type ListQuery, type Session } from '../core/index.ts'
import { workbookOf, type Cell } from '../paper/report.ts'
import { reportMenus } from '../trade/reports.ts'
import { accountItems, settleAccounts } from './accounts.ts'

/**
 * The fields that a document and one of its lines have in common, so that `allFlows` can read them
 * from either.
 */
interface Entry {
  accountId?: Id
  payer?: string
  receiver?: string
}

/** What a flow reads of a document, whatever its kind. */
interface Paper extends Entry {
  id: string
  customerName?: string
  supplierName?: string
  creatorName?: string
  remark?: string
  items?: Entry[]
}

/** The fund flow has type codes of its own for other income and other expense. */
const ORDER_TYPES: Record<number, number> = { 71: 15, 72: 12 }
/**
 * Codes of the account items used when neither the posting nor its document names one, chosen by
 * side and direction.
 */
const USUAL_ITEMS = { customer: { IN: 9002, OUT: 9004 }, supplier: { IN: 9005, OUT: 9003 } }

/**
 * Flows are not stored: they are worked out on each call from the postings of the confirmed
 * documents of every kind. A document that is not confirmed adds nothing.
 */
const allFlows = (company: Company) =>
  documentKinds.flatMap((kind) =>
    kind.confirmed(company).flatMap((document) =>
      (kind.options.postings?.(document, company) ?? []).flatMap((posting, index) => {
        const account = settleAccounts.find(company, posting.settleId)
        const paid = plus(posting.paid)
        // A posting without a known settlement account, or with nothing paid, moved no money and
        // gives no flow.
        if (!account || paid === 0) return []

        const paper: Paper = kind.view(company, document)
        const { sourceNo, sourceType, orderTime } = kind.source(document)
        // A positive payment is money in on the customer side and money out on the supplier side;
        // a negative one is the reverse. So -36 for a supplier compares false with false and
        // becomes IN, with the amount stored as 36.
        const flowType = paid > 0 === (posting.side === 'customer') ? 'IN' : 'OUT'
        // Postings outside trade belong to the document's lines by position, so the third posting
        // reads payer and account from the third line. Otherwise, or if that line is missing, the
        // document itself is read.
        const entry = (posting.outsideTrade && paper.items?.[index]) || paper
        // The posting's own account item comes first, then the one on the line or document, then
        // the usual one for the side and direction.
        const item =
          accountItems.find(company, posting.accountId ?? entry.accountId) ??
          accountItems.where(company, { code: USUAL_ITEMS[posting.side][flowType] })[0]
        const flowTime = dayjs(orderTime).format(TIME_FORMAT)
        // One document can yield several flows, so the posting's index is appended to its id: 5012
        // gives 50120 and 50121. The customer name falls back from payer to receiver, then to the
        // document's party.
        return {
          id: `${paper.id}${index}`,
          flowType,
          amount: Math.abs(paid),
          flowTime,
          createTime: flowTime,
          settleId: account.id,
          settleName: account.name,
          accountId: item?.id ?? '',
          accountName: item?.name,
          customerName: entry.payer || entry.receiver || paper.customerName || paper.supplierName,
          orderId: paper.id,
          orderNo: sourceNo,
          orderType: ORDER_TYPES[sourceType] ?? sourceType,
          creatorName: paper.creatorName,
          remark: paper.remark,
        }
      }),
    ),
  )

/**
 * The list, the totals, the categories and the export all start here, so the same query covers the
 * same flows in each. Paging is left to the list route, and the totals therefore cover the whole
 * selection, not one page.
 */
const flowsOf = (company: Company, query: object) =>
  select(allFlows(company), query, { orderBy: [{ field: 'flowTime', rule: 1 }] })

/**
 * Also works for a single flow, where one total is 0 and the balance is the signed amount; the
 * export relies on that.
 */
function statisticsOf(flows: ReturnType<typeof flowsOf>) {
  const total = (type: string) => sum(flows, (flow) => (flow.flowType === type ? flow.amount : 0))
  const [receiveTotal, payTotal] = [total('IN'), total('OUT')]
  return { receiveTotal, payTotal, balance: minus(receiveTotal, payTotal) }
}

/**
 * Direction is part of the key, so an account item with money both ways gives two rows. Flows
 * without an account item share the empty id and are grouped together.
 */
const categories = (query: ListQuery, { company }: Session) =>
  groupBy(flowsOf(company, query), (flow) => [flow.accountId, flow.flowType]).map((alike) => {
    const { flowType, accountId, accountName } = alike[0]
    // The group may span several settlement accounts; the set names each just once.
    const settleName = [...new Set(alike.map((flow) => flow.settleName))].join('、')
    return {
      flowType,
      accountId,
      accountName,
      settleName,
      totalAmount: sum(alike, (flow) => flow.amount),
    }
  })

/**
 * The caller chooses the columns and their order as JSON text in `tableColumns$`; the rest of the
 * query selects the flows. Without that field there are no columns.
 */
function workbook({ tableColumns$, ...query }: ListQuery, { company }: Session) {
  const columns: { label: string; prop: string }[] = JSON.parse(String(tableColumns$ ?? '[]'))
  let rowTotal = 0
  const rows = flowsOf(company, query).map((flow, index) => {
    const { receiveTotal, payTotal, balance } = statisticsOf([flow])
    // Runs down the rows in the order `flowsOf` gives: 500 in and then 200 out show 500 and 300.
    rowTotal = plus(rowTotal, balance)
    // Holds whatever a column may ask for by its `prop`: the flow's own fields plus those worked
    // out for this row.
    const cells: Record<string, Cell> = {
      ...flow,
      serialNumber: String(index + 1),
      amountIn: receiveTotal || '',
      amountOut: payTotal || '',
      rowTotal,
    }
    return columns.map(({ prop }) => cells[prop])
  })
  // The labels become object keys here, so they must differ: two equal ones would merge into one
  // column while the rows still hold a cell for both.
  return workbookOf([
    {
      title: `${company.profile.name} 资金流水`,
      name: '资金流水',
      head: [`${query.startTime?.slice(0, 10)} 至 ${query.endTime?.slice(0, 10)}`],
      columns: Object.fromEntries(columns.map(({ label }) => [label, 18])),
      rows,
      foot: [],
    },
  ])
}

export default defineArea({
  routes: {
    'POST /settleAccount/flowList': (query: ListQuery, { company }) =>
      page(flowsOf(company, query), query),
    'POST /settleAccount/statistics': (query: ListQuery, { company }) =>
      statisticsOf(flowsOf(company, query)),
    'POST /settleAccount/businessAccountFlowList': categories,
  },
  fileRoutes: { 'GET /export2/settleAccountFlow': workbook },
  menus: reportMenus(50, [
    ['资金流水', 'balance-list-o', '/sub-reportModule/pages/statementFlowList'],
    ['收入支出总报表', 'balance-o', '/sub-reportModule/pages/manageFlowList'],
  ]),
})
