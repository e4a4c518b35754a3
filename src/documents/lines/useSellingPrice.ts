/** Where the price of a line sold as bulk or cut goods comes from: tiers, cut price or history. */
import type { Ref } from 'vue'
import type { Code } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import { toNumber, type Decimal } from '@/common/decimal'
import { hasId } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { clothTypes, clothTypeUnit, isCut, listedPrice } from './pricing'
import type { HistoryPrice } from './useHistoryPrice'

export function useSellingPrice(
  line: Ref<Omit<OrderItem, 'cloth'>>,
  history: HistoryPrice,
  quantity: () => Decimal,
) {
  function takeListedPrice() {
    const price = listedPrice(line.value.sku, line.value.clothType, quantity())
    if (price === undefined) return false
    history.cancel()
    line.value.unitPrice = price
    return true
  }

  function takeClothType(clothType = line.value.clothType) {
    const clothTypeName = clothTypes[isCut(clothType) ? 1 : 0]?.name
    Object.assign(line.value, { clothType, clothTypeName })
    Object.assign(line.value, clothTypeUnit(line.value.productObj, clothType))
  }

  /**
   * Sets the unit and the price that go with bulk or cut; without a value, with the line's own.
   * "确定" waits for the price.
   */
  async function setclothType(clothType?: Code) {
    takeClothType(clothType)
    if (hasId(line.value.skuId) && !takeListedPrice()) await track(history.applyLast())
  }

  /** After a change of quantity. The tiers win over a typed price and over the history's. */
  function applyTiers() {
    if (!isCut(line.value.clothType)) takeListedPrice()
  }

  /**
   * For a SKU that has just been found: the customer's last price, or without a customer the SKU's.
   * A line that `isPriced` keeps its own.
   */
  async function priceSku(customerId: string, isPriced: boolean, { anyClothType = true } = {}) {
    if (!customerId) return isPriced ? takeClothType() : setclothType()
    const isFirstSale = await history.applyLast({ anyClothType, isPriced })
    // A quantity that was typed before the goods were chosen would otherwise stay without a price.
    const isUnpriced = toNumber(line.value.unitPrice) === 0 && toNumber(quantity()) > 0
    if (isFirstSale && isUnpriced && !isPriced) applyTiers()
  }

  return { setclothType, applyTiers, priceSku }
}
