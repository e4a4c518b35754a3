/** A transfer as it arrives, as it is shown and as it is saved. The form is the server's record. */
import type { TransferLine, TransferOrder } from '@/api/transfer'
import type { CompanyConfig } from '@/api/types/companyConfig'
import { round, sumBy } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { hasId, isOn } from '@/common/values'
import {
  colorText,
  emptyFields,
  lineTotals,
  placesOf,
  productText,
  quantityAndPieces,
  headerToSave,
  type LineCardView,
} from '@/documents'
import { groupRolls } from '@/documents/lines/rolls/grouping'
import { withRolls } from '@/documents/lines/rolls/rollsByDyeLot'
import { hasStockId } from '@/documents/lines/rolls/roll'

// prettier-ignore
export const newForm = (): TransferOrder => ({
  ...emptyFields([
    'id', 'number', 'status', 'orderStatus', 'approveInstanceId', 'salesman', 'salesmanName',
    'fromWarehouseId', 'fromWarehouseName', 'toWarehouseId', 'toWarehouseName', 'remark',
  ]),
  transferTime: formatTime(undefined, 2),
  toWarehouseIds: [],
  approveStatus: '-1',
  isAutoCutStock: false,
})

export const lineOfRecord = (line: TransferLine): TransferLine => ({
  ...withRolls(line, line.cloth ?? []),
  productNumber: line.productNumber || line.productName,
  productType: line.productType || 1,
  productTypeName: line.productType$,
  transferCount: line.transferCount || 0,
  totalCount: line.totalCount || 0,
  totalPieces: line.totalPieces || 0,
  showBase: false,
})

export const transferCard = (line: TransferLine): LineCardView => ({
  tag: line.productType$,
  title: productText(line),
  variant: colorText(line),
  quantity: `预计数量：${line.transferCount || 0}${line.unitName ?? ''}`,
  rows: [`出库数量：${quantityAndPieces(line.totalCount, line.unitName, line.totalPieces)}`],
  details: groupRolls(line.cloth ?? [], ['vat']).map(
    (rolls) => `缸号${rolls[0]?.vat ?? ''}：${rolls.map(({ count }) => count).join('、')}`,
  ),
})

export function transferTotals(lines: readonly TransferLine[], config: CompanyConfig) {
  const { totalCount, totalPieces } = lineTotals(lines, config)
  const planned = sumBy(lines, (line) => line.transferCount)
  const totalTransferCount = round(planned, placesOf(config, 'totalCountAccuracy'))
  return { totalCount, totalPieces, totalTransferCount }
}

/** The simple flow plans no quantity of its own: it is what the rolls make. */
export const planOfRolls = (line: TransferLine) => ({ ...line, transferCount: line.totalCount })

/** Without automatic deduction no roll may be typed, so a line that has such a roll is picked afresh. */
export const withoutTypedRolls = (line: TransferLine): TransferLine =>
  line.cloth?.every(hasStockId) === false
    ? { ...withRolls(line, []), totalCount: 0, totalPieces: 0 }
    : line

export const sourceProblem = (form: TransferOrder) =>
  !hasId(form.fromWarehouseId) && '请选择出库仓库'

export const routeProblem = (form: TransferOrder) =>
  sourceProblem(form) || (!hasId(form.toWarehouseId) && '请选择入库仓库')

const deduction = (form: TransferOrder) => ({ isAutoCutStock: isOn(form.isAutoCutStock) ? 1 : 0 })

/** The lines go with the header's `warehouseId`, which is normally none. */
export const saveBody = (form: TransferOrder, lines: TransferLine[], config: CompanyConfig) => ({
  ...headerToSave(form),
  ...deduction(form),
  ...transferTotals(lines, config),
  items: lines.map((line) => ({
    ...withRolls(
      line,
      (line.cloth ?? []).map(({ orderPieces: _pieces, ...roll }) => roll),
    ),
    warehouseId: form.warehouseId,
    pieces: line.totalPieces,
  })),
})

export const receiptBody = (form: TransferOrder): TransferOrder => ({
  id: form.id,
  status: form.status,
  ...deduction(form),
})

/** The remark can still be typed until the goods are picked, and no other write would send it. */
export function pickingBody(form: TransferOrder, items: TransferLine[], config: CompanyConfig) {
  const { totalCount, totalPieces } = transferTotals(items, config)
  return { ...receiptBody(form), remark: form.remark, totalCount, totalPieces, items }
}
