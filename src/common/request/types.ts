import type { Id } from '../values'

export interface ApiResponse<T = unknown> {
  code?: number | string
  data: T
  message?: string
}

export interface PageResult<Row> {
  data: Row[]
  total: number | string
  pageNo?: number
}

/** Rule 1 is ascending and 2 descending. Most lists send it as text, a few as a number. */
export interface SortRule {
  field: string
  rule: string | number
}

/** A list request. Filter menus add fields of their own by name. */
export interface ListQuery {
  companyId?: Id
  pageNo?: number
  pageSize?: number
  keyword?: string
  startTime?: string
  endTime?: string
  orderBy?: SortRule[]
  styleType?: number | string
  [filter: string]: unknown
}

export const NO_NETWORK = '无网络，请检查网络连接'

/**
 * A failed request. The request layer has already told the user what there is to tell, so a page
 * may let it propagate: the app's error handlers pass over it.
 */
export class RequestError extends Error {
  /** "withheld" was not sent, because the user went back from the question before it. */
  readonly kind: 'refused' | 'transport' | 'session' | 'unanswered' | 'withheld'
  /** The user has not been told, as the page shows what it could not read. */
  readonly isSilent: boolean

  constructor(
    kind: RequestError['kind'],
    message = '',
    { isSilent = false, ...options }: ErrorOptions & { isSilent?: boolean } = {},
  ) {
    super(message, options)
    this.kind = kind
    this.isSilent = isSilent
  }
}
