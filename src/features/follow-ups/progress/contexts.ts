/** What a progress card tells the pages that it opens. */
import type { FollowProgress } from '@/api/types/follow'
import { pick, sameValue } from '@/common/values'
import { OrderType, type FollowContext } from '../follow'
import { followKinds, type FollowKind } from './kinds'
import type { StripEntry } from './strip'

/**
 * Both follow contexts start from this. A follow item whose state is 0 gets followStatus 1, so
 * what opens for an item not yet started treats it as in progress; states 1 to 3 pass unchanged.
 */
function contextOf(kind: FollowKind, row: FollowProgress, entry: StripEntry): FollowContext {
  return {
    title: entry.name,
    followItemId: entry.id,
    orderId: row[kind.orderField],
    orderItemId: row.id,
    orderType: kind.orderType,
    note: entry.note ?? '',
    followStatus: entry.followStatus || 1,
  }
}

export const recordsContext = (kind: FollowKind, row: FollowProgress, entry: StripEntry) => ({
  ...contextOf(kind, row, entry),
  ...kind.describe(row),
})

/** Only a production item has a plan. */
export function formContext(kind: FollowKind, row: FollowProgress, entry: StripEntry) {
  // The ids are compared with sameValue because one may be text and the other a number: '1' finds
  // 1. Without a match, neither time is added to the context.
  const plan = row.schedulingList?.find(({ followItemId }) => sameValue(followItemId, entry.id))
  return {
    ...contextOf(kind, row, entry),
    ...(plan && pick(plan, ['expectedStartTime', 'completionTime'])),
  }
}

/**
 * Names no follow item, since quality records hang on the whole order item. The production order
 * id goes out under two names, and useQualityPage builds the key of a new record from
 * productionOrderId.
 */
export const qualityContext = (row: FollowProgress): FollowContext => ({
  productionOrderId: row.productionOrderId,
  orderId: row.productionOrderId,
  orderItemId: row.id,
  orderType: OrderType.quality,
  ...followKinds.production.describe(row),
})
