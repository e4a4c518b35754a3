/*
 * Writes stock rows, their rolls and their movements out as short texts and labelled figures. The
 * two quantity functions pass each direction through moved, which gives false for a count that is
 * not above 0, so whoever shows their lists has to skip false.
 */
import type { BatchStockRow, StockGroup, StockMovement } from '@/api/types/stock'
import { dec, floor, multiply, subtract, toFixed, toNumber } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { groupBy } from '@/common/operationUtils'
import { joined, joinWith, quantityText } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Figure } from '@/lists'

export const lotText = ({ vat, batch }: StockGroup) => joinWith('/', vat, batch)

/** "30 × 2 + 30(破)": equal rolls are counted, in the order in which they first occur. */
export function rollText({ clothDatas }: StockGroup) {
  // The remark is part of the text that is compared, so a damaged 30 is not counted with the whole
  // ones.
  const rolls = (clothDatas ?? []).map(({ num, remark }) => joined(num, remark && `(${remark})`))
  return groupBy(rolls, (roll) => roll)
    .map((equal) => (equal.length > 1 ? `${equal[0]} × ${equal.length}` : equal[0]))
    .join(' + ')
}

/**
 * A price of 0 shows nothing, and a negative one appears without its unit.
 */
export function retailText({ retailPrice, unitName }: BatchStockRow) {
  if (toNumber(retailPrice) === 0) return ''
  return joined(retailPrice, toNumber(retailPrice) > 0 && unitName ? `/${unitName}` : '')
}

/** "2箱1个(25个)": the stock written out over the product's units, the largest first. */
export function unitBreakdown({ num, unitName, infoList }: BatchStockRow) {
  const whole = quantityText(num, unitName)
  if (!infoList?.length) return whole

  // A conversion value of 0 would divide by zero. The filter also makes a new array, so sorting
  // leaves the row's own list in its order.
  const units = infoList
    .filter((unit) => toNumber(unit.conversionValue) > 0)
    .sort((a, b) => dec(b.conversionValue).cmp(dec(a.conversionValue)))
  let text = toNumber(num) < 0 ? '-' : ''
  let rest = dec(num).abs().toFixed()
  // With a 箱 of 12 and a 个 of 1, 25 gives 2箱 and leaves 1, which gives 1个. The units must run from
  // large to small, or 个 would take everything.
  for (const unit of units) {
    const count = floor(dec(rest).div(dec(unit.conversionValue)), 0)
    if (count > 0) text += joined(count, unit.unitName)
    // Kept to two decimals, so a remainder of 0.004 disappears.
    rest = toFixed(subtract(rest, multiply(count, unit.conversionValue)), 2)
  }
  // What no unit could take, such as half a piece, is added in the stock's own unit.
  if (toNumber(rest) > 0) text += joined(rest, unitName)
  return `${text}(${whole})`
}

const moved = (label: string, count: Numeric, value: string): Figure | false =>
  toNumber(count) > 0 && { label, value, wide: true }

export function textileQuantities(row: StockMovement) {
  const { stockUnitEnterCount: enter, stockUnitOutflowCount: outflow, stockUnitName: unit } = row
  const defects =
    toNumber(row.defectiveCount) > 0 ? joined(' 含次品', row.defectiveCount, unit) : ''
  return [
    moved('入库数量', enter, joined(enter, unit, defects)),
    moved('出库数量', outflow, joined(outflow, unit, defects)),
  ]
}

export function bhQuantities(row: StockMovement) {
  const { enterCount, outflowCount, unitName, stockUnitName } = row
  // The bracket appears only when the units differ, as in 2箱(24个).
  const inStockUnit = (count: Numeric) =>
    unitName === stockUnitName ? '' : `(${joined(count, stockUnitName)})`
  return [
    moved(
      '入库数量',
      enterCount,
      joined(enterCount, unitName, inStockUnit(row.stockUnitEnterCount)),
    ),
    moved(
      '出库数量',
      outflowCount,
      joined(outflowCount, unitName, inStockUnit(row.stockUnitOutflowCount)),
    ),
  ]
}

/** "120米/3匹". */
export const quantityAndRolls = (num: Numeric, unitName: string | undefined, pieces: Numeric) =>
  joined(num, unitName, '/', pieces, jargon('xima-pi'))
