/** How freight and the exchange rate bear on the lines' cost and profit. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { SaleOrderItem } from '@/api/types/sales'
import { dec, multiply, round, subtract, toNumber } from '@/common/decimal'
import { sameValue, type Numeric } from '@/common/values'
import { placesOf } from '@/documents'
import { lineProfit } from '@/documents/lines/pricing'
import { averageCost, tallyRolls } from '@/documents/lines/rolls/totals'
import type { OrderForm } from '../edition'

export const bearsFreight = (form: OrderForm) => sameValue(form.shippingType, 2)

/** Equal shares; the last takes what rounding has left. */
function sharesOf(total: Numeric, count: number, places: number) {
  const share = round(dec(total).div(count || 1), places)
  const last = round(subtract(total, multiply(share, count - 1)), places)
  return Array.from({ length: count }, (_, index) => (index === count - 1 ? last : share))
}

/** Writes the freight total into the lines that name a product, and works their profit out anew. */
export function spreadFreight(items: SaleOrderItem[], form: OrderForm, config: CompanyConfig) {
  const goods = items.filter((line) => line.productId || line.productName)
  const total = form.supplierOtherOrder?.totalPrice
  const shares = sharesOf(total, goods.length, placesOf(config, 'unitPriceAccuracy'))

  goods.forEach((line, index) => {
    line.freight = shares[index] || ''
    const leaving = round(tallyRolls(line.cloth).out, placesOf(config, 'totalCountAccuracy'))
    const borne = bearsFreight(form) ? line.freight : 0
    const earned = subtract(line.totalPrice, line.profitReducePrice, borne)
    const places = placesOf(config, 'itemPriceAccuracy')
    line.profitPrice = lineProfit(earned, leaving, line.costPrice, places)
  })
}

/** A price of the company's currency in the order's. An empty rate counts 1. */
export const inOrderCurrency = (price: Numeric, rate: Numeric, config: CompanyConfig) =>
  round(dec(price).div(toNumber(rate) || 1), placesOf(config, 'unitPriceAccuracy'))

/** The cost price by the line's stock rolls; without a `rate` their prices are taken as they are. */
export function costOfRolls(line: SaleOrderItem, config: CompanyConfig, rate?: number) {
  const rolls = (line.cloth ?? []).map((roll) =>
    rate ? { ...roll, unitPrice: inOrderCurrency(roll.unitPrice, rate, config) } : roll,
  )
  return averageCost(rolls) ?? line.costPrice
}
