/** Each user's own messages. */
import type { MessageQuery, MessageSummary, UserMessage } from '@/api/news'
import type { Id } from '@/common/values'
import { Collection, daysAgo, defineArea, NEWEST_FIRST, now, same } from '../core/index.ts'
import type { Session } from '../core/index.ts'
import { saleOrders } from './saleOrders.ts'

const messages = new Collection<UserMessage & { userId: Id }>('messages', {
  defaults: { isRead: false },
  orderBy: NEWEST_FIRST,
})

/**
 * Reading state is changed through this selection, so a user can mark only their own messages. Ids
 * of other users' messages in a batch are passed over without a refusal.
 */
const ownMessages = ({ company, user }: Session) => messages.where(company, { userId: user.id })

/**
 * Changes the stored rows in place. A message that was read before keeps its first `readTime`, so
 * marking everything as read again does not move it.
 */
function markRead(rows: UserMessage[]) {
  for (const row of rows) Object.assign(row, { isRead: true, readTime: row.readTime ?? now() })
}

// prettier-ignore
const notices = [
  { msgTitle: '欢迎使用', msgContent: '点击底部中间的按钮即可开出第一张销售单。', isRead: true },
  { msgTitle: '对账提醒', msgContent: '本月客户对账单可以发送了，<br>请及时与客户核对。' },
  { msgTitle: '收款提醒', msgContent: '有客户的欠款已超过30天，<br>请安排业务员跟进。' },
]

/**
 * The list puts the user's id after the spread query, so a `userId` sent by the client cannot
 * replace it.
 */
export default defineArea({
  routes: {
    'POST /userMsg/getList': (query: MessageQuery, { company, user }) =>
      messages.page(company, { ...query, userId: user.id }),
    'POST /userMsg/msgAggr': (_, session): MessageSummary => {
      const own = ownMessages(session)
      return { totalCount: own.length, unreadCount: own.filter(({ isRead }) => !isRead).length }
    },
    'POST /userMsg/batchRead': ({ ids }: { ids: Id[] }, session) =>
      markRead(ownMessages(session).filter((row) => ids.some((id) => same(id, row.id)))),
    'POST /userMsg/allRead': (_, session) => markRead(ownMessages(session)),
    'GET /dict/userMsgType': () => [
      { code: '1', name: '系统通知' },
      { code: '9', name: '审批提醒' },
    ],
  },

  after: ['saleOrders'],
  seed(session) {
    // Takes the last order with status 1, which is why the sale orders must be seeded before this
    // area.
    const order = saleOrders.where(session.company, { status: 1 }).at(-1)
    // With three notices this message is dated four days ago, and the notices follow at three, two
    // and one days, so it is the oldest of them.
    messages.add(session, {
      userId: session.user.id,
      msgType: 9,
      msgTitle: '销售单审批通过',
      msgContent: `您提交的销售单 ${order?.number} 已审批通过，<br>可以安排发货。`,
      sourceKey: 'saleOrder',
      sourceId: order?.id,
      sourceNo: order?.number,
      createTime: daysAgo(notices.length + 1),
    })
    notices.forEach((notice, index) => {
      const createTime = daysAgo(notices.length - index)
      // A notice that starts out as read gets its creation time as the time of reading, so that
      // `markRead` finds one to keep.
      const readTime = notice.isRead ? createTime : undefined
      messages.add(session, {
        ...notice,
        userId: session.user.id,
        msgType: 1,
        createTime,
        readTime,
      })
    })
  },
})
