import { computed, proxyRefs } from 'vue'
import { $api } from '@/api'
import { transferOpener } from '@/common/contracts/transfer'
import { signOf } from '@/common/texts'
import { copyOf, isOn, pick } from '@/common/values'
import {
  loggedInSalesman,
  presetFrom,
  presetStore,
  useApproval,
  useChangeHistory,
  useCurrencies,
  useDocument,
  useLines,
} from '@/documents'
import { offer, usePage } from '@/platform/navigation'
import { raiseFlags, watchFlag } from '@/store/flags'
import { preOrderPlaces, preOrderRights } from '../editions'
import type { PreOrderEdition, PreOrderForm, PreOrderLine } from './edition'
import {
  bookingCurrency,
  convertedRows,
  forgetConversions,
  newForm,
  totalsOf,
  unconvertedFields,
} from './form'

/** The state of a pre-order page. */
export function usePreOrder<Line extends PreOrderLine>(edition: PreOrderEdition<Line>) {
  const { listFlag, lineEditor } = preOrderPlaces[edition.name]
  const { cid, cname = '' } = usePage().query

  const doc = useDocument<PreOrderForm>({
    name: '订货单',
    listFlag,
    rights: preOrderRights(edition.name),
    moduleType: 2,
    form: { ...newForm(), ...copyOf(edition.newFields) },
    read: (id, loading) => $api.salePreOrder.remote(edition.detail ?? 'get', { id }, loading),
    toForm: (record, form) => ({ ...form, ...record }),
    ...pick(edition, ['caption', 'readOnly']),
  })
  if (doc.isNew) Object.assign(doc.form, loggedInSalesman())
  if (doc.isNew && cid) Object.assign(doc.form, { customerId: cid, customerName: cname })
  doc.onNew(() => {
    if (isOn(doc.showForm.isUseStore)) presetStore(doc)
    // The first of the list, whichever is marked as the default.
    if (isOn(doc.showForm.moreCurrency)) presetFrom(doc, useCurrencies(doc), bookingCurrency)
  })

  const showsPrices = computed(() => edition.showsPrices(doc))
  const lines = useLines<Line>(doc, {
    editor: lineEditor,
    keeps: edition.keeps,
    query: (line) => ({
      sign: doc.form.currencySign ?? '',
      customerId: doc.form.customerId ?? '',
      ...edition.editorQuery?.(line),
    }),
    card(line) {
      const card = edition.card(line, doc)
      const { unitPrice, totalPrice } = line
      return {
        ...card,
        rows: [...(card.rows ?? []), ...convertedRows(line, doc.configObj)],
        money: showsPrices.value ? { sign: signOf(doc.form), unitPrice, totalPrice } : undefined,
      }
    },
  })

  doc.onFill(() => {
    const stored = copyOf(doc.form.items ?? [])
    lines.items = edition.linesOf?.(stored, doc) ?? (stored as Line[])
  })
  doc.onCopy(() => {
    Object.assign(doc.form, unconvertedFields())
    lines.items.forEach(forgetConversions)
  })

  /** Another page has changed what was made from this pre-order. */
  async function transferUpdate() {
    raiseFlags(listFlag)
    await doc.reload()
  }
  offer(transferOpener, { transferUpdate })
  watchFlag('orderDelete', transferUpdate)

  return proxyRefs({
    edition,
    doc,
    lines,
    approval: useApproval(doc, 'salePreOrder'),
    history: useChangeHistory(doc),
    showsPrices,
    totals: computed(() => totalsOf(lines.items, edition.pricePlaces?.(doc.configObj))),
    /** The working lines in the shape that the server stores. */
    storedLines: (): PreOrderLine[] => edition.storedLinesOf?.(lines.items) ?? lines.items,
  })
}

export type PreOrder<Line extends PreOrderLine = PreOrderLine> = ReturnType<
  typeof usePreOrder<Line>
>
