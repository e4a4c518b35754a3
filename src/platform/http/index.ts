import { browserHttp } from './browser'
import type { Http } from './types'

export * from './types'

export const http: Http = browserHttp
