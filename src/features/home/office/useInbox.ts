import { shallowRef } from 'vue'
import { flow } from '@/api/flow'
import { news, type MessageSummary, type UserMessage } from '@/api/news'
import { createTurns } from '@/common/async'
import { onSeen } from '@/common/onSeen'
import { dataOf, rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { setBadge } from '@/platform/badge'

const MESSAGES_SHOWN = 3

/** What waits for the user: the latest messages, and the approvals counted on the app's icon. */
export function useInbox() {
  const inbox = shallowRef<MessageSummary & { messages: UserMessage[] }>()
  const turns = createTurns()

  onSeen(async () => {
    const isLatest = turns.take()
    const { id: userId, employeeId = '' } = session.companyObj
    const summary = await dataOf(news.msgAggr.post({ userId }))
    const unreadCount = Number(summary?.unreadCount ?? 0)
    // With nothing unread, the latest read messages are shown.
    const rows = await rowsOf(news.getList.post({ userId, isRead: unreadCount === 0 }))
    if (!isLatest()) return
    inbox.value = { ...summary, unreadCount, messages: rows.slice(0, MESSAGES_SHOWN) }

    const waiting = flow.getCount.get({ tenantId: session.companyId, assignee: employeeId })
    await setBadge(Number(await dataOf(waiting)) || 0)
  })

  return inbox
}
