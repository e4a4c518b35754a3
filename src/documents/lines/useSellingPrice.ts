/** Where the price of a line sold as bulk or cut goods comes from: tiers, cut price or history. */
import type { Ref } from 'vue'
import type { Code } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import { toNumber, type Decimal } from '@/common/decimal'
import { hasId, type Numeric } from '@/common/values'
import { track } from '@/components/typeAhead/settle'
import { clothTypes, clothTypeUnit, hasOwnUnit, isCut, listedPrice } from './pricing'
import type { HistoryPrice } from './useHistoryPrice'
import { useListPrice } from './useListPrice'

export function useSellingPrice(
  line: Ref<Omit<OrderItem, 'cloth'>>,
  history: HistoryPrice,
  quantity: () => Decimal,
) {
  /** The product whose unit the line has already taken, or has from its document. */
  let measured = line.value.productObj
  /** The colour that had no SKU yet when its line became bulk or cut goods, whose price is then still due. */
  let dueFor: string | undefined
  /** The price of bulk or cut goods has replaced the customer's last one. */
  let lastGaveWay = false
  const priceFor = (count: Decimal) => listedPrice(line.value.sku, line.value.clothType, count)
  const list = useListPrice(line, () => priceFor(line.value.totalCount))

  /** Nobody typed or agreed the price. It can be the last one that the customer paid for another colour. */
  const isLookedUp = () => list.isListed() || history.isTaken()

  function takeListedPrice() {
    const price = priceFor(quantity())
    if (price === undefined) return false
    list.take(price)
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
    else dueFor = line.value.colorName
  }

  async function priceClothType() {
    lastGaveWay = takeListedPrice()
    if (lastGaveWay) history.cancel()
    else await track(history.applyLast())
  }

  /** After a change of quantity. */
  function applyTiers() {
    const follows = list.mayReplace() && list.followsQuantity(history.isTaken())
    if (!isCut(line.value.clothType) && follows && takeListedPrice()) history.cancel()
  }

  /**
   * The price moves with the tiers as long as it is theirs: a typed or agreed one stays. The customer's
   * last price wins, also when it arrives later.
   */
  function changeQuantity(count: Numeric) {
    const hasLast = history.found && !lastGaveWay
    const follows = !hasLast && isLookedUp() && list.mayReplace()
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
   * For a SKU that has just been found: the customer's last price, or without a customer the SKU's.
   * A line that `isPriced` keeps its own. So does one in a unit of its own: 3 rolls at 90 whose colour
   * is corrected are not 3 metres at the listed price.
   */
  async function priceSku(customerId: string, isPriced: boolean, { anyClothType = true } = {}) {
    const ownsUnit = keepsUnit()
    if (!customerId && ownsUnit) {
      if (!isPriced && list.mayReplace()) takeListedPrice()
      return
    }
    if (!customerId) return isPriced ? takeClothType() : setclothType()
    lastGaveWay = false
    const isDueSince = Boolean(dueFor) && dueFor === line.value.colorName
    dueFor = undefined
    if (isDueSince && !isPriced) return priceClothType()
    const isFirstSale = await history.applyLast({ anyClothType, isPriced })
    // Cut goods, whose price no quantity changes, and a quantity that was typed before would otherwise
    // stay without a price, or at the former colour's.
    const isDue = isCut(line.value.clothType) ? !hasOwnUnit(line.value) : toNumber(quantity()) > 0
    if (isFirstSale && !isPriced && isDue && isLookedUp()) takeListedPrice()
  }

  return { setclothType, applyTiers, changeQuantity, priceSku, isListed: list.isListed }
}
