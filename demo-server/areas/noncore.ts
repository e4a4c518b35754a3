/** Income and expense outside the company's trade. */
import type { StatusChange } from '@/api/types/document'
import type { ExpenseLine, IncomeLine, NoncoreDocument } from '@/api/types/money-document'
import { cycle, daysAgo, defineArea, DocumentKind, isId, paged, refuse } from '../core/index.ts'
import { NEWEST_FIRST, same, Status, submitForApproval, sum } from '../core/index.ts'
import type { ListQuery, Routes, Session } from '../core/index.ts'
import { accountItems, settleAccounts } from './accounts.ts'
import { employees, stores } from './staff.ts'

/**
 * Both kinds of line in one type, so that the code below can reach a field of either side through
 * the names given in `sides`.
 */
type Noncore = NoncoreDocument<IncomeLine & ExpenseLine>

// prettier-ignore
const sides = [
  {
    flowKey: 'noncoreIncome', title: '非主营收入单', prefix: 'SR', typeCode: 71, side: 'customer',
    amount: 'incomePrice', time: 'incomeTime', party: 'payer', documentId: 'incomeId',
    seeds: [[1002, '城东回收站', 860], [1001, '工商银行', 312.45], [1002, '恒源再生资源', 1280]],
  },
  {
    flowKey: 'noncoreExpend', title: '非主营支出单', prefix: 'ZC', typeCode: 72, side: 'supplier',
    amount: 'payPrice', time: 'payTime', party: 'receiver', documentId: 'expendId',
    seeds: [[4002, '市场搬运队', 450], [2002, '供电营业厅', 1326.8], [2001, '市场物业', 8500]],
  },
] as const

/**
 * Makes one document kind for each side from the same code. `amount` names the line field that
 * holds the money: `incomePrice` for income and `payPrice` for expense.
 */
const kinds = sides.map((own) => {
  const { flowKey, title, prefix, typeCode, side, amount } = own
  const kind = new DocumentKind<Noncore>(flowKey, {
    flowKey,
    title,
    prefix,
    typeCode,
    beforeSave(document, { company }) {
      const { items = [] } = document
      // Both checks come before any change, so a refused document keeps its lines and total as
      // they were.
      if (items.length === 0) refuse('请添加单项')
      if (items.some((line) => !isId(line.accountId))) refuse('请选择主分类')
      // Lines that already have an id keep it; new ones get the company's next.
      document.items = items.map((line) => ({ ...line, id: line.id || company.nextId() }))
      // The total is always computed from the lines, whatever total the client sent.
      document.totalPrice = sum(items, (line) => line[amount])
    },
    // Posts each line by itself, because each may go through a different settlement account. No
    // party is named and nothing is charged. `outsideTrade` keeps the money out of the turnover on
    // the home page, which would otherwise count it as paid by customers or to suppliers.
    postings: ({ items = [] }) =>
      items.map((line) => ({
        side,
        outsideTrade: true,
        paid: line[amount],
        settleId: line.settleAccountId,
      })),
  })
  return { ...own, kind }
})

type Kind = (typeof kinds)[number]

/**
 * Every path begins with the side's `flowKey`, so the two sets of routes do not collide when they
 * are merged.
 */
function routesOf({ kind, flowKey, time, documentId }: Kind): Routes {
  return {
    ...kind.routes({ save: `/${flowKey}/insertOrUpdate`, detail: `/${flowKey}/detail` }),
    [`POST /${flowKey}/itemList`](query: ListQuery, { company }: Session) {
      // Each row is a line and not a document. The time field has a different name on each side,
      // so it is copied to `entryTime`, by which both lists are filtered.
      const rows = kind.lines(company).map((line) => ({
        ...line,
        [documentId]: line.orderId,
        orderStatus: line.status,
        entryTime: line[time],
      }))
      return paged(rows, query, { date: 'entryTime', keyword: ['number'], orderBy: NEWEST_FIRST })
    },
    [`POST /${flowKey}/operation`]({ id, status }: StatusChange, session: Session) {
      // The order of the cases matters. Deletion is taken first, then any status other than
      // confirmed counts as a withdrawal. What remains is a confirmation, which is direct only in
      // a company without an approval flow for this kind; elsewhere the document must be
      // submitted.
      if (same(status, Status.deleted)) kind.remove(session, id)
      else if (!same(status, Status.confirmed)) kind.revoke(session, id, Number(status))
      else if (kind.hasFlow(session.company)) refuse('请先提交审批')
      else kind.confirm(session, id)
    },
  }
}

/**
 * Enters three documents dated two, seven and twelve days ago. The newest stays open and the other
 * two are confirmed.
 */
function seedKind(session: Session, { kind, seeds, amount, time, party }: Kind) {
  const { company } = session
  for (const [index, [code, who, price]] of seeds.entries()) {
    const [item] = accountItems.where(company, { code })
    const account = cycle(settleAccounts.rows(company), 0)
    const employee = cycle(employees.rows(company), index)
    const [store] = stores.rows(company)
    const createTime = daysAgo(2 + 5 * index)
    const { id } = kind.enter(session, {
      status: index === 0 ? Status.open : Status.confirmed,
      createTime,
      applicantId: employee.id,
      applicantName: employee.name,
      storeId: store?.id,
      storeName: store?.name,
      items: [
        {
          accountId: item?.id,
          accountName: item?.name,
          settleAccountId: account.id,
          settleAccountName: account.name,
          hasInvoice: index % 2,
          [party]: who,
          [amount]: price,
          [time]: createTime.slice(0, 16),
        },
      ],
    })
    // Only the open document can wait for approval, and it is submitted only where the company has
    // a flow for this kind.
    if (index === 0 && kind.hasFlow(company)) submitForApproval(session, id)
  }
}

export default defineArea({
  routes: Object.assign({}, ...kinds.map(routesOf)),

  after: ['accounts', 'staff'],
  // Accounts and staff have to exist by now, as the lines and the applicants are looked up among
  // them.
  seed(session) {
    for (const kind of kinds) seedKind(session, kind)
  },

  rights: sides.map(({ flowKey, title }) => ({
    module: 'financeModule',
    group: flowKey,
    name: title,
    actions: ['list', 'detail', 'add', 'edit', 'del', 'abolish'],
  })),
  // prettier-ignore
  menus: [
    { module: 'financeModule', name: '非主营收入', icon: 'cash-back-record-o', route: '/sub-order/pages-other/otherIncomeList', needs: 'noncoreIncome.list', order: 60 },
    { module: 'financeModule', name: '非主营支出', icon: 'after-sale', route: '/sub-order/pages-other/otherExpenseList', needs: 'noncoreExpend.list', order: 61 },
  ],
})
