/** The rules of picking, returning and approving. */
import type {
  FinishRecord,
  PickingOrder,
  PickMaterialLine,
  PickRecord,
} from '@/api/types/shop-floor'
import { add, toNumber } from '@/common/decimal'
import { sameValue, type Id, type Numeric } from '@/common/values'

export function productText({ productNumber, productName = '' }: PickingOrder) {
  return productNumber && productNumber !== productName ? productNumber + productName : productName
}

/**
 * The procedure line that a picking is booked on, and who picks unless the user says otherwise. Of
 * lines with one code the last counts, whichever of them was tapped.
 */
export function pickingLinks({ procedureItems }: PickingOrder, procedureCode?: string): PickRecord {
  const line = procedureItems?.findLast(
    (item) => (item.procedureCode ?? '') === (procedureCode ?? ''),
  )
  if (!line) return {}
  const links = { orderProcedureId: line.id, procedureId: line.procedureId }
  if (!line.employees) return { ...links, employeeId: '', employeeName: '', procedureEmployeeId: 0 }
  const [first] = line.employees
  if (!first) return links
  const { id, employeeId, employeeName } = first
  return { ...links, employeeId, employeeName, procedureEmployeeId: id }
}

/** An employee's share in this procedure, else the first in any of the order; 0 without one. */
export function shareOf(
  { procedureItems }: PickingOrder,
  orderProcedureId: Id | undefined,
  employeeId: Id,
) {
  const lines = procedureItems ?? []
  const booked = lines.filter((line) => sameValue(line.id, orderProcedureId))
  return (
    [...booked, ...lines]
      .flatMap(({ employees }) => employees ?? [])
      .find((share) => sameValue(share.employeeId, employeeId))?.id ?? 0
  )
}

export const materialChoices = ({ bomItems }: PickingOrder): PickMaterialLine[] =>
  (bomItems ?? []).map(({ id: _id, ...line }) => ({ ...line, pickCount: '' }))

/** The server takes all that has been returned of a material, not this return alone. */
export const withReturn = (line: PickMaterialLine): PickMaterialLine => ({
  ...line,
  returnCount: add(line.returnCount, line.thisReturnCount),
})

const zeroAsEmpty = (value: Numeric) => (toNumber(value) === 0 ? '' : value)

/** An approver starts from the submitted quantity, unless a draft has stored another. */
export const approvalEntries = (record: FinishRecord): FinishRecord => ({
  approveCount: zeroAsEmpty(record.approveCount) || zeroAsEmpty(record.finishCount),
  reworkCount: zeroAsEmpty(record.reworkCount),
  lossCount: zeroAsEmpty(record.lossCount),
  lossPrice: zeroAsEmpty(record.lossPrice),
})
