/*
 * Maps the approval paths to pages that are imported on demand. Two of the paths share one task
 * list and differ only in the `mine` prop, which `taskList` sets and `allTaskList` leaves out.
 */
import type { Routes } from '@/platform/navigation'

const taskList = () => import('./tasks/TaskList.vue')

export default {
  '/sub-approve/pages/taskList': { component: taskList, props: { mine: true } },
  '/sub-approve/pages/allTaskList': { component: taskList },
  '/sub-approve/pages/historyList': { component: () => import('./tasks/HistoryList.vue') },
  '/sub-approve/pages/submitApprovalDet': {
    component: () => import('./decision/DecisionPage.vue'),
  },
  '/sub-approve/pages/flowApplicationList': {
    component: () => import('./applications/ApplicationList.vue'),
  },
  '/sub-approve/pages/addFlowApplicationOrder': {
    component: () => import('./applications/ApplicationForm.vue'),
  },
} satisfies Routes
