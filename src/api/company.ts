import { get, post } from './entry'
import type { ById } from './types/common'
import type { Company, PcAccess } from './types/company'

// prettier-ignore
export const company = {
  get: get<ById, Company>('/company/get', '', 'off'),
  update: post<Partial<Company> & ById>('change', '/company/update'),
  getPcTurned: get<ById, PcAccess>('/company/getPcTurned', '', 'on'),
  updatePcTurned: post<PcAccess & ById, PcAccess>('change', '/company/updatePcTurned', '', 'on'),
}
