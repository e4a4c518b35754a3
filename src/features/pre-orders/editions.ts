/** What a pre-order's page and its list both need to know of their edition. */
import { PrintDocumentType } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { Code } from '@/api/types/common'
import type { FlagName } from '@/store/flags'

interface PreOrderPlaces {
  group: string
  listFlag: FlagName
  lineEditor: string
  /** The lists of the documents that a pre-order is turned into. */
  saleList: string
  purchaseList: string
}

export const preOrderPlaces: Record<Edition, PreOrderPlaces> = {
  default: {
    group: 'salePreOrder',
    listFlag: 'preOrderList',
    lineEditor: '/sub-order/pages/sub/po_index',
    saleList: '/sub-order/pages/orderList',
    purchaseList: '/sub-order/pages-purchase/prePurchaseList',
  },
  zd: {
    group: 'salePreOrder-zd',
    listFlag: 'zdPreOrderList',
    lineEditor: '/sub-order/pages/sub/zdPo_index',
    saleList: '/sub-order/pages/zdOrderList',
    purchaseList: '/sub-order/pages-purchase/zdPrePurchaseList',
  },
  xb: {
    group: 'salePreOrder-xb',
    listFlag: 'xbPreOrderList',
    lineEditor: '/sub-order/pages/sub/xbPo_index',
    saleList: '/sub-order/pages/xbOrderList',
    purchaseList: '/sub-order/pages-purchase/xbPrePurchaseList',
  },
  bh: {
    group: 'salePreOrder-bh',
    listFlag: 'bhPreOrderList',
    lineEditor: '/sub-order/pages/sub/bhPo_index',
    saleList: '/sub-order/pages/bhOrderList',
    purchaseList: '/sub-order/pages-purchase/bhPrePurchaseList',
  },
}

export const preOrderRights = (edition: Edition) => ({
  module: 'saleModule',
  group: preOrderPlaces[edition].group,
})

export const printRequestOf = ({ styleType }: { styleType?: Code }) => ({
  batchInput: false,
  orderType: PrintDocumentType.salePreOrder,
  orderType$: '订货单',
  styleType,
  moduleType: 2,
})
