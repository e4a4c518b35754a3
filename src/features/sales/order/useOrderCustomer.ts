import { computed, proxyRefs, ref } from 'vue'
import { $api } from '@/api'
import type { CurrencyFields } from '@/api/types/finance'
import type { SalePreOrder } from '@/api/types/pre-order'
import type { SaleOrder } from '@/api/types/sales'
import { formatMoney } from '@/common/decimal'
import { reportError } from '@/common/errors'
import { dataOf } from '@/common/request'
import { signOf } from '@/common/texts'
import { hasId, isBlank, isOn, sameValue, type Id, type Numeric } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import {
  emptyFields,
  takeCurrency,
  useEmployees,
  usePickupPersons,
  type DocumentPage,
} from '@/documents'
import { usePage } from '@/platform/navigation'
import type { OrderForm } from './edition'

const debtText = (sign: string, debt: Numeric) => (isOn(debt) ? sign + formatMoney(debt) : '')

/**
 * The order's customer, and what comes with one: the currency, the pick-up persons and, where the
 * edition has them, the salesman, the signer, the addresses and the debt.
 */
export function useOrderCustomer(
  doc: DocumentPage<OrderForm, SaleOrder<unknown>>,
  hasDetails = false,
) {
  const { cid, cname = '' } = usePage().query
  const pickup = usePickupPersons(doc)
  const debt = ref('')
  const locations = ref<string[]>([])

  /** Nothing without a customer, or when another has been chosen meanwhile. */
  async function readRecord() {
    const id = doc.form.customerId
    if (!hasId(id)) return undefined
    const record = await dataOf($api.customer.detail.get({ id }))
    if (!record || !sameValue(id, doc.form.customerId)) return undefined
    locations.value = (record.locations ?? []).toReversed()
    return record
  }

  async function readDebt({ id, currencySign }: { id?: Id } & CurrencyFields) {
    debt.value = ''
    if (!hasDetails || !hasId(id)) return
    const amount = await dataOf($api.customer.getDebtAmount.get({ id }))
    if (sameValue(id, doc.form.customerId)) debt.value = debtText(signOf({ currencySign }), amount)
  }

  async function takeRecord() {
    const record = await readRecord()
    if (!record) return undefined
    doc.form.idName ||= record.idName ?? ''
    doc.form.idNo ||= record.idNo ?? ''
    doc.form.customerLocation ||= locations.value[0] ?? ''
    const { currencyId } = record
    await Promise.all([takeCurrency(doc, { currencyId }), readDebt(record)])
    return record
  }

  /** The goods must not go to the address of the customer before. */
  function forget() {
    Object.assign(doc.form, emptyFields(['idName', 'idNo', 'customerLocation']))
    locations.value = []
    debt.value = ''
  }

  /** The field has written the customer's name and id. */
  async function selectCustomer() {
    forget()
    const [record] = await Promise.all([takeRecord(), pickup.restart()])
    if (!hasDetails || !record) return
    const employees = await useEmployees.arrived(doc)
    const owner = employees.find(({ id }) => sameValue(id, record.businessId))
    if (owner && sameValue(record.id, doc.form.customerId))
      Object.assign(doc.form, { salesman: owner.id, salesmanName: owner.name })
  }

  /** A linked pre-order brings its customer. */
  function linkCustomer({ customerId, customerName }: SalePreOrder) {
    const isOther = !sameValue(customerId, doc.form.customerId)
    Object.assign(doc.form, { customerId, customerName })
    if (!isOther) return
    forget()
    pickup.restart().catch(reportError)
  }

  /** Another customer's order must not convert the pre-order. */
  function releasePreOrder() {
    if (!hasId(doc.form.sourceId)) return
    Object.assign(doc.form, emptyFields(['sourceId', 'sourceNo', 'sourceType']))
  }

  async function getLocations() {
    const record = await readRecord()
    if (record && !doc.readOnly) doc.form.customerLocation ||= locations.value[0] ?? ''
  }

  // The salesman stays the one who has opened the order for this customer.
  if (doc.isNew && cid) {
    Object.assign(doc.form, { customerId: cid, customerName: cname })
    holdSave(Promise.all([takeRecord(), pickup.getAuthManList()]))
  }

  doc.onFill((record) => {
    debt.value = debtText(signOf(record), record.beforeDebt)
    return hasDetails ? readRecord() : undefined
  })
  // What was owed before the order that is copied may have been paid, or have grown.
  doc.onCopy(() => {
    const { customerId: id, currencySign } = doc.form
    return readDebt({ id, currencySign })
  })

  /** Whether the company has turned it off: the customer may see the order. */
  function hidesDebt() {
    const { orderShowBeforeDebt } = doc.configObj
    return !isBlank(orderShowBeforeDebt) && !isOn(orderShowBeforeDebt)
  }

  return proxyRefs({
    hasDetails,
    pickup,
    beforeDebt: computed(() => (hidesDebt() ? '' : debt.value)),
    /** The last stored address first. */
    locationsList: computed(() => locations.value.map((address) => ({ address }))),
    getLocations,
    selectCustomer,
    /** The field was left empty or with a new name. The pick-up person stays. */
    blurCustomer: forget,
    linkCustomer,
    releasePreOrder,
  })
}

export type OrderCustomer = ReturnType<typeof useOrderCustomer>
