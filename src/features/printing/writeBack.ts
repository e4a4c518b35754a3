import { $api } from '@/api'
import { PrintDocumentType, printOpener } from '@/common/contracts/print'
import { isOk } from '@/common/request'
import { sameValue } from '@/common/values'
import { useOpener } from '@/platform/navigation'
import { raiseFlags } from '@/store/flags'
import type { PrintedDocument } from './printRequest'
import type { Output } from './printSource'

/** A picking note counts its Bluetooth prints only. */
export async function recordPickingNote({ orderType, orderId }: PrintedDocument, output: Output) {
  if (output !== 'bluetooth' || !sameValue(orderType, PrintDocumentType.pickingNote)) return
  const answer = await $api.saleDistribution.remote('batchUpdatePrintNum', { ids: [orderId] })
  if (isOk(answer)) raiseFlags('saleDistributionList')
}

/** Records the prints and shares of the two kinds of document that count them. */
export function useWriteBack(request: PrintedDocument) {
  const opener = useOpener(printOpener)

  return async (output: Output) => {
    if (!sameValue(request.orderType, PrintDocumentType.saleOrder)) {
      return recordPickingNote(request, output)
    }
    const entry = output === 'share' ? $api.saleOrder.toShare : $api.saleOrder.toPrint
    if (!isOk(await entry.post({ id: request.orderId }))) return
    raiseFlags('orderList', 'bhOrderList')
    await opener?.refreshOrder({ hideLoading: true })
  }
}
