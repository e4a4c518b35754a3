import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { post } from './entry'
import type { Code, Named } from './types/common'

export interface Procedure extends Named {
  /** The kind: "STAIN" is dyeing, "FLEECE" processing, "MATERIAL_OPENING" cutting. */
  number?: string
  jobId?: Id
  pricingType?: Code
  pricingType$?: string
}

/** The company's catalogue of procedures. */
export const procedure = {
  getProcedureDropdownList: post<ListQuery, Procedure[]>('read', '/jgc/procedure/simpleList'),
  getProcedureList: post<ListQuery, PageResult<Procedure>>('read', '/procedure/list'),
}
