/*
 * Builds the state that the pre-order pages share, with an edition's table filling in the
 * differences. A record read from the server is merged into the form, and its items are copied
 * into working lines, in the shape the edition wants. Users edit those lines, the totals are
 * computed from them, and `storedLines` turns them back for saving and converting. The fill and
 * copy hooks are registered here, so a page that adds its own hooks after calling this builds on
 * lines already set up.
 */
import { computed, proxyRefs } from 'vue'
import { $api } from '@/api'
import { signOf } from '@/common/texts'
import { copyOf, pick } from '@/common/values'
import { useApproval, useChangeHistory, useDocument, useLines } from '@/documents'
import {
  bookingTotals,
  presetParties,
  presetStoreAndCurrency,
  useConversion,
} from '@/documents/booking'
import { preOrderPlaces, preOrderRights } from '../editions'
import type { PreOrderEdition, PreOrderForm, PreOrderLine } from './edition'
import { convertedRows, forgetConversions, newForm, unconvertedFields } from './form'

/** The state of a pre-order page. */
export function usePreOrder<Line extends PreOrderLine>(edition: PreOrderEdition<Line>) {
  const { listFlag, lineEditor } = preOrderPlaces[edition.name]

  // The edition's table is shared by each page opened from it, so its `newFields` are copied
  // before they enter a form.
  const doc = useDocument<PreOrderForm>({
    name: '订货单',
    listFlag,
    rights: preOrderRights(edition.name),
    moduleType: 2,
    form: { ...newForm(), ...copyOf(edition.newFields) },
    read: (id, loading) => $api.salePreOrder.remote(edition.detail ?? 'get', { id }, loading),
    // The record wins, and fields it lacks keep the values of the form.
    toForm: (record, form) => ({ ...form, ...record }),
    ...pick(edition, ['caption', 'readOnly']),
  })
  presetParties(doc)
  presetStoreAndCurrency(doc)

  const showsPrices = computed(() => edition.showsPrices(doc))
  const lines = useLines<Line>(doc, {
    editor: lineEditor,
    keeps: edition.keeps,
    // The edition's query is spread last, so it can override the sign and the customer.
    query: (line) => ({
      sign: doc.form.currencySign ?? '',
      customerId: doc.form.customerId ?? '',
      ...edition.editorQuery?.(line),
    }),
    // An edition's own rows come before the converted counts. Without the right to see prices
    // `money` is undefined.
    card(line) {
      const card = edition.card(line, doc)
      const { unitPrice, totalPrice } = line
      return {
        ...card,
        note: line.clothTypeName,
        rows: [...(card.rows ?? []), ...convertedRows(line, doc.configObj)],
        money: showsPrices.value ? { sign: signOf(doc.form), unitPrice, totalPrice } : undefined,
      }
    },
  })

  doc.onFill(() => {
    // A copy, so that editing a line leaves `doc.form.items` as last read.
    const stored = copyOf(doc.form.items ?? [])
    lines.items = edition.linesOf?.(stored, doc) ?? (stored as Line[])
  })
  // Form and lines both need clearing. If a line kept its 4.1 on order, converting the copy would
  // send 6.2 of 10.3 and not the full count.
  doc.onCopy(() => {
    Object.assign(doc.form, unconvertedFields())
    lines.items.forEach(forgetConversions)
  })

  // Unwraps the refs, so `order.totals` reads without `.value`. Read such values through `order`,
  // since destructuring them takes a snapshot.
  return proxyRefs({
    edition,
    doc,
    lines,
    approval: useApproval(doc, 'salePreOrder'),
    history: useChangeHistory(doc),
    convert: useConversion(doc, { listFlag, deleteFlag: 'orderDelete' }),
    showsPrices,
    totals: computed(() => bookingTotals(lines.items, edition.pricePlaces?.(doc.configObj))),
    /** The working lines in the shape that the server stores. */
    storedLines: (): PreOrderLine[] => edition.storedLinesOf?.(lines.items) ?? lines.items,
  })
}

export type PreOrder<Line extends PreOrderLine = PreOrderLine> = ReturnType<
  typeof usePreOrder<Line>
>
