import { endOfDay } from '@/common/dates'
import { onSeen } from '@/common/onSeen'
import { formatTime } from '@/common/util'
import type { List } from '@/lists'

const endOfToday = () => endOfDay(formatTime(undefined, 3))

/** The app can stay open for days, and a tab with it: a period that ended today moves on. */
export function followToday(list: List) {
  let today = endOfToday()
  onSeen(() => {
    const [lastSeen, now] = [today, endOfToday()]
    if (now === lastSeen) return
    today = now
    const { startTime = '', endTime } = list.currentQuery()
    if (endTime === lastSeen) list.filters.set('date', [startTime, now])
    return list.reload()
  })
}
