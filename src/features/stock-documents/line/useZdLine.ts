import { watch } from 'vue'
import { copyOf } from '@/common/values'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { blankPair, isBookedInUnit, mainUnitAfter, pairUnitsOf } from '@/documents/lines/pair/pair'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { countAfterEditing, type PairStockLine as Line } from '../editions/zd'
import { axisRules, blankLine, withoutLookups } from './looseLine'

export function useZdLine() {
  const types = useProductTypes()
  const editor = useLineEditor<Line>({ blank: blankLine, ready, finish })
  const { line, places } = editor
  let opened: Line = {}

  const writePair = (fields: Line['cloth']) => Object.assign((line.value.cloth ??= {}), fields)
  const identity = useLineIdentity(editor, {
    ...axisRules,
    edition: 'zd',
    types,
    keepsPicture: true,
    onChange({ field, typed }) {
      if (field !== 'color') delete line.value.specNo
      if (field === 'product' && !typed) line.value.unitPrice = ''
    },
    onProduct: (product) => writePair(pairUnitsOf(product)),
    onUnit: followUnit,
  })

  /** The unit before the latest change, also while the field is empty in between. */
  let formerUnit: string | undefined
  watch(
    () => line.value.unitName,
    (_unit, before) => (formerUnit = before || formerUnit),
    { flush: 'sync' },
  )

  function followUnit({ typed }: { typed: boolean }) {
    const { unitId, unitName } = line.value
    if (!unitName) return
    if (formerUnit && isBookedInUnit(line.value, formerUnit)) writePair({ unitId, unitName })
    else if (!typed) writePair(mainUnitAfter(line.value, false))
  }

  function ready() {
    const { productType, productTypeName } = line.value
    line.value.productTypeName = types.find(productType)?.name ?? productTypeName
    line.value.cloth ??= blankPair()
    opened = copyOf(line.value)
  }

  function finish(edited: Line): Line {
    if (editor.readonly) return edited
    const totalCount = countAfterEditing(edited, opened)
    const totalPrice = lineAmount({ totalCount, unitPrice: edited.unitPrice }, places.value.amount)
    return withoutLookups({ ...edited, totalCount, totalPrice })
  }

  return { editor, identity }
}
