/** What the three pages of piece-work wages share. */
import type { FinishedWork, PayrollLine, PayrollSummary } from '@/api/types/report'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { joinWith } from '@/common/texts'
import { isOn, type Numeric } from '@/common/values'
import { menuIfAny, useEmployeeChoices, type Fact } from '@/lists'
import { navigateTo } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { fact, money } from '../shared/figures'
import { NO_PERIOD } from '../shared/filters'

export type DeductionItem = PayrollSummary & Pick<ListQuery, 'startTime' | 'endTime'>

export const employeeSorts = { '员工名称 ↑': 'employeeName#1', '员工名称 ↓': 'employeeName#2' }

/** A workshop user sees only their own wage; everyone else chooses among the employees. */
export function useWageScope() {
  const isWorkshop = !isOn(storage.get<Numeric>('roleShow'))
  const employees = useEmployeeChoices(undefined, () => !isWorkshop)
  const employeeId = isWorkshop ? session.companyObj.employeeId : undefined
  return {
    isWorkshop,
    fields: { customerId: '', orderBy: [], ...NO_PERIOD, employeeId } satisfies ListQuery,
    employeeMenu: () => menuIfAny('员工', 'employeeId', employees.value),
  }
}

/** The way to an employee's deductions in the list's period; none while nothing was deducted. */
export function deductionsOpener(summary: PayrollSummary, filters: () => ListQuery) {
  if (!isOn(summary.lossTotal)) return undefined
  return () => {
    const { startTime, endTime } = filters()
    const item = { ...summary, startTime: startTime || undefined, endTime: endTime || undefined }
    return navigateTo('/sub-finance/deductionDetails', { item })
  }
}

export const procedureOf = (work: FinishedWork, separator = ' ') =>
  joinWith(separator, work.procedureCode, work.procedureName)

/** A wage is still to be decided while the line's unit wage is not fixed. */
export const wageOf = (
  label: string,
  line: PayrollLine,
  field: 'cost' | 'totalCost',
  sign: string,
): Fact => (isOn(line.confirmCost) ? money(label, line[field], sign) : fact(label, `${sign}待定`))
