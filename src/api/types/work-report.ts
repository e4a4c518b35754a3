import type { PageResult } from '@/common/request'
import type { Id, Numeric } from '@/common/values'
import type { Code, Named } from './common'

/** What a task and its reports both say of the work. */
export interface Work {
  productionOrderNumber?: string
  /** The style number. */
  productName?: string
  jobId?: Id
  jobName?: string
  procedureId?: Id
  procedureName?: string
  /** The workers assigned to the task. */
  employeeList?: Named[]
  taskQuantity?: Numeric
  unitName?: string
  workHours?: Numeric
  /** The piece rate; 0 or absent until it is fixed. */
  unitPrice?: Numeric
  timeUnitPrice?: Numeric
}

/** One procedure of one production order, to be produced in a quantity. */
export interface ProductionTask extends Work {
  id: Id
  /** 0 in production, 1 paused, 2 finished. */
  state?: Code
  state$?: string
  orderNumber?: string
  empIds?: Id[]
  completeQuantity?: Numeric
  approvalQuantity?: Numeric
  startTime?: string
  endTime?: string
  /** 1 when the task is also paid by the hour. */
  isTimeRelated?: Code
  /** Only in the detail. */
  reportList?: WorkReport[]
}

interface ReportImage {
  url: string
  id?: Id
}

export interface WorkReport extends Work {
  id: Id
  productionTaskId?: Id
  employeeId?: Id
  employeeName?: string
  quantity?: Numeric
  reportTime?: string
  remark?: string
  images?: ReportImage[]
  /** 0 pending, 1 approved and read-only. */
  approvalStatus?: Code
  approvalStatus$?: string
  /** 0 in time, 1 overdue. */
  state?: Code
  state$?: string
  salary?: Numeric
}

export interface ReportBody {
  /** The task's id in a new report, the report's own in a correction. */
  id: Id
  companyId: Id
  employeeId?: Id
  employeeName?: string
  quantity: Numeric
  workHours: Numeric
  remark?: string
  /** The report also finishes the task. */
  directFinish: boolean
  reportTime: string
  images: ReportImage[]
}

export interface WorkReportPage extends PageResult<WorkReport> {
  statisticalMap?: {
    quantity?: Numeric
    salary?: Numeric
    totalApprovalCount?: Numeric
    totalApprovalSalary?: Numeric
  }
}

export interface WageStatisticsRow {
  employeeId?: Id
  employeeName?: string
  /** The month or the day, when the rows are grouped by one. */
  reportDate?: string
  auditWorkQuantity?: Numeric
  workHours?: Numeric
  salary?: Numeric
}

export interface WagePage extends PageResult<WageStatisticsRow> {
  totalAuditWorkQuantity?: Numeric
  totalWorkHours?: Numeric
  totalSalary?: Numeric
}
