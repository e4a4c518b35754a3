/*
 * Maps the outsourcing addresses to pages that are loaded on demand. The order, line and list
 * components each serve two addresses, and the `kindName` prop tells them apart: a path ending in
 * 3 is processing, while one ending in 2 or in no digit is dyeing. The order picker gets no such
 * prop.
 */
import type { Routes } from '@/platform/navigation'

const order = () => import('./order/OrderPage.vue')
const issue = () => import('./line/IssuePage.vue')
const receipt = () => import('./line/ReceiptPage.vue')
const records = () => import('./records/OrderList.vue')
const dyeing = { kindName: 'dyeing' }
const processing = { kindName: 'processing' }

export default {
  '/sub-factory/process/outProcess2': { component: order, props: dyeing },
  '/sub-factory/process/outProcess3': { component: order, props: processing },
  '/sub-factory/process/sub/orderItems': { component: issue, props: dyeing },
  '/sub-factory/process/sub/orderItems3': { component: issue, props: processing },
  '/sub-factory/process/sub/orderArtItems': { component: receipt, props: dyeing },
  '/sub-factory/process/sub/orderArtItems3': { component: receipt, props: processing },
  '/sub-factory/process/outProcessList2': { component: records, props: dyeing },
  '/sub-factory/process/outProcessList3': { component: records, props: processing },
  '/sub-factory/process/associatedsalesorder': {
    component: () => import('./records/OrderPicker.vue'),
  },
} satisfies Routes
