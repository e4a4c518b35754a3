import dayjs from 'dayjs'
import { $api } from '@/api'
import type { LineIdentity } from '@/api/types/document'
import { dataOf } from '@/common/request'
import { session } from '@/common/session'

/** Six calendar months up to this one. The window ends as its last day begins. */
export const cutWindow = (today = dayjs()) => ({
  startTime: today.startOf('month').subtract(5, 'month').toISOString(),
  endTime: today.endOf('month').startOf('day').toISOString(),
})

/** The cut count of a product's colour; nothing when the server has none. */
export async function getJbcs({ productId, colorId }: LineIdentity) {
  const query = { companyId: session.companyId, productId, colorId, ...cutWindow() }
  const sums = await dataOf($api.product.remote('getCutCount', query))
  return sums ? sums.totalCount || 0 : undefined
}
