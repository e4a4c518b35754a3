import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { Named } from './types/common'
import type { LossDeductionLine, PayrollLine, PayrollSummary } from './types/report'

// prettier-ignore
export const settlement = {
  payrollList: post<ListQuery, PageResult<PayrollLine>>('/xbc/procedureEmployee/payrollList'),
  payrollAggr: post<ListQuery, PageResult<PayrollSummary>>('/xbc/procedureEmployee/payrollAggr'),
  storeList: post<ListQuery, Named[]>('/store/dropdownList'),
  prollDetailList: post<ListQuery, PageResult<LossDeductionLine>>('/xbc/finishRecord/prollDetailList'),
  prollDetailAggr: post<ListQuery, Pick<PayrollSummary, 'lossTotal'>>('/xbc/finishRecord/prollDetailAggr'),
}
