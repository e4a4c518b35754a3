/*
 * Describes the calls for stock-out and stock-entry documents as two mirrored sets with the same
 * request and answer types. Listing, detail, saving, adding and revoking each name three paths:
 * the plain one, `url_zd` under /zdb/ and `url_bh` under /grocery/. The four totals name no
 * `url_zd`. Their item versions have a path of their own only in `url_bh`; the plain `url` of
 * `enterItemTotalCount` is the same as that of `enterTotalCount`, and the two stock-out totals
 * share theirs likewise. A change to one direction usually needs its twin changed too.
 */
import type { ListQuery, PageResult } from '@/common/request'
import { variants, withRemote } from './entry'
import type { ById, Code } from './types/common'
import type { QuantityTotals } from './types/sales'
import type { StockDocument, StockDocumentItem } from './types/stock-document'

/** Every edition saves here, each with its own kind of line detail. */
type Body = StockDocument<StockDocumentItem<unknown>>
/**
 * Used by `detail` and `edetail` alike. `styleType` travels beside the id and is optional, so a
 * caller that has only the id still satisfies the type.
 */
type DetailQuery = ById & { styleType?: Code }
/**
 * Rows of both lists carry `ById`, so a row from `list` fits the body of `revoke`, and one from
 * `elist` that of `erevoke`. The id alone does not tell the direction, so keep each row with its
 * own set of keys.
 */
type Page = PageResult<StockDocument & ById>

// Keys with a leading "e" serve the stock entry, the others the stock out.
// prettier-ignore
export const stockOutOrEnter = withRemote({
  list: variants<ListQuery, Page>('read', '获取出库列表', { url: 'post /stockOutflow/list', url_zd: 'post /zdb/stockOutflow/list', url_bh: 'post /grocery/stockOutflow/list' }),
  detail: variants<DetailQuery, StockDocument>('read', '获取详情', { url: 'get /stockOutflow/detail', url_zd: 'get /zdb/stockOutflow/detail', url_bh: 'get /grocery/stockOutflow/detail' }),
  opt: variants<Body, StockDocument>('change', '点击保存/删除按钮', { url: 'post /stockOutflow/operation', url_zd: 'post /zdb/stockOutflow/operation', url_bh: 'post /grocery/stockOutflow/operation' }),
  revoke: variants<ById>('change', '点击修改按钮', { url: 'post /stockOutflow/revoke', url_zd: 'post /zdb/stockOutflow/revoke', url_bh: 'post /grocery/stockOutflow/revoke' }),
  add: variants<Body, StockDocument>('add', '添加出库', { url: 'post /stockOutflow/add', url_zd: 'post /zdb/stockOutflow/add', url_bh: 'post /grocery/stockOutflow/add' }),
  elist: variants<ListQuery, Page>('read', '获取入库列表', { url: 'post /stockEnter/list', url_zd: 'post /zdb/stockEnter/list', url_bh: 'post /grocery/stockEnter/list' }),
  edetail: variants<DetailQuery, StockDocument>('read', '获取详情', { url: 'get /stockEnter/detail', url_zd: 'get /zdb/stockEnter/detail', url_bh: 'get /grocery/stockEnter/detail' }),
  eopt: variants<Body, StockDocument>('change', '点击保存/删除按钮', { url: 'post /stockEnter/operation', url_zd: 'post /zdb/stockEnter/operation', url_bh: 'post /grocery/stockEnter/operation' }),
  erevoke: variants<ById>('change', '点击修改按钮', { url: 'post /stockEnter/revoke', url_zd: 'post /zdb/stockEnter/revoke', url_bh: 'post /grocery/stockEnter/revoke' }),
  eadd: variants<Body, StockDocument>('add', '添加出库', { url: 'post /stockEnter/add', url_zd: 'post /zdb/stockEnter/add', url_bh: 'post /grocery/stockEnter/add' }),
  enterTotalCount: variants<ListQuery, QuantityTotals>('read', '合计', { url: 'post /stockEnter/TotalCount', url_bh: 'post /grocery/stockEnter/TotalCount' }),
  outTotalCount: variants<ListQuery, QuantityTotals>('read', '合计', { url: 'post /stockOutflow/TotalCount', url_bh: 'post /grocery/stockOutflow/TotalCount' }),
  enterItemTotalCount: variants<ListQuery, QuantityTotals>('read', '单项合计', { url: 'post /stockEnter/TotalCount', url_bh: 'post /grocery/stockEnter/item/TotalCount' }),
  outItemTotalCount: variants<ListQuery, QuantityTotals>('read', '单项合计', { url: 'post /stockOutflow/TotalCount', url_bh: 'post /grocery/stockOutflow/item/TotalCount' }),
})
