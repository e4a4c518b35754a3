/** Applications to change a customer's rating. They go through approval in every company. */
import type { ApprovalApplication } from '@/api/types/approval'
import type { DocumentRecord } from '@/api/types/document'
import { approvalTasks, Collection, cycle, daysAgo, decide, defineArea } from '../core/index.ts'
import { DocumentKind, isId, isOpen, masterData, refuse, submitForApproval } from '../core/index.ts'
import type { Draft, Session } from '../core/index.ts'
import { customers } from './partners.ts'

/**
 * Takes applications to move a customer to another level through approval, and keeps the list of
 * levels to choose from. The add route and the seed both go through apply, which saves a draft and
 * submits it at once. The kind's effect then writes the chosen level to the customer. LEVEL_KEY
 * ties this together: it is the kind's flow key, the one approveKey a draft may carry, and the
 * code by which approvals.ts tells these applications from other documents.
 */
export const LEVEL_KEY = 'customerLevel'

type Application = DocumentRecord &
  Pick<ApprovalApplication, 'approveKey' | 'sourceId' | 'sourceName' | 'content'>

export const customerLevels = new Collection<{ name: string; sort?: number }>(
  'customerLevels',
  masterData,
)

/**
 * The answer doesn't depend on the company, so the hasDeployModel route reports a flow for this
 * key whatever the company's own settings are.
 */
class ApplicationKind extends DocumentKind<Application> {
  override hasFlow() {
    return true
  }
}

const applications = new ApplicationKind('applications', {
  title: '客户评级',
  prefix: 'SQ',
  typeCode: 0,
  flowKey: LEVEL_KEY,
  filters: { name: (row, text: string) => `${row.number} ${row.sourceName}`.includes(text) },
  // The checks run in order, so a draft with several gaps is refused for the first one. Optional
  // chaining makes a draft without content fail like one whose content has no value.
  beforeSave({ approveKey, sourceId, content }) {
    if (approveKey !== LEVEL_KEY) refuse('请选择审批类型')
    if (!isId(sourceId)) refuse('请选择已有的客户')
    if (!isId(content?.value)) refuse('请选择审批数据')
  },
  // The approver's summary in approvals.ts is built from this view and reads customerName. Without
  // that alias the customer would be blank there and dropped from the summary.
  view: (row) => ({
    applicantId: row.creatorId,
    applicantName: row.creatorName,
    customerName: row.sourceName,
  }),
  effects: [
    {
      // Only the id and levelId are passed, so the update names no other field of the customer.
      apply: ({ sourceId, content }, session) =>
        void customers.update(session, { id: sourceId, levelId: content?.value }),
      // Neither the application nor the effect keeps the earlier level, so there is nothing to go
      // back to and the customer stays at the level last written.
      undo() {},
    },
  ],
})

/**
 * Saving comes first because the submission needs the id it yields. The same id goes back to the
 * caller, and the seed uses it to find the application's tasks.
 */
function apply(session: Session, draft: Draft<Application>) {
  const { id } = applications.save(session, draft)
  submitForApproval(session, id)
  return id
}

/**
 * The open task is looked up again after each decision, since deciding one step can change which
 * step is open. The loop ends when none is found, so it relies on decide closing the task it is
 * given.
 */
function decideEveryStep(session: Session, orderId: string, isPass: boolean) {
  const openTask = () =>
    approvalTasks.where(session.company, { orderId }).find((task) => isOpen(session.company, task))
  for (let task = openTask(); task; task = openTask()) {
    decide(session, task.id, isPass, isPass ? '同意' : '回款情况还需观察')
  }
}

export default defineArea({
  routes: {
    ...applications.routes({ list: '/approveApply/list' }),
    'POST /approveApply/add': (draft: Draft<Application>, session) => apply(session, draft),
    ...customerLevels.routes({ list: '/customerLevel/list' }),
  },

  after: ['partners', 'staff'],
  // The applications point at existing customers, so the partners area must have been seeded
  // before this runs.
  seed(session) {
    const levels = ['战略客户', '重点客户', '普通客户'].map((name) =>
      customerLevels.add(session, { name }),
    )
    const remarks = ['今年订货量翻倍，申请上调等级', '新开两家门店，申请上调等级']
    // Without flows, nothing else would wait in the lists of tasks.
    if (!session.company.config.hasApprovalFlows) remarks.push('回款一向及时，申请评定等级')
    remarks.forEach((remark, index) => {
      const customer = cycle(customers.rows(session.company), index)
      const level = cycle(levels, index)
      const id = apply(session, {
        approveKey: LEVEL_KEY,
        sourceId: customer.id,
        sourceName: customer.name,
        content: { value: level.id, text: level.name },
        remark,
        createTime: daysAgo(index + 1),
      })
      // Index 0 is approved at every step and index 1 is refused. A third application, present
      // only in a company without approval flows, leaves here undecided and keeps its task open.
      if (index > 1) return
      decideEveryStep(session, id, index === 0)
      for (const task of approvalTasks.where(session.company, { orderId: id })) {
        // Moves the decided tasks to the day the application was created, one hour later for each
        // step. A task with step 1 runs from 11:10 to 11:35, which agrees with the 25 minutes
        // written as its duration.
        const at = (minute: number) => daysAgo(index + 1, `${10 + task.step}:${minute}:00`)
        Object.assign(task, { startTime: at(10), endTime: at(35), durationStr: '25分钟' })
      }
    })
  },

  rights: [
    {
      module: 'flowModule',
      group: 'flowApplication',
      name: '审批申请',
      actions: ['list', 'add'],
      sales: ['list', 'add'],
    },
  ],
  menus: [
    {
      module: 'flowModule',
      name: '审批申请',
      icon: 'edit',
      route: '/sub-approve/pages/flowApplicationList',
      needs: 'flowApplication.list',
    },
  ],
})
