import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Code } from './types/common'
import type { CompanyConfig, ModuleType, ShowStatus } from './types/companyConfig'

// prettier-ignore
export const companyConfig = {
  update: post<CompanyConfig, string>('change', '/companyConfig/insertOrUpdate'),
  getDetail: get<{ companyId: Id; moduleType?: ModuleType }, CompanyConfig>('/companyConfig/getDetail'),
  getFuncModules: get<{ companyId: Id }, Code[]>('/companyConfig/getFuncModules'),
  getShowStatus: get<{ companyId: Id }, ShowStatus>('/companyConfig/getShowStatus'),
}
