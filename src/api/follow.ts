import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { post } from './entry'
import type {
  FollowItem,
  FollowKey,
  FollowProgress,
  FollowRecord,
  FollowSummary,
} from './types/follow'

// prettier-ignore
export const xbsmProductionOrderItem = {
  progressPageList: post<ListQuery, PageResult<FollowProgress>>('read', '/xbc/xbsmProductionOrderItem/progressPageList'),
  list: post<ListQuery, PageResult<FollowProgress>>('read', '/xbc/xbsmProductionOrderItem/list'),
  followItemList: post<ListQuery, PageResult<FollowItem>>('read', '/xbc/xbsmFollowItem/list'),
}

// prettier-ignore
export const xbsmDevelopmentOrderItem = {
  progressPageList: post<ListQuery, PageResult<FollowProgress>>('read', '/xbc/xbsmDevelopmentOrderItem/progressPageList', '', 'off'),
}

// prettier-ignore
export const xbsmFollowItem = {
  // The counts of each follow item. The items themselves are `followItemList` above.
  list: post<ListQuery, PageResult<FollowSummary>>('read', '/xbc/xbsmFollowItem/statistics'),
  add: post<FollowRecord>('add', '/xbc/xbsmFollow/add'),
  update: post<FollowRecord>('change', '/xbc/xbsmFollow/update'),
  followList: post<FollowKey & { companyId?: Id }, PageResult<FollowRecord>>('read', '/xbc/xbsmFollow/list'),
}
