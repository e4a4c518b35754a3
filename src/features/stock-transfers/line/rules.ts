/*
 * Supplies the empty line and roll of a transfer, and the message that tells what a line still
 * lacks.
 */
import type { TransferLine } from '@/api/transfer'
import type { ClothRoll } from '@/api/types/document'
import { toNumber } from '@/common/decimal'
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
 * The staged flow needs a planned quantity above zero. The simple flow has none to ask for, but
 * its line carries its own route, so both warehouses must be chosen.
 */
function flowProblem(line: TransferLine, isSimple: boolean) {
  if (!isSimple) return toNumber(line.transferCount) > 0 ? undefined : '请输入预计调拨数量'
  return hasId(line.fromWarehouseId) && hasId(line.toWarehouseId) ? undefined : '请选择调出/入仓库'
}

/**
 * One message at a time, identity first; `undefined` means the line is in order.
 */
export const lineProblem = (line: TransferLine, isSimple: boolean) =>
  identityProblem(line) ?? flowProblem(line, isSimple)
