/** The pages that are measured. */
import type { SaleOrder } from '@/api/types/sales'
import type { App } from '../e2e/support/app.ts'

export const HOME = '/pages/tabbar/home/index'
export const FUNCTIONS = '/pages/tabbar/func/index'
export const ORDER = '/pages/tabbar/saleOrder/index'
export const ORDER_LIST = '/sub-order/pages/orderList'
export const LINE_EDITOR = '/pages/tabbar/saleOrder/sub/orderItems'

/** A selector for something on the page in front, which must be this one. */
export const on = (path: string, selector: string) =>
  `.page-host--top[data-path="${path}"] ${selector}`

/** A stored order that can still be edited. */
export async function openOrderId(app: App) {
  const wanted = { username: 'textile', collection: 'saleOrders' }
  const orders = await app.control<SaleOrder[]>('records', wanted)
  return orders.find(({ status }) => status === 2)!.id!
}
