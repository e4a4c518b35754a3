import type { CompanyConfig } from '@/api/types/companyConfig'
import { toNumber } from '@/common/decimal'

/** The company's decimals. On a report, one that it has not set counts as none. */
export const reportPlaces = (config: CompanyConfig) => ({
  count: toNumber(config.totalCountAccuracy),
  amount: toNumber(config.itemPriceAccuracy),
  total: toNumber(config.orderPriceAccuracy),
})
