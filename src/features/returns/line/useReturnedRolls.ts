/** The editor of returned cloth, on either side: rolls and what they come to. */
import { computed } from 'vue'
import { isOn } from '@/common/values'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { isCut, lineAmount } from '@/documents/lines/pricing'
import { metreYardTotals } from '@/documents/lines/rolls/totals'
import type { RollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { blankReturnLine } from '@/documents/returns/lines'
import { nameType } from '@/documents/returns/useReturnedPair'
import type { RollLine } from '../document/lines'

/** `cuts`: a line is bulk or cut goods, and the company may count no pieces of the latter. */
export function useReturnedRolls(sheet: RollSheet, { cuts = false } = {}) {
  const types = useProductTypes()
  const editor = useLineEditor<RollLine>({
    blank: () => ({ ...blankReturnLine(), costPrice: '', ...(!cuts && { clothTypeName: '' }) }),
    load: types.load,
    ready() {
      if (editor.wasOpened) nameType(line.value, types)
      else Object.assign(line.value, types.defaultType())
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

  const totals = computed(() => {
    const { unitName, unitPrice, clothType } = line.value
    const { filled, pieces } = sheet.tally.value
    const priceConverted = editor.flag('priceForAfterConver')
    const quantities = metreYardTotals(filled, {
      unitName,
      priceConverted,
      places: places.value.count,
    })
    const isPieceless = cuts && isCut(clothType) && isOn(configObj.value.cutIsntPieces)
    return {
      ...quantities,
      totalPieces: isPieceless ? 0 : pieces.toNumber(),
      totalPrice: lineAmount({ totalCount: quantities.totalCount, unitPrice }, places.value.amount),
    }
  })

  return { editor, types, totals }
}
