/** A declaration's form: how it starts, what its cards show and what is sent of it. */
import type { Declaration, DeclarationItem } from '@/api/types/declaration'
import { subtract } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { session } from '@/common/session'
import { signOf } from '@/common/texts'
import { formatTime } from '@/common/util'
import { isOn, type Id } from '@/common/values'
import { DocumentStatus, emptyFields, type DocumentState, type LineCardView } from '@/documents'
import { bookingTotals, clothCard, editedFields, sentApproval } from '@/documents/booking'

export type DeclarationState = DocumentState<Declaration>

/**
 * A function rather than a constant, so each call gets fresh receives and saleDistributionIds
 * arrays that no other form shares. A loaded record is later spread over the form, so a key the
 * record lacks keeps the value it has there.
 */
export const newForm = (): Declaration => ({
  ...emptyFields(['number', 'customerId', 'customerName', 'authMerchantId', 'authMerchantName']),
  ...emptyFields(['remark', 'currencyName', 'finishType', 'approveInstanceId']),
  status: DocumentStatus.open,
  approveStatus: '-1',
  orderTime: formatTime(undefined, 2),
  deliveryTime: formatTime(undefined, 2),
  receives: [],
  saleDistributionIds: [],
  isFinish: 0,
})

/**
 * Reads the configuration at each call, and decides whether a line's card gets the row with the
 * converted quantity.
 */
export const picksInBatches = ({ configObj }: DeclarationState) =>
  isOn(configObj.isMultipleDeclarationToDistribute)

/**
 * A missing count is shown as 0 and a missing unit as nothing: no count with the unit 米 reads
 * "已转配货单：0米". The pieces, with their slash, are added only when isOn accepts them.
 */
function pickedText({
  alreadyDistributionCount,
  alreadyDistributionPieces: pieces,
  unitName,
}: DeclarationItem) {
  const count = `已转配货单：${alreadyDistributionCount || 0}${unitName ?? ''}`
  return isOn(pieces) ? `${count}/${pieces}${jargon('xima-pi')}` : count
}

/**
 * The cloth card comes first in the spread, so note, rows and money set here win over its own. The
 * currency sign is taken from the form, hence one sign for the cards of all lines.
 */
export const cardOf = (line: DeclarationItem, state: DeclarationState): LineCardView => ({
  ...clothCard(line),
  note: line.clothTypeName,
  rows: picksInBatches(state) ? [pickedText(line)] : [],
  money: { sign: signOf(state.form), unitPrice: line.unitPrice, totalPrice: line.totalPrice },
})

/** The whole form goes back, with whatever the server has put into it. */
export const bodyOf = (form: Declaration, lines: readonly DeclarationItem[]): Declaration => ({
  ...form,
  ...bookingTotals(lines),
  ...editedFields(form, lines),
  ...sentApproval(form),
  companyId: session.companyId,
  styleType: 1,
})

/** What is left to pick. Every line goes, also one that has nothing left. */
export const unpickedItems = (orderId: Id, lines: readonly DeclarationItem[]) =>
  lines.map((line) => ({
    itemId: line.id ?? '',
    orderId,
    count: subtract(line.totalCount, line.alreadyDistributionCount),
    pieces: subtract(line.totalPieces, line.alreadyDistributionPieces),
  }))
