/*
 * Gathers the pages of one entry into a single growing list, starting with the first page at once.
 */
import { proxyRefs, shallowRef } from 'vue'
import { useWriteGuard } from '@/common/async'
import { reportError } from '@/common/errors'
import { dataOf, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'

/** A picker's options, which come in the server's own pages as the wheel nears its end. */
export function usePagedOptions<Row>(
  entry: (query: ListQuery) => Promise<ApiResponse<PageResult<Row>>>,
) {
  const rows = shallowRef<Row[]>([])
  let pageNo = 1
  let ended = false

  const loadMore = useWriteGuard().guard(async () => {
    if (ended) return
    const page = await dataOf(entry({ companyId: session.companyId, pageNo }))
    rows.value = [...rows.value, ...(page?.data ?? [])]
    // With a total of 25 and pages of 10, the third page ends it; an empty page ends it whatever
    // the total says.
    ended = !page?.data?.length || rows.value.length >= Number(page.total)
    // A request that throws never gets here, so the next call asks for the same page again.
    pageNo += 1
  })

  loadMore().catch(reportError)
  return proxyRefs({ rows, loadMore })
}
