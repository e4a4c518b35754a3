/** What was sold, bought or returned, party by party: four reports of one shape. */
import { $api } from '@/api'
import type { FlowType, PartyFigures } from '@/api/types/report'
import { choiceMenu, sortMenu, writeSortingFields, type FilterMenu } from '@/lists'
import { pieceTotalLabel } from '../shared/figures'

export type PartyReportKind = 'sale' | 'saleRefund' | 'purchase' | 'purchaseRefund'

/**
 * `as const` keeps the field names as the literals `'customerId'` and `'customerName'`; without it
 * they would widen to string.
 */
const customers = {
  caption: '客户',
  idField: 'customerId',
  nameField: 'customerName',
  options: $api.collection.getCustomer,
  countLabel: '销售数量：',
} as const

const suppliers = {
  caption: '供应商',
  idField: 'supplierId',
  nameField: 'supplierName',
  options: $api.supplier.dropdownList,
  countLabel: '采购数量：',
} as const

interface PartyReport {
  title: string
  party: typeof customers | typeof suppliers
  countTotal: string
  /**
   * One field under two labels: `receivablePrice` is 应收总额 in the totals and 应收款额： on a card.
   */
  amounts: [field: keyof PartyFigures, inTotals: string, onCard: string][]
  piecesInEveryEdition?: boolean
  /** The `flowType` of the returns among its rows. */
  reversedFlow?: FlowType
  /**
   * A function, so the menu is built when it is asked for. The sales sorts depend on this, as
   * their labels look up the word for pieces at that moment and not at import.
   */
  lastMenu?: () => FilterMenu
}

/**
 * Each value joins field, rule and direction with `#`. Rule 1 goes with `asc` and 2 with `desc`,
 * so `totalCount#1#asc` puts the smallest quantity first; keep the two in step.
 */
const salesSortMenu = () =>
  sortMenu(
    {
      '销售数量 ↑': 'totalCount#1#asc',
      '销售数量 ↓': 'totalCount#2#desc',
      [`${pieceTotalLabel()} ↑`]: 'totalPieces#1#asc',
      [`${pieceTotalLabel()} ↓`]: 'totalPieces#2#desc',
      '应收款额 ↑': 'receivablePrice#1#asc',
      '应收款额 ↓': 'receivablePrice#2#desc',
      '已收款额 ↑': 'receivePrice#1#asc',
      '已收款额 ↓': 'receivePrice#2#desc',
      '未收款额 ↑': 'unreceivePrice#1#asc',
      '未收款额 ↓': 'unreceivePrice#2#desc',
    },
    { write: writeSortingFields },
  )

/**
 * The `Record` type demands an entry for each kind, so a new `PartyReportKind` does not compile
 * until it is described here. `reversedFlow` is `OUT` for sales, where a return pays money back,
 * and `IN` for purchases, where it brings money in. The two refund reports set neither that nor a
 * last menu.
 */
export const partyReports: Record<PartyReportKind, PartyReport> = {
  sale: {
    title: '销售报表',
    party: customers,
    countTotal: '销售总数量',
    amounts: [
      ['receivablePrice', '应收总额', '应收款额：'],
      ['receivePrice', '已收总额', '已收款额：'],
      ['unreceivePrice', '未收总额', '未收款额：'],
    ],
    reversedFlow: 'OUT',
    lastMenu: salesSortMenu,
  },
  saleRefund: {
    title: '销售退货报表',
    party: customers,
    countTotal: '退货总数量',
    amounts: [
      ['refundablePrice', '应退总额', '应退款额：'],
      ['refundPrice', '已退总额', '已退款额：'],
      ['unrefundPrice', '未退总额', '未退款额：'],
    ],
    piecesInEveryEdition: true,
  },
  purchase: {
    title: '采购报表',
    party: suppliers,
    countTotal: '采购总数量',
    amounts: [
      ['payablePrice', '应付总额', '应付款额：'],
      ['payPrice', '已付总额', '已付款额：'],
      ['unpaidPrice', '未付总额', '未付款额：'],
    ],
    reversedFlow: 'IN',
    // Orders and returns stand together in this report, and this menu narrows it to one of them.
    lastMenu: () =>
      choiceMenu('单据类型', 'orderType', { 不限: '', 采购单: '13', 采购退货单: '16' }),
  },
  purchaseRefund: {
    title: '采购退货报表',
    party: suppliers,
    countTotal: '退货总数量',
    amounts: [
      ['refundablePrice', '应退总额', '应收退款额：'],
      ['refundPrice', '已退总额', '已收退款额：'],
      ['unrefundPrice', '未退总额', '未收退款额：'],
    ],
    piecesInEveryEdition: true,
  },
}
