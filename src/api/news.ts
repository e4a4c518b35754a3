/*
 * Typed calls for a user's messages: a paged read, their counts, marking them as read, and a send.
 * Marking goes either by explicit ids or by user, and both use the effect 'note', while the send
 * uses 'add'. The message kinds come from a dictionary and are the one GET here.
 */
import type { PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import type { DictEntry } from './dict'
import { get, post } from './entry'
import type { Code } from './types/common'

export interface UserMessage {
  id: Id
  msgTitle: string
  /** May hold "<br>" marks. */
  msgContent?: string
  readTime?: string
  isRead?: boolean
  msgType?: Code
  sourceKey?: string
  sourceId?: Id
  sourceNo?: string
}

export interface MessageSummary {
  unreadCount: number
  totalCount: number
}

/**
 * All filters are optional, so an empty object type-checks as a query.
 */
export interface MessageQuery {
  userId?: Id
  /** The home page sends a boolean, the message list its text. */
  isRead?: boolean | 'true' | 'false'
  msgType?: Code
  companyId?: Id
  pageNo?: number
  pageSize?: number
}

export const news = {
  getList: post<MessageQuery, PageResult<UserMessage>>('read', '/userMsg/getList', '', 'off'),
  batchRead: post<{ ids: Id[] }>('note', '/userMsg/batchRead', '', 'off'),
  allRead: post<{ userId?: Id }>('note', '/userMsg/allRead', '', 'off'),
  msgAggr: post<{ userId?: Id }, MessageSummary>('read', '/userMsg/msgAggr', '', 'off'),
  send: post<object>('add', '/sse/send', '', 'off'),
  getUserMsgList: get<void, DictEntry[]>('/dict/userMsgType', '', 'off'),
}
