import { watch } from 'vue'
import { $api } from '@/api'
import { useWriteGuard } from '@/common/async'
import { dataOf, RequestError, rowsOf, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { hasId } from '@/common/values'
import { toast } from '@/platform/dialogs'
import { offer, useOpener, usePage } from '@/platform/navigation'
import { raiseFlags, watchFlag, type FlagName } from '@/store/flags'
import { customerProfile } from '../customers/contracts'
import { transferCustomer } from '../customers/customerActions'
import { readCustomer } from '../customers/customerForm'
import { whole } from '../shared/sources'

/** All that a customer's page shows. Every part is asked for at once, and shown as it arrives. */
export function useProfile() {
  const page = usePage()
  const { id = '' } = page.query

  /** Each save in the editor leaves one more page of this customer on the stack. */
  const earlier = useOpener(customerProfile)

  function useBlock<Row>(
    load: (query: ListQuery) => Parameters<typeof rowsOf<Row>>[0],
    flag: FlagName,
  ) {
    const query = { companyId: session.companyId, customerId: id, pageNo: 1, pageSize: 3 }
    const block = useLoaded(() => rowsOf(load(query)))
    watchFlag(flag, block.reload)
    return block
  }

  const record = useLoaded(async () => {
    const stored = await dataOf($api.customer.detail.get({ id }))
    if (!stored) throw new RequestError('unanswered')
    return readCustomer(stored)
  })
  const parts = {
    record,
    rating: useLoaded(() => dataOf($api.customer.levelData.get({ id }))),
    tags: useLoaded(() => rowsOf($api.customerTag.list.post(whole({ status: 1, customerId: id })))),
    contacts: useBlock($api.customerContact.list.post, 'customerContact'),
    pickupPersons: useBlock($api.customerAuth.list.post, 'customerAuth'),
    careEntries: useBlock($api.customerCare.list.post, 'customerCare'),
    followUps: useBlock($api.customerFollow.list.post, 'customerFollow'),
  }

  // A receipt or an order made from here changes what the customer owes.
  watch(page.isTop, (shown) => shown && record.reload())

  /** The editor saves the contacts and the level with the customer. */
  function onUpdateData() {
    if (earlier) earlier.onUpdateData()
    else raiseFlags('crmCustomerList', 'customerHighSea')
    return Promise.all([record.reload(), parts.rating.reload(), parts.contacts.reload()])
  }

  function onDeleted() {
    earlier?.onDeleted()
    page.close()
  }

  offer(customerProfile, { onUpdateData, onDeleted })

  const claimOrRelease = useWriteGuard().guard(async () => {
    const customer = record.data
    if (!customer) return
    if (!(await transferCustomer(customer, hasId(customer.businessId) ? 'release' : 'claim')))
      return
    toast('操作成功')
    await onUpdateData()
  })

  const reload = () => Promise.all(Object.values(parts).map((part) => part.reload()))

  return { ...parts, claimOrRelease, reload }
}
