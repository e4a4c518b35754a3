/** The company's lists behind a document's pickers. Each is asked for once per page, on first use. */
import { shallowRef, watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { DocumentRecord } from '@/api/types/document'
import { once } from '@/common/async'
import { reportError } from '@/common/errors'
import { allEnabled, enabledTopLevel, loadTopWarehouses } from '@/common/queries'
import { rowsOf, unlessRefused } from '@/common/request'
import { session } from '@/common/session'
import { isBlank } from '@/common/values'
import { whenIdle } from '@/components/useAfterPaint'
import type { DocumentPage, DocumentWith } from '../lifecycle/types'

/** Nothing waits for the list, and it stays empty until it has arrived; but see `arrived`. */
export function defineReference<Row>(load: () => Promise<Row[]>) {
  const lists = new WeakMap<DocumentWith, { rows: Ref<Row[]>; fetch: () => Promise<Row[]> }>()

  function listOf(doc: DocumentWith) {
    const known = lists.get(doc)
    if (known) return known
    const rows = shallowRef<Row[]>([])
    const list = { rows, fetch: once(async () => (rows.value = await load())) }
    lists.set(doc, list)
    // Only six requests may travel at once, so those that the page waits for are let go first.
    doc.onOpen(() => whenIdle(() => list.fetch().catch(reportError)))
    return list
  }

  return Object.assign((doc: DocumentWith) => listOf(doc).rows, {
    /** For what would be booked wrong without the list. One that failed is asked for again. */
    arrived: async (doc: DocumentWith) => (await listOf(doc).fetch().catch(reportError)) ?? [],
    /** The same for money, which must not be booked while the list is lost. */
    required: (doc: DocumentWith) => unlessRefused(listOf(doc).fetch()),
  })
}

export const useStores = defineReference(() => rowsOf($api.store.list.post(enabledTopLevel())))

export const useEmployees = defineReference(() =>
  rowsOf($api.employee.list2.post(enabledTopLevel())),
)

/** Everyone in the company, not only the salesmen of the usual drop-down. */
export const useAllEmployees = defineReference(() =>
  rowsOf($api.employee.list.post({ companyId: session.companyId, pageSize: 1000 })),
)

export const useWarehouses = defineReference(loadTopWarehouses)

export const useSettleAccounts = defineReference(() =>
  rowsOf($api.settleAccount.list.post(enabledTopLevel())),
)

export const loadAccountItems = () => rowsOf($api.accountItem.list.post(enabledTopLevel()))

export const useAccountItems = defineReference(loadAccountItems)

export const useCurrencies = defineReference(() => rowsOf($api.currency.list.post(allEnabled())))

export const useDeliveryTypes = defineReference(() => rowsOf($api.dict.deliveryType.get()))

/**
 * Gives a new document fields from a list's default row. A late list changes neither a stored document
 * nor what has been chosen meanwhile.
 */
export function presetFrom<Form extends DocumentRecord, Row>(
  doc: DocumentPage<Form, unknown>,
  rows: Ref<Row[]>,
  fieldsOf: (row: Row) => Partial<Form>,
  isDefault: (row: Row) => unknown = () => true,
) {
  const before = { ...doc.form }
  const isChosen = (name: keyof Form) => !isBlank(doc.form[name]) && doc.form[name] !== before[name]

  watch(
    rows,
    (loaded) => {
      const row = loaded.find(isDefault)
      const fields = row && doc.isNew ? fieldsOf(row) : {}
      if (!(Object.keys(fields) as (keyof Form)[]).some(isChosen)) Object.assign(doc.form, fields)
    },
    { immediate: true },
  )
}
