import { useWriteGuard } from '@/common/async'
import { succeeded, type ApiResponse } from '@/common/request'
import { toast } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { raiseFlags } from '@/store/flags'

/**
 * The one write of a page above the worklist, after which it closes. The server has no key by which
 * to drop a repeat, so only a failure lets another tap through.
 */
export function useClosingWrite({ closeAfter }: { closeAfter: number }) {
  const page = usePage()
  const { busy: sent, guard } = useWriteGuard()

  const send = guard(async (request: () => Promise<ApiResponse>) => {
    if (!succeeded(await request())) return
    toast('操作成功')
    raiseFlags('receivingRecords')
    await page.closeAfter(closeAfter)
  })

  return { sent, send }
}
