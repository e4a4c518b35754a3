/** The rules of a complaint. */
import type { Complaint } from '@/api/types/complaint'
import type { SaleComplaintBody } from '@/api/types/sales-return'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { emptyFields, mayRemoveUnapproved, usualActions, type ActionRule } from '@/documents'

/** Amounts typed for one order do not apply to another. */
export const noAmounts = emptyFields(['preferential', 'totalPrice', 'totalSalesmanPrice'])

/** What a complaint holds of its order, the link aside. */
export const noOrder = {
  ...emptyFields(['customerId', 'customerName', 'salesman', 'salesmanName', 'totalPriceOriginal']),
  ...noAmounts,
}

/**
 * Later spreads win: `unlinked` brings the side's own empty link fields, and `noOrder` after it
 * blanks the party, the salesman and the amounts. Each call makes its own `pictureList`, so two
 * forms do not share one array.
 */
export const newComplaint = (unlinked: Complaint): Complaint => ({
  ...emptyFields(['id', 'number', 'status', 'approveStatus', 'approveInstanceId', 'remark']),
  ...emptyFields(['reason', 'storeId', 'purchaseComplaintId', 'saleRefundId']),
  ...unlinked,
  ...noOrder,
  applyTime: formatTime(undefined, 2),
  pictureList: [],
  processResult: 2,
  isBatchInput: 0,
})

/**
 * Turns the form into what is sent. The two approval fields are taken out here, so the form's copy
 * of the approval state does not travel with a save.
 */
export function complaintBody(
  { approveStatus: _state, approveInstanceId: _instance, ...record }: Complaint,
  save: Pick<SaleComplaintBody, 'status' | 'requestId' | 'isStart'>,
): SaleComplaintBody {
  // `save` is spread after the record so that the status being saved replaces the one the form was
  // loaded with.
  return { ...record, ...save, companyId: session.companyId, items: [] }
}

type Command = 'submit' | 'toReset' | 'decide' | 'remove' | 'getDetShow' | 'save' | 'reopen'

/**
 * A rule's `run` names the command that `useComplaint` supplies under the same key.
 */
export const complaintActions: ActionRule<Command>[] = [
  { ...usualActions.submit, run: 'submit' },
  usualActions.withdraw,
  usualActions.decide,
  {
    text: '删除',
    run: 'remove',
    danger: true,
    when: mayRemoveUnapproved,
  },
  { ...usualActions.flowRecord, more: false },
  {
    text: '保存',
    run: 'save',
    primary: true,
    // `confirmed` keeps this apart from the reopening rule below: one complaint does not offer
    // both.
    when: ({ confirmed, voided, inApproval, may }) =>
      !confirmed && !voided && !inApproval && may('edit'),
  },
  {
    text: '修改',
    run: 'reopen',
    primary: true,
    when: ({ saved, confirmed, may }) => saved && confirmed && may('edit'),
  },
]
