import type { ById, Named } from '@/api/types/common'
import { useWriteGuard } from '@/common/async'
import { succeeded, type ApiResponse } from '@/common/request'
import { showModal, toast } from '@/platform/dialogs'

/** For an action that stays on offer, but answers "暂无权限" to a user without the right. */
export const ifAllowed = (allowed: boolean, run: () => unknown) => () =>
  allowed ? run() : toast('暂无权限')

export const askToDelete = (name?: string | null) =>
  showModal({ title: '提示', content: `您确定删除${name ?? ''}吗？` })

/** Asks, deletes, takes the row off the list and shows the server's own words. */
export function useRowDelete<Row extends Named>(
  request: (body: ById) => Promise<ApiResponse | undefined>,
  list: { remove(row: Row): unknown },
) {
  return useWriteGuard().guard(async (row: Row) => {
    if (!(await askToDelete(row.name))) return
    const answer = await request({ id: row.id })
    if (!succeeded(answer)) return
    list.remove(row)
    toast(answer.data, 1000)
  })
}
