/** Turns an export request into its link. A link holds the token: never log it or hand it on. */
import { exportStmt } from '@/api/exportStmt'
import { statement } from '@/api/statement'
import type { ExportParams, WebViewRequest } from '@/common/contracts/webView'
import type { Id } from '@/common/values'
import type { Side } from '../side'

type Format = 'excel' | 'pdf'
/**
 * The tables below are typed after this one endpoint, so each entry has to fit its signature.
 */
type Link = typeof exportStmt.receivableList

/** By `exportTypeE`. */
type Links = { [exportType: number]: Link; other: Link }

/**
 * Handed in by the caller, so links can be built for a fixed user without a session.
 */
export interface Credentials {
  token: string
  companyId: Id
}

/**
 * Links without a template, by side, format and type. The fallbacks are not symmetrical: a
 * spreadsheet of type 3 has its own entry for a supplier but takes `other` for a customer.
 */
const BUILT_IN: Record<Side, Record<Format, Links>> = {
  customer: {
    excel: {
      100: exportStmt.receivableList,
      101: exportStmt.saleStmtList4All4ExcelUrl,
      4: exportStmt.saleStmtList4ExcelUrl,
      other: exportStmt.saleStmtOrder4Excel,
    },
    pdf: { 3: exportStmt.saleStmtOrderUrl, other: exportStmt.saleStmtListUrl },
  },
  supplier: {
    excel: {
      200: exportStmt.payableList,
      201: exportStmt.purchaseStmtList4All4ExcelUrl,
      3: exportStmt.purchaseStmtOrder4ExcelUrl,
      other: exportStmt.purchaseStmtList4ExcelUrl,
    },
    pdf: { 3: exportStmt.purchaseStmtOrderUrl, other: exportStmt.purchaseStmtListUrl },
  },
}

/**
 * Spreadsheets with a template. A PDF with one needs no table, as a single endpoint serves both
 * sides.
 */
const CUSTOM_EXCEL: Record<Side, Links> = {
  customer: { 3: exportStmt.exportSaleCustomOrderExcel, other: exportStmt.saleCustomExcel },
  supplier: { 3: exportStmt.purchaseCustomOrderExcel, other: exportStmt.purchaseCustomExcel },
}

/** The queries of the links with a template. Fields that are `undefined` are left out. */
function templateQueries(side: Side, params: ExportParams, { token, companyId }: Credentials) {
  const { endTime, startTime, templateId, templateUrl, isExcludeCash, isIncludeDeposit } = params
  // The order of fields in these objects becomes their order in the link, and the tests compare
  // whole links.
  const head = { companyId, endTime, startTime, templateId }
  const authorization = token
  const settleAccountIds = params.settleAccountIds ?? []
  // An empty id becomes undefined, so a statement of everybody names no party.
  const partyId = params.customerId || undefined
  const remark = params.remark || undefined
  const party =
    side === 'customer' ? { isIncludeDeposit, customerId: partyId } : { supplierId: partyId }

  // The sides differ in field order, and in an empty remark: a customer's is still sent, a
  // supplier's is left out.
  const excel =
    side === 'customer'
      ? {
          ...head,
          templateUrl,
          authorization,
          settleAccountIds,
          remark: remark ?? '',
          isExcludeCash,
          ...party,
        }
      : { ...head, authorization, templateUrl, settleAccountIds, isExcludeCash, remark, ...party }
  // The endpoint takes the party as `orderId`, and the period and filters travel nested in
  // `extras`.
  const pdf = {
    companyId,
    orderId: partyId,
    orderType: params.orderType,
    // Here the template's type, not an edition.
    styleType: params.orderType,
    templateId,
    token,
    extras: { ...head, authorization, settleAccountIds, isExcludeCash, ...party, remark },
  }
  // The keys must match `Format`, because the caller picks its query by that name.
  return { excel, pdf }
}

function statementLink(side: Side, format: Format, request: WebViewRequest, user: Credentials) {
  const params = request.params ?? {}
  // '3' and 3 find the same entry. A missing type becomes NaN, finds none and takes `other`.
  const linkOf = (links: Links) => links[Number(request.exportTypeE)] ?? links.other
  if (params.templateId) {
    const link = format === 'pdf' ? exportStmt.exportTempPdf : linkOf(CUSTOM_EXCEL[side])
    return link.get(templateQueries(side, params, user)[format])
  }
  // A supplier's id arrives in `customerId` and goes out under both names, as in
  // customerId=7&supplierId=7.
  const supplier = side === 'supplier' && params.customerId ? { supplierId: params.customerId } : {}
  // The token is added last, so a parameter of the same name cannot replace it.
  return linkOf(BUILT_IN[side][format]).get({ ...params, ...supplier, authorization: user.token })
}

/** Nothing when the request names no known source. */
export function exportLink(request: WebViewRequest, user: Credentials) {
  // Matches parts of `from`, so 'customer-excel' yields both a source and a format. The first word
  // listed here wins.
  const named = <Word extends string>(...words: Word[]) =>
    words.find((word) => request.from?.includes(word))
  const source = named('customer', 'supplier', 'flow')
  const format = named('excel', 'pdf')

  // Handled before the format check, since a flow's link does not depend on a format.
  if (source === 'flow') {
    const src = statement.exportExcel.get({ ...request.params, authorization: user.token })
    return { src, fileType: request.formatType || 'xlsx' }
  }
  if (!source || !format) return undefined
  const src = statementLink(source, format, request, user)
  // Follows the format in `from` alone: a `formatType` of 'xls' still gives 'xlsx' here.
  return { src, fileType: format === 'pdf' ? 'pdf' : 'xlsx' }
}
