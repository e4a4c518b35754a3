import type { ListQuery, PageResult } from '@/common/request'
import { post } from './entry'
import type {
  LineCommissionRow,
  LineCommissionTotals,
  OrderCommissionRow,
  OrderCommissionTotals,
  ProfitRow,
  ProfitTotals,
} from './types/report'

// prettier-ignore
export const employeeCommission = {
  list: post<ListQuery, PageResult<OrderCommissionRow>>('read', '/employeeCommission/list', '', 'off'),
  listStat: post<ListQuery, OrderCommissionTotals>('read', '/employeeCommission/list/stat'),
  itemList: post<ListQuery, PageResult<LineCommissionRow>>('read', '/employeeCommission/item/list'),
  itemListStat: post<ListQuery, LineCommissionTotals>('read', '/employeeCommission/itemList/stat'),
  profit1: post<ListQuery, PageResult<ProfitRow>>('read', '/saleOrder/profit/1'),
  profit2: post<ListQuery, PageResult<ProfitRow>>('read', '/saleOrder/profit/2'),
  profit3: post<ListQuery, PageResult<ProfitRow>>('read', '/saleOrder/profit/3'),
  profit4: post<ListQuery, PageResult<ProfitRow>>('read', '/saleOrder/profit/item'),
  profitTotal: post<ListQuery, ProfitTotals>('read', '/saleOrder/profit/total'),
  profitTotal1: post<ListQuery, ProfitTotals>('read', '/saleOrder/profit/1/total'),
  profitTotal2: post<ListQuery, ProfitTotals>('read', '/saleOrder/profit/2/total'),
  profitTotal3: post<ListQuery, ProfitTotals>('read', '/saleOrder/profit/3/total'),
  profitTotal4: post<ListQuery, ProfitTotals>('read', '/saleOrder/profit/4/total'),
}
