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
  list: post<ListQuery, PageResult<OrderCommissionRow>>('/employeeCommission/list', '', 'off'),
  listStat: post<ListQuery, OrderCommissionTotals>('/employeeCommission/list/stat'),
  itemList: post<ListQuery, PageResult<LineCommissionRow>>('/employeeCommission/item/list'),
  itemListStat: post<ListQuery, LineCommissionTotals>('/employeeCommission/itemList/stat'),
  profit1: post<ListQuery, PageResult<ProfitRow>>('/saleOrder/profit/1'),
  profit2: post<ListQuery, PageResult<ProfitRow>>('/saleOrder/profit/2'),
  profit3: post<ListQuery, PageResult<ProfitRow>>('/saleOrder/profit/3'),
  profit4: post<ListQuery, PageResult<ProfitRow>>('/saleOrder/profit/item'),
  profitTotal: post<ListQuery, ProfitTotals>('/saleOrder/profit/total'),
  profitTotal1: post<ListQuery, ProfitTotals>('/saleOrder/profit/1/total'),
  profitTotal2: post<ListQuery, ProfitTotals>('/saleOrder/profit/2/total'),
  profitTotal3: post<ListQuery, ProfitTotals>('/saleOrder/profit/3/total'),
  profitTotal4: post<ListQuery, ProfitTotals>('/saleOrder/profit/4/total'),
}
