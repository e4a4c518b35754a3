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
  statistics: post<ListQuery, FlowTotals>('read', '/settleAccount/statistics', '资金流水信息', 'off'),
  list: post<ListQuery, PageResult<FlowRow>>('read', '/settleAccount/flowList', '资金流水列表', 'off'),
  sale: post<ListQuery, PartyPage>('read', '/report/sale', '销售报表', 'off'),
  saleRefund: post<ListQuery, PartyPage>('read', '/report/saleRefund', '销售退货报表', 'off'),
  purchase: post<ListQuery, PartyPage>('read', '/report/purchase', '采购报表', 'off'),
  purchaseRefund: post<ListQuery, PartyPage>('read', '/report/purchaseRefund', '采购退货报表', 'off'),
  productSale2: post<ListQuery, PageResult<ProductSalesRow>>('read', '/report/product/sale2', '', 'off'),
  productSaleTotal2: post<ListQuery, ProductSalesTotals>('read', '/report/product/sale2/total', '', 'off'),
  exportExcel: urlBuilder('/export2/settleAccountFlow', '导出'),
}
