/*
 * Tells the server that a document was printed or shared. A sale order uses its share entry or its
 * print entry, a picking note is counted for Bluetooth only, and other kinds send nothing. Once
 * the server accepts, the flags of the affected lists are raised before the opener refreshes its
 * order.
 */
import { $api } from '@/api'
import { PrintDocumentType, printOpener } from '@/common/contracts/print'
import { isOk } from '@/common/request'
import { sameValue } from '@/common/values'
import { useOpener } from '@/platform/navigation'
import { raiseFlags } from '@/store/flags'
import type { PrintedDocument } from './printRequest'
import type { Output } from './printSource'

/** Records the prints and shares of the two kinds of document that count them. */
export function useWriteBack({ orderType, orderId }: PrintedDocument) {
  const opener = useOpener(printOpener)

  return async function record(output: Output) {
    if (sameValue(orderType, PrintDocumentType.saleOrder)) {
      const entry = output === 'share' ? $api.saleOrder.toShare : $api.saleOrder.toPrint
      if (!isOk(await entry.post({ id: orderId }))) return
      raiseFlags('orderList', 'bhOrderList')
    } else {
      // A picking note counts its Bluetooth prints only.
      const counts = output === 'bluetooth' && sameValue(orderType, PrintDocumentType.pickingNote)
      if (!counts) return
      const answer = await $api.saleDistribution.remote('batchUpdatePrintNum', { ids: [orderId] })
      if (!isOk(answer)) return
      raiseFlags('saleDistributionList')
    }
    // Reached only after an accepted answer; without an opener there is nothing to refresh.
    await opener?.refreshOrder({ hideLoading: true })
  }
}
