/*
 * Registers the customer and supplier pages, loaded on demand. One picker and one list serve both
 * sides through the `side` prop, while each side has its own editor. The editor addresses must
 * stay equal to those in `editorPages`.
 */
import type { Routes } from '@/platform/navigation'

const picker = () => import('./list/PartnerPicker.vue')
const list = () => import('./list/PartnerList.vue')

export default {
  '/sub-customer/selCustomerList': { component: picker, props: { side: 'customer' } },
  '/sub-customer/selSupplierList': { component: picker, props: { side: 'supplier' } },
  '/sub-customer/customerList': { component: list, props: { side: 'customer' } },
  '/sub-customer/supplierList': { component: list, props: { side: 'supplier' } },
  '/sub-customer/customerDetail': { component: () => import('./form/CustomerDetail.vue') },
  '/sub-customer/supplierDetail': { component: () => import('./form/SupplierDetail.vue') },
  '/sub-customer/groupManage': { component: () => import('./groups/GroupManage.vue') },
} satisfies Routes
