/** Piece-work wages: what the approved finish records earn, less the deductions for losses. */
import type { PayrollLine } from '@/api/types/report'
import type { FinishRecord } from '@/api/types/shop-floor'
import { Collection, cycle, daysAgo, defineArea, groupBy, minus, paged } from '../core/index.ts'
import { select, sum, times, type Company, type ListQuery } from '../core/index.ts'
import { workshopMenu } from '../trade/production.ts'
import { allSkus } from './products.ts'
import { employees, stores } from './staff.ts'
import { warehouses } from './warehouses.ts'

export const finishRecords = new Collection<FinishRecord & PayrollLine>('finishRecords')

const APPROVED = 3

const SEARCH = {
  date: 'approveTime',
  keyword: ['orderProcedureNumber', 'orderNumber', 'procedureName', 'productName'],
  orderBy: [{ field: 'approveTime', rule: 2 }],
}

const payrollLines = (company: Company) =>
  finishRecords.where(company, { state: APPROVED }).flatMap((record) => {
    const stored = employees.find(company, record.employeeId)
    if (!stored) return []
    const employee = employees.view(company, stored)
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
      totalCost: record.confirmCost ? times(record.approveCount, record.cost) : 0,
    }
  })

function summaries(company: Company, query: ListQuery) {
  const lines = select(payrollLines(company), query, SEARCH)
  return groupBy(lines, (line) => line.employeeId).map((own) => {
    const { employeeId, employeeName, jobNo, roleNames } = own[0]
    const costTotal = sum(own, (line) => line.totalCost)
    const lossTotal = sum(own, (line) => line.lossPrice)
    const settleTotal = minus(costTotal, lossTotal)
    return { employeeId, employeeName, jobNo, roleNames, costTotal, lossTotal, settleTotal }
  })
}

const losses = (company: Company) =>
  payrollLines(company).filter((line) => Number(line.lossCount) > 0)

const procedures = [
  { procedureCode: 'GX001', procedureName: '开料', cost: 1.2 },
  { procedureCode: 'GX002', procedureName: '车缝', cost: 4.5 },
  { procedureCode: 'GX004', procedureName: '包装', cost: 0.8 },
]

export default defineArea({
  routes: {
    'POST /xbc/procedureEmployee/payrollList': (query: ListQuery, { company }) =>
      paged(payrollLines(company), query, SEARCH),
    'POST /xbc/procedureEmployee/payrollAggr'(query: ListQuery, { company }) {
      const { pageNo, pageSize, orderBy } = query
      return paged(summaries(company, query), { pageNo, pageSize, orderBy })
    },
    'POST /xbc/finishRecord/prollDetailList': (query: ListQuery, { company }) =>
      paged(losses(company), query, SEARCH),
    'POST /xbc/finishRecord/prollDetailAggr': (query: ListQuery, { company }) => ({
      lossTotal: sum(select(losses(company), query, SEARCH), (line) => line.lossPrice),
    }),
  },

  after: ['staff', 'products'],
  seed(session) {
    const { company } = session
    for (const [index, age] of [34, 21, 15, 9, 6, 4, 2, 1].entries()) {
      const { product, sku } = cycle(allSkus(company), index)
      const orderNumber = `SC${daysAgo(age + 3)
        .slice(0, 10)
        .replaceAll('-', '')}001`
      const lossCount = cycle([2, 0, 0], index)
      finishRecords.add(session, {
        ...cycle(procedures, index),
        employeeId: employees.rows(company).at(cycle([-1, -3], index))?.id,
        orderNumber,
        orderProcedureNumber: `${orderNumber}-${(index % 3) + 1}`,
        productName: product.name,
        specName: sku.specName,
        colorName: sku.colorName,
        unitName: '件',
        finishCount: 120 + 35 * index,
        approveCount: 120 + 35 * index,
        reworkCount: index % 2,
        lossCount,
        lossPrice: 18 * lossCount,
        lossRemark: lossCount ? '裁片尺寸偏差' : '',
        confirmCost: age > 1,
        state: APPROVED,
        createTime: daysAgo(age),
        approveTime: daysAgo(age, '17:30:00'),
      })
    }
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
