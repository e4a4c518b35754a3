import { proxyRefs, ref } from 'vue'
import { $api } from '@/api'
import { createTurns } from '@/common/async'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'
import { hasId, type Numeric } from '@/common/values'
import { usePickupPersons, watchEdits } from '@/documents'
import type { ReturnLine, ReturnPage } from '@/documents/returns'

/** The debt and the pick-up persons of the return's customer. */
export function useCustomer<Line extends ReturnLine>({ doc, onLink }: ReturnPage<Line>) {
  const pickup = usePickupPersons(doc)
  const alldebt = ref<Numeric>()
  const debts = createTurns()

  // On this path in every edition.
  async function getdebt() {
    const isLatest = debts.take()
    const id = doc.form.customerId
    alldebt.value = undefined
    if (!hasId(id)) return
    const debt = await dataOf($api.refundorder.getDebtAmount.post({ id }))
    if (isLatest()) alldebt.value = debt
  }

  /** Nothing waits for the answers: a save needs neither. */
  const changed = () => void Promise.all([getdebt(), pickup.restart()]).catch(reportError)

  doc.onFill(getdebt)
  // Approved, reopened or voided, the return counts otherwise in the debt.
  watchEdits(
    doc,
    () => Number(doc.form.status),
    () => getdebt().catch(reportError),
  )
  onLink(changed)
  return proxyRefs({ alldebt, pickup, changed })
}
