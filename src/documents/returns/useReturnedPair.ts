/** The editor of a returned line that counts in a unit pair. */
import { computed } from 'vue'
import type { ModuleType } from '@/api/types/companyConfig'
import { add, dec, divide, multiply, round, subtract } from '@/common/decimal'
import { isOn, type Numeric } from '@/common/values'
import { useProductTypes } from '../lines/identity/productTypes'
import { useLineIdentity, type IdentityRules } from '../lines/identity/useLineIdentity'
import { auxiliaryFactor, offersProcessing } from '../lines/pair/amounts'
import { blankPair } from '../lines/pair/pair'
import { useUnitPair } from '../lines/pair/useUnitPair'
import { lineAmount } from '../lines/pricing'
import { useLineEditor } from '../lines/useLineEditor'
import type { ReturnLine } from './kind'
import { blankReturnLine, type ReturnedPair } from './lines'

/** Rounded once, after the auxiliary quantity. */
export function pairAmount(line: ReturnLine, factor: number, places: number) {
  const totalCount = dec(line.totalCount).times(factor)
  return lineAmount({ totalCount, unitPrice: line.unitPrice }, places)
}

interface ReturnedPairRules extends IdentityRules {
  moduleType?: ModuleType
  /** The auxiliary quantity multiplies the amount. */
  auxiliary?: boolean
  /** The return books no stock, so the stock quantities are not shown. */
  stockless?: boolean
  /** Before the unit pair follows a quantity that is being typed. */
  onQuantity?(count: Numeric): void
}

export function useReturnedPair({
  moduleType,
  auxiliary,
  stockless = false,
  onQuantity,
  ...rules
}: ReturnedPairRules = {}) {
  const types = useProductTypes()
  const editor = useLineEditor<ReturnedPair>({
    moduleType,
    blank: () => ({ ...blankReturnLine(), auxiliaryCount: '', cloth: blankPair() }),
    ready: (): void => editor.write(types.captionOf(line.value)),
    finish: (edited): ReturnedPair => ({
      ...edited,
      totalPrice: totalPrice.value,
      showBase: false,
    }),
  })
  const { line, places } = editor
  const goodsAmount = (of: ReturnLine) =>
    pairAmount(of, auxiliary ? auxiliaryFactor(of) : 1, places.value.amount)

  const opened = { ...line.value }
  const hasFee =
    editor.wasOpened && isOn(opened.totalCount) && (offersProcessing() || isOn(opened.processPrice))

  /** A stored line tells its processing fee only by its amount. The fee goes with the quantity. */
  function processingFee({ productId, productName, totalCount }: ReturnLine) {
    if (!hasFee || productId !== opened.productId || productName !== opened.productName) return 0
    const fee = Math.max(0, subtract(opened.totalPrice, goodsAmount(opened)))
    return divide(multiply(fee, totalCount), opened.totalCount)
  }

  const totalPrice = computed((): number =>
    round(add(goodsAmount(line.value), processingFee(line.value)), places.value.amount),
  )

  const pair = useUnitPair(line, { stockless })
  const identity = useLineIdentity(editor, {
    edition: 'zd',
    types,
    keepsPicture: true,
    keepsUnpicked: true,
    onProduct: pair.takeProduct,
    onUnit: pair.followUnit,
    ...rules,
  })

  function changeTotalCount(count: Numeric) {
    onQuantity?.(count)
    pair.changeTotalCount(count)
  }

  return { editor, identity, pair, changeTotalCount, totalPrice, stockless }
}

export type ReturnedPairModel = ReturnType<typeof useReturnedPair>
