import type { ById } from '@/api/types/common'
import { useWriteGuard } from '@/common/async'
import { openPrint, type PrintRequest } from '@/common/contracts/print'
import { succeeded, type ApiResponse } from '@/common/request'
import type { Id } from '@/common/values'
import { toast } from '@/platform/dialogs'

/** Opens the print page for a row's document. */
export async function shareRow(orderId: Id | undefined, request: PrintRequest) {
  if (orderId) await openPrint({ orderId, ...request })
  else toast('暂不可分享')
}

/** Confirms a row's document without a question. Further taps wait until the list is fresh. */
export function useRowConfirm(
  confirm: (body: ById) => Promise<ApiResponse | undefined>,
  list: { reload(): Promise<void> },
) {
  return useWriteGuard().guard(async (id: Id) => {
    if (!succeeded(await confirm({ id }))) return
    toast('保存成功！')
    await list.reload()
  })
}
