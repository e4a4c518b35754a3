import { ref } from 'vue'
import { succeeded, type ApiResponse } from '@/common/request'
import { toast } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { raiseFlags } from '@/store/flags'

/**
 * The one write of a page above the worklist, after which it closes. The server has no key by which
 * to drop a repeat, so only a failure lets another tap through.
 */
export function useReport({ closeAfter }: { closeAfter: number }) {
  const page = usePage()
  const sent = ref(false)

  async function send(request: () => Promise<ApiResponse>) {
    if (sent.value) return
    sent.value = true
    let accepted = false
    try {
      accepted = succeeded(await request())
    } finally {
      sent.value = accepted
    }
    if (!accepted) return
    toast('操作成功')
    raiseFlags('receivingRecords')
    page.closeAfter(closeAfter)
  }

  return { sent, send }
}
