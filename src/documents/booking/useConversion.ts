import { onScopeDispose } from 'vue'
import { transferOpener } from '@/common/contracts/transfer'
import { reportError } from '@/common/errors'
import { RELOAD_AFTER_MS } from '@/lists'
import { toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { raiseFlags, watchFlag, type FlagName } from '@/store/flags'
import { keepingEdits } from '../lifecycle/readAfter'
import type { Answer, DocumentWith } from '../lifecycle/types'

/** What a record tells of the documents made from it. */
// prettier-ignore
const MADE = [
  'saleOrderId', 'saleOrderIds', 'purchasePreorderIds', 'purchaseOrderIds', 'saleDistributionId',
  'saleDistributionIds', 'isToOrder',
] as const

/**
 * Keeps a booking in step with the documents made from it: after the batch conversion page, and when
 * `deleteFlag` tells that one was deleted or voided. Gives the function that asks for a conversion and sends it.
 */
export function useConversion(
  doc: DocumentWith<Partial<Record<(typeof MADE)[number], unknown>>>,
  flags: { listFlag: FlagName; deleteFlag: FlagName },
) {
  async function transferUpdate() {
    raiseFlags(flags.listFlag)
    await doc.reload()
  }
  offer(transferOpener, { transferUpdate })
  watchFlag(flags.deleteFlag, () => {
    raiseFlags(flags.listFlag)
    return doc.reload({ take: keepingEdits(doc, MADE) })
  })

  /** Until the reload the buttons still show the old state, so nothing is written in between. */
  let reloading: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(reloading))

  return function convert(question: string, send: () => Answer, done = '操作成功') {
    if (reloading) return
    doc.ask(question, async () => {
      // The server's lists lag behind a conversion. Unlike the reload, their flag outlives the page.
      await doc.write(send(), () => setTimeout(() => raiseFlags(flags.listFlag), RELOAD_AFTER_MS))
      toast(done)
      reloading = setTimeout(() => {
        doc
          .reload()
          .catch(reportError)
          .finally(() => (reloading = undefined))
      }, RELOAD_AFTER_MS)
    })
  }
}
