import { shallowReactive, type Ref } from 'vue'
import { $api } from '@/api'
import type { ById, Code, Named } from '@/api/types/common'
import type { ReceiptLine } from '@/api/types/document'
import type { PayTypeEntry, SettleAccount } from '@/api/types/finance'
import { once, useWriteGuard } from '@/common/async'
import { accountOfPayType, enabledTopLevel } from '@/common/queries'
import { rowsOf, succeeded } from '@/common/request'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { isOn, sameValue, type Id, type Numeric } from '@/common/values'
import { toast, withLoading } from '@/platform/dialogs'
import type { Reloadable } from '../useList'

/** A document that money can be received or paid for. */
interface OwingRow extends ById {
  number?: string
  customerName?: string
  receivablePrice?: Numeric
  unreceivePrice?: Numeric
  receiveType?: Code
  supplierName?: string
  payablePrice?: Numeric
  unpaidPrice?: Numeric
  payType?: Code
}

interface RowReceiptOptions {
  /** Pays a supplier. */
  isPay?: boolean
  /** With these, the popup opens on the account that the row's pay type is bound to. */
  payTypes?: Ref<readonly PayTypeEntry[] | undefined>
}

export type RowReceiptState = ReturnType<typeof useRowReceipt>

function getReceiveData(accounts: readonly SettleAccount[]): ReceiptLine {
  const account = accounts.find(({ first }) => isOn(first))
  return {
    id: '',
    salesman: session.companyObj.employeeId,
    salesmanName: session.companyObj.employeeName,
    settleId: account?.id ?? '',
    settleName: account?.name ?? '',
    receiveAmount: '',
    discount: '',
    receiveTime: formatTime(Date.now()),
    remark: '',
  }
}

const boundAccount = async (payType: PayTypeEntry | undefined) =>
  payType && accountOfPayType(payType.typeId ?? '')

/** The popup calls a payment's amount and date by a receipt's names. */
function book(id: Id, receipt: ReceiptLine, isPay: boolean) {
  const { salesman, settleId, discount, remark, receiveAmount, receiveTime } = receipt
  const common = { id, salesman, settleId, discount, remark }
  return isPay
    ? $api.finance.payForOrder.post({ ...common, payAmount: receiveAmount, payTime: receiveTime })
    : $api.finance.receiveForOrder.post({ ...common, receiveAmount, receiveTime })
}

/** Receives or pays for a row's document without opening it. `<RowReceipt>` is its popup. */
export function useRowReceipt(
  list: Reloadable,
  { isPay = false, payTypes }: RowReceiptOptions = {},
) {
  // One guard for both: the popup cannot open on amounts that a booking is about to change.
  const { guard } = useWriteGuard()
  const state = shallowReactive({
    showReceipt: false,
    receiptObj: {} as ReceiptLine,
    receiptBindOrder: undefined as OwingRow | undefined,
    salesmanList: [] as Named[],
    settleList: [] as SettleAccount[],
  })

  const loadChoices = once(async () => {
    const query = enabledTopLevel()
    const [salesmanList, settleList] = await Promise.all([
      rowsOf($api.employee.list2.post(query)),
      rowsOf($api.settleAccount.list.post(query)),
    ])
    Object.assign(state, { salesmanList, settleList })
  })

  const onClickReceive = guard(async (row: OwingRow) => {
    const rowPayType = isPay ? row.payType : row.receiveType
    const payType = payTypes?.value?.find(({ code }) => sameValue(code, rowPayType))
    const [account] = await withLoading('加载中...', () =>
      Promise.all([boundAccount(payType), loadChoices()]),
    )
    state.receiptBindOrder = row
    state.receiptObj = { ...getReceiveData(state.settleList), ...account }
    state.showReceipt = true
  })

  const onSaveReceive = guard(async (receipt: ReceiptLine) => {
    if (!state.showReceipt || !state.receiptBindOrder) return
    // After a failure the popup stays as typed, for a second try.
    if (!succeeded(await book(state.receiptBindOrder.id, receipt, isPay))) return false
    state.showReceipt = false
    toast('保存成功！')
    await list.reload()
  })

  return { state, isPay, onClickReceive, onSaveReceive }
}
