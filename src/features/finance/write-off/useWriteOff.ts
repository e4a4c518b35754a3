import { computed, proxyRefs, ref, watch } from 'vue'
import type { ById } from '@/api/types/common'
import type { MoneyDocument, WriteOffLine } from '@/api/types/money-document'
import { createTurns } from '@/common/async'
import { toNumber } from '@/common/decimal'
import { dataOf, rowsOf, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'
import { hasId, isOn, sameValue, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/pendingWork'
import { watchEdits, type Answer, type DocumentWith } from '@/documents'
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

  const refreshes = createTurns()
  /** The write-offs and the deposit are those of the stored document, until an amount changes. */
  let isStored = false

  function changeMoney() {
    isStored = false
    if (!byHand.value || !showYFList.value || doc.readOnly) return
    const total = isOn(doc.form.isRefund) ? -Math.abs(sumAll.value) : sumAll.value
    fkList.value = spread(fkList.value, total, side.openField)
  }

  async function readDeposit() {
    if (!takesDeposit.value) return 0
    return toNumber(await dataOf(side.depositBalance({ id: doc.form.customerId ?? '' })))
  }

  /** Nothing where the server writes off by itself. */
  async function readLines() {
    const { customerId } = doc.form
    const isAutomatic = sameValue(doc.configObj.wipedType, WipedType.automatic)
    if (doc.readOnly || !hasId(customerId) || isAutomatic) return undefined
    const query = { companyId: session.companyId, customerId, recordId: doc.id }
    return rowsOf(side.openLines({ ...query, pageSize: 1000, hasPay: 0 }))
  }

  async function read() {
    const isLatest = refreshes.take()
    const [balance, open] = await Promise.all([readDeposit(), readLines()])
    if (!isLatest()) return
    sumYF.value = balance
    // A locked document keeps the lines that it was read with.
    if (doc.readOnly) return
    const usable = isOn(doc.form.amount) ? Math.max(balance, 0) : 0
    // A copy uses what is still there of the deposit.
    const used = isStored ? Math.min(toNumber(doc.form.depositUsed), usable) : usable
    if (!isStored || !doc.saved) doc.form.depositUsed = used || ''
    fkList.value = isStored ? merge(open ?? [], fkList.value, side.openField) : (open ?? [])
    showYFList.value = open !== undefined
    if (!isStored) changeMoney()
  }

  /** Reads the deposit and the open documents. A save waits for both. */
  const gysChange = () => track(read())

  /** For another party, or money that goes the other way: nothing of what was entered stands. */
  function startAfresh() {
    takeSaved([])
    isStored = false
    sumYF.value = 0
    doc.form.depositUsed = ''
    return gysChange()
  }

  function takeSaved(lines: WriteOffLine[]) {
    isStored = true
    fkList.value = lines
    showYFList.value = lines.length > 0
  }

  watch(
    () => toNumber(doc.form.amount),
    (amount) => amount < 0 && isOn(doc.form.depositUsed) && (doc.form.depositUsed = 0),
  )
  watchEdits(doc, () => sumAll.value, changeMoney)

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
    gysChange,
    startAfresh,
    takeSaved,
  })
}

export type WriteOff = ReturnType<typeof useWriteOff>
