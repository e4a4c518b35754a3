/** The rules of an after-sales complaint. */
import type { SaleOrderRow } from '@/api/types/sales'
import type { SaleComplaint, SaleComplaintBody } from '@/api/types/sales-return'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { sameValue } from '@/common/values'
import { ApprovalState, emptyFields, usualActions } from '@/documents'
import type { ActionRule, DocumentState } from '@/documents'

const noAmounts = emptyFields(['preferential', 'totalPrice', 'totalSalesmanPrice'])

export const newComplaint = (): SaleComplaint => ({
  ...emptyFields(['id', 'number', 'status', 'approveStatus', 'approveInstanceId', 'remark']),
  ...emptyFields(['saleOrderId', 'saleOrderNo', 'totalPriceOriginal', 'reason', 'storeId']),
  ...emptyFields(['customerId', 'customerName', 'salesman', 'salesmanName']),
  ...emptyFields(['purchaseComplaintId', 'saleRefundId']),
  ...noAmounts,
  applyTime: formatTime(undefined, 2),
  pictureList: [],
  processResult: 2,
  isBatchInput: 0,
})

/** What a complaint takes from its order. Amounts typed for another order no longer apply. */
export const linkTo = (order: Partial<SaleOrderRow>): SaleComplaint => ({
  saleOrderId: order.id,
  saleOrderNo: order.number,
  customerId: order.customerId,
  customerName: order.customerName,
  salesman: order.salesman,
  salesmanName: order.salesmanName,
  totalPriceOriginal: order.unreceivePrice,
  ...noAmounts,
})

export function complaintBody(
  { approveStatus: _state, approveInstanceId: _instance, ...record }: SaleComplaint,
  save: Pick<SaleComplaintBody, 'status' | 'requestId' | 'isStart'>,
): SaleComplaintBody {
  return { ...record, ...save, companyId: session.companyId, items: [] }
}

/** Unlike `inApproval`, this holds for a void complaint too. */
const isBeingDecided = ({ hasApproveFlow, form }: DocumentState) =>
  hasApproveFlow && sameValue(form.approveStatus, ApprovalState.inApproval)

type Command = 'submit' | 'toReset' | 'decide' | 'remove' | 'getDetShow' | 'save' | 'reopen'

export const complaintActions: ActionRule<Command>[] = [
  { ...usualActions.submit, run: 'submit' },
  usualActions.withdraw,
  usualActions.decide,
  {
    text: '删除',
    run: 'remove',
    danger: true,
    when: ({ saved, approved, may }) => saved && !approved && may('del'),
  },
  { ...usualActions.flowRecord, more: false },
  {
    text: '保存',
    run: 'save',
    primary: true,
    when: (state) => !state.confirmed && !isBeingDecided(state) && state.may('edit'),
  },
  {
    text: '修改',
    run: 'reopen',
    primary: true,
    when: ({ saved, confirmed, may }) => saved && confirmed && may('edit'),
  },
]
