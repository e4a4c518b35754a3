import { watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { UnitQuantity } from '@/api/types/document'
import type { Product } from '@/api/types/product'
import { toNumber } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { hasId, isBlank, isOn, pick, sameValue, type Numeric } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { follow } from '@/components/typeAhead/settle'
import {
  blankPair,
  isBookedInUnit,
  mainUnitAfter,
  otherSide,
  pairUnitsOf,
  sideOf,
  SIDES,
  type PairLine,
  type Side,
} from './pair'
import { rememberCoefficient, storedConversion } from './storedConversion'

/** Keeps a line's `cloth` in step with its product, unit and quantity. */
export function useUnitPair(line: Ref<PairLine>, { stockless = false } = {}) {
  const write = (fields: UnitQuantity) => void Object.assign((line.value.cloth ??= {}), fields)

  /** What a side holds only because of the line's quantity: its copy, or what it was converted to. */
  const copies: Pick<UnitQuantity, Side> = {}
  const isCopy = (side: Side) => sameValue(line.value.cloth?.[side], copies[side])

  function copyTo(side: Side) {
    copies[side] = line.value.totalCount
    write({ [side]: line.value.totalCount ?? '' })
  }

  copies[sideOf(line.value) ?? 'num'] = line.value.totalCount

  /** Nobody has typed a stock quantity of its own there. An empty one can come back from the server as 0. */
  const isFree = (side: Side) => !toNumber(line.value.cloth?.[side]) || isCopy(side)

  /** A quantity typed before the units were known would otherwise book no stock. */
  function fillEmptySide() {
    const side = sideOf(line.value)
    if (side && isFree(side)) copyTo(side)
  }

  /** The last conversion of these goods, and the unit that it was made from. */
  let converted: (Conversion & Pick<PairLine, 'unitName'>) | undefined

  function convert(conversion: Conversion) {
    const { totalCount, unitName } = line.value
    copies.num = isBlank(totalCount) ? '' : convertQuantity(totalCount, conversion)
    write({ num: copies.num })
    converted = { ...conversion, unitName }
  }

  /** 100 yards corrected to 500 must not book the metres of 100. A typed stock quantity stays. */
  function convertAgain() {
    const isSameUnit = converted?.unitName === line.value.unitName
    if (converted && isSameUnit && sideOf(line.value) !== 'num' && isFree('num')) convert(converted)
  }

  /** What was booked in both units until the unit of the line was changed. */
  let together: Pick<UnitQuantity, Side> = {}

  /** 300 metres on 3 rolls that are sold by the roll instead are still 300 metres, but only as 3 rolls. */
  function bookTogether(side: Side) {
    const other = otherSide(side)
    if (!isOn(together[side]) || !isFree(other)) return
    const isWhole = toNumber(together[side]) === toNumber(line.value.totalCount)
    copies[other] = isWhole ? together[other] : ''
    write({ [other]: copies[other] })
  }

  const known = storedConversion(line.value, stockless)
  if (known) {
    copies.num = line.value.cloth?.num
    converted = { ...known, unitName: line.value.unitName }
  }

  function forgetConversion() {
    converted = undefined
    together = {}
  }
  watch([line, () => line.value.productId], forgetConversion, { flush: 'sync' })

  /** The line's unit until the next change. */
  let formerUnit = line.value.unitName

  // Catalogue goods that are typed over take their units with them. Only the line's own is left.
  watch(
    () => line.value.productId,
    (productId, before) => {
      if (hasId(productId) || !hasId(before)) return
      formerUnit = line.value.unitName
      line.value.cloth = { ...blankPair(), unitName: formerUnit }
      fillEmptySide()
    },
    { flush: 'sync' },
  )

  /** Fills `stockObj`; empties it while the line has no SKU. */
  async function loadStock() {
    const asked = line.value
    const { skuId } = asked
    asked.stockObj = {}
    if (!hasId(skuId)) return
    const stocks = await dataOf($api.stock.zdgetStocksBySkuIds.post({ skuIds: [skuId] }))
    if (sameValue(asked.skuId, skuId)) asked.stockObj = stocks?.[0] ?? {}
  }

  return {
    /**
     * The identity's `onProduct`. What was counted in the units of other goods does not stay, nor does
     * what belonged to a quantity in another unit: 3 rolls that become 3 metres are not 3 rolls as well.
     */
    takeProduct(product: Product) {
      const { unitName, otherUnitName } = line.value.cloth ?? {}
      const units = pairUnitsOf(product)
      const isRecounted = line.value.unitName !== formerUnit
      formerUnit = line.value.unitName
      const isStale = (before?: string, now?: string) => before && (isRecounted || before !== now)
      if (isStale(unitName, units.unitName)) write({ num: '' })
      if (isStale(otherUnitName, units.otherUnitName)) write({ otherUnitNum: '' })
      write(units)
      fillEmptySide()
    },

    /** The identity's `onUnit`, also for a unit that came with bulk or cut goods. */
    followUnit({ typed } = { typed: false }) {
      const { totalCount, cloth } = line.value
      const isAsCounted = isBlank(cloth?.num) || sameValue(cloth?.num, totalCount)
      const follows = isAsCounted && isBookedInUnit(line.value, formerUnit)
      write(follows ? pick(line.value, ['unitId', 'unitName']) : mainUnitAfter(line.value, typed))
      formerUnit = line.value.unitName
      // 5 metres corrected to 5 rolls must not book 5 metres as well. 5 metres on 2 rolls stay both.
      const side = sideOf(line.value)
      together = {}
      if (side && isCopy(otherSide(side))) {
        together = pick(line.value.cloth ?? {}, SIDES)
        if (isFree(side)) write({ [otherSide(side)]: '' })
      }
      fillEmptySide()
      convertAgain()
    },

    changeTotalCount(count: Numeric) {
      line.value.totalCount = count
      const side = sideOf(line.value)
      if (side) {
        copyTo(side)
        bookTogether(side)
      }
      convertAgain()
    },

    saveUnitConversion(conversion: Conversion) {
      if (isBlank(line.value.totalCount)) return
      convert(conversion)
      rememberCoefficient(conversion.coefficient)
    },

    loadStock,

    /** For an editor's `ready`: not every stored line, and none from a pre-order, comes with its stock. */
    loadMissingStock() {
      if (!line.value.stockObj?.unitName) follow(loadStock())
    },
  }
}
