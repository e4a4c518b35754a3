/*
 * Decides which buttons a bh pre-order page offers and what they run. Each entry of the table
 * pairs a command name with a condition on the order; `useBhActions` hands the table to
 * `useActions` with the shared commands and its own way of voiding.
 */
import { $api } from '@/api'
import { Converted } from '@/common/contracts/transfer'
import { isOn } from '@/common/values'
import { DocumentStatus, mayReopen, useActions, usualActions, voidDocument } from '@/documents'
import { toast } from '@/platform/dialogs'
import { preOrderCommands, type PreOrderAction } from '../commands'
import {
  hasOrders,
  hasPurchases,
  mayCompleteOrders,
  mayConvertToOrders,
  purchasesAre,
  purchasesInBatches,
} from '../rules'
import type { PreOrder } from '../usePreOrder'

/**
 * Adds the one command that the shared set lacks, so that the table can name it.
 */
type Action = PreOrderAction<'abolish'>

/**
 * Puts the entry under "more" and ties it to a confirmed order, so `when` need not test that
 * itself.
 */
const whenConfirmed = (text: string, run: Action['run'], when: Action['when']): Action => ({
  text,
  run,
  more: true,
  when: (order) => order.confirmed && when(order),
})

/**
 * Conversion to purchases depends on the mode: in batches the button stays until all is converted,
 * otherwise the first purchase order removes it.
 */
const bhActions: Action[] = [
  usualActions.submit,
  usualActions.decide,
  {
    text: '保存',
    run: 'save',
    primary: true,
    when: (order) => order.may('edit') && !order.readOnly,
  },
  { text: '修改', run: 'modify', when: (order) => order.saved && mayReopen(order) },
  { ...usualActions.print, when: (order) => !order.voided && usualActions.print.when(order) },

  {
    text: '删除',
    run: 'remove',
    more: true,
    danger: true,
    // A voided order can be deleted even if it has sales orders. One that is not voided must have
    // none and must not be approved.
    when: (order) =>
      order.saved && order.may('del') && (order.voided || (!hasOrders(order) && !order.approved)),
  },
  usualActions.abolish,
  usualActions.copy,
  whenConfirmed('转销售', 'toOrder', mayConvertToOrders),
  whenConfirmed(
    '转采购订货',
    'toPurchase',
    (order) =>
      order.may('toPurchasePreorder') &&
      !(purchasesInBatches(order) ? purchasesAre(order, Converted.fully) : hasPurchases(order)),
  ),
  whenConfirmed('完成转销售单', 'completeOrders', mayCompleteOrders),
  whenConfirmed(
    '完成转采购订货',
    'completePurchases',
    // The record's own switch, not the company's.
    (order) =>
      order.may('edit') &&
      isOn(order.form.isMultipleSaleToPurchase) &&
      purchasesAre(order, Converted.partly),
  ),
  whenConfirmed('查看销售单', 'viewOrders', hasOrders),
  whenConfirmed(
    '查看采购订货',
    'viewPurchases',
    (order) => hasPurchases(order) && !hasOrders(order),
  ),
  usualActions.history,
  usualActions.flowRecord,
]

export function useBhActions(order: PreOrder) {
  const { doc } = order
  return useActions(doc, bhActions, {
    ...preOrderCommands(order),
    abolish: () =>
      voidDocument(doc, {
        question: '是否确定作废？',
        send: (id) =>
          $api.salePreOrder.remote('revoke', { id, status: DocumentStatus.voided }, true),
        // The toast follows the reload even when that fails, because the order has been voided by
        // then.
        after: () => doc.reload().finally(() => toast('作废成功')),
      }),
  })
}
