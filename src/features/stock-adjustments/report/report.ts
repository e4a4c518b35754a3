/** Between a report's record, its page and the body of its save. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { AdjustmentLine, AdjustmentReport } from '@/api/types/stock-adjustment'
import { round, sumBy } from '@/common/decimal'
import { editionOf, editions } from '@/common/edition'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { pick, type Id } from '@/common/values'
import {
  countText,
  emptyFields,
  idOrName,
  loggedInSalesman,
  productOf,
  type LineCardView,
} from '@/documents'
import type { ReportKind } from '../kinds'
import { reportPlaces } from '../places'
import { clothText, foldReportRolls, unfoldReportRolls } from './rolls'

/**
 * The page works with one pair of type fields for both kinds. `formOf` fills it from the kind's
 * own fields, and `headerBody` writes the id back under the kind's name.
 */
export interface ReportForm extends AdjustmentReport {
  typeId?: Id
  typeName?: string
}

/**
 * Status 2 is the draft state of `captions`. A report of found goods has '0' as its header
 * warehouse, because each line names its own; a loss starts blank until one is chosen.
 */
export function newReport(kind: ReportKind, industry = session.companyObj.industry): ReportForm {
  const edition = editionOf(industry)
  return {
    ...emptyFields(['id', 'number', 'approveInstanceId', 'remark', 'typeId', 'typeName']),
    ...emptyFields(['storeId', 'storeName', 'warehouseName']),
    ...loggedInSalesman(),
    status: 2,
    approveStatus: -1,
    industry,
    // Reports know no style of general merchandise.
    styleType: editions[edition === 'bh' ? 'zd' : edition].styleType,
    orderTime: formatTime(undefined, 2),
    warehouseId: kind.leavesStock ? '' : '0',
  }
}

/**
 * The industry stays that of the form, whatever the record says. Of several type names the last is
 * shown: 破损 and 运输 give 运输, and an empty list leaves the name already there.
 */
export const formOf = (
  kind: ReportKind,
  record: AdjustmentReport,
  form: ReportForm,
): ReportForm => ({
  ...pick(record, ['id', 'number', 'status', 'approveStatus', 'approveInstanceId', 'styleType']),
  ...pick(record, ['salesman', 'salesmanName', 'storeId', 'storeName', 'orderTime', 'remark']),
  ...pick(record, ['warehouseId', 'warehouseName']),
  industry: form.industry,
  typeId: record[kind.typeIdField],
  typeName: record[kind.typeNamesField]?.at(-1) ?? form.typeName,
})

/**
 * Whichever field the kind stores its rolls in, the page finds them folded in `cloth`. `clothObj`
 * is cleared so that a loss line does not hold them twice; `getOrderItem` puts them back.
 */
export const lineOf = (kind: ReportKind, stored: AdjustmentLine): AdjustmentLine => ({
  ...stored,
  showBase: false,
  cloth: foldReportRolls(stored[kind.rollsField] ?? []),
  clothObj: undefined,
  productObj: productOf(stored),
  sku: stored.skuDetail,
  productTypeName: stored.productType$,
})

/**
 * A loss card moves the colour into the title, which frees the second text for the cut count; an
 * unknown count shows as 0.
 */
export function cardOf(kind: ReportKind, line: AdjustmentLine): LineCardView {
  const { productName = '', colorName, unitPrice, totalPrice } = line
  return {
    tag: line.productTypeName,
    ...(kind.leavesStock
      ? { title: `${productName} ${colorName ?? ''}`, variant: `剪版次数：${line.jbcs || 0}` }
      : { title: productName, variant: colorName }),
    quantity: countText(line),
    details: [`数量明细：${clothText(line.cloth)}`],
    money: { sign: '￥', unitPrice: unitPrice || 0, totalPrice: totalPrice || 0 },
  }
}

/**
 * Rounds the sums, not the lines: two prices of 1.005 make 2.01 at two places, where rounding each
 * first would give 2.02.
 */
export function reportTotals(lines: readonly AdjustmentLine[], config: CompanyConfig) {
  const places = reportPlaces(config)
  return {
    totalCount: round(
      sumBy(lines, (line) => line.totalCount),
      places.count,
    ),
    totalPrice: round(
      sumBy(lines, (line) => line.totalPrice),
      places.total,
    ),
  }
}

/**
 * Gives the first message that applies, or false when the report may be saved.
 */
export function reportFault(kind: ReportKind, form: ReportForm, lines: readonly AdjustmentLine[]) {
  if (kind.remark.missing && !form.remark) return kind.remark.missing
  return lines.length === 0 && '请填写单项数据！'
}

/**
 * Names the fields to send one by one, so page data such as `jbcs`, `sku` and `productObj` stays
 * behind. A row of 10 with `orderPieces` 2 goes out as two entries.
 */
export const getOrderItem = (kind: ReportKind, line: AdjustmentLine): AdjustmentLine => ({
  id: line.id || undefined,
  ...(!kind.leavesStock && pick(line, ['warehouseId', 'warehouseName'])),
  ...pick(line, ['productType', 'clothType', 'picture', 'attachId', 'skuId', 'remark']),
  ...pick(line, ['totalCount', 'totalPrice', 'unitPrice']),
  [kind.rollsField]: unfoldReportRolls(line.cloth),
  ...idOrName(line, 'productId', 'productName'),
  ...idOrName(line, 'colorId', 'colorName'),
  ...idOrName(line, 'unitId', 'unitName'),
})

/**
 * Status, totals and items are missing here; `useReport` adds them to the body.
 */
export const headerBody = (kind: ReportKind, form: ReportForm): AdjustmentReport => ({
  id: form.id || undefined,
  companyId: session.companyId,
  ...pick(form, ['salesman', 'storeId', 'orderTime', 'remark', 'industry', 'styleType']),
  warehouseId: form.warehouseId,
  [kind.typeIdField]: form.typeId,
})
