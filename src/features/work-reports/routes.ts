/*
 * Maps the paths of the task, report, wage and shop-floor pages to their components. Each
 * component sits behind a dynamic import, so it is loaded on demand and not together with this
 * table. Other code navigates by these same strings, as openReport does with the addReport path,
 * so a path must be changed in both places.
 */
import type { Routes } from '@/platform/navigation'

/**
 * Three statistics routes share this loader and differ only in the level they pass as a prop.
 */
const WageList = () => import('./wages/WageList.vue')

/**
 * satisfies checks the table against Routes but keeps the exact paths in its type.
 * productionTaskDetaild is spelled the same way where useReport redirects to it, and the two must
 * stay equal.
 */
export default {
  '/sub-factory/newXb/productionTaskList': { component: () => import('./tasks/TaskList.vue') },
  '/sub-factory/newXb/productionTaskDetaild': { component: () => import('./tasks/TaskDetail.vue') },
  '/sub-factory/newXb/dispatchList': { component: () => import('./tasks/DispatchChooser.vue') },
  '/sub-factory/newXb/addReport': { component: () => import('./report/ReportForm.vue') },
  '/sub-factory/newXb/batchReport': { component: () => import('./report/BatchReport.vue') },
  '/sub-factory/newXb/allEmpView': { component: () => import('./report/WorkerChooser.vue') },
  '/sub-factory/newXb/workReportList': { component: () => import('./report/ReportList.vue') },
  '/sub-factory/newXb/statisticsList': { component: WageList, props: { level: 'employee' } },
  '/sub-factory/newXb/monthStatisticsList': { component: WageList, props: { level: 'month' } },
  '/sub-factory/newXb/dayStatisticsList': { component: WageList, props: { level: 'day' } },

  '/sub-procedure/wprocedureList': { component: () => import('./shop-floor/ProcedureList.vue') },
  '/sub-procedure/sub/productionDetail': {
    component: () => import('./shop-floor/PickingForm.vue'),
  },
  '/sub-procedure/pickingReturnList': { component: () => import('./shop-floor/PickingList.vue') },
  '/sub-procedure/sub/returnDetail': { component: () => import('./shop-floor/ReturnForm.vue') },
  '/sub-procedure/processProgress': { component: () => import('./shop-floor/ProgressList.vue') },
  '/sub-procedure/myWPList': { component: () => import('./shop-floor/MyProcedures.vue') },
  '/sub-procedure/sub/myWPDetail': { component: () => import('./shop-floor/FinishForm.vue') },
  '/sub-procedure/approvalRecordList': { component: () => import('./shop-floor/ApprovalList.vue') },
  '/sub-procedure/sub/approvalDetail': { component: () => import('./shop-floor/ApprovalForm.vue') },
} satisfies Routes
