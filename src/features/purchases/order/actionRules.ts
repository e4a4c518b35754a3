/** The rows and conditions that the editions' action tables have in common. */
import { getFunction } from '@/common/rights'
import { isOn } from '@/common/values'
import { ApprovalState } from '@/documents'
import type { OrderForm, OrderRule, OrderState } from './edition'

/** "临时修改": the order stays locked, but for its prices and a part of its header. */
export const editsPrices = (form: OrderForm) => isOn(form.isEditPriceOnly)

/** An empty approval state, as a copy has it, counts as "to submit". */
export function awaitsSubmission({ open, hasApproveFlow, rejected, form }: OrderState) {
  return (
    open && hasApproveFlow && (rejected || Number(form.approveStatus) === ApprovalState.toSubmit)
  )
}

/** Saves first what was changed since the last save. A new order has to be saved by hand. */
export const submitRule: OrderRule = {
  text: '提交审批',
  run: 'taskStart',
  primary: true,
  when: (order) => order.saved && awaitsSubmission(order),
}

/** `group` holds the rights to the edition's returns. */
export const refundRule = (group: string): OrderRule => ({
  text: '退货',
  run: 'toRefund',
  more: true,
  when: ({ confirmed, form }) =>
    confirmed && !isOn(form.refundPrice) && getFunction('add', 'purchaseModule', group),
})

export const inStockRule = (rights: readonly string[]): OrderRule => ({
  text: '转入库',
  run: 'inStockOrder',
  more: true,
  when: ({ confirmed, form, may }) =>
    confirmed && may(rights) && !isOn(form.isSalePurchase) && !isOn(form.hasInStock),
})
