import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { Named } from './types/common'
import type { LossDeductionLine, PayrollLine, PayrollSummary } from './types/report'

// prettier-ignore
export const settlement = {
  payrollList: post<ListQuery, PageResult<PayrollLine>>('read', '/xbc/procedureEmployee/payrollList'),
  payrollAggr: post<ListQuery, PageResult<PayrollSummary>>('read', '/xbc/procedureEmployee/payrollAggr'),
  storeList: post<ListQuery, Named[]>('read', '/store/dropdownList'),
  prollDetailList: post<ListQuery, PageResult<LossDeductionLine>>('read', '/xbc/finishRecord/prollDetailList'),
  prollDetailAggr: post<ListQuery, Pick<PayrollSummary, 'lossTotal'>>('read', '/xbc/finishRecord/prollDetailAggr'),
}
