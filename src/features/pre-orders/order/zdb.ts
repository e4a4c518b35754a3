/** What the zd and the xb pre-order share: every action stands in the bar, three behind menus. */
import { Converted } from '@/common/contracts/transfer'
import { isOn } from '@/common/values'
import { approvalCaption, mayRemoveByRecord, storedApprovalIs, usualActions } from '@/documents'
import type { PreOrderAction } from './commands'
import type { PreOrderEdition, PreOrderState } from './edition'
import {
  hasOrders,
  hasPurchases,
  mayCompleteOrders,
  ordersAre,
  purchasesAre,
  purchasesInBatches,
} from './rules'

type Rule = PreOrderAction['when']

const { partly, fully } = Converted

export const zdbPreOrder = {
  showsPrices: () => true,
  // The title has no void state.
  caption: (usual, order) => (order.voided ? approvalCaption(order) : usual),
} satisfies Partial<PreOrderEdition>

const untilOrdered = (action: PreOrderAction): PreOrderAction => ({
  ...action,
  when: (order) => !isOn(order.form.isToOrder) && action.when(order),
})

/** An action with its text in the bar, and `entry`, its text in a menu. */
type Choice = PreOrderAction & { entry: string }

/** Where both choices apply to a saved pre-order they share a menu; else the first is a button. */
function eitherOrBoth(menu: string, choices: [Choice, Choice]): PreOrderAction[] {
  const first = (order: PreOrderState) => order.confirmed && choices.find(({ when }) => when(order))
  const both: Rule = (order) =>
    order.confirmed && order.may('edit') && choices.every(({ when }) => when(order))
  return choices.flatMap((choice) => [
    { ...choice, text: choice.entry, menu, when: both },
    { ...choice, when: (order) => !both(order) && first(order) === choice },
  ])
}

export function zdbActions(allowsBatches = () => true): PreOrderAction[] {
  const editing: PreOrderAction[] = [
    usualActions.submit,
    usualActions.decide,
    { ...usualActions.remove, more: false, when: mayRemoveByRecord },
    { ...usualActions.flowRecord, more: false },
    // Writing has a right of its own here, "edit2"; "edit" is for the conversions.
    {
      text: '保存',
      run: 'save',
      primary: true,
      when: (order) =>
        order.may('edit2') && !order.readOnly && !storedApprovalIs(order, 'inApproval'),
    },
    {
      text: '修改',
      run: 'modify',
      when: (order) =>
        order.may('edit2') &&
        order.saved &&
        order.confirmed &&
        !storedApprovalIs(order, 'approved'),
    },
  ]

  return [
    ...editing.map(untilOrdered),
    ...eitherOrBoth('转单', [
      {
        text: '转销售',
        entry: '转销售单',
        run: 'toOrder',
        when: (order) => order.may('edit') && !ordersAre(order, fully),
      },
      {
        text: '转采购订货',
        entry: '转采购订货单',
        run: 'toPurchase',
        when: (order) => order.may('edit') && !purchasesAre(order, fully),
      },
    ]),
    ...eitherOrBoth('完成转单', [
      {
        text: '完成转销售单',
        entry: '完成转销售单',
        run: 'completeOrders',
        when: (order) => allowsBatches() && mayCompleteOrders(order),
      },
      {
        text: '完成转采购订货',
        entry: '完成转采购订货单',
        run: 'completePurchases',
        when: (order) =>
          allowsBatches() &&
          order.may('edit') &&
          purchasesInBatches(order) &&
          purchasesAre(order, partly),
      },
    ]),
    ...eitherOrBoth('查看转单', [
      { text: '查看销售单', entry: '查看销售单', run: 'viewOrders', when: hasOrders },
      { text: '查看采购订货', entry: '查看采购订货单', run: 'viewPurchases', when: hasPurchases },
    ]),
    usualActions.print,
  ]
}
