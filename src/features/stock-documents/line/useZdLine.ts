/*
 * Ties a line editor to a pair of unit quantities kept in the line's `cloth`. Goods, product and
 * unit changes reach the pair through the identity callbacks, and `finish` recounts the line
 * against the copy that `ready` took.
 */
import { computed } from 'vue'
import { copyOf, isOn } from '@/common/values'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { blankPair, sideOf } from '@/documents/lines/pair/pair'
import { useUnitPair } from '@/documents/lines/pair/useUnitPair'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { countAfterEditing, type PairStockLine as Line } from '../editions/zd'
import { blankLine, withoutLookups } from './looseLine'

export function useZdLine() {
  const types = useProductTypes()
  const editor = useLineEditor<Line>({ blank: blankLine, ready, finish })
  const { line, places } = editor
  const pair = useUnitPair(line)
  let opened: Line = {}

  const identity = useLineIdentity(editor, {
    edition: 'zd',
    types,
    // Another colour keeps `specNo`; a change reported for any other field drops it.
    onGoods: ({ field }) => void (field !== 'color' && delete line.value.specNo),
    onProduct: pair.takeProduct,
    // A typed unit leaves the stock's: both are typed here.
    onUnit: (unit) => void (unit.typed || pair.followUnit(unit)),
  })

  /** A line that counts in the second unit needs its field, whatever the company has set. */
  const showsSecond = computed(
    () => isOn(editor.configObj.value.useSecondUnit) || sideOf(line.value) === 'otherUnitNum',
  )

  function ready() {
    Object.assign(line.value, types.captionOf(line.value))
    line.value.cloth ??= blankPair()
    // Copied after the caption and the blank pair are filled in, so that `finish` does not take
    // these for edits.
    opened = copyOf(line.value)
  }

  function finish(edited: Line): Line {
    if (editor.readonly) return edited
    const totalCount = countAfterEditing(edited, opened)
    // Priced from the new count, because `edited.totalCount` may still hold the one from before
    // the edit.
    const totalPrice = lineAmount({ totalCount, unitPrice: edited.unitPrice }, places.value.amount)
    return withoutLookups({ ...edited, totalCount, totalPrice })
  }

  return { editor, identity, showsSecond }
}
