/** How the sales order lists of the four editions differ. */
import { $api } from '@/api'
import type { ById } from '@/api/types/common'
import type { SaleOrderRow } from '@/api/types/sales'
import type { Call } from '@/api/entry'
import type { PrintRequest } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { ListQuery, PageResult } from '@/common/request'
import { isOn } from '@/common/values'
import {
  approvalRulesWithoutVoid,
  bagProductTypes,
  clothProductTypes,
  type StatusFields,
  type StatusRule,
} from '@/lists'
import type { FlagName } from '@/store/flags'
import { bhDisplay, defaultDisplay, plainDisplay, type OrderDisplay } from './orderDisplay'
import { bhFilters, defaultFilters, plainFilters, type OrderFilters } from './orderFilters'

/**
 * What one edition supplies to the order list. The optional members are those that some edition
 * does without: the default edition sets no `ungated`, `fields` or `flowRules`.
 */
interface OrderListEdition {
  api: {
    list: { post: Call<ListQuery, PageResult<SaleOrderRow>> }
    confirm: { post: Call<ById, unknown> }
  }
  /**
   * Differs in each edition, even between zd and xb, which share one `api`.
   */
  group: string
  /** Actions that this list offers whatever the user's rights. */
  ungated?: string[]
  flag: FlagName
  orderPage: string
  fields?: ListQuery
  filters: OrderFilters
  display: OrderDisplay
  /**
   * Set by zd and passed on to xb through the spread; default and bh have none.
   */
  flowRules?: StatusRule<StatusFields>[]
  /**
   * Takes the row because the default edition's request depends on it; the other editions return a
   * constant.
   */
  printRequest: (row: SaleOrderRow) => PrintRequest
}

/**
 * Also the base of xb, which takes over `api`, `ungated`, `display`, `flowRules` and
 * `printRequest` from here. A change to one of these five reaches both lists, unless xb is given
 * its own value.
 */
const zd: OrderListEdition = {
  api: $api.zdsaleOrder,
  group: 'saleOrder-zd',
  ungated: ['unitPrice', 'receipt'],
  flag: 'zdOrderList',
  orderPage: '/pages/tabbar/saleOrder/zdindex',
  fields: { status: '', styleType: 2 },
  filters: plainFilters(clothProductTypes),
  display: plainDisplay,
  flowRules: approvalRulesWithoutVoid,
  printRequest: () => ({ styleType: 2 }),
}

/**
 * The Record type demands an entry for each edition, so a new member of `Edition` fails the type
 * check until it is described here.
 */
export const orderListEditions: Record<Edition, OrderListEdition> = {
  default: {
    api: $api.saleOrder,
    group: 'saleOrder',
    flag: 'orderList',
    orderPage: '/pages/tabbar/saleOrder/index',
    filters: defaultFilters,
    display: defaultDisplay,
    // `isBatchInput` goes through as the row has it, while the signature status is reduced to
    // whether the button shows.
    printRequest: (row) => ({
      batchInput: row.isBatchInput,
      signBtnShow: isOn(row.signatureStatus),
    }),
  },
  zd,
  // Lists as style 3, yet prints with the templates of style 2.
  xb: {
    ...zd,
    group: 'saleOrder-xb',
    flag: 'xbOrderList',
    orderPage: '/pages/tabbar/saleOrder/xbindex',
    fields: { status: '', styleType: 3 },
    filters: plainFilters(bagProductTypes),
  },
  bh: {
    api: $api.bhsaleOrder,
    group: 'saleOrder-bh',
    flag: 'bhOrderList',
    orderPage: '/pages/tabbar/saleOrder/bhindex',
    fields: { status: '', styleType: 4 },
    filters: bhFilters,
    display: bhDisplay,
    // Unlike xb, this edition lists and prints with the same style, 4.
    printRequest: () => ({ styleType: 4 }),
  },
}
