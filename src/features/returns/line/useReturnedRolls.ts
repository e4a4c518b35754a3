/** The editor of returned cloth, on either side: rolls and what they come to. */
import { computed, ref } from 'vue'
import { dec, isZero } from '@/common/decimal'
import { isOn } from '@/common/values'
import { convertQuantity, newUnitOf, type RatioConversion } from '@/components/quantity'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { enteredQuantity } from '@/documents/lines/metreYard'
import { isCut, lineAmount } from '@/documents/lines/pricing'
import { isFilled } from '@/documents/lines/rolls/roll'
import { metreYardTotals } from '@/documents/lines/rolls/totals'
import type { RollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { blankReturnLine } from '@/documents/returns/lines'
import type { RollLine } from '../document/lines'

/**
 * `sold`: a line is bulk or cut goods, and the company may count no pieces of the latter. As on the order,
 * a roll below 0 lowers the quantity.
 */
export function useReturnedRolls(sheet: RollSheet, { sold = false } = {}) {
  const types = useProductTypes()
  const editor = useLineEditor<RollLine>({
    blank: () => ({ ...blankReturnLine(), costPrice: '', ...(!sold && { clothTypeName: '' }) }),
    load: types.load,
    ready() {
      editor.write(editor.wasOpened ? types.captionOf(line.value) : types.defaultType())
      sheet.load(line.value.cloth ?? [])
    },
    finish: (edited): RollLine => ({
      ...edited,
      ...totals.value,
      cloth: sheet.filledRolls(),
      showBase: false,
    }),
  })
  const { line, places, configObj } = editor
  const rule = { priceForAfterConver: editor.flag('priceForAfterConver') }

  /** An order can count goods without rolls. That stands, in the line's unit, until there are some. */
  const ordered = ref(enteredQuantity(line.value, rule))
  const counted = computed(() => {
    const { pieces, ...tally } = sheet.tally.value
    const [sum, rolls] = sold ? [tally.sum, tally.counted] : [tally.filled, pieces]
    if (rolls.gt(0) || line.value.cloth?.some(sheet.isKept)) return { sum, pieces }
    return { sum: dec(ordered.value), pieces: dec(line.value.totalPieces) }
  })

  /** An order has a say of its own in whether its cut goods count as pieces. Its rolls tell. */
  const cameWithoutPieces = isZero(line.value.totalPieces) && line.value.cloth?.some(isFilled)

  const totals = computed(() => {
    const { unitName, unitPrice, clothType } = line.value
    const { sum, pieces } = counted.value
    const quantities = metreYardTotals(sum, {
      unitName,
      priceConverted: rule.priceForAfterConver,
      places: places.value.count,
    })
    const countsNone = cameWithoutPieces || isOn(configObj.value.cutIsntPieces)
    const isPieceless = sold && isCut(clothType) && countsNone
    return {
      ...quantities,
      totalPieces: isPieceless ? 0 : pieces.toNumber(),
      totalPrice: lineAmount({ totalCount: quantities.totalCount, unitPrice }, places.value.amount),
    }
  })

  /** "单位转换" of all but the rolls. The prices stay as they are. */
  function takeUnit(conversion: RatioConversion) {
    Object.assign(line.value, newUnitOf(conversion))
    ordered.value = convertQuantity(ordered.value, conversion)
  }

  return { editor, types, totals, takeUnit }
}
