import { exchange, type ListQuery, type PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById, Code, Named } from './types/common'

export interface Template extends Named {
  /** A small picture of a print template. */
  thumbnail?: string
  /** The file of a spreadsheet template. */
  templateUrl?: string
}

export interface PrintJob {
  companyId: Id
  equipmentId: Id
  [field: string]: unknown
}

const HTML_PATH = '/cloudPrint/getTemplateHtml'

/** Answers with the document itself, so only the HTTP status tells it from an error page. */
async function templateHtml(body: object, loading = false) {
  const answer = await exchange('POST', HTML_PATH, body, loading)
  const text: unknown = answer.body
  const isDocument = answer.status >= 200 && answer.status < 300 && typeof text === 'string'
  return isDocument && text.trim() ? text : undefined
}

// prettier-ignore
export const template = {
  add: post<Partial<Template>>('add', '/template/add'),
  delete: post<ById>('change', '/template/del'),
  get: get<ById, Template>('/template/get', '', 'off'),
  list: post<ListQuery, PageResult<Template> & { printShowLastDebt?: Code }>('read', '/template/list'),
  update: post<Partial<Template>>('change', '/template/update'),
  cloudPrint: post<PrintJob, string>('read', '/cloudPrint/order', '云打印', 'off'),
  cloudPrintImg: post<PrintJob, string>('read', '/cloudPrint/bridgeDriver', '云打印15', 'off'),
  getTemplateHtml: { url: HTML_PATH, name: '打印预览网页', post: templateHtml },
  exportTemplateList: post<ListQuery, PageResult<Template>>('read', '/exportTemplate/list'),
}
