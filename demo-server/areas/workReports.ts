/** Production tasks, the work reported on them, and the wages that it earns. */
import type { WorkFigures } from '@/api/staffHome'
import type { ReportBody, WagePage } from '@/api/types/work-report'
import type { Id, Numeric } from '@/common/values'
import { Collection, defineArea, groupBy, NEWEST_FIRST, page, plus } from '../core/index.ts'
import { refuse, same, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { seededTasks } from '../seeds/productionTasks.ts'
import { procedures, workshopMenu } from '../trade/production.ts'
import { jobs } from './jobs.ts'
import { products } from './products.ts'
import { employees } from './staff.ts'

export interface Task {
  productionOrderNumber: string
  orderNumber: string
  productName?: string
  unitName: string
  procedureId: Id
  empIds: Id[]
  taskQuantity: number
  startTime: string
  endTime: string
  state: number
  unitPrice?: number
  timeUnitPrice?: number
}

export interface Report extends Pick<ReportBody, 'employeeId' | 'remark' | 'reportTime'> {
  productionTaskId: Id
  quantity: Numeric
  workHours?: Numeric
  images?: ReportBody['images']
  approvalStatus?: number
  /** Derived from the task's rates. */
  salary?: number
}

const TASK_STATES = ['生产中', '已暂停', '已完工']
const [RUNNING, PAUSED, FINISHED] = [0, 1, 2]

const isApproved = (report: Report) => report.approvalStatus === 1
const quantityOf = (reports: Report[]) => sum(reports, (report) => report.quantity)
const hoursOf = (reports: Report[]) => sum(reports, (report) => report.workHours)
const wagesOf = (reports: Report[]) => sum(reports, (report) => report.salary)

/** What a task and its reports both show. */
function workOf(task: Stored<Task>, company: Company) {
  const { productionOrderNumber, productName, taskQuantity, unitName, procedureId } = task
  const procedure = procedures.find(company, procedureId)
  const assigned = task.empIds.flatMap((id) => employees.find(company, id) ?? [])
  return {
    productionOrderNumber,
    productName,
    taskQuantity,
    unitName,
    unitPrice: task.unitPrice,
    timeUnitPrice: task.timeUnitPrice,
    procedureId,
    procedureName: procedure?.name,
    jobId: procedure?.jobId,
    jobName: jobs.find(company, procedure?.jobId)?.name,
    employeeList: assigned.map(({ id, name }) => ({ id, name })),
  }
}

export const productionTasks: Collection<Task> = new Collection<Task>('productionTasks', {
  keyword: ['productionOrderNumber', 'productName', 'employeeNames'],
  date: 'startTime',
  orderBy: NEWEST_FIRST,
  filters: { employeeId: ({ empIds }, id) => empIds.includes(id) },
  view(task, company) {
    const work = workOf(task, company)
    const reports = workReports.where(company, { productionTaskId: task.id })
    return {
      ...work,
      employeeNames: work.employeeList.map(({ name }) => name),
      state$: TASK_STATES[task.state],
      isTimeRelated: task.timeUnitPrice ? 1 : 0,
      completeQuantity: quantityOf(reports),
      approvalQuantity: quantityOf(reports.filter(isApproved)),
      workHours: hoursOf(reports),
    }
  },
})

export const workReports: Collection<Report> = new Collection<Report>('workReports', {
  defaults: { approvalStatus: 0 },
  keyword: ['productionOrderNumber', 'productName', 'employeeName'],
  date: 'reportTime',
  orderBy: [{ field: 'reportTime', rule: 2 }],
  filters: {
    year: ({ reportTime }, year) => same(reportTime.slice(0, 4), year),
    month: ({ reportTime }, month) => same(reportTime.slice(5, 7), month),
  },
  view(report, company) {
    const task = productionTasks.get(company, report.productionTaskId)
    const isLate = report.reportTime.slice(0, 10) > task.endTime
    return {
      ...workOf(task, company),
      employeeName: employees.find(company, report.employeeId)?.name,
      approvalStatus$: isApproved(report) ? '已审批' : '待审批',
      state: Number(isLate),
      state$: isLate ? '已逾期' : '未逾期',
      salary: plus(
        times(report.quantity, task.unitPrice),
        times(report.workHours, task.timeUnitPrice),
      ),
    }
  },
})

function addReports(bodies: ReportBody[], session: Session) {
  const task = productionTasks.get(session.company, bodies[0]?.id)
  if (task.state !== RUNNING) refuse(`任务${TASK_STATES[task.state]}，不能报工`)
  for (const { id, ...body } of bodies) workReports.add(session, { ...body, productionTaskId: id })
  if (bodies[0]?.directFinish) task.state = FINISHED
}

function pendingReport(company: Company, id: Id) {
  const report = workReports.get(company, id)
  return isApproved(report) ? refuse('报工已审批，不能修改') : report
}

const setState =
  (state: number) =>
  ({ id }: { id: Id }, { company }: Session) => {
    productionTasks.get(company, id).state = state
  }

const setApproval =
  (approvalStatus: number) =>
  ({ ids }: { ids: Id[] }, { company }: Session) => {
    const reports = ids.map((id) => workReports.get(company, id))
    for (const report of reports) report.approvalStatus = approvalStatus
  }

function figuresOf(reports: Report[]): WorkFigures {
  const approved = reports.filter(isApproved)
  return {
    quantity: quantityOf(reports),
    totalApprovalCount: quantityOf(approved),
    salary: wagesOf(reports),
    totalApprovalSalary: wagesOf(approved),
  }
}

/** Per employee; with `dateGroupType` 1 also per month, with 2 per day. */
function wageStatistics(query: ListQuery, { company }: Session): WagePage {
  const reports = workReports.select(company, query)
  const length = [0, 7, 10][Number(query.dateGroupType ?? 0)]
  const dateOf = ({ reportTime }: Report) => reportTime.slice(0, length)
  const rows = groupBy(reports, (report) => [report.employeeId, dateOf(report)]).map((alike) => ({
    employeeId: alike[0].employeeId,
    employeeName: employees.find(company, alike[0].employeeId)?.name,
    reportDate: dateOf(alike[0]) || undefined,
    auditWorkQuantity: quantityOf(alike),
    workHours: hoursOf(alike),
    salary: wagesOf(alike),
  }))
  return {
    ...page(rows, query),
    totalAuditWorkQuantity: quantityOf(reports),
    totalWorkHours: hoursOf(reports),
    totalSalary: wagesOf(reports),
  }
}

export default defineArea({
  routes: {
    ...productionTasks.routes({ list: '/xbc/xbsmProductionTask/list' }),
    'GET /xbc/xbsmProductionTask/detail': ({ id }: { id: Id }, { company }) => ({
      ...productionTasks.view(company, productionTasks.get(company, id)),
      reportList: workReports.select(company, { productionTaskId: id }),
    }),
    'POST /xbc/xbsmProductionTask/dispatch': (body: { ids: Id[]; empIds: Id[] }, { company }) => {
      for (const id of body.ids) productionTasks.get(company, id).empIds = body.empIds
    },
    'POST /xbc/xbsmProductionTask/report': (body: ReportBody, session) =>
      addReports([body], session),
    'POST /xbc/xbsmProductionTask/reportBatch': ({ dtoList }: { dtoList: ReportBody[] }, session) =>
      addReports(dtoList, session),
    'GET /xbc/xbsmProductionTask/pause': setState(PAUSED),
    'GET /xbc/xbsmProductionTask/finish': setState(FINISHED),
    'GET /xbc/xbsmProductionTask/continue': setState(RUNNING),
    'POST /xbc/xbsmProductionTask/appStatistics': (query: ListQuery, { company }) =>
      figuresOf(workReports.select(company, query)),

    'POST /xbc/xbsmWorkReport/list': (query: ListQuery, { company }) => {
      const reports = workReports.select(company, query)
      return { ...page(reports, query), statisticalMap: figuresOf(reports) }
    },
    'POST /xbc/xbsmWorkReport/approve': setApproval(1),
    'POST /xbc/xbsmWorkReport/cancelApprove': setApproval(0),
    'POST /xbc/xbsmWorkReport/update': (body: ReportBody, session) => {
      const { productionTaskId } = pendingReport(session.company, body.id)
      workReports.update(session, body)
      if (body.directFinish) setState(FINISHED)({ id: productionTaskId }, session)
    },
    'GET /xbc/xbsmWorkReport/del': ({ id }: { id: Id }, session) =>
      workReports.remove(session, pendingReport(session.company, id).id),
    'POST /xbc/xbsmWorkReport/statistics': wageStatistics,
  },

  after: ['production'],
  seed(session) {
    const { company } = session
    const seeds = seededTasks({
      procedures: procedures.rows(company),
      products: products.rows(company),
      staff: employees.rows(company),
      unitName: company.edition === 'xb' ? '个' : '米',
    })
    for (const { reports, ...task } of seeds) {
      const { id } = productionTasks.add(session, task)
      for (const report of reports) workReports.add(session, { ...report, productionTaskId: id })
    }
  },

  rights: [
    {
      module: 'taskWorkModule',
      group: 'productionTaskOrder',
      name: '生产任务',
      // prettier-ignore
      actions: ['list', 'dispatch', 'report', 'batchReport', 'pause', 'continue', 'finish', 'approve', 'cancelApprove'],
      editions: ['textile', 'xb'],
      workshop: ['list', 'report'],
    },
  ],
  menus: [
    { name: '生产任务', icon: 'todo-list-o', route: '/sub-factory/newXb/productionTaskList' },
    { name: '报工管理', icon: 'records-o', route: '/sub-factory/newXb/workReportList' },
    { name: '统计加工报表', icon: 'bar-chart-o', route: '/sub-factory/newXb/statisticsList' },
  ].map((entry) => workshopMenu({ ...entry, needs: 'productionTaskOrder.list' })),
})
