/**
 * The work on the procedures of production orders. It comes in as reports on a task or as finish
 * records from the shop floor; progress and the payroll count both.
 */
import type { PayrollLine } from '@/api/types/report'
import type { FinishRecord } from '@/api/types/shop-floor'
import type { ReportBody } from '@/api/types/work-report'
import type { Id, Numeric } from '@/common/values'
import { jobs } from '../areas/jobs.ts'
import { employees } from '../areas/staff.ts'
import { Collection, NEWEST_FIRST, plus, refuse, same, sum, times } from '../core/index.ts'
import type { Company, Session, Stored } from '../core/index.ts'
import { completeProcedure, procedures, productionOrders, type Order } from './production.ts'

/**
 * One shape for stored finish records and for reports that `reportedOn` recasts, so that progress
 * and wages can be worked out from a mixed list.
 */
type FinishedWork = FinishRecord & PayrollLine

export const finishRecords = new Collection<FinishedWork>('finishRecords')

/** The states of a finish record. */
export const [PENDING, APPROVED] = [1, 3]

/** One procedure line of a confirmed production order. */
export interface Task {
  produceOrderId: Id
  orderProcedureId: Id
  productionOrderNumber: string
  orderNumber: string
  productName?: string
  unitName: string
  procedureId: Id
  /**
   * Repeats the workers of the order's procedure line; `dispatch` changes both together.
   */
  empIds: Id[]
  taskQuantity: number
  startTime: string
  endTime: string
  /**
   * An index into `TASK_STATES`.
   */
  state: number
  /**
   * Left undefined by `openTasks` when the procedure line has no `confirmCost`.
   */
  unitPrice?: number
  /**
   * Not set when a task is opened. Until it has a value, the task's view gives 0 for
   * `isTimeRelated`.
   */
  timeUnitPrice?: number
}

/**
 * Holds only what was reported. Names, rates and lateness are read from the task whenever the
 * report is viewed, so a changed rate also changes the salary of earlier reports.
 */
export interface Report extends Pick<ReportBody, 'employeeId' | 'remark' | 'reportTime'> {
  productionTaskId: Id
  quantity: Numeric
  workHours?: Numeric
  images?: ReportBody['images']
  approvalStatus?: number
  approveTime?: string
  /** Derived from the task's rates. */
  salary?: number
}

/**
 * The order must match `RUNNING`, `PAUSED` and `FINISHED`, since a task's state picks its label by
 * position.
 */
export const TASK_STATES = ['生产中', '已暂停', '已完工']
export const [RUNNING, PAUSED, FINISHED] = [0, 1, 2]

/**
 * Reports use 1 for approved, whereas finish records use `APPROVED`, which is 3. `reportedOn`
 * translates between them.
 */
export const isApproved = (report: Report) => report.approvalStatus === 1
export const quantityOf = (reports: Report[]) => sum(reports, (report) => report.quantity)
export const hoursOf = (reports: Report[]) => sum(reports, (report) => report.workHours)
/**
 * Needs reports that have been through the view of `workReports`, because that is where `salary`
 * is filled in.
 */
export const wagesOf = (reports: Report[]) => sum(reports, (report) => report.salary)

/**
 * Piece and time wages add up: 20 pieces at 1.5 and 4 hours at 10 earn 30 + 40 = 70.
 */
const salaryOf = (report: Report, task: Task) =>
  plus(times(report.quantity, task.unitPrice), times(report.workHours, task.timeUnitPrice))

