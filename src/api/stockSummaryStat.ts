import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type {
  StockLedgerRow,
  StockLedgerTotals,
  StockSummaryRow,
  StockSummaryTotals,
} from './types/stock'

// prettier-ignore
export const stockSummaryStat = {
  list: post<ListQuery, PageResult<StockSummaryRow>>('read', '/stockSummaryStat/list', '', 'off'),
  total: post<ListQuery, StockSummaryTotals>('read', '/stockSummaryStat/total', '', 'off'),
  itemList: post<ListQuery, PageResult<StockLedgerRow>>('read', '/stockSummaryStat/item/list', '', 'off'),
  itemTotal: post<ListQuery, StockLedgerTotals>('read', '/stockSummaryStat/item/total', '', 'off'),
}
