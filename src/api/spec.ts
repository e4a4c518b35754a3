import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, variants, withRemote } from './entry'
import type { Spec } from './types/catalogue'
import type { ById } from './types/common'

// Specs lie under /grocery/ in every edition.
// prettier-ignore
export const spec = withRemote({
  add: post<Partial<Spec>, Id>('/grocery/productSpec/add', '', 'off'),
  update: post<Partial<Spec>>('/grocery/productSpec/update', '', 'off'),
  del: post<ById>('/grocery/productSpec/del', '', 'off'),
  detail: get<ById, Spec>('/grocery/productSpec/detail', '', 'off'),
  list: post<ListQuery, PageResult<Spec>>('/grocery/productSpec/list', '', 'off'),
  add1: variants<Partial<Spec>, Id>('', { url: '', url_zd: 'post /grocery/productSpec/add' }),
  update1: variants<Partial<Spec>>('', { url: '', url_zd: 'post /grocery/productSpec/update' }),
  del1: variants<ById>('', { url: '', url_zd: 'post /grocery/productSpec/del' }),
  get1: variants<ById, Spec>('', { url: '', url_zd: 'get /grocery/productSpec/detail' }),
  list1: variants<ListQuery, PageResult<Spec>>('', { url: '', url_zd: 'post /grocery/productSpec/list' }),
})
