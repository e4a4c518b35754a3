/** Memos, each seen by its writer and by those it is shared with. */
import type { MemoItem } from '@/api/types/workbench'
import { Collection, cycle, daysAgo, defineArea, NEWEST_FIRST, page, same } from '../core/index.ts'
import type { Actor, ListQuery } from '../core/index.ts'
import { employees } from './staff.ts'

const visibilityNames: Record<string, string> = { 1: '私密', 2: '部分可见', 3: '全公开' }

const memos = new Collection<MemoItem>('memos', {
  keyword: ['title', 'content'],
  date: 'updateTime',
  orderBy: NEWEST_FIRST,
  // Readers are kept only for visibility 2. `isSeenBy` looks at `empIds` whatever the visibility
  // is, so a list left over after a memo turned private would still show it to those readers.
  beforeSave(memo) {
    memo.updateTime ??= memo.createTime
    if (!same(memo.visibility, 2)) Object.assign(memo, { empIds: [], empNames: '' })
  },
  view: (memo) => ({ visibility$: visibilityNames[memo.visibility] }),
})

/**
 * Visibility 3 opens the memo to everyone in the company. Otherwise the user must be the writer or
 * one of the named readers, so a private memo, having no readers, is left to its writer.
 */
const isSeenBy = (user: Actor, { visibility, employeeId, empIds }: MemoItem) =>
  same(visibility, 3) || [employeeId, ...(empIds ?? [])].some((id) => same(id, user.id))

// prettier-ignore
const seeded = [
  { writer: 4, visibility: 3, title: '报销时间调整', content: '本月起报销单每周五统一提交，发票抬头请写公司全称。' },
  { writer: 0, visibility: 2, title: '展会准备', content: '展位已定，样品下周三前寄出。\n名片和报价单各带两百份。' },
  { writer: 0, visibility: 1, title: '供应商调价', content: '原料下月起可能上调三个点，月底前把常用货备足。' },
]

export default defineArea({
  routes: {
    ...memos.routes({
      detail: '/memo/get',
      save: '/memo/add',
      update: '/memo/edit',
      remove: '/memo/del',
    }),
    'POST /memo/list': (query: ListQuery, { company, user }) =>
      page(
        memos.select(company, query).filter((memo) => isSeenBy(user, memo)),
        query,
      ),
  },

  after: ['staff'],
  // Needs the staff to be seeded first, since writers are given as positions in the employee rows.
  // The three memos are dated six, four and two days ago.
  seed(session) {
    const staff = employees.rows(session.company)
    seeded.forEach(({ writer, ...memo }, index) => {
      const { id, name } = cycle(staff, writer)
      memos.add(session, {
        ...memo,
        employeeId: id,
        employeeName: name,
        empIds: staff.slice(1, 3).map((reader) => reader.id),
        createTime: daysAgo(6 - index * 2),
      })
    })
  },
})
