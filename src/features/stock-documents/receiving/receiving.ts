/** The rules of booking a purchased line into stock. */
import type { ClothRoll } from '@/api/types/document'
import type { ReceivingLine, StockInBody } from '@/api/types/stock-document'
import { sameValue } from '@/common/values'
import { applyAdjustment, type Adjustment } from '@/components/quantity/rules'
import { numbersIn } from '@/documents/lines/rolls/rewrite'
import { isFilled, piecesOf } from '@/documents/lines/rolls/roll'
import { filledTotals, tallyRolls } from '@/documents/lines/rolls/totals'

export const TakeState = { awaited: 1, partly: 2, inStock: 3 } as const

/** The document type of a take-delivery. */
const TAKE_DELIVERY = 32

export const takesGoods = ({ takeState }: ReceivingLine) =>
  sameValue(takeState, TakeState.awaited) || sameValue(takeState, TakeState.partly)

/** The number 0 is what an adjustment left, and counts as empty; a typed "0" is meant. */
const stockInQuantity = (roll: ClothRoll) => roll.enterCount || roll.count

/** "统+/-" changes what goes into stock, never what was received. */
export const adjustStockIn = (
  roll: ClothRoll,
  adjustment: Pick<Adjustment, 'type' | 'coefficient' | 'digit'>,
): ClothRoll =>
  isFilled(roll)
    ? { ...roll, enterCount: applyAdjustment(stockInQuantity(roll), adjustment) }
    : roll

/** The sheet's `follow`: what an adjustment left belongs to the former length. */
export const forgetAdjustment = ({ count }: Partial<ClothRoll>, { enterCount }: ClothRoll) =>
  count !== undefined && typeof enterCount === 'number' ? { enterCount: '' } : undefined

export const rollsRead = (readings: unknown): ClothRoll[] =>
  numbersIn(Array.isArray(readings) ? readings : [])
    .filter((count) => count > 0)
    .map((count) => ({ count }))

interface Receipt extends Pick<StockInBody, 'qualityChecked' | 'receiveStatus'> {
  /** In the order of the screen. */
  rolls: ClothRoll[]
  places: number
}

export function stockInBody(
  line: ReceivingLine,
  { rolls, places, ...marks }: Receipt,
): StockInBody {
  const cloth = rolls.filter(isFilled).flatMap((roll) => {
    const { vat, batch, count } = roll
    const booked = { vat, batch, count, enterCount: stockInQuantity(roll) }
    return Array.from({ length: piecesOf(roll) }, () => booked)
  })
  return {
    id: line.id,
    orderId: line.takeDeliveryId,
    ...marks,
    sourceType: TAKE_DELIVERY,
    stockUnitId: line.unitId,
    unitRatio: 1,
    cloth,
    ...filledTotals(tallyRolls(rolls), places),
    warehouseId: line.warehouseId,
  }
}
