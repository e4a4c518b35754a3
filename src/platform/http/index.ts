/*
 * Chooses the HTTP client by platform; the phone's client is imported only once a request is made.
 */
import { isPhone } from '../runtime'
import { browserHttp } from './browser'
import type { Http } from './types'

export * from './types'

const phone = async () => (await import('./phone')).phoneHttp

export const http: Http = isPhone
  ? {
      send: async (request) => (await phone()).send(request),
      upload: async (upload) => (await phone()).upload(upload),
      download: async (url) => (await phone()).download(url),
    }
  : browserHttp
