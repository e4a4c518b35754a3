/** The buttons that the rows of most kinds of document have. */
import type { ById } from '@/api/types/common'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { useWriteGuard } from '@/common/async'
import { allowsPrinting } from '@/common/companyConfig'
import { openPrint, type PrintRequest } from '@/common/contracts/print'
import { $globalData } from '@/common/globalData'
import { succeeded, type ApiResponse } from '@/common/request'
import { sameValue, type Id } from '@/common/values'
import { toast } from '@/platform/dialogs'
import type { RowAction } from '../card/types'
import type { StatusFields } from '../status'
import type { Reloadable } from '../useList'

export const mayShare = (
  { status }: StatusFields,
  config: CompanyConfig,
  may: (action: string) => boolean,
) => may('print') && allowsPrinting(config, sameValue(status, 1))

/** Opens the print page for a row's document. */
export const shareAction = (orderId: Id | undefined, request: PrintRequest): RowAction => ({
  text: '分享',
  run: () => (orderId ? openPrint({ orderId, ...request }) : toast('暂不可分享')),
})

/** Confirms a row's document without a question. Further taps wait until the list is fresh. */
export function useConfirmAction(
  request: (body: ById) => Promise<ApiResponse | undefined>,
  list: Reloadable,
) {
  const confirm = useWriteGuard().guard(async (id: Id) => {
    if (!succeeded(await request({ id }))) return
    toast('保存成功！')
    await list.reload()
  })

  return (id: Id): RowAction => ({
    text: $globalData.config.orderSaveBtn,
    tone: 'primary',
    run: () => confirm(id),
  })
}
