/** Production tasks, the work reported on them, and the wages that it earns. */
import type { WorkFigures } from '@/api/staffHome'
import type { ReportBody, WagePage } from '@/api/types/work-report'
import type { Id } from '@/common/values'
import { defineArea, groupBy, now, page, refuse } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { seedTasks } from '../seeds/productionTasks.ts'
import { workshopMenu } from '../trade/production.ts'
import { dispatch, FINISHED, PAUSED, RUNNING, TASK_STATES } from '../trade/workshop.ts'
import { hoursOf, isApproved, quantityOf, wagesOf } from '../trade/workshop.ts'
import { productionTasks, workReports, type Report } from '../trade/workshop.ts'
import { employees } from './staff.ts'

/**
 * The first entry speaks for the whole batch: its task is the one whose state is checked, and its
 * directFinish decides whether that task ends. Callers should therefore pass reports on a single
 * task.
 */
function addReports(bodies: ReportBody[], session: Session) {
  const task = productionTasks.get(session.company, bodies[0]?.id)
  if (task.state !== RUNNING) refuse(`任务${TASK_STATES[task.state]}，不能报工`)
  // In a new report the id of the body is that of the task. It is taken out so that it does not
  // become the id of the report.
  for (const { id, ...body } of bodies) workReports.add(session, { ...body, productionTaskId: id })
  // Finishing comes last, once all the reports have been added.
  if (bodies[0]?.directFinish) task.state = FINISHED
}

/**
 * Guards both the change and the removal of a report. An approved one has to have its approval
 * cancelled first.
 */
function pendingReport(company: Company, id: Id) {
  const report = workReports.get(company, id)
  return isApproved(report) ? refuse('报工已审批，不能修改') : report
}

/**
 * Builds a route handler for a fixed state. It sets that state whatever the present one is, so a
 * finished task can be continued. The update route also calls it directly, with the id of a
 * report's task.
 */
const setState =
  (state: number) =>
  ({ id }: { id: Id }, { company }: Session) => {
    productionTasks.get(company, id).state = state
  }

const setApproval =
  (approvalStatus: number) =>
  ({ ids }: { ids: Id[] }, { company }: Session) => {
    // All reports are looked up before the first is changed, so a lookup that fails leaves the
    // whole batch as it was.
    const reports = ids.map((id) => workReports.get(company, id))
    // One time for the whole batch. Cancelling sets it to undefined, which clears the earlier time
    // of approval.
    const approveTime = approvalStatus ? now() : undefined
    for (const report of reports) Object.assign(report, { approvalStatus, approveTime })
  }

/**
 * The plain figures cover all the given reports, the approved ones included; the approval figures
 * are a part of them and not an addition.
 */
function figuresOf(reports: Report[]): WorkFigures {
  const approved = reports.filter(isApproved)
  return {
    quantity: quantityOf(reports),
    totalApprovalCount: quantityOf(approved),
    salary: wagesOf(reports),
    totalApprovalSalary: wagesOf(approved),
  }
}

/**
 * All reported work per employee, approved or not; with `dateGroupType` 1 also per month, with 2 per
 * day. What is paid in the end is the payroll's.
 */
function wageStatistics(query: ListQuery, { company }: Session): WagePage {
  const reports = workReports.select(company, query)
  // The number of characters of reportTime that make up the group: none, the year and month, or
  // the full date. A type outside 0 to 2 gives undefined, and slice then keeps the whole time.
  const length = [0, 7, 10][Number(query.dateGroupType ?? 0)]
  const dateOf = ({ reportTime }: Report) => reportTime.slice(0, length)
  // Without a date group dateOf gives '' for every report, so each employee has a single row, and
  // its reportDate is left undefined.
  const rows = groupBy(reports, (report) => [report.employeeId, dateOf(report)]).map((alike) => ({
    employeeId: alike[0].employeeId,
    employeeName: employees.find(company, alike[0].employeeId)?.name,
    reportDate: dateOf(alike[0]) || undefined,
    auditWorkQuantity: quantityOf(alike),
    workHours: hoursOf(alike),
    salary: wagesOf(alike),
  }))
  // The totals are taken from all selected reports and not from the rows of the page, so they stay
  // the same while paging.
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
    'POST /xbc/xbsmProductionTask/dispatch': (body: { ids: Id[]; empIds: Id[] }, session) => {
      // Every task in the list is handed to the same employees.
      for (const id of body.ids)
        dispatch(session, productionTasks.get(session.company, id), body.empIds)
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
      // One selection feeds both the page and the figures, so the figures cover the whole list and
      // not just the page shown.
      const reports = workReports.select(company, query)
      return { ...page(reports, query), statisticalMap: figuresOf(reports) }
    },
    'POST /xbc/xbsmWorkReport/approve': setApproval(1),
    'POST /xbc/xbsmWorkReport/cancelApprove': setApproval(0),
    'POST /xbc/xbsmWorkReport/update': (body: ReportBody, session) => {
      // Looked up before the update, both to stop at an approved report and to learn its task. The
      // id in this body is that of the report, so the task to finish has to come from the stored
      // report.
      const { productionTaskId } = pendingReport(session.company, body.id)
      workReports.update(session, body)
      if (body.directFinish) setState(FINISHED)({ id: productionTaskId }, session)
    },
    'GET /xbc/xbsmWorkReport/del': ({ id }: { id: Id }, session) =>
      workReports.remove(session, pendingReport(session.company, id).id),
    'POST /xbc/xbsmWorkReport/statistics': wageStatistics,
  },

  after: ['production'],
  seed: seedTasks,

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
    { name: '统计加工报表', icon: 'points', route: '/sub-factory/newXb/statisticsList' },
  ].map((entry) => workshopMenu({ ...entry, needs: 'productionTaskOrder.list' })),
})
