import type { FollowProgress, FollowRecord } from '@/api/types/follow'
import { navigateTo, usePage } from '@/platform/navigation'
import { OrderType, type FollowContext } from '../follow'

const FORM = '/sub-procedure/addQCFollowItem'

/** What a page of quality records was opened on, and its two ways to the form. */
export function useQualityPage() {
  const page = usePage()
  const item = page.json<FollowContext>('item') ?? {}
  const orderItem = page.json<Partial<FollowProgress>>('orderItem') ?? {}
  const key = {
    followItemId: 0,
    orderId: item.productionOrderId,
    orderItemId: item.orderItemId,
    orderType: OrderType.quality,
  }

  return {
    item,
    orderItem,
    add: () => navigateTo(FORM, { item: key, orderItem }),
    edit: (editObj: FollowRecord) => navigateTo(FORM, { item, editObj, orderItem }),
  }
}
