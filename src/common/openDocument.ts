import type { Id } from './values'
import { navigateTo } from '@/platform/navigation'

/** Complaints and contracts show their order on the default edition's page, in every edition. */
export const openSalesOrder = (id: Id | undefined) =>
  navigateTo('/pages/tabbar/saleOrder/index', { id })
