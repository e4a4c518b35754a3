import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { Spec } from './types/catalogue'
import type { ById } from './types/common'

// Specs lie under /grocery/ in every edition.
// prettier-ignore
export const spec = {
  add: post<Partial<Spec>, Id>('add', '/grocery/productSpec/add', '', 'off'),
  update: post<Partial<Spec>>('change', '/grocery/productSpec/update', '', 'off'),
  del: post<ById>('change', '/grocery/productSpec/del', '', 'off'),
  detail: get<ById, Spec>('/grocery/productSpec/detail', '', 'off'),
  list: post<ListQuery, PageResult<Spec>>('read', '/grocery/productSpec/list', '', 'off'),
}
