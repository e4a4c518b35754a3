import { watch, type Ref } from 'vue'
import { $api } from '@/api'
import type { UnitQuantity } from '@/api/types/document'
import type { Product } from '@/api/types/product'
import { toNumber } from '@/common/decimal'
import { dataOf } from '@/common/request/answers'
import { hasId, isBlank, isOn, pick, sameValue, type Numeric } from '@/common/values'
import { convertQuantity, type Conversion } from '@/components/quantity'
import { follow as settle } from '@/components/typeAhead/settle'
import {
  blankPair,
  isBookedInUnit,
  mainUnitAfter,
  otherSide,
  pairUnitsOf,
  partOfOrder,
  sideOf,
  SIDES,
  type PairLine,
  type Side,
} from './pair'
import { metreYardConversion, rememberConversion, storedConversion } from './storedConversion'

type Stock = Pick<UnitQuantity, Side>

/**
 * Keeps a line's `cloth` in step with its product, unit and quantity. The side in the line's unit holds
 * the line's quantity. The other side holds what was typed there, which stays, or what was converted,
 * which follows the quantity. When the unit changes, what only repeated the quantity in the former unit
 * goes. A unit of neither side leaves both as they were entered until the quantity is converted, as yards
 * of goods that are kept in metres are at once; one that was chosen by mistake and changed again leaves no
 * trace. Of a line of an order that comes back, both sides follow the quantity.
 */
export function useUnitPair(line: Ref<PairLine>, { stockless = false } = {}) {
  const write = (fields: UnitQuantity) => void Object.assign((line.value.cloth ??= {}), fields)
  const stock = (): Stock => pick(line.value.cloth ?? {}, SIDES)

  /** What the sides hold only because of the line's quantity. Anything else was typed there. */
  let followed: Stock = {}
  for (const side of SIDES) followed[side] = partOfOrder(line.value, side)
  followed[sideOf(line.value) ?? 'num'] ??= line.value.totalCount

  function follow(side: Side, quantity: Numeric) {
    followed[side] = quantity
    write({ [side]: quantity ?? '' })
  }

  /** An empty side can come back from the server as 0. */
  const isTyped = (side: Side) =>
    toNumber(line.value.cloth?.[side]) !== 0 && !sameValue(line.value.cloth?.[side], followed[side])

  /** A quantity typed before the units were known would otherwise book no stock. */
  function fillEmptySide() {
    const side = sideOf(line.value)
    if (side && !isTyped(side)) follow(side, line.value.totalCount)
  }

  /** Goods that come back from an order, come back in both its units. */
  function followOrder() {
    for (const side of SIDES) {
      const part = partOfOrder(line.value, side)
      if (part !== undefined && side !== sideOf(line.value) && !isTyped(side)) follow(side, part)
    }
  }

  /** The last conversion of these goods, and the unit that it was made from. */
  let converted: (Conversion & Pick<PairLine, 'unitName'>) | undefined

  function convert(conversion: Conversion) {
    const { totalCount, unitName } = line.value
    follow('num', isBlank(totalCount) ? '' : convertQuantity(totalCount, conversion))
    if (!sideOf(line.value) && !isTyped('otherUnitNum')) follow('otherUnitNum', '')
    converted = { ...conversion, unitName }
  }

  /** 100 yards corrected to 500 must not book the metres of 100. */
  function convertAgain() {
    const isSameUnit = converted?.unitName === line.value.unitName
    const conversion = isSameUnit ? converted : metreYardConversion(line.value)
    if (conversion && sideOf(line.value) !== 'num' && !isTyped('num')) convert(conversion)
  }

  const known = storedConversion(line.value, stockless)
  if (known) {
    followed.num = line.value.cloth?.num
    converted = { ...known, unitName: line.value.unitName }
  }

  /** The line's unit until the next change. */
  let formerUnit = line.value.unitName

  /** What was last entered before the unit was changed, and the state of the line just after that. */
  let entry: { unitName?: string; stock: Stock; followed: Stock } | undefined
  let stateThen = ''
  const state = () => JSON.stringify([line.value.totalCount, stock()])

  /** 300 metres on 3 rolls that are sold by the roll instead are still 300 metres, but only as 3 rolls. */
  function bookTogether(side: Side) {
    const other = otherSide(side)
    if (!entry || !isOn(entry.stock[side]) || isTyped(other)) return
    const isWhole = toNumber(entry.stock[side]) === toNumber(line.value.totalCount)
    follow(other, isWhole ? entry.stock[other] : '')
  }

  function forgetEntries() {
    converted = undefined
    entry = undefined
  }
  watch([line, () => line.value.productId], forgetEntries, { flush: 'sync' })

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
      convertAgain()
    },

    /** The identity's `onUnit`, also for a unit that came with bulk or cut goods. */
    followUnit({ typed } = { typed: false }) {
      const { totalCount, unitName, cloth } = line.value
      const isAsCounted = isBlank(cloth?.num) || sameValue(cloth?.num, totalCount)
      const follows = isAsCounted && isBookedInUnit(line.value, formerUnit)
      write(follows ? pick(line.value, ['unitId', 'unitName']) : mainUnitAfter(line.value, typed))
      if (unitName === formerUnit) return fillEmptySide()

      if (!entry || state() !== stateThen)
        entry = { unitName: formerUnit, stock: stock(), followed }
      formerUnit = unitName
      followed = { ...entry.followed }
      write(entry.stock)
      const side = sideOf(line.value)
      if (unitName !== entry.unitName && (side || stockless)) {
        for (const each of SIDES) if (!isTyped(each)) follow(each, '')
        if (side && !isBlank(totalCount)) follow(side, totalCount)
      }
      convertAgain()
      followOrder()
      stateThen = state()
    },

    changeTotalCount(count: Numeric) {
      line.value.totalCount = count
      const side = sideOf(line.value)
      if (side) {
        follow(side, count)
        bookTogether(side)
      }
      convertAgain()
      followOrder()
    },

    saveUnitConversion(conversion: Conversion) {
      if (isBlank(line.value.totalCount)) return
      convert(conversion)
      rememberConversion(line.value, conversion)
    },

    loadStock,

    /** For an editor's `ready`: not every stored line, and none from a pre-order, comes with its stock. */
    loadMissingStock() {
      if (!line.value.stockObj?.unitName) settle(loadStock())
    },
  }
}
