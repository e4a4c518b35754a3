/** The header of a stock document. The form goes to the server whole. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { StockDocument, StockDocumentItem } from '@/api/types/stock-document'
import { toNumber } from '@/common/decimal'
import { formatTime } from '@/common/util'
import { hasId, isOn, pick, sameValue } from '@/common/values'
import { emptyFields, loggedInSalesman } from '@/documents'
import type { DetailMode } from '@/documents/lines/merchandise/detailRows'
import type { Direction } from '../directions'

export type StockForm = StockDocument<StockDocumentItem<unknown>> & DetailMode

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

// prettier-ignore
const HEADER = [
  'id', 'status', 'approveStatus', 'approveInstanceId', 'enterTime', 'outflowTime', 'warehouseId',
  'warehouseName', 'customerType', 'customerName', 'salesman', 'deliveryType', 'deliveryTypeName',
  'remark',
] as const

/** For the editions that take only the header's own fields from a record. */
export const headerOfRecord = (record: StockForm, form: StockForm): StockForm => ({
  ...pick(record, HEADER),
  number: record.number ?? '',
  customerId: record.customerId ?? form.customerId,
  salesmanName: record.saleManName,
  orderId: record.orderId ?? '',
  orderNo: record.orderNo ?? '',
  orderTypeName: record.orderTypeName ?? '',
})

/** Answers name some fields of a line in their own way. */
export const namedAsOnPage = <Line extends StockDocumentItem<unknown>>(line: Line): Line => ({
  ...line,
  totalCount: line.count,
  totalPieces: line.pieces,
  productType: line.type,
  productTypeName: line.typeName,
  productNumber: line.productNumber || line.productName,
  showBase: false,
})

/** Lines that have been stored also name their warehouse, so the name goes with the id. */
export const inWarehouseOf = <Line extends StockDocumentItem<unknown>>(
  line: Line,
  { warehouseId, warehouseName }: StockForm,
): Line => ({
  ...line,
  ...(line.warehouseName !== undefined &&
    !sameValue(line.warehouseId, warehouseId) && { warehouseName }),
  warehouseId,
})

/** A line that is saved whole, in the document's warehouse. */
export const wholeLine = <Line extends StockDocumentItem<unknown>>(
  line: Line,
  form: StockForm,
): Line => ({
  ...inWarehouseOf(line, form),
  count: line.totalCount,
  clothType: line.productType,
  skuId: line.skuId ?? '',
})

/**
 * What a stock out's line has of its own, besides the ids of its goods: the picture that was taken for
 * it, and a unit that the company's list lacks.
 */
export const ownFields = (line: StockDocumentItem<unknown>) => ({
  ...(hasId(line.attachId) && pick(line, ['picture', 'attachId'])),
  ...(!hasId(line.unitId) && pick(line, ['unitName'])),
})

/** The goods' number, where the company keeps it apart from their name. */
export const numberApart = (line: StockDocumentItem<unknown>, config: CompanyConfig) =>
  isOn(config.productNameAndNumberSplit) && line.productNumber ? pick(line, ['productNumber']) : {}

/** The server made it from another document, which fixes its goods. */
export const isDerived = ({ orderId }: StockForm) => toNumber(orderId) > 0

/** Transfers and stocktakings move goods within the company. */
export const hasParty = ({ orderType }: StockForm) =>
  !sameValue(orderType, TRANSFER) && !sameValue(orderType, STOCKTAKING)
