/*
 * Builds the buttons that lead from a customer to orders, refunds, receipts and the account
 * statement, each carrying the customer along in the query.
 */
import type { Customer } from '@/api/types/partner'
import { firstEditionWith } from '@/common/documentRouter'
import type { Edition } from '@/common/edition'
import { navigateTo } from '@/platform/navigation'

/**
 * `satisfies` demands a path for each edition in both groups, so a new edition does not compile
 * until its pages are named here.
 */
const lists = {
  saleOrder: {
    default: '/sub-order/pages/orderList',
    zd: '/sub-order/pages/zdOrderList',
    xb: '/sub-order/pages/xbOrderList',
    bh: '/sub-order/pages/bhOrderList',
  },
  saleRefund: {
    default: '/sub-order/pages/refundList',
    zd: '/sub-order/pages/zdRefundList',
    xb: '/sub-order/pages/xbRefundList',
    bh: '/sub-order/pages/bhRefundList',
  },
} satisfies Record<string, Record<Edition, string>>

/** The list of the first edition in which the user may see such documents. */
function firstListPage(group: keyof typeof lists) {
  // Without a permitted edition there is no path, and the button's `run` then does nothing.
  const edition = firstEditionWith('list', 'saleModule', group)
  return edition && lists[group][edition]
}

/** The customer's documents in other areas. */
export function salesLinks({ id, name }: Customer) {
  // The path is worked out when the links are built, and only the navigation waits for the tap.
  const open = (path: string | undefined, more?: { flowType: string }) => () =>
    path && navigateTo(path, { customerId: id, customerName: name, ...more })
  const receipts = '/sub-finance/collectionrecord'

  return [
    { text: '销售记录', icon: 'orders-o', run: open(firstListPage('saleOrder')) },
    { text: '退货记录', icon: 'revoke', run: open(firstListPage('saleRefund')) },
    { text: '收款记录', icon: 'balance-o', run: open(receipts) },
    { text: '退款记录', icon: 'refund-o', run: open(receipts, { flowType: 'OUT' }) },
    {
      text: '对账单',
      icon: 'bill-o',
      // This page is given `id` and `name`, not the `customerId` and `customerName` of the others.
      run: () => navigateTo('/sub-finance/customerAccount', { id, name }),
    },
  ]
}
