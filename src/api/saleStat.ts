import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { SaleLineRow, SaleLineTotals, SaleStatRow, SaleStatTotals } from './types/report'

// prettier-ignore
export const saleStat = {
  list: post<ListQuery, PageResult<SaleStatRow>>('/saleStat/list', '', 'off'),
  total: post<ListQuery, SaleStatTotals>('/saleStat/total', '', 'off'),
  itemList: post<ListQuery, PageResult<SaleLineRow>>('/saleStat/salesman/list', '', 'off'),
  itemTotal: post<ListQuery, SaleLineTotals>('/saleStat/salesman/total', '', 'off'),
  saleStat1: post<ListQuery>('/export2/saleStat1'),
  saleStat2: post<ListQuery>('/export2/saleStat2'),
}
