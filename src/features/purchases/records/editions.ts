/** How the lists of purchase orders, and of their lines, differ between the editions. */
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { PurchaseLineRow, PurchaseLineTotals, PurchaseOrderRow } from '@/api/types/purchase'
import type { PrintRequest } from '@/common/contracts/print'
import type { Edition } from '@/common/edition'
import type { ListQuery, PageResult } from '@/common/request'
import { joinWith, piecesText, quantityText } from '@/common/texts'
import { isOn, type Numeric } from '@/common/values'
import {
  approvalRulesWithoutVoid,
  bagProductTypes,
  clothProductTypes,
  piecesFact,
  totalQuantityText,
  withPieces,
} from '@/lists'
import type { Choices, FactLine, ListContext, StatusFields, StatusRule } from '@/lists'
import type { FlagName } from '@/store/flags'
import { bhLinePopup, bhOrderPopup, defaultLinePopup, defaultOrderPopup } from './filters'
import type { Popup } from './filters'

/** What an edition's two lists have in common. */
export interface RecordsEdition {
  group: string
  /** Actions that the list offers whatever the user's rights. */
  ungated?: string[]
  flag: FlagName
  orderPage: string
  styleType?: number
  flowRules?: StatusRule<StatusFields>[]
  /** Without one, clearing the search box does not reload either. */
  popup?: Popup
  /** Without this the list asks for no totals. */
  totalQuantity?: (context: ListContext, count: Numeric, pieces: Numeric) => string
  /**
   * Only the textile edition reads the row; the others return a fixed style.
   */
  printRequest: (row: Pick<PurchaseOrderRow, 'isBatchInput'>) => PrintRequest
}

interface OrderListEdition extends RecordsEdition {
  /**
   * The list needs just these two calls, so any edition's api that has both will fit.
   */
  api: Pick<typeof $api.purchaseOrder, 'list' | 'confirm'>
  /**
   * Only xb sets this. It inherits zd's api, so both editions confirm through the same call.
   */
  confirmFields?: { styleType: number }
  productTypes?: Choices
  quantity: (row: PurchaseOrderRow, context: ListContext) => FactLine
}

interface LineListEdition extends RecordsEdition {
  load: Call<ListQuery, PageResult<PurchaseLineRow>>
  /**
   * Totals come from a call of their own, which takes the same kind of query as load.
   */
  loadTotals: Call<ListQuery, PurchaseLineTotals>
  goods: (row: PurchaseLineRow) => FactLine[]
  quantity: (row: PurchaseLineRow, context: ListContext) => string
}

/**
 * Spread into the default entry of both tables below, so a change here reaches the order list and
 * the line list alike. The popup differs between the two and is added there.
 */
const textile: RecordsEdition = {
  group: 'purchaseOrder',
  flag: 'purchaseList',
  orderPage: '/sub-purchase/pages/index',
  totalQuantity: (_context, count, pieces) => withPieces(count, pieces),
  // Passes on whether this particular order was entered in batches, so the request can differ from
  // row to row.
  printRequest: (row) => ({ styleType: 1, batchInput: row.isBatchInput }),
}

/**
 * Shared by both bh lists in the same way as textile.
 */
const bh: RecordsEdition = {
  group: 'purchaseOrder-bh',
  flag: 'bhPurchaseList',
  orderPage: '/sub-purchase/pages/bhindex',
  styleType: 4,
  totalQuantity: totalQuantityText,
  // Repeats the styleType above as a separate value; a change to one does not carry over to the
  // other.
  printRequest: () => ({ styleType: 4 }),
}

/**
 * A complete order list edition that also serves as the base of xb. It has neither popup nor
 * totalQuantity, and xb inherits that lack too.
 */
const zd: OrderListEdition = {
  api: $api.zdpurchaseOrder,
  group: 'purchaseOrder-zd',
  ungated: ['unitPrice'],
  flag: 'zdPurchaseList',
  orderPage: '/sub-purchase/pages/zdindex',
  flowRules: approvalRulesWithoutVoid,
  productTypes: clothProductTypes,
  // Only a missing total becomes 0.
  quantity: (row) => ({ label: '收货总数量：', value: row.takeTotal ?? 0 }),
  printRequest: () => ({ styleType: 2 }),
}

/** A bh row names its pieces only where the company counts them, and it has some. */
const bhPieces = ({ config }: ListContext, pieces: Numeric) =>
  Number(config.value.isBhTotalPieces) === 1 && isOn(pieces) ? `/${piecesText(pieces)}` : ''

/**
 * The Record type makes the compiler demand an entry for each edition. Because xb starts from zd,
 * whatever it does not override stays as in zd, including the ungated unitPrice and the flowRules.
 * A new field in zd therefore reaches xb as well.
 */
export const orderListEditions: Record<Edition, OrderListEdition> = {
  default: {
    ...textile,
    api: $api.purchaseOrder,
    popup: defaultOrderPopup,
    productTypes: clothProductTypes,
    quantity: (row) => [
      { label: '收货总数：', value: row.takeTotal ?? 0 },
      piecesFact(row.takePieces),
    ],
  },
  zd,
  xb: {
    ...zd,
    group: 'purchaseOrder-xb',
    flag: 'xbPurchaseList',
    orderPage: '/sub-purchase/pages/xbindex',
    styleType: 3,
    confirmFields: { styleType: 3 },
    productTypes: bagProductTypes,
    // Must be overridden along with the style fields above, or xb rows would print with zd's style
    // 2.
    printRequest: () => ({ styleType: 3 }),
  },
  bh: {
    ...bh,
    api: $api.bhpurchaseOrder,
    popup: bhOrderPopup,
    // With a takeTotal of 120 and pieces to show, the value is 120, a slash and the pieces text.
    // If bhPieces returns an empty string, it is plain 120.
    quantity: (row, context) => ({
      label: '收货总数量：',
      value: `${row.takeTotal ?? 0}${bhPieces(context, row.takePieces)}`,
    }),
  },
}

/**
 * Only these two editions have a line list, so code holding any Edition must narrow it before
 * looking one up here.
 */
export const lineListEditions: Record<'default' | 'bh', LineListEdition> = {
  default: {
    ...textile,
    load: $api.purchaseOrder.itemList.post,
    loadTotals: $api.purchaseOrder.itemListTotal.post,
    popup: defaultLinePopup,
    goods: ({ productName, colorName }) => [
      { label: '商品：', value: joinWith(' - ', productName, colorName), wrap: true },
    ],
    quantity: (row) => withPieces(quantityText(row.takeCount, row.unitName), row.takePieces),
  },
  bh: {
    ...bh,
    load: $api.bhpurchaseOrder.itemList.post,
    // The service sums these lines without a style, though it lists them by one.
    loadTotals: (query) => $api.bhpurchaseOrder.itemTotal.post({ ...query, styleType: '' }),
    popup: bhLinePopup,
    // The inner array keeps specification and colour together as one entry, while the product name
    // has an entry to itself and may wrap.
    goods: (row) => [
      { label: '商品：', value: row.productName, wrap: true },
      [
        { label: '规格：', value: row.specName },
        { label: '颜色：', value: row.colorName },
      ],
    ],
    // Same pieces rule as in the order list, but the quantity here carries the row's unit.
    quantity: (row, context) =>
      quantityText(row.takeCount, row.unitName) + bhPieces(context, row.takePieces),
  },
}
