/** The buttons of the pre-purchase pages. */
import { Converted } from '@/common/contracts/transfer'
import { getFunction } from '@/common/rights'
import { isOn, sameValue } from '@/common/values'
import { mayRemoveByRecord, mayReopen, usualActions } from '@/documents'
import { isShort } from '../convertedLines'
import type { Action, Command, Line, State } from './edition'

type Rule = Action['when']

const { nothing, partly, fully } = Converted

/**
 * This is also the default for editions without a batch rule of their own, and the xb edition
 * narrows it further.
 */
export const inBatches = ({ configObj }: State) => isOn(configObj.isMultipleToPurchase)

/**
 * An absent list and an empty one both count as no orders.
 */
const hasOrders = ({ form }: State) => Boolean(form.purchaseOrderIds?.length)
const conversionIs = ({ form }: State, state: number) =>
  sameValue(form.convertPurchaseOrderStatus, state)
const mayWrite = (order: State) => order.may(['add', 'edit'])

/** Under the receipt flow, purchase orders are made from receipts. */
const convertsHere = ({ configObj }: State) => !isOn(configObj.hasReceiptFlow)

/** In one step there is one purchase order; in batches they go on until nothing is left. */
const hasRest = (order: State) =>
  !(inBatches(order) ? conversionIs(order, fully) : hasOrders(order))

/**
 * Three conditions must hold together: no receipt flow, the batch switch on, and exactly the given
 * state. With `partly` it allows completion, with `fully` it allows undoing that.
 */
const batchesAre = (order: State, state: number) =>
  convertsHere(order) && inBatches(order) && conversionIs(order, state)

/**
 * Adds the confirmed check in front of `when`, so the rules passed in need not repeat it.
 */
const whenConfirmed = (text: string, run: Command, when: Rule): Action => ({
  text,
  run,
  when: (order) => order.confirmed && when(order),
})

/** An unsaved copy is open too, but there is nothing to submit yet. */
const submit: Action = {
  ...usualActions.submit,
  when: (order) => order.saved && usualActions.submit.when(order),
}

/** The default and the bh page: a short bar, and the conversion among the entries of "更多". */
const withMore = (conversion: Action[]): Action[] => [
  submit,
  usualActions.decide,
  usualActions.save,
  { text: '修改', run: 'reopen', when: (order) => order.saved && mayReopen(order) },
  usualActions.print,
  {
    ...usualActions.remove,
    // Once a purchase order has been made from the document, it can no longer be deleted here,
    // whatever the rights are.
    when: (order) => order.saved && order.may('del') && !order.approved && !hasOrders(order),
  },
  usualActions.abolish,
  usualActions.copy,
  ...conversion.map((action) => ({ ...action, more: true })),
  usualActions.history,
  usualActions.flowRecord,
]

/**
 * Not wrapped in `whenConfirmed`: existing orders and the right to the list are enough. `group`
 * names the list whose right is asked, which differs between the textile and the bh page.
 */
const viewOrders = (group: string): Action => ({
  text: '查看采购单',
  run: 'toPurchase',
  when: (order) => hasOrders(order) && getFunction('list', 'purchaseModule', group),
})

/**
 * `lines` is a function so that the rules see the current lines each time they run, even after the
 * array has been replaced. In batches, a partly converted order offers both converting the rest
 * and completing; a fully converted one offers the undo, provided some line is still short. The
 * remark rule compares by size, so a form with an undefined state, which becomes NaN, does not
 * offer it.
 */
export const textileActions = ({ lines }: { lines(): Line[] }) =>
  withMore([
    whenConfirmed(
      '转采购单',
      'inStockOrder',
      (order) => mayWrite(order) && convertsHere(order) && hasRest(order),
    ),
    whenConfirmed(
      '修改备注',
      'editRemark',
      ({ may, form }) => may('edit') && Number(form.convertPurchaseOrderStatus) > nothing,
    ),
    whenConfirmed(
      '完成转采购单',
      'toComplete',
      (order) => order.may('edit') && batchesAre(order, partly),
    ),
    whenConfirmed(
      '撤销完成转采购',
      'removePurchaseOrder',
      (order) =>
        order.may('edit') &&
        batchesAre(order, fully) &&
        lines().some((line) => isShort(line, line.alreadyPurchaseOrderCount)),
    ),
    viewOrders('purchaseOrder'),
    whenConfirmed(
      '清除库存在订量',
      'saveForceCompletion',
      ({ may }) => may('edit') && lines().some((line) => isOn(line.purchaseQuantity)),
    ),
  ])

/**
 * The conversion itself does not look at the receipt flow, but completing does, through
 * `batchesAre`. With both switches on, a partly converted order therefore offers "转采购单" without
 * "完成转采购单".
 */
export const bhActions = () =>
  withMore([
    whenConfirmed('转采购单', 'inStockOrder', (order) => order.may('edit') && hasRest(order)),
    whenConfirmed(
      '完成转采购单',
      'toComplete',
      (order) => mayWrite(order) && batchesAre(order, partly),
    ),
    viewOrders('purchaseOrder-bh'),
  ])

/** The zd and the xb page: everything stands in the bar. */
export const barActions = ({ goesInBatches }: { goesInBatches: Rule }): Action[] => [
  submit,
  usualActions.decide,
  {
    ...usualActions.remove,
    more: false,
    // Stricter than the usual record rule, since the order must also still be open.
    when: (order) => order.open && mayRemoveByRecord(order),
  },
  { ...usualActions.flowRecord, more: false },
  usualActions.saveUnlessInApproval,
  whenConfirmed(
    '转采购单',
    'inStockOrder',
    (order) => mayWrite(order) && convertsHere(order) && !conversionIs(order, fully),
  ),
  whenConfirmed(
    '完成转采购单',
    'toComplete',
    (order) => mayWrite(order) && goesInBatches(order) && batchesAre(order, partly),
  ),
  whenConfirmed('查看采购单', 'toPurchase', hasOrders),
  usualActions.reopen,
  usualActions.print,
]
