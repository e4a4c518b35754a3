import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { Named } from './types/common'

/** The workshops of a processing factory. */
export const yhcworkshop = {
  simpleList: post<ListQuery, Named[]>('read', '/yhc/workshop/simpleList'),
  list: post<ListQuery, PageResult<Named>>('read', '/yhc/workshop/list'),
}
