/** What the lists of follow-ups ask the server for. */
import { endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import { dateMenu } from '@/lists'

export const orderPeriod = (name: string) =>
  dateMenu({ name, field: ['orderTimeStart', 'orderTimeEnd'] })

/** What these lists send while nothing is chosen. */
export const unfiltered = { orderBy: [], orderTimeStart: '', orderTimeEnd: '' }

export function finishQuery(query: ListQuery): ListQuery {
  const { deliveryTimeStart: start, deliveryTimeEnd: end, overdue } = query
  return {
    ...query,
    deliveryTimeStart: start ? startOfDay(String(start)) : undefined,
    deliveryTimeEnd: end ? endOfDay(String(end)) : undefined,
    overdue: [overdue].flat()[0] ?? 0,
  }
}
