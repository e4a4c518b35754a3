/** What the kinds of processing order have in common. */
import type { ProcessingOrder } from '@/api/types/processing'
import { PrintDocumentType } from '@/common/contracts/print'
import { toMinute } from '@/common/dates'
import { formatTime } from '@/common/util'
import { sameValue } from '@/common/values'
import { loggedInSalesman } from '@/documents'
import type { Badge } from '@/lists'
import { usePage } from '@/platform/navigation'

const THREE_DAYS_MS = 259_200_000

export const DELIVERY_TOO_EARLY = '交货时间必须大于下单时间，请重新选择'

export const ORDER_PRINT = { orderType: PrintDocumentType.processingOrder, orderType$: '加工单' }
/** Its print templates have a module of their own. */
export const PATTERN_PRINT = { ...ORDER_PRINT, moduleType: 1018 }
export const DEVELOPMENT_PRINT = {
  orderType: PrintDocumentType.developmentOrder,
  orderType$: '开发单',
}

/** Options whose codes count from 1. */
export const numbered = (...names: string[]) =>
  names.map((name, index) => ({ id: index + 1, name }))

export const priorities = numbered('普通', '加急', '特急')
export const processTypes = numbered('打样', '大货')

export function datesOfToday() {
  const now = formatTime(undefined, 2)
  return { orderTime: now, deliveryTime: now }
}

/** Cloth that is handed in goes back by carrier, three days later. */
export const newIntake = (now = Date.now()): ProcessingOrder => ({
  id: '',
  customerId: '',
  customerName: '',
  orderTime: formatTime(now, 2),
  deliveryTime: formatTime(now + THREE_DAYS_MS, 2),
  deliveryType: 2,
  deliveryTypeName: '物流',
})

/** The order of the texts is that of the times. */
export const deliveryProblem = ({ orderTime, deliveryTime }: ProcessingOrder) =>
  toMinute(deliveryTime) <= toMinute(orderTime) && DELIVERY_TOO_EARLY

/** Only a scheduled order is being processed. */
export function processingBadge({ status, processingStatus }: ProcessingOrder): Badge | undefined {
  if (!sameValue(status, 1)) return undefined
  return sameValue(processingStatus, 1)
    ? { text: '加工完成', tone: 'success' }
    : { text: '加工中', tone: 'primary' }
}

/** A new order is the logged-in employee's, both to sell and to follow up. */
export function loggedInStaff() {
  const { salesman, salesmanName } = loggedInSalesman()
  return { salesman, salesmanName, merchandiser: salesman, merchandiserName: salesmanName }
}

/** The customer that the page was opened for. */
export function customerOfQuery() {
  const { cid, cname = '' } = usePage().query
  return { customerId: cid ?? '', customerName: cid ? cname : '' }
}
