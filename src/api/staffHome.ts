/*
 * Reads the figures for a worker's home page with three POST calls. Two accept any object and
 * leave their answer untyped, while `getAppStatistics` fixes both sides and may answer null.
 */
import type { Id, Numeric } from '@/common/values'
import { post } from './entry'

interface WorkQuery {
  /**
   * Optional, unlike the two ends of the period.
   */
  employeeId?: Id
  startTime: string
  endTime: string
}

/** What one worker has completed, and how much of that is approved. */
export interface WorkFigures {
  quantity?: Numeric
  totalApprovalCount?: Numeric
  salary?: Numeric
  totalApprovalSalary?: Numeric
}

// prettier-ignore
export const staffHome = {
  getEmployeeAggre: post<object>('read', '/xbc/procedureEmployee/xbEmployeeAggr', '顶部数据'),
  getApproveCountList: post<object>('read', '/xbc/procedureEmployee/procedureApproveCountList', '尾部数据'),
  getAppStatistics: post<WorkQuery, WorkFigures | null>('read', '/xbc/xbsmProductionTask/appStatistics', '尾部数据'),
}
