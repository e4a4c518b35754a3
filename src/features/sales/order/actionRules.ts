/** The rows that the action tables of the textile and the bh order have in common. */
import { getFunction } from '@/common/rights'
import { session } from '@/common/session'
import { isOn } from '@/common/values'
import type { ActionRule } from '@/documents'
import type { OrderCommand, OrderForm, OrderState } from './edition'

type Rule = ActionRule<OrderCommand, OrderForm>

const maySave = (order: OrderState) => order.open && !order.inApproval && order.may(['add', 'edit'])

export const saveRules: Rule[] = [
  { text: '存草稿', run: 'saveOpen', when: (order) => maySave(order) && !order.hasApproveFlow },
  { text: '保存', run: 'save', primary: true, when: maySave },
]

export const reopenRule: Rule = {
  text: '修改',
  run: 'reopen',
  when: (order) =>
    order.confirmed &&
    order.may('edit') &&
    (!order.approved || isOn(session.companyObj.isApprovalRevoke)),
}

/** `group` holds the rights to the edition's returns. */
export const refundRule = (group: string): Rule => ({
  text: '退货',
  run: 'toRefund',
  more: true,
  when: (order) =>
    order.confirmed && !isOn(order.form.refundPrice) && getFunction('add', 'saleModule', group),
})
