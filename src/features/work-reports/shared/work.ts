/** What the pages of tasks and work reports say alike. */
import type { Work, WorkReport } from '@/api/types/work-report'
import { toNumber } from '@/common/decimal'
import { rightsOf } from '@/common/rights'
import { quantityText } from '@/common/texts'
import { sameValue, type Numeric } from '@/common/values'
import type { Fact, FactLine } from '@/lists'
import { navigateTo } from '@/platform/navigation'
import { $store } from '@/store'

export const may = rightsOf({ module: 'taskWorkModule', group: 'productionTaskOrder' })

/** Only some companies sort their procedures and workers into trades (工种). */
export const managesJobs = () => $store.getParentFunction('companyModule', 'craftManage')

export const UNSETTLED = '待定'

export const isSettled = (rate: Numeric) => toNumber(rate) > 0

export const hasHours = ({ workHours }: Work) => toNumber(workHours) > 0

/** "4.5/个;22/h", with "待定" for a rate that is not fixed yet. */
export function rateText({ unitPrice, timeUnitPrice, unitName }: Work, byTheHour: boolean) {
  const shown = (rate: Numeric) => (isSettled(rate) ? rate : UNSETTLED)
  const hourly = byTheHour ? `;${shown(timeUnitPrice)}/h` : ''
  return `${shown(unitPrice)}${unitName ? `/${unitName}` : ''}${hourly}`
}

/** The planned quantity beside the reported one: "12件;3.5h". */
export const quantityFacts = (work: Work, reported: Numeric): Fact[] => [
  { label: '任务：', value: work.taskQuantity },
  {
    label: '报工：',
    value: `${quantityText(reported, work.unitName)}${hasHours(work) ? `;${work.workHours}h` : ''}`,
    wrap: true,
  },
]

export const workFacts = (work: Work): FactLine[] => [
  [
    managesJobs() && { label: '工种：', value: work.jobName },
    { label: '工序：', value: work.procedureName },
  ],
  { label: '款号：', value: work.productName },
]

export const isApproved = ({ approvalStatus }: WorkReport) => sameValue(approvalStatus, 1)

export const openReport = (updateObj: WorkReport) =>
  navigateTo('/sub-factory/newXb/addReport', { isUpdate: 'true', updateObj })
