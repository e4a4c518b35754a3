/** To-dos and their follow-up records. */
import type { ById, Code } from '@/api/types/common'
import type { TodoFollowRecord, TodoItem } from '@/api/types/workbench'
import type { Id } from '@/common/values'
import {
  Collection,
  cycle,
  daysAgo,
  defineArea,
  NEWEST_FIRST,
  now,
  refuse,
  same,
} from '../core/index.ts'
import type { Actor, Session } from '../core/index.ts'
import { employees } from './staff.ts'

/**
 * A to-do waits to be taken at 1 and is being worked on at 3. From there it ends as done, 4, or as
 * not needed, 7, which can also follow directly on 1.
 */
const statusNames: Record<string, string> = { 1: '待领取', 3: '进行中', 4: '已完成', 7: '无需执行' }
const priorityNames: Record<string, string> = { 1: '紧急', 2: '重要', 3: '一般', 4: '低' }

const records = new Collection<TodoFollowRecord>('todoRecords', { orderBy: NEWEST_FIRST })

/**
 * The latest follow-up is not stored on the to-do but looked up for each view, so it needs no
 * upkeep when records are added.
 */
const todos = new Collection<TodoItem>('todos', {
  keyword: ['title', 'content'],
  date: 'updateTime',
  orderBy: NEWEST_FIRST,
  beforeSave(todo) {
    // Fills in only a missing time. The date filter works on updateTime, so a to-do that was never
    // changed has to have one too.
    todo.updateTime ??= todo.createTime
  },
  view: (todo, company) => ({
    status$: statusNames[todo.status],
    priority$: priorityNames[todo.priority],
    followUpContent: records.where(company, { todoId: todo.id }).at(-1)?.content ?? '',
  }),
})

/**
 * Shared by the receive route, where the user takes the to-do, and by the seeds, where it is given
 * to an employee.
 */
const inChargeOf = ({ id, name }: Actor) => ({
  responsibleEmployeeId: id,
  responsibleEmployeeName: name,
})

/**
 * The one gate for changes of status: from lists the statuses that the to-do may be in at present,
 * and any other is refused with its name in the message. The id comes after the changes, so they
 * cannot redirect the update to another to-do.
 */
function move(session: Session, id: Id, from: number[], changes: Partial<TodoItem>) {
  const { status } = todos.get(session.company, id)
  if (!from.some((allowed) => same(allowed, status)))
    refuse(`待办事项${statusNames[status]}，不能操作`)
  todos.update(session, { ...changes, id })
}

/**
 * The record bears the name of the session's user. The time is a parameter so that the seeds can
 * date a record back.
 */
const follow = (session: Session, todoId: Id, content: string, changeTime = now()) =>
  records.add(session, { todoId, content, changedByName: session.user.name, changeTime })

// prettier-ignore
const seeded = [
  { title: '整理秋季样品间', content: '下架过季样品，新到的样品按系列上架。', status: 7, priority: 4, doer: 3 },
  { title: '核对上月运费', content: '物流公司的月结单已到，请与发货记录逐笔核对。', status: 4, priority: 3, doer: 4, note: '已核对完毕，多计的两笔已冲回。' },
  { title: '月底盘点主仓', content: '盘点前一天停止出入库，盘点表由仓管签字后交财务。', status: 1, priority: 2 },
  { title: '回访三个月未下单的客户', content: '了解原因并记录，带上本季新品目录。', status: 3, priority: 3, doer: 1 },
  { title: '确认大货交期', content: '客户要求提前五天出货，今天之内与工厂确认排期并回复。', status: 3, priority: 1, doer: 0, note: '工厂答复可提前三天，正在协调加班。' },
]

export default defineArea({
  routes: {
    ...todos.routes({
      list: '/grocery/todo/list',
      detail: '/grocery/todo/detail',
      save: '/grocery/todo/add',
      update: '/grocery/todo/update',
    }),
    'GET /grocery/todo/del': ({ id }: ById, session) => todos.remove(session, id),
    'GET /grocery/todo/receive': ({ id }: ById, session) =>
      move(session, id, [1], { status: 3, ...inChargeOf(session.user) }),
    'GET /grocery/todo/updateStatus': ({ id, status }: ById & { status: Code }, session) =>
      move(session, id, [3], { status: Number(status) }),
    'POST /grocery/todo/toNoNeed': ({ id, remark }: ById & { remark: string }, session) => {
      // The move comes first, so a to-do that is already closed is refused before a follow-up
      // record is written for it.
      move(session, id, [1, 3], { status: 7 })
      follow(session, id, remark)
    },
    'POST /grocery/todoRecord/list': ({ todoId }: { todoId: Id }, { company }) =>
      records.page(company, { todoId, pageSize: -1 }),
    'POST /grocery/todoRecord/add': (
      { todoId, content }: { todoId: Id; content: string },
      session,
    ) => {
      // Passes the id alone, so the content goes into the record and not onto the to-do itself.
      todos.update(session, { id: todoId })
      return follow(session, todoId, content)
    },
  },

  after: ['staff'],
  seed(session) {
    seeded.forEach(({ doer, note, ...todo }, index) => {
      // The first of the five is 5 days old and the last 1 day, so the newest stands at the end of
      // the list above.
      const createTime = daysAgo(seeded.length - index)
      // The doer is compared with undefined because 0 is a valid index, used by the last entry.
      // Without a doer the spread adds nothing, and the to-do has nobody in charge. The due dates
      // run from 2 days ago for the first entry to 2 days ahead for the last.
      const { id } = todos.add(session, {
        ...todo,
        ...(doer !== undefined && inChargeOf(cycle(employees.rows(session.company), doer))),
        employeeId: session.user.id,
        employeeName: session.user.name,
        estimatedCompletionDate: daysAgo(2 - index, '18:00:00'),
        createTime,
      })
      // Dated like the to-do itself, so that the record does not look newer than its seeded
      // history.
      if (note) follow(session, id, note, createTime)
    })
  },

  rights: [
    {
      module: 'gzt',
      group: 'todolist',
      name: '待办事项',
      actions: ['list', 'add', 'lq'],
      sales: ['list', 'lq'],
    },
  ],
  // prettier-ignore
  menus: [
    { module: 'gzt', name: '待办事项', icon: 'calendar-o', route: '/sub-workbench/pages/todoList', needs: 'todolist.list', order: 10 },
    { module: 'gzt', name: '我的待办', icon: 'completed-o', route: '/sub-workbench/pages/myTodoList', needs: 'todolist.list', order: 20 },
  ],
})
