import type { $api } from '@/api'
import type { ProductionTask } from '@/api/types/work-report'
import { sameValue, type Id } from '@/common/values'
import { badgeOf, type FactLine, type StatusRule } from '@/lists'
import { defineContract } from '@/platform/navigation'
import { quantityFacts, workFacts } from '../shared/work'

export const dispatcher = defineContract<{
  /** True when the server has taken it. */
  saveDispatch(empIds: Id[]): Promise<boolean>
}>('dispatcher')

/** "生产中" is a text because the filter bar never sends the number 0. */
export const taskStates = { 不限: '', 生产中: '0', 已暂停: 1, 已完工: 2 }

export const isRunning = ({ state }: ProductionTask) => sameValue(state, 0)

const text = (task: ProductionTask) => task.state$
const stateRules: StatusRule<ProductionTask>[] = [
  { when: { state: 1 }, text, tone: 'danger' },
  { when: { state: 2 }, text, tone: 'success' },
  { when: () => true, text, tone: 'primary' },
]

export const stateBadge = (task: ProductionTask) => badgeOf(stateRules, task)

/** A task that nobody is assigned to is anybody's. */
export const isOpenTo = ({ employeeList }: ProductionTask, employeeId?: Id) =>
  !employeeList?.length || employeeList.some(({ id }) => sameValue(id, employeeId))

export const taskFacts = (task: ProductionTask): FactLine[] => [
  ...workFacts(task),
  {
    label: '指派人员：',
    value: task.employeeList?.map(({ name }) => name).join(',') || '无指派',
    wrap: true,
  },
  quantityFacts(task, task.completeQuantity),
  { label: '审批数量：', value: task.approvalQuantity ?? 0 },
]

/** `action` names both the right and the entry of `$api.production`. */
export const stateChanges = [
  { action: 'continue', from: [1], text: '继续', question: '是否确定要继续生产？' },
  { action: 'continue', from: [2], text: '继续生产', question: '是否确定要继续生产？' },
  { action: 'pause', from: [0], text: '暂停', question: '是否确定要暂停？' },
  { action: 'finish', from: [0, 1], text: '完工', question: '是否确定要完工？' },
] satisfies { action: keyof typeof $api.production; [more: string]: unknown }[]