/** What a task and its reports both show. */
function workOf(task: Stored<Task>, company: Company) {
  const { productionOrderNumber, productName, taskQuantity, unitName, procedureId } = task
  const procedure = procedures.find(company, procedureId)
  // Workers who are no longer found are skipped, so `employeeList` can be shorter than `empIds`.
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

/**
 * The type is written out because the views of this collection and `workReports` use each other,
 * and inference would go round in a circle. Each view touches the other collection only when it
 * runs, after both constants exist.
 */
export const productionTasks: Collection<Task> = new Collection<Task>('productionTasks', {
  keyword: ['productionOrderNumber', 'productName', 'employeeNames'],
  date: 'startTime',
  orderBy: NEWEST_FIRST,
  filters: { employeeId: ({ empIds }, id) => empIds.includes(id) },
  view(task, company) {
    const { orderProcedureId } = task
    const work = workOf(task, company)
    const reports = workReports.where(company, { productionTaskId: task.id })
    // Finish records know the procedure line and not the task, so they are found by
    // `orderProcedureId`. With reports of 10 approved and 5 waiting, and finish records of 20
    // approved and 8 pending, `completeQuantity` is 43 and `approvalQuantity` 30.
    const onFloor = progressIn(finishRecords.where(company, { orderProcedureId }))
    return {
      ...work,
      employeeNames: work.employeeList.map(({ name }) => name),
      state$: TASK_STATES[task.state],
      isTimeRelated: task.timeUnitPrice ? 1 : 0,
      completeQuantity: plus(quantityOf(reports), onFloor.finishCount, onFloor.tempFinishCount),
      approvalQuantity: plus(quantityOf(reports.filter(isApproved)), onFloor.finishCount),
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
    // Year and month are cut out by position, so `reportTime` has to begin with a four-digit year,
    // a separator and a two-digit month.
    year: ({ reportTime }, year) => same(reportTime.slice(0, 4), year),
    month: ({ reportTime }, month) => same(reportTime.slice(5, 7), month),
  },
  view(report, company) {
    const task = productionTasks.get(company, report.productionTaskId)
    // Days are compared as text, and a report on the last day itself is still in time.
    const isLate = report.reportTime.slice(0, 10) > task.endTime
    return {
      ...workOf(task, company),
      employeeName: employees.find(company, report.employeeId)?.name,
      approvalStatus$: isApproved(report) ? '已审批' : '待审批',
      state: Number(isLate),
      state$: isLate ? '已逾期' : '未逾期',
      salary: salaryOf(report, task),
    }
  },
})

/** Opens a task for each procedure of a confirmed order, with the workers that it names. */
export const openTasks = (session: Session, order: Stored<Order>, start: string) =>
  (order.procedureItems ?? []).map((line) =>
    productionTasks.add(session, {
      produceOrderId: order.id,
      orderProcedureId: line.id ?? '',
      productionOrderNumber: order.number ?? '',
      orderNumber: order.contractNo || (order.number ?? ''),
      productName: order.productName,
      unitName: order.unitName ?? '',
      procedureId: line.procedureId ?? '',
      empIds: (line.employees ?? []).map(({ employeeId }) => employeeId),
      taskQuantity: Number(line.produceCount),
      createTime: start,
      startTime: start.slice(0, 10),
      endTime: (order.deliveryTime || start).slice(0, 10),
      state: RUNNING,
      unitPrice: line.confirmCost ? Number(line.cost) : undefined,
    }),
  )

/**
 * Finds the procedure line behind a task and refuses when the order no longer has it. The number
 * comes from the line's position, so the third line of order A7 is A7-3, and moving lines
 * renumbers them.
 */
function lineOf(company: Company, { produceOrderId, orderProcedureId }: Task) {
  const order = productionOrders.get(company, produceOrderId)
  const lines = order.procedureItems ?? []
  const index = lines.findIndex(({ id }) => same(id, orderProcedureId))
  return {
    order,
    line: lines[index] ?? refuse('工序不存在'),
    number: `${order.number}-${index + 1}`,
  }
}

/** The task's workers become those of its procedure. Whoever stays keeps their share. */
export function dispatch(session: Session, task: Task, empIds: Id[]) {
  // This is the line object inside the order, so assigning to it below changes the order itself.
  const { line } = lineOf(session.company, task)
  const shares = empIds.map(
    (employeeId) =>
      line.employees?.find((one) => same(one.employeeId, employeeId)) ?? { employeeId },
  )
  // The line is completed as a copy first, and the line and the task are assigned only after that
  // call has returned. Workers missing from `empIds` lose their share, and new ones start with
  // just their id.
  Object.assign(line, completeProcedure(session, { ...line, employees: shares }))
  task.empIds = empIds
}

/** The reports on a task, told as finish records. */
function reportedOn(company: Company, task: Stored<Task>): FinishedWork[] {
  // Looked up once for all the reports. It refuses if the procedure line is gone, even when the
  // task has no reports.
  const { order, line, number } = lineOf(company, task)
  // A waiting report also carries its full quantity as `approveCount`; its `PENDING` state is what
  // keeps `progressIn` from counting it as approved. `totalCost` uses the task's rates, so unlike
  // that of a finish record it can include hours.
  return workReports.where(company, { productionTaskId: task.id }).map((report) => ({
    id: report.id,
    employeeId: report.employeeId,
    orderNumber: order.number,
    orderProcedureNumber: number,
    procedureEmployeeId: line.employees?.find((one) => same(one.employeeId, report.employeeId))?.id,
    procedureCode: line.procedureCode,
    procedureName: line.procedureName,
    productName: order.productName,
    specName: order.specName,
    colorName: order.colorName,
    unitName: order.unitName,
    finishCount: report.quantity,
    approveCount: report.quantity,
    reworkCount: 0,
    lossCount: 0,
    lossPrice: 0,
    confirmCost: line.confirmCost,
    cost: line.cost,
    totalCost: salaryOf(report, task),
    state: isApproved(report) ? APPROVED : PENDING,
    createTime: report.reportTime,
    approveTime: report.approveTime,
  }))
}

/** All work, or that on one procedure line, each with the wage that it earns once approved. */
export const finishedWork = (company: Company, line: { orderProcedureId?: Id } = {}) => [
  ...finishRecords.where(company, line).map((record): FinishedWork => ({
    ...record,
    totalCost: record.confirmCost ? times(record.approveCount, record.cost) : 0,
  })),
  ...productionTasks.where(company, line).flatMap((task) => reportedOn(company, task)),
]

/**
 * Approved work counts by `approveCount` and pending work by `finishCount`; other states count
 * nowhere. A record with 10 finished and 8 approved, plus a pending one of 5, gives 8 and 5.
 * `approveTime` is that of the last approved entry in the given order, which need not be the
 * latest, and is undefined when nothing is approved.
 */
export function progressIn(work: FinishRecord[]) {
  const approved = work.filter(({ state }) => state === APPROVED)
  const pending = work.filter(({ state }) => state === PENDING)
  return {
    finishCount: sum(approved, (record) => record.approveCount),
    tempFinishCount: sum(pending, (record) => record.finishCount),
    reworkCount: sum(approved, (record) => record.reworkCount),
    lossCount: sum(approved, (record) => record.lossCount),
    approveTime: approved.at(-1)?.approveTime,
  }
}

/**
 * Approved quantity from both finish records and reports; pending work is left out. The task view
 * passes finish records alone to `progressIn`, because it adds the reports itself.
 */
export const finishedOn = (company: Company, orderProcedureId?: Id) =>
  progressIn(finishedWork(company, { orderProcedureId })).finishCount
