/** Piece-work wages: what approved work earns, less the deductions for losses. */
import { defineArea, groupBy, minus, paged, select, sum } from '../core/index.ts'
import type { Company, ListQuery } from '../core/index.ts'
import { workshopMenu } from '../trade/production.ts'
import { APPROVED, finishedWork } from '../trade/workshop.ts'
import { employees, stores } from './staff.ts'
import { warehouses } from './warehouses.ts'

/**
 * Lists and totals share these settings, so a total covers the same lines as the list above it.
 */
const SEARCH = {
  date: 'approveTime',
  keyword: ['orderProcedureNumber', 'orderNumber', 'procedureName', 'productName'],
  orderBy: [{ field: 'approveTime', rule: 2 }],
}

/**
 * Work that isn't approved, or whose employee is no longer found, gives an empty array, which
 * `flatMap` drops. What remains is one line for each record, with the approved count taking the
 * place of the finished one.
 */
const payrollLines = (company: Company) =>
  finishedWork(company).flatMap((record) => {
    // The stored row is kept next to its view because `indexOf` compares by identity and would not
    // find the view. The job number is the place in the employee list, not a stored value: the
    // first row gives 001, the twelfth 012.
    const stored = employees.find(company, record.employeeId)
    if (!stored || record.state !== APPROVED) return []
    const employee = employees.view(company, stored)
    // Every line gets the first store and the first warehouse, whatever the record says. A company
    // without them leaves these fields undefined.
    const [store] = stores.rows(company)
    const [warehouse] = warehouses.rows(company)
    return {
      ...record,
      employeeName: employee.name,
      jobNo: String(employees.rows(company).indexOf(stored) + 1).padStart(3, '0'),
      roleNames: employee.roleName,
      storeId: store?.id,
      storeName: store?.name,
      warehouseId: warehouse?.id,
      warehouseName: warehouse?.name,
      finishCount: record.approveCount,
    }
  })

function summaries(company: Company, query: ListQuery) {
  // Lines are filtered before they are grouped, so a date range limits what each worker's total
  // includes.
  const lines = select(payrollLines(company), query, SEARCH)
  return groupBy(lines, (line) => line.employeeId).map((own) => {
    // A group has at least one line, and all its lines belong to one employee, so the first can
    // speak for the rest.
    const { employeeId, employeeName, jobNo, roleNames } = own[0]
    const costTotal = sum(own, (line) => line.totalCost)
    const lossTotal = sum(own, (line) => line.lossPrice)
    // Costs of 120 with losses of 15 settle at 105. Nothing stops the result at zero.
    const settleTotal = minus(costTotal, lossTotal)
    return { employeeId, employeeName, jobNo, roleNames, costTotal, lossTotal, settleTotal }
  })
}

/**
 * A line without a loss count is left out as well: undefined becomes NaN, which is not above 0.
 */
const losses = (company: Company) =>
  payrollLines(company).filter((line) => Number(line.lossCount) > 0)

export default defineArea({
  routes: {
    'POST /xbc/procedureEmployee/payrollList': (query: ListQuery, { company }) =>
      paged(payrollLines(company), query, SEARCH),
    'POST /xbc/procedureEmployee/payrollAggr'(query: ListQuery, { company }) {
      // `summaries` has already applied the filters. A summary row has no `approveTime` or
      // `orderNumber` to filter by, so only paging and order go further.
      const { pageNo, pageSize, orderBy } = query
      return paged(summaries(company, query), { pageNo, pageSize, orderBy })
    },
    'POST /xbc/finishRecord/prollDetailList': (query: ListQuery, { company }) =>
      paged(losses(company), query, SEARCH),
    'POST /xbc/finishRecord/prollDetailAggr': (query: ListQuery, { company }) => ({
      lossTotal: sum(select(losses(company), query, SEARCH), (line) => line.lossPrice),
    }),
  },

  rights: [
    {
      module: 'productionModule',
      group: 'payroll',
      name: '工序结算',
      actions: ['list'],
      editions: ['xb', 'textile'],
      workshop: ['list'],
    },
  ],
  // prettier-ignore
  menus: [
    { name: '工人结算统计', icon: 'balance-pay', route: '/sub-finance/settlementStatistics', needs: 'payroll.list', order: 80 },
    { name: '工序结算明细', icon: 'description-o', route: '/sub-finance/settlementDet', needs: 'payroll.list', order: 81 },
  ].map(workshopMenu),
})
