/*
 * Decides which actions the textile pre-order page offers, and in what order. Each entry pairs a
 * text with the name of a command and a condition on the page's state; the commands are supplied
 * by the page, which passes both to `useActions`. The temporary edit and the lines are reached
 * through functions because they change while the page is open. Two wrappers stack: one hides an
 * entry during a temporary edit, the other also requires a confirmed pre-order.
 */
import { Converted } from '@/common/contracts/transfer'
import { getFunction } from '@/common/rights'
import { isOn, sameValue } from '@/common/values'
import { mayReopen, usualActions } from '@/documents'
import { isShort } from '../../convertedLines'
import type { PreOrderAction } from '../commands'
import type { PreOrderLine, PreOrderState } from '../edition'
import {
  hasOrders,
  hasPurchases,
  mayCompleteOrders,
  mayConvertToOrders,
  ordersAre,
  ordersInBatches,
  purchasesAre,
  purchasesInBatches,
} from '../rules'

/**
 * The commands named here on top of the shared ones. `useTextilePreOrder` has to supply each of
 * them, partly from `useRevocation`.
 */
type Action = PreOrderAction<'submit' | 'reopen' | 'abolish' | 'editTemporarily' | 'clearOnOrder'>

const { nothing, partly, fully } = Converted

/**
 * One of the three is enough: a sales status of 2 (`partly`) counts even while the other two are
 * still 1 (`nothing`).
 */
const hasBegunConverting = ({ form }: PreOrderState) =>
  [
    form.convertOutProcedureStatus,
    form.convertPurchasePreorderStatus,
    form.convertSaleOrderStatus,
  ].some((state) => !sameValue(state, nothing))

/**
 * Needs something on order as well as something left, as with 4.1 out of 10.3. Undoing the
 * completion of sales orders is less strict: there a line with nothing converted yet will do.
 */
const isPartlyPurchased = (line: PreOrderLine) =>
  isOn(line.alreadyPurchasePreorderCount) && isShort(line, line.alreadyPurchasePreorderCount)

/** `isTemporary` tells whether a saved pre-order is being edited in place. */
export function textileActions(isTemporary: () => boolean, lines: () => PreOrderLine[]): Action[] {
  /** An entry of "更多" that a temporary edit hides. */
  const more = (action: Action): Action => ({
    ...action,
    more: true,
    // Replaces the condition that was spread in, but still asks it, so the hiding comes on top of
    // the action's own rule.
    when: (order) => !isTemporary() && action.when(order),
  })
  const whenConfirmed = (text: string, run: Action['run'], when: Action['when']) =>
    more({ text, run, when: (order) => order.confirmed && when(order) })

  // The page shows the actions in this order, and its tests compare the whole sequence.
  return [
    { ...usualActions.submit, run: 'submit' },
    usualActions.withdraw,
    usualActions.decide,
    {
      text: '保存',
      run: 'save',
      primary: true,
      // During a temporary edit the `edit` right is not asked for; starting that edit already took
      // the `temporaryEdit` right.
      when: (order) => isTemporary() || (order.may('edit') && !order.readOnly),
    },
    {
      text: '修改',
      run: 'reopen',
      // Purchases block reopening, sales orders do not: with `saleOrderIds` [1] and no purchases
      // the action is still offered.
      when: (order) => mayReopen(order) && !hasPurchases(order) && !isTemporary(),
    },
    usualActions.print,

    more({
      text: '删除',
      run: 'remove',
      danger: true,
      // The other way round from reopening: sales orders block deletion, purchases do not. An
      // approved pre-order has to be voided first.
      when: (order) =>
        order.saved && order.may('del') && !hasOrders(order) && (!order.approved || order.voided),
    }),
    usualActions.abolish,
    more(usualActions.copy),
    whenConfirmed(
      '临时修改',
      'editTemporarily',
      (order) => order.may('temporaryEdit') && hasBegunConverting(order),
    ),
    whenConfirmed('转销售', 'toOrder', mayConvertToOrders),
    whenConfirmed(
      '查看销售单',
      'viewOrders',
      (order) => hasOrders(order) && getFunction('list', 'saleModule', 'saleOrder'),
    ),
    whenConfirmed(
      '转采购订货',
      'toPurchase',
      (order) =>
        order.may('toPurchasePreorder') &&
        (purchasesInBatches(order)
          ? !sameValue(order.form.convertOutProcedurePurchasePreorderStatus, fully)
          : !hasPurchases(order)),
    ),
    whenConfirmed('完成转销售单', 'completeOrders', mayCompleteOrders),
    whenConfirmed(
      '撤销完成转销售单',
      'resumeOrders',
      (order) =>
        order.may('edit') &&
        ordersInBatches(order) &&
        ordersAre(order, fully) &&
        lines().some((line) => isShort(line, line.alreadySaleOrderCount)),
    ),
    whenConfirmed(
      '完成转采购订货',
      'completePurchases',
      (order) =>
        order.may('toPurchasePreorder') && purchasesInBatches(order) && purchasesAre(order, partly),
    ),
    whenConfirmed(
      '撤销完成转采购订货',
      'resumePurchases',
      (order) =>
        order.may('toPurchasePreorder') &&
        purchasesInBatches(order) &&
        purchasesAre(order, fully) &&
        lines().some(isPartlyPurchased),
    ),
    whenConfirmed(
      '查看采购订货',
      'viewPurchases',
      (order) => hasPurchases(order) && getFunction('list', 'purchaseModule', 'purchasePreOrder'),
    ),
    whenConfirmed(
      '清除库存在订量',
      'clearOnOrder',
      (order) => order.may('edit') && lines().some((line) => isOn(line.saleQuantity)),
    ),
    usualActions.history,
    more(usualActions.flowRecord),
  ]
}
