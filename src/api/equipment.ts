import type { PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'

/** A cloud printer. Type 9 is sent a document's id; type 15 prints a picture from the phone. */
export interface Equipment {
  id: Id
  name: string
  type: number | string
}

// prettier-ignore
export const equipment = {
  list: post<{ companyId: Id; types: number[]; pageSize: number }, PageResult<Equipment>>('read', '/equipment/list'),
  get: get<ById, Equipment>('/equipment/get', '', 'off'),
  add: post<Omit<Equipment, 'id'>>('add', '/equipment/add'),
  update: post<Equipment>('change', '/equipment/update'),
  delete: post<ById>('change', '/equipment/del'),
}
