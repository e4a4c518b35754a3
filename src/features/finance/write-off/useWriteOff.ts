import { computed, proxyRefs, ref, watch } from 'vue'
import type { ById } from '@/api/types/common'
import type { MoneyDocument, WriteOffLine } from '@/api/types/money-document'
import { createTurns } from '@/common/async'
import { toNumber } from '@/common/decimal'
import { dataOf, rowsOf, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'
import { hasId, isOn, sameValue, type Id, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import type { Answer, DocumentWith } from '@/documents'
import {
  availableTotal,
  isWrittenOff,
  merge,
  spread,
  writtenOffTotal,
  type Amounts,
  type OpenField,
} from './rules'

const WipedType = { automatic: 1, manual: 3 }

export interface WriteOffSide {
  totalField: 'receivableAmount' | 'payableAmount'
  openField: OpenField
  openLines(query: ListQuery): Answer<PageResult<WriteOffLine>>
  depositBalance(party: ById): Answer<Numeric>
}

/** The open documents of a receipt's or payment's party, and its deposit. */
export function useWriteOff(doc: DocumentWith<MoneyDocument & Amounts>, side: WriteOffSide) {
  const fkList = ref<WriteOffLine[]>([])
  const showYFList = ref(false)
  const sumYF = ref(0)
  const sumAll = computed(() => availableTotal(doc.form))
  const sumWriteAll = computed(() => writtenOffTotal(fkList.value))
  const byHand = computed(() => sameValue(doc.configObj.wipedType, WipedType.manual))
  const takesDeposit = computed(
    () => byHand.value && !isOn(doc.form.isRefund) && hasId(doc.form.customerId),
  )

  const chosenParty = () => doc.form.customerId ?? ''

  const refreshes = createTurns()
  /** Whose lines and balance are held. */
  let party: Id = ''
  /** The lines come from a stored document, and the next answer must keep their write-offs. */
  let mergeDue = false
  /** The available total that the lines were last made for. */
  let knownTotal = sumAll.value
  /** It has changed since the stored lines were taken, and is spread over the next answer too. */
  let hasChanged = false
  /** The deposit that the document used until it became a refund, which uses none. */
  let givenUp: Numeric | undefined

  function changeMoney() {
    knownTotal = sumAll.value
    hasChanged = true
    if (!byHand.value || !showYFList.value || doc.readOnly) return
    const total = isOn(doc.form.isRefund) ? -Math.abs(sumAll.value) : sumAll.value
    fkList.value = spread(fkList.value, total, side.openField)
  }

  function show(lines: WriteOffLine[]) {
    fkList.value = lines
    showYFList.value = lines.length > 0
  }

  async function readDeposit(isLatest: () => boolean) {
    const keepsLines = mergeDue
    if (takesDeposit.value) {
      const balance = await dataOf(side.depositBalance({ id: party }))
      if (!isLatest()) return
      sumYF.value = toNumber(balance)
      if (doc.readOnly) return
    }
    const usable = takesDeposit.value && isOn(doc.form.amount) ? Math.max(sumYF.value, 0) : 0
    // A stored document keeps the part that it used, and its copy what is still there of it.
    if (keepsLines && hasId(doc.id)) return
    const used = keepsLines ? doc.form.depositUsed : (givenUp ?? usable)
    doc.form.depositUsed = Math.min(toNumber(used), usable) || ''
    if (takesDeposit.value) givenUp = undefined
  }

  async function readLines(isLatest: () => boolean) {
    if (doc.readOnly) return
    if (!hasId(party) || sameValue(doc.configObj.wipedType, WipedType.automatic)) return show([])
    const open = await rowsOf(
      side.openLines({
        companyId: session.companyId,
        customerId: party,
        pageSize: 1000,
        recordId: doc.id,
        hasPay: 0,
      }),
    )
    if (!isLatest() || doc.readOnly) return
    const isSpreadDue = !mergeDue || hasChanged
    fkList.value = mergeDue ? merge(open, fkList.value, side.openField) : open
    showYFList.value = true
    mergeDue = false
    if (isSpreadDue) changeMoney()
  }

  const isCurrent = () => `${party}` === `${chosenParty()}`

  /** Reads the party's deposit and open documents afresh. A save waits for both. */
  function gysChange() {
    if (!isCurrent()) {
      // Even if the answers fail, one party's money must not go to another's documents.
      party = chosenParty()
      mergeDue = false
      givenUp = undefined
      sumYF.value = 0
      doc.form.depositUsed = ''
      show([])
    }
    const isLatest = refreshes.take()
    return track(Promise.all([readDeposit(isLatest), readLines(isLatest)]))
  }

  function turnRefund(isRefund: boolean) {
    if (isRefund) givenUp ??= doc.form.depositUsed
    // What was written off while the money went the other way does not stand.
    mergeDue = false
    return gysChange()
  }

  /** A stored document's write-offs stand until the user changes an amount. */
  function takeSaved(lines: WriteOffLine[]) {
    party = chosenParty()
    mergeDue = true
    hasChanged = false
    givenUp = undefined
    knownTotal = sumAll.value
    show(lines)
  }

  /** The write-offs stand among all that is open now, each as far as its document still is. */
  function readOpenAgain() {
    takeSaved(fkList.value)
    return gysChange()
  }

  watch(
    () => toNumber(doc.form.amount),
    (amount) => amount < 0 && isOn(doc.form.depositUsed) && (doc.form.depositUsed = 0),
  )
  watch(sumAll, (total) => total !== knownTotal && changeMoney())

  return proxyRefs({
    side,
    fkList,
    showYFList,
    sumYF,
    sumAll,
    sumWriteAll,
    byHand,
    takesDeposit,
    linesToSave: computed(() => fkList.value.filter(isWrittenOff)),
    limitDeposit: (typed: string) =>
      toNumber(typed) > sumYF.value ? String(Math.max(sumYF.value, 0)) : typed,
    /** Whether the open documents of the chosen party are there already. */
    hasOpenLines: () => isCurrent() && showYFList.value && !mergeDue,
    gysChange,
    turnRefund,
    takeSaved,
    readOpenAgain,
  })
}

export type WriteOff = ReturnType<typeof useWriteOff>
