import { computed, proxyRefs, ref } from 'vue'
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { SaleOrder } from '@/api/types/sales'
import { createTurns } from '@/common/async'
import { formatMoney } from '@/common/decimal'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, isBlank, isOn, sameValue, type Id, type Numeric } from '@/common/values'
import { useEmployees, type DocumentPage } from '@/documents'
import type { OrderForm } from './edition'
import type { OrderCustomer } from './useOrderCustomer'

const debtText = (sign: string, debt: Numeric) => (isOn(debt) ? sign + formatMoney(debt) : '')

/** What the customer's own record gives an order: salesman, signer, addresses, and its debt. */
export function useCustomerDetails(
  doc: DocumentPage<OrderForm, SaleOrder<unknown>>,
  customer: OrderCustomer,
) {
  const debt = ref<{ of?: Id; text: string }>()
  const locations = ref<string[]>([])
  const records = createTurns()
  const debts = createTurns()
  /** The customer's own salesman, and who stood there before. */
  let brought: { id: Id; before: Pick<OrderForm, 'salesman' | 'salesmanName'> } | undefined

  /** Nothing without a customer, or when another has been chosen meanwhile. */
  async function readRecord(turn = records.take()) {
    const id = doc.form.customerId
    if (!hasId(id)) return undefined
    const record = await dataOf($api.customer.detail.get({ id }))
    if (!record || !turn() || !sameValue(id, doc.form.customerId)) return undefined
    takeLocations(record)
    return record
  }

  function takeLocations(record: Customer) {
    locations.value = (record.locations ?? []).toReversed()
  }

  /** What the form does not hold yet. */
  function fillFrom(record: Customer) {
    doc.form.idName ||= record.idName ?? ''
    doc.form.idNo ||= record.idNo ?? ''
    doc.form.customerLocation ||= locations.value[0] ?? ''
  }

  async function takeRecord() {
    // A customer chosen before the list has come brings a salesman too.
    const employees = await useEmployees.arrived(doc)
    const record = await readRecord()
    if (!record) return
    const owner = employees.find(({ id }) => sameValue(id, record.businessId))
    if (owner) {
      const { salesman, salesmanName } = doc.form
      brought = { id: owner.id, before: { salesman, salesmanName } }
      Object.assign(doc.form, { salesman: owner.id, salesmanName: owner.name })
    }
    fillFrom(record)
  }

  /** The salesman stays the one who has opened the order for this customer. */
  function takeGiven(record: Customer) {
    takeLocations(record)
    fillFrom(record)
    return refreshDebt(record)
  }

  async function refreshDebt(chosen: Pick<Customer, 'id' | 'currencySign'> | undefined) {
    const isLatest = debts.take()
    debt.value = undefined
    if (!chosen) return
    const amount = await dataOf($api.customer.getDebtAmount.get({ id: chosen.id }))
    if (isLatest()) debt.value = { of: chosen.id, text: debtText(signOf(chosen), amount) }
  }

  /** For an order whose customer came by the query or with a pre-order. */
  async function getLocations() {
    const record = await readRecord(() => true)
    if (record && !doc.readOnly) doc.form.customerLocation ||= locations.value[0] ?? ''
  }

  /** The goods must not go to the address of the customer before, nor the sale to their salesman. */
  function forget() {
    if (sameValue(doc.form.salesman, brought?.id)) Object.assign(doc.form, brought?.before)
    brought = undefined
    Object.assign(doc.form, { idName: '', idNo: '', customerLocation: '' })
    locations.value = []
  }

  customer.onReplace(forget)
  customer.onGiven(takeGiven)
  customer.onChange((chosen) => Promise.all([takeRecord(), refreshDebt(chosen)]))

  doc.onFill((record) => {
    debts.cancel()
    debt.value = { of: record.customerId, text: debtText(signOf(record), record.beforeDebt) }
    return readRecord()
  })
  // What was owed before the order that is copied may have been paid, or have grown.
  doc.onCopy(() => {
    const { customerId: id, currencySign } = doc.form
    return refreshDebt(hasId(id) ? { id, currencySign } : undefined)
  })

  /** Whether the company has turned it off: the customer may see the order. */
  function hidesDebt() {
    const { orderShowBeforeDebt } = doc.configObj
    return !isBlank(orderShowBeforeDebt) && !isOn(orderShowBeforeDebt)
  }

  return proxyRefs({
    /** A linked pre-order can bring another customer, who does not owe it. */
    beforeDebt: computed(() =>
      !hidesDebt() && sameValue(debt.value?.of, doc.form.customerId) ? debt.value?.text : '',
    ),
    /** The last stored address first. */
    locationsList: computed(() => locations.value.map((address) => ({ address }))),
    getLocations,
  })
}

export type CustomerDetails = ReturnType<typeof useCustomerDetails>
