/** A line's price: the user's own, or the first one that the rule of its kind of editor finds. */
import { ref, type Ref } from 'vue'
import { $api } from '@/api'
import type { Call } from '@/api/entry'
import type { Code } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import type { HistoryPriceQuery, SaleLineRow } from '@/api/types/sales'
import { createTurns } from '@/common/async'
import type { Decimal } from '@/common/decimal'
import type { PageResult } from '@/common/request'
import { rowsOf } from '@/common/request/answers'
import { hasId, isBlank, isOn, sameValue, type Id, type Numeric } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { bulkOrCut, clothTypes, clothTypeUnit, isCut, listedPrice, reachedTier } from '../pricing'

/**
 * - `last`: what the customer last paid for the SKU in this unit; `lastOfKind`: for bulk or for cut goods
 * - `list`: the tier of bulk goods, 0 below them all, or the price of cut ones
 * - `reached`: the highest tier that the quantity reaches, of any goods
 */
type Source = 'last' | 'lastOfKind' | 'list' | 'reached' | 'purchase' | 'cost'

interface PriceRule {
  /** The line has found its SKU. */
  sku: readonly Source[]
  /** The quantity has changed. */
  quantity?: readonly Source[]
  /** The same for bulk goods with tiers only. Others cost as much in any quantity. */
  tiers?: readonly Source[]
  /** A line of neither kind is priced as cut goods. */
  isCutUnlessBulk?: boolean
}

const priceRules = {
  /** A quantity that reaches a tier is priced by it, also over what the customer paid last. */
  sale: { sku: ['last', 'list'], tiers: ['list', 'last'] },
  pairSale: { sku: ['lastOfKind', 'list'], tiers: ['list', 'lastOfKind'] },
  booking: { sku: ['last', 'reached'], quantity: ['last', 'reached'] },
  report: { sku: ['list'], tiers: ['list'], isCutUnlessBulk: true },
  purchase: { sku: ['purchase'] },
  issue: { sku: ['cost'] },
} satisfies Record<string, PriceRule>

type PricedLine = Omit<OrderItem, 'cloth'>

/** Typed, chosen or agreed. No lookup replaces it, until the user asks for another. */
export const isPriceTyped = ({ unitPrice, priceTyped }: PricedLine) =>
  !isBlank(unitPrice) && (priceTyped ?? isOn(unitPrice))

/** What the price field gives. Emptied, it holds a 0 once it is left, which nobody has typed. */
export function typePrice(line: PricedLine, unitPrice: Numeric) {
  const isLeftEmpty = unitPrice === 0 && isBlank(line.unitPrice)
  Object.assign(line, { unitPrice, priceTyped: !isLeftEmpty })
}

const ifAbove0 = (price: Numeric) => (isOn(price) ? price : undefined)

interface PriceOptions {
  quantity?: () => Decimal
  /** Where the customer's earlier prices are. */
  history?: Call<HistoryPriceQuery, PageResult<SaleLineRow>>
}

export function usePrice(
  { line, customerId }: { line: Ref<PricedLine>; customerId: Id },
  ruleName: keyof typeof priceRules,
  {
    quantity = () => line.value.totalCount,
    history = $api.saleOrder.skuHistoryPrice.post,
  }: PriceOptions = {},
) {
  const rule: PriceRule = priceRules[ruleName]
  const turns = createTurns()
  let asked: { query: string; price: Promise<Numeric> } | undefined
  /** The SKU whose last price was found. */
  const boughtId = ref<Id>()

  const earlierPrices = (pageSize: number, clothType?: Code) => {
    const { skuId, unitId } = line.value
    return rowsOf(history({ pageSize, customerId, skuId, unitId, clothType }))
  }

  /** Asked once per SKU and unit. After one free sample, the next order is not free. */
  function lastPrice(clothType?: Code) {
    const { skuId, unitId } = line.value
    if (![customerId, skuId, unitId].every(hasId)) return undefined
    const query = [skuId, unitId, clothType].join()
    if (asked?.query !== query) asked = { query, price: readLastPrice(query, clothType) }
    return asked.price
  }

  async function readLastPrice(query: string, clothType?: Code) {
    const { skuId } = line.value
    try {
      const [last] = await earlierPrices(1, clothType)
      if (asked?.query === query) boughtId.value = last && skuId
      return ifAbove0(last?.unitPrice)
    } catch (error) {
      asked = undefined
      throw error
    }
  }

  const kind = () => (rule.isCutUnlessBulk ? bulkOrCut(line.value.clothType) : line.value.clothType)

  const known: Record<Source, () => Numeric | Promise<Numeric>> = {
    last: () => lastPrice(),
    lastOfKind: () => lastPrice(line.value.clothType),
    list: () => listedPrice(line.value.sku, kind(), quantity()),
    // A quantity that was never entered reaches no tier, not even one from 0.
    reached: () =>
      quantity() === undefined ? undefined : reachedTier(line.value.sku, quantity())?.unitPrice,
    purchase: () => ifAbove0(line.value.sku?.enterUnitPrice),
    cost: () => ifAbove0(line.value.sku?.costPrice) ?? ifAbove0(line.value.sku?.enterUnitPrice),
  }

  /** The first price above 0 is taken. Where none is known, the line keeps what it has. */
  async function lookUp(sources: readonly Source[]) {
    const isLatest = turns.take()
    const { skuId } = line.value
    let price: Numeric
    for (const source of sources) {
      price = (await known[source]()) ?? price
      if (isOn(price)) break
    }
    const isDue = isLatest() && line.value.skuId === skuId && !isPriceTyped(line.value)
    if (isDue && !isBlank(price)) Object.assign(line.value, { unitPrice: price, priceTyped: false })
  }

  return {
    type: (unitPrice: Numeric) => typePrice(line.value, unitPrice),

    /** For the identity's `onSku`. */
    skuFound: () => lookUp(rule.sku),

    quantityChanged() {
      const isTiered = !isCut(kind()) && line.value.sku?.bulkPrices?.length
      const sources = rule.quantity ?? (isTiered ? rule.tiers : undefined)
      if (sources) holdSave(lookUp(sources))
    },

    /** Bulk or cut brings its unit and its price, also in place of a typed one. */
    kindChosen(clothType: Code) {
      const clothTypeName = clothTypes[isCut(clothType) ? 1 : 0]?.name
      const unit = clothTypeUnit(line.value.productObj, clothType)
      Object.assign(line.value, { clothType, clothTypeName, ...unit, priceTyped: false })
      if (hasId(line.value.skuId)) holdSave(lookUp(['list', 'lastOfKind']))
    },

    /** Whether the customer has bought the SKU before. */
    get hasEarlier() {
      return sameValue(boughtId.value, line.value.skuId)
    },
    earlierPrices: () => earlierPrices(100, line.value.clothType),
  }
}

export type LinePrice = ReturnType<typeof usePrice>
