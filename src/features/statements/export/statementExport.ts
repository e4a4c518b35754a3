/** The rules of a statement's export. */
import type { Template } from '@/api/template'
import type { SpreadsheetFormat, WebViewRequest } from '@/common/contracts/webView'
import { dayOf, endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import type { Id } from '@/common/values'
import { daysOf, monthToDate, type Period } from '@/lists'
import type { Side } from '../side'
import { BUILT_IN_TEMPLATE } from './templateChoice'

/**
 * Also the second half of the request's `from`, as in "customer-pdf".
 */
export type ExportKind = 'pdf' | 'excel'

/** "3" has a row for each document, "4" for each of their lines. */
export type ExportType = '3' | '4'

export const NO_TEMPLATE: Template = { id: '', name: '' }

/**
 * `satisfies` checks that both sides are present yet keeps the exact shape, which lets
 * `templateType` index the codes by kind and then by export type.
 */
export const exportSides = {
  customer: {
    title: '客户对账单',
    pdfTitle: '导出客户对账单',
    partyLabel: '对账单客户',
    templateTypes: { pdf: { 3: 64, 4: 35 }, excel: { 3: 40, 4: 27 } },
    excelNeedsTemplate: true,
    firstExcelTemplate: NO_TEMPLATE,
    /** The sheet has a remark, the two flags and the accounts to remit to. */
    hasExtras: true,
  },
  supplier: {
    title: '供应商对账单',
    pdfTitle: '导出供应商对账单',
    partyLabel: '对账供应商',
    templateTypes: { pdf: { 3: 65, 4: 36 }, excel: { 3: 41, 4: 28 } },
    excelNeedsTemplate: false,
    firstExcelTemplate: BUILT_IN_TEMPLATE,
    hasExtras: false,
  },
} satisfies Record<Side, object>

export interface ExportChoice {
  side: Side
  kind: ExportKind
  exportTypeE: ExportType
  /**
   * Used for Excel only; a PDF request carries undefined here.
   */
  formatType: SpreadsheetFormat
  template: Template
  period: Period
  /**
   * Sent only for a side with `hasExtras`; otherwise the remark of the statement's query is used.
   */
  remark: string
}

/**
 * `as const` makes `ExportRange` the union of these captions, so each new one must also be a range
 * that `daysOf` accepts.
 */
export const QUICK_RANGES = ['上个月', '今日', '昨日', '本周', '本月', '本季', '今年'] as const

export type ExportRange = (typeof QUICK_RANGES)[number]

/** Unlike the filter bar's, this "本月" ends today. */
export function exportPeriod(range: ExportRange, now = new Date()): Period {
  // Only whole days are picked here; the next line widens them to the start of the first and the
  // end of the last.
  const [start, end] = range === '本月' ? monthToDate(now) : daysOf(range, now)
  return [startOfDay(start), endOfDay(end)]
}

/**
 * The prompt appears only when both ends are missing. The same text ends the export's file name.
 */
export const periodDateStr = (period: Period) =>
  period.some(Boolean) ? period.map(dayOf).join('~') : '请选择时间'

/**
 * For a supplier's PDF with type "3" this gives 65, for a customer's Excel sheet with type "4" it
 * gives 27.
 */
export const templateType = ({ side, kind, exportTypeE }: ExportChoice) =>
  exportSides[side].templateTypes[kind][exportTypeE]

/**
 * Returns the first reason against the export, or undefined when it may go ahead. A missing
 * template stops only the customers' Excel export; PDFs and the suppliers' sheets pass this test
 * without one.
 */
export function exportRefusal({ side, kind, template, period }: ExportChoice) {
  if (kind === 'excel' && exportSides[side].excelNeedsTemplate && !template.id)
    return '请先选择模板'
  if (!period[0]) return '请先指定对账起始时间'
  return period[1] ? undefined : '请先指定对账截止时间'
}

/** `query` is the statement's own. The fields are in the order that the link must have. */
export function statementExport(
  choice: ExportChoice,
  query: ListQuery,
  { companyName, settleAccountIds }: { companyName: string; settleAccountIds: Id[] },
): WebViewRequest {
  const { side, kind, template, period } = choice
  const ifExcel = <T>(value: T) => (kind === 'excel' ? value : undefined)
  // The period comes from the choice, not from the statement's query, so an export can cover other
  // days than the page shows.
  const params = {
    companyId: query.companyId,
    startTime: period[0],
    endTime: period[1],
    orderType: query.orderType as string | undefined,
    customerId: query.customerId as Id | undefined,
    customerName: query.customerName,
    remark: exportSides[side].hasExtras ? choice.remark : (query.remark as string | undefined),
    isExcludeCash: query.isExcludeCash as number,
    isIncludeDeposit: query.isIncludeDeposit as number | undefined,
    settleAccountIds,
  }
  // Spread over `params` when a template is chosen. `orderType` gets the template's code but keeps
  // its fourth place, since overwriting a key does not move it; `templateId` and `templateUrl` go
  // to the end.
  const templated = {
    templateId: template.id,
    orderType: templateType(choice),
    templateUrl: ifExcel(template.templateUrl),
  }
  // Without a template the statement's own `orderType` stays. A missing customer name leaves its
  // part of the file name blank between the two hyphens.
  return {
    title: exportSides[side].title,
    exportTypeE: choice.exportTypeE,
    params: template.id ? { ...params, ...templated } : params,
    from: `${side}-${kind}`,
    formatType: ifExcel(choice.formatType),
    fileName: `${companyName}-${query.customerName ?? ''}-${periodDateStr(period)}`,
  }
}
