import type { TodoItem } from '@/api/types/workbench'
import { toMinute } from '@/common/dates'
import { hasId, isBlank, sameValue, type Id } from '@/common/values'
import type { FlagName } from '@/store/flags'
import { isCreator } from '../notes/notes'

/** A card hands its to-do to the detail page, so both lists have to follow every change. */
export const todoFlags: FlagName[] = ['todoList', 'myTodoList']

/**
 * The order of the codes matters: detailOffers takes every code below that of `done` as open.
 */
export const TodoStatus = {
  unclaimed: { code: 1, name: '待领取', color: '#f15959' },
  running: { code: 3, name: '进行中', color: '#409eff' },
  done: { code: 4, name: '已完成', color: '#35d35f' },
  notNeeded: { code: 7, name: '无需执行', color: '#989ea9' },
}

type Status = (typeof TodoStatus)[keyof typeof TodoStatus]

/**
 * sameValue lets a status sent as text, such as '3', match the code 3.
 */
export const hasStatus = (todo: TodoItem, { code }: Status) => sameValue(todo.status, code)

/**
 * Sets the code and its shown name together, so that a card does not keep the old name beside a
 * new status.
 */
export const asStatus = ({ code, name }: Status) => ({ status: code, status$: name })

/**
 * A status outside the table gets the grey of `notNeeded`.
 */
export const statusColor = (todo: TodoItem) =>
  (Object.values(TodoStatus).find((status) => hasStatus(todo, status)) ?? TodoStatus.notNeeded)
    .color

const isResponsible = (todo: TodoItem, employeeId?: Id) =>
  sameValue(todo.responsibleEmployeeId, employeeId)

/** Which buttons a card offers to this employee. */
export function cardOffers(todo: TodoItem, employeeId: Id | undefined, mayClaim: boolean) {
  // Following up needs only a running to-do, whoever asks, while completing also needs the
  // responsible person.
  const running = hasStatus(todo, TodoStatus.running)
  return {
    claim: mayClaim && hasStatus(todo, TodoStatus.unclaimed),
    complete: running && isResponsible(todo, employeeId),
    followUp: running,
    history: hasStatus(todo, TodoStatus.done) || hasStatus(todo, TodoStatus.notNeeded),
  }
}

/** What the detail page lets this employee do. No permission has a say in it. */
export function detailOffers(todo: TodoItem, employeeId?: Id) {
  const stored = !isBlank(todo.id)
  // Codes 1 and 3 are open, 4 and 7 are not. A missing status becomes NaN, which is not below 4,
  // so it is not open either.
  const open = Number(todo.status) < TodoStatus.done.code
  const created = isCreator(todo, employeeId)
  return {
    edit: !stored || (created && open),
    close: stored && open && (created || isResponsible(todo, employeeId)),
    remove: stored && created,
  }
}

/**
 * The empty id marks the to-do as not stored, which is what lets detailOffers offer editing to
 * anybody.
 */
export const newTodo = (): TodoItem => ({
  id: '',
  title: '',
  content: '',
  status: TodoStatus.unclaimed.code,
  priority: 1,
  priority$: '紧急',
  responsibleEmployeeId: '',
  responsibleEmployeeName: '',
  estimatedCompletionDate: '',
})

/**
 * 16 characters; a date with seconds has 19.
 */
const MINUTE_LENGTH = 'YYYY-MM-DD HH:mm'.length

export const readTodo = (todo: TodoItem): TodoItem => ({
  ...todo,
  estimatedCompletionDate: toMinute(todo.estimatedCompletionDate),
})

/**
 * Gives the first problem only, in the order title, content, date. Texts of nothing but blanks
 * count as missing.
 */
export function todoProblem(todo: TodoItem) {
  if (!todo.title?.trim()) return '请填写标题'
  if (!todo.content?.trim()) return '请填写内容'
  return todo.estimatedCompletionDate ? undefined : '请选择预计完成时间'
}

/** A checked to-do as it is saved. Naming a responsible person sets it going. */
export function todoBody(todo: TodoItem): TodoItem {
  const due = todo.estimatedCompletionDate ?? ''
  return {
    ...todo,
    title: todo.title.trim(),
    content: todo.content.trim(),
    estimatedCompletionDate: due.length > MINUTE_LENGTH ? due : `${due}:00`,
    ...(hasId(todo.responsibleEmployeeId)
      ? { status: TodoStatus.running.code }
      : { responsibleEmployeeId: '', responsibleEmployeeName: '' }),
  }
}
