import { $api } from '@/api'
import { useWriteGuard, wait } from '@/common/async'
import { succeeded, type ApiResponse } from '@/common/request'
import type { Id } from '@/common/values'
import { showModal, toast } from '@/platform/dialogs'
import type { RowAction } from '../card/types'
import type { Reloadable } from '../useList'

/** The server needs a moment before its lists show a write. */
export const RELOAD_AFTER_MS = 1000

/**
 * A row's write that is asked about first, and that the list shows a moment later. Further taps wait
 * until the list is fresh: the row still offers its button.
 */
export const useRowWrite = (list: Reloadable, reloadAfter = RELOAD_AFTER_MS) =>
  useWriteGuard().guard(
    async (
      title: string,
      send: () => Promise<ApiResponse | undefined>,
      done: string = '操作成功',
    ) => {
      if (!(await showModal({ title })) || !succeeded(await send())) return
      toast(done)
      await wait(reloadAfter)
      await list.reload()
    },
  )

/** "允许发货", for a declaration or a picking note whose goods wait for the customer's notice. */
export function useSendNoticeAction(list: Reloadable) {
  const write = useRowWrite(list)
  return (id: Id): RowAction => ({
    text: '允许发货',
    tone: 'success',
    run: () =>
      write('是否允许发货？', () =>
        $api.declaration.remote('noticeSend', { id, noticeSend: false }, true),
      ),
  })
}
