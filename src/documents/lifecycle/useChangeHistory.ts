/*
 * Fetches the change log only when asked, and sets `show` once the list is there; a request that
 * fails leaves both the earlier list and `show` as they were.
 */
import { proxyRefs, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { ChangeLogEntry } from '@/api/types/approval'
import { rowsOf } from '@/common/request'
import type { DocumentWith } from './types'

export function useChangeHistory(doc: DocumentWith) {
  const show = ref(false)
  const historyList = shallowRef<ChangeLogEntry[]>([])

  async function setshowhistory() {
    historyList.value = await rowsOf($api.flow.listBySourceId.get({ orderId: doc.id }))
    show.value = true
  }

  return proxyRefs({ show, historyList, commands: { setshowhistory } })
}

export type ChangeHistory = ReturnType<typeof useChangeHistory>
