import { get, post } from './entry'
import type { ById } from './types/common'
import type { Company, PcAccess } from './types/company'

// prettier-ignore
export const company = {
  get: get<ById, Company>('/company/get', '', 'off'),
  update: post<Partial<Company> & ById>('/company/update'),
  getPcTurned: get<ById, PcAccess>('/company/getPcTurned', '', 'on'),
  updatePcTurned: post<PcAccess & ById, PcAccess>('/company/updatePcTurned', '', 'on'),
}
