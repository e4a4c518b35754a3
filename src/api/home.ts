/*
 * Reads the figures of the home page. The entries are called through `.post` but sent as GET
 * requests, and with the overlay left at 'none' they never show loading, whatever the caller
 * passes.
 */
import type { Id, Numeric } from '@/common/values'
import { postAsGet } from './entry'

/**
 * The debt figures take no query, so neither period nor company narrows them here.
 */
export interface StatisticsQuery {
  /** 1 today, 2 yesterday, 3 the last 7 days, 4 the last 30 days. */
  timeType: number
  companyId: Id
}

/**
 * The whole answer can be null, and every field can be missing.
 */
export interface BusinessState {
  orderCount?: Numeric
  receivableAmount?: Numeric
  receivedAmount?: Numeric
  unreceivedAmount?: Numeric
  purchaseCount?: Numeric
  payableAmount?: Numeric
  paidAmount?: Numeric
  unpaidAmount?: Numeric
}

interface ProductSale {
  productName: string
  totalCount: Numeric
}

interface CustomerDebt {
  customerName: string
  debtAmount: Numeric
}

// prettier-ignore
export const home = {
  getStatisticsState: postAsGet<StatisticsQuery, BusinessState | null>('/app/statistics/state', '获取经营状况'),
  getStatisticsProductSale: postAsGet<StatisticsQuery, ProductSale[]>('/app/statistics/productSale', '获取商品销量'),
  getStatisticsDebt: postAsGet<void, CustomerDebt[]>('/app/statistics/debt', '获取客户欠款'),
}
