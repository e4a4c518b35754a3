/** What the zd, xb and bh editions have in common. */
import { captionedApprovalRulesWithoutVoid, clothProductTypes, totalQuantity } from '@/lists'
import { plainActions } from '../document/actions'
import { headerOfRecord, type StockForm } from '../document/form'
import type { StockEdition, StockKind } from './types'

const looseGoods = {
  moduleType: 3,
  actions: plainActions,
  // In approval the form can still be typed in, but "保存" is not offered.
  readOnly: (_usual, { confirmed }) => confirmed,
  toForm: headerOfRecord,
} satisfies Partial<StockKind>

// prettier-ignore
const entryPages = {
  zd: { page: '/sub-stockenter/pages/zd/stockEnter', lineEditor: '/sub-stockenter/pages/zd/stockEnterOrderItems' },
  xb: { page: '/sub-stockenter/pages/xb/stockEnter', lineEditor: '/sub-stockenter/pages/xb/stockEnterOrderItems' },
  bh: { page: '/sub-stockenter/pages/bh/stockEnter', lineEditor: '/sub-stockenter/pages/bh/stockEnterOrderItems' },
}

// prettier-ignore
const outPages = {
  zd: { page: '/sub-stockenter/pages/zd/stockout', lineEditor: '/sub-stockenter/pages/zd/stockoutOrderItems' },
  xb: { page: '/sub-stockenter/pages/xb/stockout', lineEditor: '/sub-stockenter/pages/xb/stockoutOrderItems' },
  bh: { page: '/sub-stockenter/pages/bh/stockout', lineEditor: '/sub-stockenter/pages/bh/stockoutOrderItems' },
}

export const looseEntry = (edition: 'zd' | 'xb' | 'bh') => ({
  ...looseGoods,
  ...entryPages[edition],
  listFlag: `${edition}StockEnterList` as const,
  reopenedTitle: '入库单-修改中',
})

export const looseOut = (edition: 'zd' | 'xb' | 'bh') => ({
  ...looseGoods,
  ...outPages[edition],
  listFlag: `${edition}StockoutList` as const,
  reopenedTitle: '出库单-修改中',
})

export const looseList: StockEdition['list'] = {
  sources: {
    entry: { 不限: '', 手动单: '-1', 采购单: '13', 销售退货单: '4' },
    out: { 不限: '', 手动单: '-1', 销售单: '1', 采购退货单: '16' },
  },
  productTypes: clothProductTypes,
  firstSorts: { '订单日期 ↑': 'orderTime#1', '订单日期 ↓': 'orderTime#2' },
  // A booked document counts as approved, whether or not it went through the flow.
  flowBadges: captionedApprovalRulesWithoutVoid,
  quantityOf: (row) => totalQuantity(row.totalCount ?? 0),
}

/** zd and xb tell such a document by its source's caption. */
export const isOfPurchase = ({ orderTypeName }: StockForm) => orderTypeName === '采购单'
