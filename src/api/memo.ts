import type { ListQuery, PageResult } from '@/common/request'
import { variants, withRemote } from './entry'
import type { ById } from './types/common'
import type { MemoItem } from './types/workbench'

// These five paths are not confirmed against the real service.
// prettier-ignore
export const memo = withRemote({
  list: variants<ListQuery, PageResult<MemoItem>>('read', '', { url: 'post /memo/list' }),
  get: variants<ById, MemoItem>('read', '', { url: 'get /memo/get' }),
  add: variants<MemoItem, MemoItem>('add', '', { url: 'post /memo/add' }),
  edit: variants<MemoItem>('change', '', { url: 'post /memo/edit' }),
  del: variants<ById>('change', '', { url: 'post /memo/del' }),
})
