/** What a pre-order's page and its list both need to know of their side and edition. */
import { PrintDocumentType } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { Code } from '@/api/types/common'
import type { FlagName } from '@/store/flags'

/**
 * What both sides keep for each edition. `group` is the rights group that `preOrderRights` hands
 * out.
 */
interface Places {
  group: string
  listFlag: FlagName
  lineEditor: string
  /** Converts line by line. */
  transferPage: string
}

interface PreOrderPlaces extends Places {
  /** The lists of the documents that a pre-order is turned into. */
  saleList: string
  /**
   * For a sale this is the list of purchase pre-orders, such as `prePurchaseList`. The field of
   * the same name in `prePurchasePlaces` leads to the purchases themselves.
   */
  purchaseList: string
}

/**
 * The zd, xb and bh editions share one transfer page and differ in their group, flag, line editor
 * and lists. A new edition needs an entry here and in `prePurchasePlaces`, or the types do not
 * compile.
 */
export const preOrderPlaces: Record<Edition, PreOrderPlaces> = {
  default: {
    group: 'salePreOrder',
    listFlag: 'preOrderList',
    lineEditor: '/sub-order/pages/sub/po_index',
    transferPage: '/sub-order/pages/transferOrderItemList',
    saleList: '/sub-order/pages/orderList',
    purchaseList: '/sub-order/pages-purchase/prePurchaseList',
  },
  zd: {
    group: 'salePreOrder-zd',
    listFlag: 'zdPreOrderList',
    lineEditor: '/sub-order/pages/sub/zdPo_index',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    saleList: '/sub-order/pages/zdOrderList',
    purchaseList: '/sub-order/pages-purchase/zdPrePurchaseList',
  },
  xb: {
    group: 'salePreOrder-xb',
    listFlag: 'xbPreOrderList',
    lineEditor: '/sub-order/pages/sub/xbPo_index',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    saleList: '/sub-order/pages/xbOrderList',
    purchaseList: '/sub-order/pages-purchase/xbPrePurchaseList',
  },
  bh: {
    group: 'salePreOrder-bh',
    listFlag: 'bhPreOrderList',
    lineEditor: '/sub-order/pages/sub/bhPo_index',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    saleList: '/sub-order/pages/bhOrderList',
    purchaseList: '/sub-order/pages-purchase/bhPrePurchaseList',
  },
}

/**
 * The transfer pages are the same as on the sale side, edition by edition, so that page cannot
 * tell the side from its address alone. There is no `saleList`, because a purchase pre-order names
 * just the purchase list as its target.
 */
export const prePurchasePlaces: Record<Edition, Places & { purchaseList: string }> = {
  default: {
    group: 'purchasePreOrder',
    listFlag: 'prePurchaseList',
    lineEditor: '/sub-purchase/pages/preOrderItems',
    transferPage: '/sub-order/pages/transferOrderItemList',
    purchaseList: '/sub-order/pages-purchase/purchaseList',
  },
  zd: {
    group: 'purchasePreOrder-zd',
    listFlag: 'zdPrePurchaseList',
    lineEditor: '/sub-purchase/pages/zdPreOrderItems',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    purchaseList: '/sub-order/pages-purchase/zdPurchaseList',
  },
  xb: {
    group: 'purchasePreOrder-xb',
    listFlag: 'xbPrePurchaseList',
    lineEditor: '/sub-purchase/pages/xbPreOrderItems',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    purchaseList: '/sub-order/pages-purchase/xbPurchaseList',
  },
  bh: {
    group: 'purchasePreOrder-bh',
    listFlag: 'bhPrePurchaseList',
    lineEditor: '/sub-purchase/pages/bhPreOrderItems',
    transferPage: '/sub-order/pages/zdtransferOrderItemList',
    purchaseList: '/sub-order/pages-purchase/bhPurchaseList',
  },
}

/** Goods are booked by a customer, or with a supplier. */
export const sides = {
  sale: {
    /** Names the approval flow and the document's page. */
    key: 'salePreOrder',
    module: 'saleModule',
    moduleType: 2,
    places: preOrderPlaces,
    print: { orderType: PrintDocumentType.salePreOrder, orderType$: '订货单' },
  },
  purchase: {
    key: 'purchasePreOrder',
    module: 'purchaseModule',
    moduleType: 3,
    places: prePurchasePlaces,
    print: { orderType: PrintDocumentType.prePurchase, orderType$: '采购订货单' },
  },
} as const

/**
 * Taken from the keys of `sides`, so a side added there widens this type as well.
 */
export type Side = keyof typeof sides

/**
 * The side alone decides the module, while side and edition together decide the group. For
 * example, ('zd', 'purchase') gives `purchaseModule` and `purchasePreOrder-zd`, and ('zd') falls
 * back to the sale side with `saleModule` and `salePreOrder-zd`.
 */
export const preOrderRights = (edition: Edition, side: Side = 'sale') => ({
  module: sides[side].module,
  group: sides[side].places[edition].group,
})

/**
 * Gives the part of a print request that follows from the side and the document's style; it holds
 * no order id, so the caller has to supply that. `{ styleType: 3 }` without a side yields the sale
 * print type, `styleType` 3 and `moduleType` 2, and with 'purchase' the `moduleType` is 3. A
 * document without a style still gets the key, set to undefined.
 */
export const printRequestOf = ({ styleType }: { styleType?: Code }, side: Side = 'sale') => ({
  batchInput: false,
  ...sides[side].print,
  styleType,
  moduleType: sides[side].moduleType,
})
