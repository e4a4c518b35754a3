import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { variants, withRemote } from './entry'
import type { ById, Code } from './types/common'
import type { TodoFollowRecord, TodoItem } from './types/workbench'

// Every edition keeps its to-dos under /grocery/.
// prettier-ignore
export const todo = withRemote({
  list: variants<ListQuery, PageResult<TodoItem>>('read', '', { url: 'post /grocery/todo/list', url_zd: '' }),
  get: variants<ById, TodoItem>('read', '', { url: 'get /grocery/todo/detail', url_zd: '' }),
  add: variants<TodoItem, TodoItem>('add', '', { url: 'post /grocery/todo/add', url_zd: '' }),
  edit: variants<TodoItem>('change', '', { url: 'post /grocery/todo/update', url_zd: '' }),
  del: variants<ById>('change', '', { url: 'get /grocery/todo/del', url_zd: '' }),
  receive: variants<ById>('change', '', { url: 'get /grocery/todo/receive', url_zd: '' }),
  updateStatus: variants<ById & { status: Code }>('change', '', { url: 'get /grocery/todo/updateStatus', url_zd: '' }),
  toNoNeed: variants<ById & { remark: string }>('change', '', { url: 'post /grocery/todo/toNoNeed', url_zd: '' }),
  list2: variants<{ todoId: Id }, PageResult<TodoFollowRecord>>('read', '', { url: 'post /grocery/todoRecord/list', url_zd: '' }),
  add2: variants<{ todoId: Id; content: string }, TodoFollowRecord>('add', '', { url: 'post /grocery/todoRecord/add', url_zd: '' }),
})
