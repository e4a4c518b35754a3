/*
 * Sets out what differs between the two stock overviews, so that a page can read its edition
 * instead of asking which one it is. The edition names the requests, the filters, the sorts and
 * the page of a product. Rows go through prepare first, and lines then reads the names collected
 * there. Sorts travel as text, the field before the # and the direction after it.
 */
import { $api } from '@/api'
import type { ProductStock, UnitStockSum } from '@/api/types/stock'
import { jargon } from '@/common/jargon'
import type { ApiResponse, ListQuery } from '@/common/request'
import { pick, type Numeric } from '@/common/values'
import { bagProductTypes, clothProductTypes, sortMenu, toChoices, type FactLine } from '@/lists'
import { withColours, withColoursAndSpecs, type OverviewRow } from './overview'

interface OverviewEdition {
  /** Textile stock is counted in rolls, and shown with its product type and dye lots. */
  hasRolls: boolean
  loadProducts: typeof $api.stock.productsList.post
  loadTotals: (
    query: ListQuery,
  ) => Promise<ApiResponse<{ sum?: UnitStockSum[]; stockNum?: Numeric }>>
  loadSkus: typeof $api.stock.details.post
  /** What both pages send while no sort is chosen. */
  unsorted?: ListQuery['orderBy']
  fields?: ListQuery
  types: Record<string, string>
  skuSorts: Record<string, string>
  prepare: (row: ProductStock) => OverviewRow
  /**
   * Reads colorArr and specArr, which prepare sets, so a row that skipped prepare would show no
   * names.
   */
  lines: (row: OverviewRow) => FactLine[]
  productPage: string
}

/**
 * The totals get these filters and the one that each edition adds; pick leaves out the rest of the
 * list's query.
 */
const TOTALS_FILTERS = ['companyId', 'status', 'cateId', 'warehouseId', 'keyword'] as const
/**
 * 1 sorts upwards, 2 downwards.
 */
const quantitySorts = { '库存数↑': 'num#1', '库存数↓': 'num#2' }

/**
 * No names give false instead of a fact that counts 0. The number is that of the names passed in,
 * whatever text is given as the value.
 */
const namesLine = (caption: string, names: string[] = [], value = names.join('、')) =>
  names.length > 0 && { label: `${caption} (${names.length}) ：`, value }

export const overviewEditions: Record<'default' | 'zd', OverviewEdition> = {
  default: {
    hasRolls: true,
    loadProducts: $api.stock.productsList.post,
    // With the type among the filters, these totals follow the chosen product type.
    loadTotals: (query) => $api.stock.totalCount.post(pick(query, [...TOTALS_FILTERS, 'type'])),
    loadSkus: $api.stock.details.post,
    fields: { selectType: 1 },
    types: clothProductTypes,
    skuSorts: { '色号↑': 'color#1', '色号↓': 'color#2', ...quantitySorts },
    prepare: withColours,
    // The text repeats a colour for each SKU that has it, so it can list more names than the
    // number in the caption.
    lines: (row) => [namesLine('颜色', row.colorArr, row.colorArrText)],
    productPage: '/sub-warehouse/pages/commodityItem',
  },
  zd: {
    hasRolls: false,
    loadProducts: $api.stock.zdproductsList.post,
    // These span every product type, whichever is chosen.
    loadTotals: (query) => $api.stock.zdstockAggr.post(pick(query, [...TOTALS_FILTERS, 'orderBy'])),
    loadSkus: $api.stock.zddetails.post,
    unsorted: [{ field: '', rule: '' }],
    types: bagProductTypes,
    skuSorts: quantitySorts,
    prepare: withColoursAndSpecs,
    lines: (row) => [namesLine('规格', row.specArr), namesLine(jargon('colorName'), row.colorArr)],
    productPage: '/sub-warehouse/pages/zdcommodityItem',
  },
}

/** Unlike every other list, the overviews send the direction as a number. */
// prettier-ignore
export const productSortMenu = sortMenu([], {
  type: 'hierarchy-column',
  submenu: toChoices({
    不限: '',
    '品名↑': 'productName#1', '品名↓': 'productName#2',
    '商品编号↑': 'productNumber#1', '商品编号↓': 'productNumber#2',
    '库存量↑': 'stockNum#1', '库存量↓': 'stockNum#2',
    '出库量↑': 'outStockNum#1', '出库量↓': 'outStockNum#2',
    '入库量↑': 'inStockNum#1', '入库量↓': 'inStockNum#2',
    '创建时间↑': 'createTime#1', '创建时间↓': 'createTime#2',
  }),
  // 'productName#1' becomes the field productName with the rule 1 as a number. 不限 is empty, has no
  // field and leaves the query's order untouched.
  write(query, [chosen]) {
    const [field, rule] = String(chosen ?? '').split('#')
    if (field) query.orderBy = [{ field, rule: Number(rule) }]
  },
})
