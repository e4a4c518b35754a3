import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, variants, withRemote } from './entry'
import type { Color } from './types/catalogue'
import type { ById } from './types/common'

// prettier-ignore
export const color = withRemote({
  add: post<Partial<Color>, Id>('/productColor/add', '', 'off'),
  update: post<Partial<Color>>('/productColor/update', '', 'off'),
  del: post<ById>('/productColor/del', '', 'off'),
  detail: get<ById, Color>('/productColor/detail', '', 'off'),
  list: post<ListQuery, PageResult<Color>>('/productColor/list', '', 'off'),
  add1: variants<Partial<Color>, Id>('', { url: 'post /productColor/add', url_zd: '' }),
  update1: variants<Partial<Color>>('', { url: 'post /productColor/update', url_zd: '' }),
  del1: variants<ById>('', { url: 'post /productColor/del', url_zd: '' }),
  get1: variants<ById, Color>('', { url: 'get /productColor/detail', url_zd: '' }),
  list1: variants<ListQuery, PageResult<Color>>('', { url: 'post /productColor/list', url_zd: '' }),
})
