/*
 * Loads the records of one follow item and shortens their times for display. The query is built
 * once from the key given at the call, so a reload asks for the same item.
 */
import { watch } from 'vue'
import { $api } from '@/api'
import type { FollowKey, FollowRecord } from '@/api/types/follow'
import { toMinute } from '@/common/dates'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { usePage } from '@/platform/navigation'

export const withTimesCut = (records: FollowRecord[]) =>
  records.map((record) => ({
    ...record,
    followTime: toMinute(record.followTime),
    updateTime: toMinute(record.updateTime),
  }))

/** The records of one follow item, read again whenever the page is uncovered. */
export function useFollowRecords({ orderType, followItemId, orderItemId }: FollowKey) {
  const query = { companyId: session.companyId, orderType, followItemId, orderItemId }
  const records = useLoaded(() =>
    rowsOf($api.xbsmFollowItem.followList.post(query)).then(withTimesCut),
  )
  // The watcher runs only on a change of isTop, and being covered does not trigger a reload.
  watch(usePage().isTop, (shown) => shown && records.reload())
  return records
}
