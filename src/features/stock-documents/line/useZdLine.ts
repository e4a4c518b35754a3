import { computed, watch } from 'vue'
import type { UnitQuantity } from '@/api/types/document'
import { copyOf, isOn } from '@/common/values'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import {
  blankPair,
  isBookedInUnit,
  mainUnitAfter,
  pairUnitsOf,
  sideOf,
} from '@/documents/lines/pair/pair'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { countAfterEditing, type PairStockLine as Line } from '../editions/zd'
import { axisRules, blankLine, withoutLookups } from './looseLine'

export function useZdLine() {
  const types = useProductTypes()
  const editor = useLineEditor<Line>({ blank: blankLine, ready, finish })
  const { line, places } = editor
  let opened: Line = {}

  const identity = useLineIdentity(editor, {
    ...axisRules,
    edition: 'zd',
    types,
    keepsPicture: true,
    onChange: ({ field }) => void (field !== 'color' && delete line.value.specNo),
    onProduct: (product) => changeUnits(pairUnitsOf(product)),
    onUnit: followUnit,
  })

  /** The unit before the latest change, also while the field is empty in between. */
  let formerUnit: string | undefined
  watch(
    () => line.value.unitName,
    (_unit, before) => (formerUnit = before || formerUnit),
    { flush: 'sync' },
  )

  function changeUnits(units: UnitQuantity) {
    const cloth = (line.value.cloth ??= {})
    const wasSecond = formerUnit && formerUnit === cloth.otherUnitName
    Object.assign(cloth, units)
    // Its field hides again, and must not leave rolls behind that nobody sees.
    if (wasSecond && !showsSecond.value) cloth.otherUnitNum = ''
  }

  function followUnit({ typed }: { typed: boolean }) {
    const { unitId, unitName } = line.value
    if (!unitName) return
    const isOwn = formerUnit && isBookedInUnit(line.value, formerUnit)
    if (isOwn) changeUnits({ unitId, unitName })
    else changeUnits(typed ? {} : mainUnitAfter(line.value, false))
  }

  /** A line that counts in the second unit needs its field, whatever the company has set. */
  const showsSecond = computed(
    () => isOn(editor.configObj.value.useSecondUnit) || sideOf(line.value) === 'otherUnitNum',
  )

  function ready() {
    Object.assign(line.value, types.captionOf(line.value))
    line.value.cloth ??= blankPair()
    opened = copyOf(line.value)
  }

  function finish(edited: Line): Line {
    if (editor.readonly) return edited
    const totalCount = countAfterEditing(edited, opened)
    const totalPrice = lineAmount({ totalCount, unitPrice: edited.unitPrice }, places.value.amount)
    return withoutLookups({ ...edited, totalCount, totalPrice })
  }

  return { editor, identity, showsSecond }
}
