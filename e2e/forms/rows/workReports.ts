/*
 * Describes the workshop forms of the xb edition, from dispatching tasks and reporting work to
 * picking, returning, finishing and approving on the shop floor. Most of them start at a list page
 * and open their form through a button in a row, then type a quantity or a remark. The last press
 * is left to the button named in the description.
 */
import { rows } from '../../support/lists'
import { openFromRow, TASKS } from '../../support/workshop'
import { HOSTILE, type Form } from '../form'

const TASK = '/sub-factory/newXb/productionTaskDetaild'
const PROCEDURES = '/sub-procedure/wprocedureList'
const PICKINGS = '/sub-procedure/pickingReturnList'
const MINE = '/sub-procedure/myWPList'
const APPROVALS = '/sub-procedure/approvalRecordList'

export default [
  {
    name: 'dispatch of tasks',
    user: 'xb',
    page: TASKS,
    // One checkbox is ticked and one worker chosen, which is why the button that follows reads
    // (1)选好了.
    async fill(app) {
      await app.tap('批量派工')
      await rows(app).getByRole('checkbox').first().click()
      await app.tap('确定')
      await app.at('/sub-factory/newXb/dispatchList')
      await app.tap('许静')
    },
    button: '(1)选好了',
    save: '/xbc/xbsmProductionTask/dispatch',
  },
  {
    name: 'work report',
    user: 'xb',
    page: TASKS,
    async fill(app) {
      await openFromRow(app, TASKS, '报工', '/sub-factory/newXb/addReport')
      await app.field('报工数量').fill('12')
    },
    button: '确定',
    save: '/xbc/xbsmProductionTask/report',
    collection: 'workReports',
  },
  {
    name: 'corrected work report',
    user: 'xb',
    page: TASKS,
    // A correction needs a report to correct, so the first one, of 12, is sent within the
    // preparation. It is then reopened from the task page through 待审批 and lowered to 11, and that
    // second save goes to the update endpoint.
    async fill(app) {
      await openFromRow(app, TASKS, '报工', '/sub-factory/newXb/addReport')
      await app.field('报工数量').fill('12')
      await app.tap('确定')
      await app.at(TASK)
      await app.tap('待审批')
      await app.at('/sub-factory/newXb/addReport')
      await app.field('报工数量').fill('11')
    },
    button: '确定',
    save: '/xbc/xbsmWorkReport/update',
  },
  {
    name: 'work report of a supervisor',
    user: 'xb',
    page: TASKS,
    // The worker's name is passed along when opening the form, and the quantity field is labelled
    // with the same name.
    async fill(app) {
      await openFromRow(app, TASKS, '主管报工', '/sub-factory/newXb/batchReport', '许静')
      await app.field('许静报工数量').fill('12')
    },
    button: '确定',
    save: '/xbc/xbsmProductionTask/reportBatch',
    collection: 'workReports',
  },
  {
    name: 'shop floor picking',
    user: 'xb',
    page: PROCEDURES,
    async fill(app) {
      await openFromRow(app, PROCEDURES, '领料确认', '/sub-procedure/sub/productionDetail')
      await app.field('本次生产数量').fill('5')
    },
    asks: true,
    save: '/xbc/pickRecord/insertOrUpdate',
    collection: 'pickRecords',
  },
  {
    name: 'shop floor return',
    user: 'xb',
    page: PICKINGS,
    // A return is saved through the same endpoint as a picking; only the page and the field
    // differ.
    async fill(app) {
      await openFromRow(app, PICKINGS, '退回原料', '/sub-procedure/sub/returnDetail')
      await app.field('本次退回').fill('2')
    },
    asks: true,
    save: '/xbc/pickRecord/insertOrUpdate',
  },
  {
    name: 'shop floor finish record',
    user: 'xb',
    page: MINE,
    // The loss reason is filled in along with the quantity, so the save carries both free text and
    // a number.
    async fill(app) {
      await openFromRow(app, MINE, '提交审批', '/sub-procedure/sub/myWPDetail')
      await app.field('本次完成数量').fill('5')
      await app.field('报损原因').fill(HOSTILE)
    },
    button: '提交',
    asks: true,
    save: '/xbc/finishRecord/insertOrUpdate',
    collection: 'finishRecords',
  },
  {
    name: 'shop floor approval',
    user: 'xb',
    page: APPROVALS,
    async fill(app) {
      await openFromRow(app, APPROVALS, '审批', '/sub-procedure/sub/approvalDetail')
      await app.field('备注').fill(HOSTILE)
    },
    button: '审批',
    asks: true,
    save: '/xbc/finishRecord/approve',
  },
] satisfies Form[]
