/** The approval flow of any document: two steps, both decided by the boss. */
import dayjs from 'dayjs'
import type { ApprovalHistoryEntry } from '@/api/types/approval'
import type { Session } from './area.ts'
import { Collection } from './collection.ts'
import type { Actor, Company } from './company.ts'
import { Approval, documentKinds, findDocument, Status } from './document.ts'
import { NEWEST_FIRST } from './query.ts'
import { refuse } from './refusal.ts'
import { now, same } from './values.ts'

const STEPS = ['主管审批', '总经理审批']

export interface Task extends ApprovalHistoryEntry {
  /**
   * Index into `STEPS`, from 0.
   */
  step: number
  assignee: string
  processInstanceId: string
}

export const approvalTasks = new Collection<Task>('approvalTasks', {
  orderBy: NEWEST_FIRST,
  filters: {
    businessKey: (task, number) => task.orderNo === number,
    businessKeys: (task, keys: string[]) => keys.includes(`${task.orderNo}:${task.orderId}`),
    name: (task, text: string) => `${task.name} ${task.orderNo}`.includes(text),
    // An assignee of 0 lets tasks of anybody through.
    assignee: (task, id) => same(id, 0) || same(task.assignee, id),
  },
})

const documentOf = (company: Company, id: unknown) =>
  findDocument(company, id) ?? refuse('单据不存在或已被删除')

/** A task ends with its decision, and also when its document is withdrawn, voided or deleted. */
export function isOpen(company: Company, task: Task) {
  const document = findDocument(company, task.orderId)?.document
  const running = document?.approveStatus === Approval.running
  // A withdrawn document that is submitted again gets a new instance id, so its old task stays
  // closed although the document is running once more.
  return !task.endTime && running && document.approveInstanceId === task.processInstanceId
}

/**
 * Relies on the boss being the first row of `employees`. An empty table gives undefined, which the
 * callers handle; the table itself must exist.
 */
const bossOf = (company: Company) => (company.tables.get('employees') as Actor[])[0]

/** The steps of a document that the demo data brought along approved, latest first. */
export function seededSteps(company: Company, number: string): Omit<ApprovalHistoryEntry, 'key'>[] {
  const approved = { number, approveStatus: Approval.approved }
  const [document] = documentKinds.flatMap((kind) => kind.where(company, approved))
  if (!document) return []
  const { createTime } = document
  // Both steps take the document's creation time; `toReversed` copies, so `STEPS` keeps its order.
  return STEPS.toReversed().map((name) => ({
    name,
    assigneeName: bossOf(company)?.name,
    startTime: createTime,
    endTime: createTime,
    isPass: 1,
    isPass$: '审批通过',
  }))
}

function assign(session: Session, documentId: unknown, step: number) {
  const { kind, document } = documentOf(session.company, documentId)
  const boss = bossOf(session.company) ?? session.user
  approvalTasks.add(session, {
    key: kind.options.flowKey ?? '',
    orderId: document.id,
    orderNo: document.number,
    processInstanceId: String(document.approveInstanceId),
    step,
    name: STEPS[step],
    assignee: boss.id,
    assigneeName: boss.name,
    startTime: now(),
    isPass: null,
    isPass$: '审批中',
  })
}

export function submitForApproval(session: Session, documentId: unknown) {
  const { kind, document } = documentOf(session.company, documentId)
  if (!kind.hasFlow(session.company)) refuse('该单据没有审批流程')
  // For an open document only a running flow stands in the way, so one that was withdrawn or
  // rejected can be sent again.
  if (document.status !== Status.open || document.approveStatus === Approval.running) {
    refuse('当前状态不能提交审批')
  }
  document.approveStatus = Approval.running
  // Must be set before `assign`, which copies it into the task as text for `isOpen` to compare.
  document.approveInstanceId = session.company.nextId()
  assign(session, document.id, 0)
  kind.log(session, document, '提交审批')
  return { approveStatus: document.approveStatus, processInstanceId: document.approveInstanceId }
}

export function withdrawApproval(session: Session, documentId: unknown) {
  const { kind, document } = documentOf(session.company, documentId)
  if (document.approveStatus !== Approval.running) refuse('单据不在审批中')
  // The task itself is left alone: `isOpen` closes it because the document is no longer running.
  document.approveStatus = Approval.toSubmit
  kind.log(session, document, '撤销审批')
}

/** Gives the document's approval state after the decision. */
export function decide(session: Session, taskId: unknown, isPass: boolean, comment = '') {
  const task = approvalTasks.get(session.company, taskId)
  if (!isOpen(session.company, task)) refuse('该任务已处理')
  if (task.assignee !== session.user.id) refuse('您不是该任务的审批人')
  const { kind, document } = documentOf(session.company, task.orderId)

  // With two steps, passing step 0 gives 1 < 2 and assigns the next task, while passing step 1
  // gives 2 < 2, which is false, and confirms. The task is marked only afterwards, so if `confirm`
  // throws, it stays undecided.
  if (!isPass) document.approveStatus = Approval.rejected
  else if (task.step + 1 < STEPS.length) assign(session, document.id, task.step + 1)
  else kind.confirm(session, document.id)

  const isPass$ = isPass ? '审批通过' : '审批不通过'
  // Less than a minute counts as one: 20 seconds differ by 0 minutes and are shown as `1分钟`.
  const durationStr = `${Math.max(1, dayjs().diff(task.startTime, 'minute'))}分钟`
  // `endTime` is what closes the first step's task after a pass, since the document keeps running
  // with the same instance id. The row comes straight from the collection, so assigning to it
  // changes the stored data.
  Object.assign(task, { isPass: Number(isPass), isPass$, comment, endTime: now(), durationStr })
  kind.log(session, document, isPass$, comment)
  return document.approveStatus
}
