import type { ListQuery, PageResult } from '@/common/request'
import { variants, withRemote } from './entry'
import type { Role } from './types/company'

// prettier-ignore
export const position = withRemote({
  list: variants<ListQuery, PageResult<Role>>('read', '', { url: 'post /role/list', url_zd: '', url_xb: '' }),
})
