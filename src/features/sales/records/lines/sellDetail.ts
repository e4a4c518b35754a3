/** The one list from which every edition starts a return of sold lines. */
import { $api } from '@/api'
import type { Code } from '@/api/types/common'
import { documentPage } from '@/common/documentRouter'
import { editionOf } from '@/common/edition'
import { dataOf } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import { navigateTo } from '@/platform/navigation'

/** Every industry but textiles asks the zd entries, and all but industry 3 as style 3. */
export function sourceOf(industry: Code | undefined) {
  if (editionOf(industry) === 'default') {
    const { saleOrder, refundorder } = $api
    return { lines: saleOrder.simpleList, itemDetail: refundorder.itemDetail, styleType: 1 }
  }
  const { zdsaleOrder, zdrefundorder } = $api
  const styleType = sameValue(industry, 3) ? 2 : 3
  return { lines: zdsaleOrder.simpleList, itemDetail: zdrefundorder.itemDetail, styleType }
}

/** The server prepares a return of these lines, and the edition's own page opens with it. */
export async function goRefundorder(industry: Code | undefined, itemIds: Id[]) {
  const prepared = await dataOf<object>(sourceOf(industry).itemDetail.post({ itemIds }))
  const returnPage = documentPage('saleRefundOrder', editionOf(industry))
  if (returnPage) await navigateTo(returnPage, { ids: prepared })
}
