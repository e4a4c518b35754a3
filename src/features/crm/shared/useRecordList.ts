import type { PageResult } from '@/common/request'
import { useList, type ListOptions } from '@/lists'
import { defineContract, offer } from '@/platform/navigation'

/** Offered by a list to the editor above it. */
export const recordList = defineContract<{ updateList(): unknown }>('recordList')

/** A list of 15 rows a page, which its editor reloads quietly. */
export function useRecordList<Row extends object>(
  options: ListOptions<Row, PageResult<Row>, unknown>,
) {
  const list = useList<Row, PageResult<Row>>({ pageSize: 15, overlay: true, ...options })
  offer(recordList, { updateList: () => list.reload({ quiet: true }) })
  return list
}
