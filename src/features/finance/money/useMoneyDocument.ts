import { nextTick, proxyRefs, ref, watch } from 'vue'
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import { createTurns } from '@/common/async'
import { toNumber } from '@/common/decimal'
import { reportError } from '@/common/errors'
import { dataOf, rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { hasId, isOn, sameValue, type Numeric } from '@/common/values'
import { usePagedOptions } from '@/components/fields'
import { useSwitches } from '@/components/settings'
import {
  defineReference,
  loggedInSalesman,
  presetFrom,
  useApproval,
  useChangeHistory,
  useDocument,
  watchEdits,
} from '@/documents'
import { withLoading } from '@/platform/dialogs'
import { usePage } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { useWriteOff } from '../write-off/useWriteOff'
import { BookingMode, directionOf, formOf, newForm, type MoneyForm } from './form'
import type { MoneyRecord, MoneySide } from './sides'
import { useCurrency } from './useCurrency'

const all = () => ({ companyId: session.companyId, pageNo: 1, pageSize: 1000 })
const enabled = () => ({ ...all(), status: 1 })
const useAccounts = defineReference(() => rowsOf($api.collection.getSettleAccount.post(enabled())))
const useItems = defineReference(() => rowsOf($api.collection.getaccountItem.post(all())))
const useStores = defineReference(() => rowsOf($api.collection.getstore.post(enabled())))

function useFieldSwitches({ switchPrefix, texts }: MoneySide) {
  const captions = {
    TaxAmount: '税额',
    Discount: '优惠金额',
    DiscountRemark: '优惠备注',
    StoreId: '门店',
    Salesman: '业务员',
    Time: texts.time,
  }
  const switches = useSwitches(
    Object.entries(captions).map(([field, name]) => ({
      localKey: switchPrefix + field,
      name,
      vmodel: true,
    })),
  )
  return { switches, shows: (field: keyof typeof captions) => !!switches.on[switchPrefix + field] }
}

/** The state of a receipt or payment page. */
export function useMoneyDocument(side: MoneySide) {
  const doc = useDocument<MoneyForm, MoneyRecord>({
    name: side.name,
    listFlag: side.listFlag,
    keepsFlag: side.keepsFlag,
    rights: { module: 'financeModule', group: side.flowKey },
    moduleType: 4,
    captions: { 1: '已确认', 2: '修改中', 3: '已作废' },
    form: newForm(side),
    read: (id) => side.api.get({ id }),
    toForm: (record, form) => formOf(side, record, form),
  })
  const writeOff = useWriteOff(doc, side.writeOff)
  const currency = side.hasCurrency ? useCurrency(doc) : undefined
  const accounts = useAccounts(doc)
  const accountItems = useItems(doc)
  const stores = useStores(doc)

  presetFrom(
    doc,
    accounts,
    ({ id, name }) => ({ settleId: id, settleName: name }),
    ({ first }) => isOn(first),
  )
  presetFrom(doc, stores, ({ id, name }) => ({ storeId: id, storeName: name }))

  const itemOf = (code?: number) => accountItems.value.find((item) => sameValue(item.code, code))

  function chooseItem(code?: number) {
    const item = itemOf(code)
    if (item) Object.assign(doc.form, { accountId: item.id, accountName: item.name })
  }

  const followDirection = (isRefund: boolean) => chooseItem(side.accountCode[directionOf(isRefund)])
  const isNegative = () => toNumber(doc.form.amount) < 0
  watch(accountItems, () => doc.isNew && followDirection(doc.form.isRefund))
  watchEdits(
    doc,
    () => Number(isNegative()),
    () => writeOff.byHand && followDirection(doc.form.isRefund || isNegative()),
  )

  /** A new document starts with an account and an item, and its money must not be booked to none. */
  async function accountsArrived() {
    if (!doc.isNew) return
    const lists = [useAccounts.required(doc), useItems.required(doc)]
    await withLoading('加载中...', () => Promise.all<unknown>(lists))
    await nextTick()
  }

  /** A deposit's own item is among them. */
  const itemsArrived = () => withLoading('加载中...', () => useItems.required(doc))

  /** As of the booking date; unknown while it is being asked for. */
  const debt = ref<Numeric>(0)
  const debts = createTurns()

  async function readDebt(meanwhile?: Numeric) {
    const isLatest = debts.take()
    const { customerId: id, inAccountTime } = doc.form
    debt.value = 0
    if (!hasId(id) || !inAccountTime) return
    debt.value = meanwhile
    const amount = await dataOf($api.customer.getDebtAmount.get({ id, inAccountTime }))
    if (isLatest()) debt.value = amount ?? 0
  }

  const refresh = (debtMeanwhile?: Numeric) =>
    Promise.all([writeOff.gysChange(), readDebt(debtMeanwhile)])

  // Read-only, it held only the lines that it was read with. Reopened, rejected or copied, it keeps
  // its deposit and its write-offs among all that is open now.
  watchEdits(
    doc,
    () => Number(doc.readOnly),
    () => {
      if (!doc.readOnly) writeOff.gysChange().catch(reportError)
    },
  )

  /** Also when the field was cleared, or holds a name that nobody has. */
  const selectCustomer = () => Promise.all([currency?.follow(), writeOff.startAfresh(), readDebt()])

  function setBookingMode(mode: MoneyForm['inAccountTimeType']) {
    doc.form.inAccountTimeType = mode
    storage.set(side.bookingModeKey, mode)
  }

  if (doc.isNew) {
    const party = usePage().json<Customer>('company')
    Object.assign(doc.form, loggedInSalesman(), {
      customerId: party?.id ?? '',
      customerName: party?.name ?? '',
      inAccountTimeType: Number(storage.get(side.bookingModeKey)) || BookingMode.month,
    })
  }
  // The write-off mode is known only now. The form does not depend on these answers.
  doc.onNew(() => void refresh().catch(reportError))

  doc.onFill((record) => {
    setBookingMode(doc.form.inAccountTimeType)
    writeOff.takeSaved(record[side.fields.lines] ?? [])
    return refresh(record.beforeDebt)
  })

  doc.onCopy(() => {
    // The copy is made by hand, even of money that came from an order.
    Object.assign(doc.form, { fromOrder: '' }, side.copyFields)
    return readDebt()
  })

  return proxyRefs({
    side,
    doc,
    approval: useApproval(doc, side.flowKey),
    history: useChangeHistory(doc),
    writeOff,
    currency,
    accounts,
    accountItems,
    stores,
    employees: usePagedOptions($api.collection.getemployeeList.post),
    ...useFieldSwitches(side),
    debt,
    accountsArrived,
    itemsArrived,
    itemOf,
    chooseItem,
    readDebt,
    refresh,
    selectCustomer,
    setBookingMode,
    turnRefund(isRefund: boolean) {
      doc.form.isRefund = isRefund
      // A refund of -50 would be booked as money that comes in.
      if (isRefund) doc.form.amount = String(doc.form.amount ?? '').replace('-', '')
      followDirection(isRefund)
      return writeOff.startAfresh()
    },
  })
}

export type MoneyDocumentPage = ReturnType<typeof useMoneyDocument>
