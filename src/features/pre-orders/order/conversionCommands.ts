/** Turning the open pre-order into sales orders and purchase pre-orders. */
import { $api } from '@/api'
import type { ConversionState } from '@/api/salePreOrder'
import { Converted, openTransfer } from '@/common/contracts/transfer'
import { documentPage } from '@/common/documentRouter'
import { hasId, isOn, type Id } from '@/common/values'
import { navigateTo } from '@/platform/navigation'
import { preOrderPlaces } from '../editions'
import type { PreOrderLine } from './edition'
import { purchaseItemsOf } from './form'
import type { PreOrder } from './usePreOrder'

/**
 * Each command reads the switches, ids and lines when it is run, not when this function is called,
 * so a record or configuration that arrives later still counts. Commands that change something on
 * the server hand `convert` a question and a sender; the others just navigate.
 */
export function conversionCommands<Line extends PreOrderLine>(order: PreOrder<Line>) {
  const { doc, edition, convert } = order
  const { saleList, purchaseList, transferPage } = preOrderPlaces[edition.name]
  const api = $api.salePreOrder

  // Batches need the company's switch and the edition's consent, and an edition without
  // `allowsBatches` consents. An xb grid answers false, so it converts in one step even with the
  // switch at 1.
  const inBatches = (setting: 'isMultipleToSale' | 'isMultipleSaleToPurchase') =>
    isOn(doc.configObj[setting]) && (edition.allowsBatches?.() ?? true)

  // Gives a sender instead of sending, so that `convert` can put its question first.
  const setState = (state: Omit<ConversionState, 'salePreorderId'>) => () =>
    api.remote('updateBatchStatus', { salePreorderId: doc.id, ...state }, true)

  const openBatch = (type: 'sale' | 'prePurchase') =>
    openTransfer(transferPage, { from: 'preOrder', type, orderIds: [doc.id] })

  const openList = (list: string) => navigateTo(list, { sourceNo: doc.form.number })

  function openConverted(key: 'saleOrder' | 'purchasePreOrder', id: Id | undefined) {
    const page = documentPage(key, edition.name)
    // Nothing opens when the edition has no such page or the id is not set.
    return page && hasId(id) && navigateTo(page, { id })
  }

  function toOrder() {
    if (inBatches('isMultipleToSale')) return openBatch('sale')
    const send = () => api.remote('toSaleOrder', { id: doc.id }, true)
    return convert('是否立即转销售单？', send, '已转销售单')
  }

  function toPurchase() {
    if (inBatches('isMultipleSaleToPurchase')) return openBatch('prePurchase')
    // Taken from the lines as stored, before the question is put: a grid is split back into its
    // cells, so that each `itemId` is that of a stored line.
    const purchaseItems = purchaseItemsOf(doc.id, order.storedLines())
    const send = () => api.remote('toPurchasePreOrderInBatches', { purchaseItems }, true)
    return convert('是否立即转采购订货单？', send)
  }

  function viewPurchases() {
    const ids = doc.form.purchasePreorderIds ?? []
    // Ids [2, 3] open the list even without batches, [2] opens that one document, and with []
    // `ids[0]` is undefined, so nothing opens.
    return inBatches('isMultipleSaleToPurchase') || ids.length > 1
      ? openList(purchaseList)
      : openConverted('purchasePreOrder', ids[0])
  }

  const { partly, fully } = Converted
  return {
    toOrder,
    toPurchase,
    viewOrders: () =>
      inBatches('isMultipleToSale')
        ? openList(saleList)
        : openConverted('saleOrder', doc.form.saleOrderId),
    viewPurchases,
    completeOrders: () =>
      convert('是否确定完成转销售单？', setState({ convertSaleOrderStatus: fully })),
    completePurchases: () =>
      convert('是否确定完成转采购订货单？', setState({ convertPurchasePreorderStatus: fully })),
    // Goes back to `partly`, not to `nothing`, because `partly` is the status from which
    // completing is offered again.
    resumeOrders: () =>
      convert(
        '是否要进行撤销完成转销售单该操作',
        setState({ convertSaleOrderStatus: partly }),
        '撤销成功',
      ),
    resumePurchases: () =>
      convert(
        '是否要进行撤销完成转采购订货该操作',
        setState({ convertPurchasePreorderStatus: partly }),
        '撤销成功',
      ),
  }
}
