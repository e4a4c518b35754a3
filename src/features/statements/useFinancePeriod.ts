import { nextTick, onMounted, ref } from 'vue'
import { $api } from '@/api'
import { isOk } from '@/common/request'
import { session } from '@/common/session'
import { monthToDate, type List } from '@/lists'

/**
 * The days that a finance page opens on: from the company's start of finance queries, else the
 * first of the month, to today. Loads the list's first page once they are settled.
 */
export function useFinancePeriod(list: () => Pick<List, 'reload' | 'paging'>) {
  const days = ref(monthToDate())
  const settled = ref(false)

  onMounted(async () => {
    const { companyId } = session
    const answer = await $api.companyConfig.getDetail.get({ companyId }).catch((error) => {
      if (list().paging.status === 'waiting') list().paging.status = 'failed'
      throw error
    })
    const start = isOk(answer) && answer.data?.financeStartTime
    if (start) days.value = [start, days.value[1]]
    settled.value = true
    await nextTick()
    await list().reload()
  })

  return { days, settled }
}
