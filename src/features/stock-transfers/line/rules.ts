import type { TransferLine } from '@/api/transfer'
import type { ClothRoll } from '@/api/types/document'
import { multiply, round, toNumber } from '@/common/decimal'
import { hasId } from '@/common/values'
import { emptyFields } from '@/documents/fields'
import { identityProblem } from '@/documents/lines/useLineEditor'

// prettier-ignore
export const blankLine = (): TransferLine => ({
  ...emptyFields([
    'productId', 'productName', 'productNumber', 'skuId', 'colorId', 'colorName', 'colorNo',
    'unitId', 'unitName', 'fromWarehouseName', 'toWarehouseName', 'transferCount', 'totalCount',
    'totalPieces', 'picture', 'attachId', 'unitPrice',
  ]),
  sku: {},
})

export const blankRoll = (): ClothRoll =>
  emptyFields(['vat', 'count', 'enterCount', 'warehouseName', 'orderPieces'])

/**
 * What follows a typed count. `initCount` and `outCount` are both in the roll's own unit. The
 * `initCount` of a roll that `wasCut` before is only that part, so no count makes it whole again.
 */
export function followCount(roll: ClothRoll, wasCut: boolean): ClothRoll {
  const outCount = round(multiply(roll.count, toNumber(roll.coefficient) || 1), 4)
  return {
    enterCount: roll.count,
    outCount,
    isSplit: wasCut || toNumber(roll.initCount) > outCount,
  }
}

function flowProblem(line: TransferLine, isSimple: boolean) {
  if (!isSimple) return toNumber(line.transferCount) > 0 ? undefined : '请输入预计调拨数量'
  return hasId(line.fromWarehouseId) && hasId(line.toWarehouseId) ? undefined : '请选择调出/入仓库'
}

export const lineProblem = (line: TransferLine, isSimple: boolean) =>
  identityProblem(line) ?? flowProblem(line, isSimple)
