/** Where the price of a line sold as bulk or cut goods comes from: tiers, cut price or history. */
import type { Ref } from 'vue'
import type { Code } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import { toNumber, type Decimal } from '@/common/decimal'
import { hasId, type Id, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { clothTypes, clothTypeUnit, hasOwnUnit, isCut, listedPrice } from './pricing'
import { useHistoryPrice, type HistoryEntry } from './useHistoryPrice'
import { useLinePrice } from './useLinePrice'

export function useSellingPrice(
  { line, customerId }: { line: Ref<Omit<OrderItem, 'cloth'>>; customerId: Id },
  entry: HistoryEntry,
  quantity: () => Decimal = () => line.value.totalCount,
) {
  /** The product whose unit the line has already taken, or has from its document. */
  let measured = line.value.productObj
  const priceFor = (count: Decimal) => listedPrice(line.value.sku, line.value.clothType, count)
  const price = useLinePrice(line, () => priceFor(line.value.totalCount))
  const history = useHistoryPrice(line, customerId, entry, price)

  function takeListedPrice() {
    const listed = priceFor(quantity())
    if (listed === undefined || price.isUnlisted()) return false
    price.take(listed)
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
    if (hasId(line.value.skuId)) await priceClothType()
    else price.release()
  }

  async function priceClothType() {
    // Bulk and cut goods have a history each, which the tag opens beside either price.
    const isPriced = takeListedPrice()
    await track(history.applyLast({ isPriced }))
  }

  /** After another quantity of cloth has come about, on which the tiers outdo the customer's last price. */
  function applyTiers() {
    if (!isCut(line.value.clothType) && price.followsTiers() && takeListedPrice()) history.cancel()
  }

  /** Where a quantity is typed, the customer's last price outlasts it, also when it arrives later. */
  function changeQuantity(count: Numeric) {
    const follows = price.isListed()
    line.value.totalCount = count
    if (follows && !isCut(line.value.clothType)) takeListedPrice()
  }

  /** Until its first SKU, a product's line has the stock unit, which is none that the user chose. */
  function keepsUnit() {
    const { productObj, unitName } = line.value
    const isBrought = productObj !== measured && unitName === productObj?.stockUnitName
    measured = productObj
    return !isBrought && hasOwnUnit(line.value)
  }

  /**
   * For a SKU that has just been found: the customer's last price, or without a customer the SKU's. The
   * user's own price stays.
   */
  async function priceSku() {
    const ownsUnit = keepsUnit()
    const isPriced = price.isUsers()
    if (!customerId) {
      if (!ownsUnit) takeClothType()
      if (!isPriced) await priceClothType()
      return
    }
    const isFirstSale = await history.applyLast({ isPriced })
    // Cut goods, whose price no quantity changes, and a quantity that was typed before would otherwise
    // stay without a price, or at the former colour's.
    const isDue = isCut(line.value.clothType) ? !hasOwnUnit(line.value) : toNumber(quantity()) > 0
    if (isFirstSale && isDue && price.isListed()) takeListedPrice()
  }

  /** For a unit that the user has chosen. */
  async function priceUnit() {
    if (!price.chooseUnit()) return
    history.forget()
    takeListedPrice()
    await track(history.applyLast())
  }

  return {
    history,
    setclothType,
    applyTiers,
    changeQuantity,
    priceSku,
    priceUnit,
    isListed: price.isListed,
  }
}
