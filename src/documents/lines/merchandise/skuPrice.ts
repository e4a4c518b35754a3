/** The price of a SKU in one of its units. */
import type { Ref } from 'vue'
import { $api } from '@/api'
import type { SkuPriceQuery } from '@/api/product'
import type { MerchandiseItem } from '@/api/types/document'
import type { SkuPrice } from '@/api/types/product'
import { createTurns } from '@/common/async'
import { dec, isZero, type Decimal } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { hasId, isOn, sameValue, type Numeric } from '@/common/values'
import { replacesCost, type IdentityChange } from '../identity/useLineIdentity'
import { lookedUp } from '../lookedUp'

/** The customer's group price, else wholesale from its starting quantity on, else retail. */
export function sellingPrice(row: SkuPrice, quantity: Decimal) {
  const reachesWholesale = isOn(row.startCount) && dec(quantity).gte(dec(row.startCount))
  return [row.groupPrice, reachesWholesale ? row.wholesalePrice : 0, row.retailPrice].find(isOn)
}

interface SkuPriceRules {
  /** Besides the SKU and the unit. */
  query?: () => Pick<SkuPriceQuery, 'customerId' | 'batch'>
  /** Read when the answer arrives. What is not above 0 leaves the line's price. */
  priceOf: (row: SkuPrice) => Numeric
  onRow?: (row: SkuPrice) => void
  /** Knows the user's price; one that the line was opened with is theirs unless given. */
  lookup?: ReturnType<typeof lookedUp>
}

/**
 * Gives `getSkuPrice`. Unless it is forced, it leaves the user's price; a gift's 0 it always leaves. What it
 * has filled in itself follows the goods and the quantity: 500 ml are not sold at the price of the 350 ml
 * chosen first, nor 100 at the price of the 1 typed first.
 */
export function useSkuPrice(line: Ref<MerchandiseItem>, rules: SkuPriceRules) {
  const turns = createTurns()
  const goods = () => `${line.value.skuId}/${line.value.unitId}`
  /** A forced ask stays in force when a later one overtakes it, but not when a price is typed. */
  let forcedFor: string | undefined
  const goodsAndPrice = () => `${goods()}/${line.value.unitPrice}`
  const { lookup = lookedUp(line, 'unitPrice') } = rules

  /** The unit that the looked-up price is for. */
  let pricedIn = line.value.unitId

  return async function getSkuPrice(forced = false) {
    const { skuId, unitId } = line.value
    if (!hasId(skuId) || !hasId(unitId)) return
    const asked = goods()
    const askedAt = goodsAndPrice()
    const isLatest = turns.take()
    if (forced && !isZero(line.value.unitPrice)) forcedFor = askedAt
    try {
      const query = { ...rules.query?.(), skuIds: [skuId], unitIds: [unitId] }
      const [row] = (await dataOf($api.product.remote('getSkuPrice.url_bh', query))) ?? []
      if (!row || !isLatest() || asked !== goods()) return

      const price = rules.priceOf(row)
      const now = goodsAndPrice()
      // A price that was emptied meanwhile makes room for the one that is being typed.
      const replaces = forcedFor === now || (askedAt === now && !lookup.isUsers())
      if (replaces && isOn(price)) {
        lookup.take(price)
        pricedIn = unitId
      } else if (!lookup.isUsers() && !sameValue(pricedIn, unitId)) {
        // A piece's price is not a box's, which may have none of its own.
        lookup.take('')
      }
      rules.onRow?.(row)
    } finally {
      if (isLatest()) forcedFor = undefined
    }
  }
}

/** The cost that comes with the price. One that was typed over it stays for the same goods and unit. */
export function useListedCost(line: Ref<MerchandiseItem>) {
  const goods = () => [line.value.skuId, line.value.unitId, line.value.batch].join('/')
  /** What the line's cost is for. */
  let costedFor: string | undefined

  return {
    /** The line has found its goods. `isCosted`: with a cost that is theirs. */
    start: (isCosted: boolean) => void (costedFor = isCosted ? goods() : undefined),
    forget(change: IdentityChange) {
      if (replacesCost(change)) line.value.costPrice = ''
    },
    take({ costPrice }: SkuPrice) {
      if (!isOn(costPrice) || goods() === costedFor) return
      line.value.costPrice = costPrice
      costedFor = goods()
    },
  }
}
