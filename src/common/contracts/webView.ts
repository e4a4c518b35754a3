import { navigateTo } from '@/platform/navigation'
import type { Id } from '../values'

export type SpreadsheetFormat = 'xls' | 'xlsx'

/** The query of an export link, in the order in which the server gets it. */
export interface ExportParams {
  startTime?: string
  endTime?: string
  /** Also a supplier's id. */
  customerId?: Id
  remark?: string
  isExcludeCash?: number
  isIncludeDeposit?: number
  settleAccountIds?: Id[]
  templateId?: Id
  templateUrl?: string
  /** The filter's document type; beside a `templateId`, the template's type. */
  orderType?: number | string
  [field: string]: unknown
}

/** What a page hands the web view: a ready address (`url`), or an export (`from` and `params`). */
export interface WebViewRequest {
  title?: string
  url?: string
  /** With `url`: the address is a contract's PDF file. */
  isContractAttach?: boolean
  from?: `${'customer' | 'supplier'}-${'pdf' | 'excel'}` | 'flow-excel'
  params?: ExportParams
  /** 3 per document, 4 per line; 100 and 200 the debt lists; 101 and 201 all their statements. */
  exportTypeE?: number | string
  /** Without its extension. */
  fileName?: string
  /** Only names the downloaded file. */
  formatType?: SpreadsheetFormat
}

export const openWebView = (request: WebViewRequest) =>
  navigateTo('/sub-user/pages/webview', { params: request })
