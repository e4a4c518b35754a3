import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, variants, withRemote } from './entry'
import type { ById } from './types/common'
import type { CustomGroup } from './types/partner'

// prettier-ignore
export const customGroup = withRemote({
  list1: variants<ListQuery, PageResult<CustomGroup>>('read', '', { url: 'post /customGroup/list', url_f: 'post /customGroup/fullList' }),
  add: post<Partial<CustomGroup>, Id>('add', '/customGroup/add', '', 'off'),
  update: post<Partial<CustomGroup>>('change', '/customGroup/update', '', 'off'),
  del: post<ById>('change', '/customGroup/del', '', 'off'),
  list: post<ListQuery, PageResult<CustomGroup>>('read', '/customGroup/list', '', 'off'),
  detail: get<ById, CustomGroup>('/customGroup/detail', '', 'off'),
})
