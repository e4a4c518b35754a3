/*
 * Builds the state behind the declaration page by attaching the shared document parts to one
 * document object. That object holds the form and the configuration, and the parts register on it
 * for a new form or a filled one. The lines are kept apart from the form: they are copied in on
 * each fill, and the totals are computed from that copy.
 */
import { computed, proxyRefs } from 'vue'
import { $api } from '@/api'
import type { Declaration, DeclarationItem } from '@/api/types/declaration'
import { copyOf, isOn, sameValue } from '@/common/values'
import {
  presetStore,
  presetWarehouse,
  useApproval,
  useChangeHistory,
  useDocument,
  useEmployees,
  useLines,
  usePayTypes,
} from '@/documents'
import { bookingTotals, presetParties } from '@/documents/booking'
import { $store } from '@/store'
import { FLOW_KEY, RIGHTS } from '../shared'
import { cardOf, newForm } from './form'
import { useMerchants } from './useMerchants'

/** The state of the declaration page. */
export function useDeclaration() {
  const caption = $store.getFuncModel('sub-order/pages/sub/declarationDetail')?.remark

  const doc = useDocument<Declaration>({
    name: caption || '报单',
    approvalName: caption || '客户订单',
    listFlag: 'declarationList',
    rights: RIGHTS,
    moduleType: 2,
    form: newForm(),
    read: (id, loading) => $api.declaration.remote('get', { id }, loading),
    toForm: (record, form) => ({ ...form, ...record }),
  })
  presetParties(doc)
  presetStore(doc)
  presetWarehouse(doc)

  // A declaration stores a pay type's id, where a sales order stores its code.
  const payTypes = usePayTypes(doc, { defaultBy: 'id' })
  // An option without an id is identified by its code instead, so the match against receiveType
  // below covers both.
  const payTypeOptions = computed(() =>
    payTypes.offered.map(({ id, code, name }) => ({ id: id ?? code, name })),
  )
  // The form holds the pay type's id, so its name is looked up among the options. Without a match
  // the name stays as it is.
  doc.onNew(() => {
    const preset = payTypeOptions.value.find(({ id }) => sameValue(id, doc.form.receiveType))
    if (preset) doc.form.receiveTypeName = preset.name
  })

  const employees = useEmployees(doc)
  const salesman = () =>
    isOn(doc.configObj.useSalesman) &&
    employees.value.find(({ id }) => sameValue(id, doc.form.salesman))

  const lines = useLines<DeclarationItem>(doc, {
    editor: '/sub-order/pages/sub/dc_index',
    // salesman() gives false when useSalesman is off and undefined when nobody matches; both are
    // sent as an empty string. The line editor takes the commission rate from employeeObj.
    query: () => ({
      customerId: doc.form.customerId ?? '',
      authMerchantId: doc.form.authMerchantId ?? '',
      employeeObj: salesman() || '',
    }),
    card: (line) => cardOf(line, doc),
  })
  // Editing works on a copy, and a record without items empties the list.
  doc.onFill(() => (lines.items = copyOf(doc.form.items ?? [])))

  return proxyRefs({
    doc,
    lines,
    payTypeOptions,
    merchants: useMerchants(doc),
    approval: useApproval(doc, FLOW_KEY),
    history: useChangeHistory(doc),
    totals: computed(() => bookingTotals(lines.items)),
  })
}

export type DeclarationPage = ReturnType<typeof useDeclaration>
