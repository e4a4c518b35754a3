import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type { SaleStatLine, SaleStatLineTotals, SaleStatRow, SaleStatTotals } from './types/report'

// prettier-ignore
export const saleStat = {
  list: post<ListQuery, PageResult<SaleStatRow>>('read', '/saleStat/list', '', 'off'),
  total: post<ListQuery, SaleStatTotals>('read', '/saleStat/total', '', 'off'),
  itemList: post<ListQuery, PageResult<SaleStatLine>>('read', '/saleStat/salesman/list', '', 'off'),
  itemTotal: post<ListQuery, SaleStatLineTotals>('read', '/saleStat/salesman/total', '', 'off'),
  saleStat1: post<ListQuery>('read', '/export2/saleStat1'),
  saleStat2: post<ListQuery>('read', '/export2/saleStat2'),
}
