/** The header of a stock document. The form is the server's record, and goes back whole. */
import type { StockDocument, StockDocumentItem } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { sameValue } from '@/common/values'
import { emptyFields, loggedInSalesman } from '@/documents'
import type { Direction } from '../directions'

export type StockForm = StockDocument<StockDocumentItem<unknown>>

const TRANSFER = 24
const STOCKTAKING = 7

// prettier-ignore
export const newForm = ({ dateField, customerType }: Pick<Direction, 'dateField' | 'customerType'>): StockForm => ({
  ...emptyFields([
    'id', 'number', 'status', 'approveInstanceId', 'orderId', 'orderNo', 'orderTypeName',
    'warehouseId', 'warehouseName', 'customerName', 'deliveryType', 'deliveryTypeName', 'remark',
  ]),
  ...loggedInSalesman(),
  [dateField]: formatTime(undefined, 2),
  customerType,
  approveStatus: '-1',
})

export const formOfRecord = (record: StockForm): StockForm => ({
  ...record,
  salesmanName: record.saleManName,
})

/** The server made it from another document, which fixes its goods. */
export const isDerived = ({ orderId }: StockForm) => toNumber(orderId) > 0

/** Transfers and stocktakings move goods within the company. */
export const hasParty = ({ orderType }: StockForm) =>
  !sameValue(orderType, TRANSFER) && !sameValue(orderType, STOCKTAKING)

/** Only the flow may set an approval state, so none is sent but 0 or an empty one. */
export function headerToSave(form: StockForm): StockForm {
  const { approveStatus, ...rest } = form
  return approveStatus ? rest : form
}
