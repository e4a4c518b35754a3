/*
 * Maps the addresses of the follow-up pages to their components, which are imported only when
 * needed. Production and development share the same two list components and differ by the `kind`
 * prop. Addresses are repeated as plain text elsewhere, for example in progressPage, so both
 * places must change together.
 */
import type { Routes } from '@/platform/navigation'

const progress = () => import('./progress/ProgressList.vue')
const summary = () => import('./progress/SummaryList.vue')
/**
 * Serves follow records and quality records; the `quality` prop tells them apart.
 */
const form = () => import('./records/FollowForm.vue')

export default {
  '/sub-procedure/scheduleList': { component: progress, props: { kind: 'production' } },
  '/sub-procedure/scheduleFollowList': { component: summary, props: { kind: 'production' } },
  '/sub-factory/newXb/scheduleList': { component: progress, props: { kind: 'development' } },
  '/sub-factory/newXb/scheduleFollowList': { component: summary, props: { kind: 'development' } },
  '/sub-procedure/followList': { component: () => import('./records/FollowRecords.vue') },
  '/sub-procedure/addFollowItem': { component: form },
  '/sub-procedure/qcProductionOrderList': { component: () => import('./quality/QcItemList.vue') },
  '/sub-procedure/qcFollowList': { component: () => import('./quality/QcRecordList.vue') },
  '/sub-procedure/followQCList': { component: () => import('./quality/QcTimeline.vue') },
  '/sub-procedure/addQCFollowItem': { component: form, props: { quality: true } },
} satisfies Routes
