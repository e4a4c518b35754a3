/** The editor of a returned line that counts in a unit pair. */
import { computed } from 'vue'
import type { ModuleType } from '@/api/types/companyConfig'
import { dec } from '@/common/decimal'
import type { Numeric } from '@/common/values'
import { useProductTypes } from '../lines/identity/productTypes'
import { useLineIdentity, type IdentityRules } from '../lines/identity/useLineIdentity'
import { auxiliaryFactor } from '../lines/pair/amounts'
import { blankPair, completed } from '../lines/pair/pair'
import { useUnitPair } from '../lines/pair/useUnitPair'
import { lineAmount } from '../lines/pricing'
import { useLineEditor } from '../lines/useLineEditor'
import type { ReturnLine } from './kind'
import { blankReturnLine, type ReturnedPair } from './lines'

/** Rounded once, after the auxiliary quantity. */
export function pairAmount(line: ReturnLine, factor: number, places: number) {
  // A count of 2.5 with a factor of 4 goes into `lineAmount` as 10. Nothing is rounded before that
  // call, which alone gets `places`.
  const totalCount = dec(line.totalCount).times(factor)
  return lineAmount({ totalCount, unitPrice: line.unitPrice }, places)
}

interface ReturnedPairRules extends IdentityRules {
  moduleType?: ModuleType
  /** The auxiliary quantity multiplies the amount. */
  auxiliary?: boolean
  onQuantity?(): void
}

export function useReturnedPair({
  moduleType,
  auxiliary,
  onQuantity,
  ...rules
}: ReturnedPairRules = {}) {
  const types = useProductTypes()
  // `ready` and `finish` read `line` and `totalPrice`, which are declared further down. They must
  // therefore not run before this setup has passed those declarations.
  const editor = useLineEditor<ReturnedPair>({
    moduleType,
    blank: () => ({ ...blankReturnLine(), auxiliaryCount: '', cloth: blankPair() }),
    ready: (): void => editor.write(types.captionOf(line.value)),
    finish: (edited): ReturnedPair => ({
      ...edited,
      cloth: completed(edited),
      totalPrice: totalPrice.value,
      showBase: false,
    }),
  })
  const { line, places } = editor
  // Follows the line while it is edited, and `finish` stores the value it has then. Without
  // `auxiliary` the factor is 1, which leaves the count as it is.
  const totalPrice = computed((): number =>
    pairAmount(line.value, auxiliary ? auxiliaryFactor(line.value) : 1, places.value.amount),
  )

  const pair = useUnitPair(line)
  // The caller's rules come last, so an `onProduct` or `onUnit` among them replaces the handler
  // given here, and the pair no longer hears of that change.
  const identity = useLineIdentity(editor, {
    edition: 'zd',
    types,
    onProduct: pair.takeProduct,
    onUnit: pair.followUnit,
    ...rules,
  })

  // `onQuantity` runs after the pair has dealt with the new count, and only for changes made
  // through this function.
  function changeTotalCount(count: Numeric) {
    pair.changeTotalCount(count)
    onQuantity?.()
  }

  return { editor, identity, changeTotalCount, totalPrice }
}

export type ReturnedPairModel = ReturnType<typeof useReturnedPair>
