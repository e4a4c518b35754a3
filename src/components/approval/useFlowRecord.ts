import { ref, shallowRef, watch } from 'vue'
import { $api } from '@/api'
import type { ApprovalHistoryEntry } from '@/api/types/approval'
import { createTurns } from '@/common/async'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'

/** The state of `<FlowView v-model:show="detShow" :activities />`. */
export function useFlowRecord() {
  const detShow = ref(false)
  const activities = shallowRef<ApprovalHistoryEntry[]>([])
  const turns = createTurns()

  watch(detShow, (shown) => {
    if (shown) return
    turns.cancel()
    activities.value = []
  })

  /** Opens the popup at once and fills it with the steps of the document with this number. */
  async function getDetShow(number: string | undefined) {
    const isLatest = turns.take()
    detShow.value = true
    const query = { businessKey: number, tenantId: session.companyId }
    const steps = await rowsOf($api.approval.history.post(query))
    if (isLatest()) activities.value = [...steps].reverse()
  }

  return { detShow, activities, getDetShow }
}

export type FlowRecord = ReturnType<typeof useFlowRecord>
