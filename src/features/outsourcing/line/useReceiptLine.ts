/** The editor of a receipt line, whose loss and net cost follow from its issue line. */
import type { ClothRoll } from '@/api/types/document'
import type { GoodsReceiptLine as Line, MaterialIssueLine } from '@/api/types/outsourcing'
import { divide, round, toNumber } from '@/common/decimal'
import { isOn } from '@/common/values'
import {
  applyAdjustment,
  type Adjustment,
  newUnitOf,
  type RatioConversion,
} from '@/components/quantity/rules'
import { emptyFields } from '@/documents'
import { useLineOwner } from '@/documents/lines/contract'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { enterWhatCounts, hasStockId, isFilled } from '@/documents/lines/rolls/roll'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { useAvailableStock, useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { receiptInputs } from '../figures'
import { ISSUES, type Kind } from '../kinds'

/** "统+/-" sets what is booked into stock. It starts from the count, so it never adds up. */
export const adjustEntered = (roll: ClothRoll, adjustment: Adjustment): ClothRoll =>
  isFilled(roll) ? { ...roll, enterCount: applyAdjustment(roll.count, adjustment) } : roll

export function useReceiptLine(kind: Kind) {
  const editor = useLineEditor<Line>({
    blank: () => ({}),
    ready: (): void => sheet.load(line.value.cloth ?? []),
    finish: (edited): Line => ({ ...edited, showBase: false, cloth: sheet.filledRolls() }),
  })
  const { line, write, places } = editor
  // Looked up once, at setup. Without an index the lookup at -1 finds nothing, and the figures are
  // worked out against an empty issue line.
  const issue = useLineOwner<MaterialIssueLine>(ISSUES).items.value[editor.index.value ?? -1] ?? {}

  const sheet = useRollSheet({
    blank: () => emptyFields(['vat', 'stockCountId', 'count', 'enterCount', 'orderPieces']),
    mustFromStock: () => isOn(editor.configObj.value.mustFromStock),
    alsoByHand: true,
    follow: enterWhatCounts,
    // A change that includes `count` runs the `rolls` input, even if it also holds `enterCount`.
    onTyped: (typed) => recompute('count' in typed ? 'rolls' : 'enterCount'),
  })

  const warehouses = useLineWarehouse(line, { onChange: dropRollsInStock })
  const loadStock = useAvailableStock(line)
  const identity = useLineIdentity(editor, {
    names: 'oneField',
    keepsEmptied: true,
    // It is the works' fee.
    keepsPrice: true,
    onGoods({ field, typed }) {
      write({ stockList: [] })
      // Only a picked colour drops the rolls in stock; a typed one, or a change of another field,
      // keeps them.
      if (field === 'color' && !typed) dropRollsInStock()
    },
    onSku: loadStock,
  })

  // Passes the sheet's present rolls as `cloth`, because the line gets its own `cloth` from the
  // sheet only in `finish`. The figures that come back are written to the line.
  function recompute(input: keyof typeof receiptInputs) {
    const sources = { issue, pricingType: editor.query.pricingType, places: places.value }
    write(receiptInputs[input]({ ...line.value, cloth: sheet.entries() }, sources))
  }

  /** The line must not keep the quantities and fees of rolls that it no longer has. */
  function dropRollsInStock() {
    const rolls = sheet.filledRolls()
    // With no stock roll among them, nothing is reloaded or recomputed, so figures typed on the
    // line survive.
    if (!rolls.some(hasStockId)) return
    // The rolls must be reloaded before the recompute, which reads them from the sheet. Of three
    // rolls with one from stock, two stay and the totals cover those two.
    sheet.load(rolls.filter((roll) => !hasStockId(roll)))
    recompute('rolls')
  }

  function convertLine(conversion: RatioConversion) {
    write(newUnitOf(conversion))
    // The price is divided by the coefficient, so 12 with a coefficient of 4 becomes 3. A price of
    // 0 is left as it is.
    if (conversion.price && toNumber(line.value.unitPrice) !== 0) {
      write({
        unitPrice: round(divide(line.value.unitPrice, conversion.coefficient), places.value.price),
      })
    }
  }

  // A conversion reruns the `rolls` input, while after an adjustment the kind decides which input
  // the figures follow.
  const rewritten = (tool: 'convert' | 'adjust') =>
    recompute(tool === 'adjust' ? kind.afterAdjustment : 'rolls')

  return {
    editor,
    identity,
    sheet,
    warehouses,
    convertLine,
    rewritten,
    recompute,
  }
}
