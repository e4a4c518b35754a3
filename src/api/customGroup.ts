import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post, variants, withRemote } from './entry'
import type { ById } from './types/common'
import type { CustomGroup } from './types/partner'

// prettier-ignore
export const customGroup = withRemote({
  list1: variants<ListQuery, PageResult<CustomGroup>>('', { url: 'post /customGroup/list', url_f: 'post /customGroup/fullList' }),
  add: post<Partial<CustomGroup>, Id>('/customGroup/add', '', 'off'),
  update: post<Partial<CustomGroup>>('/customGroup/update', '', 'off'),
  del: post<ById>('/customGroup/del', '', 'off'),
  list: post<ListQuery, PageResult<CustomGroup>>('/customGroup/list', '', 'off'),
  detail: get<ById, CustomGroup>('/customGroup/detail', '', 'off'),
})
