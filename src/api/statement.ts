import type { ListQuery, PageResult } from '@/common/request'
import { post, urlBuilder } from './entry'
import type {
  FlowRow,
  FlowTotals,
  PartyPage,
  ProductSalesRow,
  ProductSalesTotals,
} from './types/report'

// prettier-ignore
export const statement = {
  statistics: post<ListQuery, FlowTotals>('/settleAccount/statistics', '资金流水信息', 'off'),
  list: post<ListQuery, PageResult<FlowRow>>('/settleAccount/flowList', '资金流水列表', 'off'),
  sale: post<ListQuery, PartyPage>('/report/sale', '销售报表', 'off'),
  saleRefund: post<ListQuery, PartyPage>('/report/saleRefund', '销售退货报表', 'off'),
  purchase: post<ListQuery, PartyPage>('/report/purchase', '采购报表', 'off'),
  purchaseRefund: post<ListQuery, PartyPage>('/report/purchaseRefund', '采购退货报表', 'off'),
  productSale2: post<ListQuery, PageResult<ProductSalesRow>>('/report/product/sale2', '', 'off'),
  productSaleTotal2: post<ListQuery, ProductSalesTotals>('/report/product/sale2/total', '', 'off'),
  exportExcel: urlBuilder('/export2/settleAccountFlow', '导出'),
}
