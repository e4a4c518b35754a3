/** Native HTTP: the server sends no CORS headers, so the web view's own fetch cannot reach it. */
import { CapacitorHttp, type HttpOptions, type HttpResponse } from '@capacitor/core'
import { base64Of, blobOf } from '../base64'
import { failureOf } from '../failure'
import { browserHttp, readUpload } from './browser'
import { TIME_OUT_MS, TransportError, type Http } from './types'

/** iOS takes `connectTimeout` as the limit of the whole request, so both limits are the same. */
async function exchange(options: HttpOptions, timeOutMs = TIME_OUT_MS) {
  // Only now: a network that goes later may have carried the request.
  const isOffline = !navigator.onLine
  try {
    return await CapacitorHttp.request({
      connectTimeout: timeOutMs,
      readTimeout: timeOutMs,
      responseType: 'text',
      ...options,
    })
  } catch (error) {
    // Android's names for having no network, or no way to the server.
    const unreached = /UnknownHost|ConnectException|NoRouteToHost/.test(`${failureOf(error).code}`)
    throw new TransportError('request:fail', isOffline || unreached)
  }
}

/** The native side parses a JSON answer whatever it was asked for. */
const textOf = ({ data }: HttpResponse) => (typeof data === 'string' ? data : JSON.stringify(data))

const asText = (answer: HttpResponse) => ({ status: answer.status, text: textOf(answer) ?? '' })

function asBlob(answer: HttpResponse) {
  const header = Object.entries(answer.headers).find(([name]) => /^content-type$/i.test(name))
  const type = header?.[1] ?? ''
  const isBase64 = answer.status < 400 && !type.includes('application/json')
  const content = isBase64 ? blobOf(answer.data ?? '', type) : new Blob([textOf(answer)], { type })
  return { status: answer.status, content }
}

const isOnDevice = (url: string) => !/^https?:/i.test(url) || url.startsWith(`${location.origin}/`)

export const phoneHttp: Http = {
  send: async ({ body, timeOutMs, ...request }) =>
    asText(await exchange({ ...request, data: body }, timeOutMs)),

  async upload({ url, headers, filePath, fields }) {
    const { content, fileName } = await readUpload(filePath)
    const file = { value: await base64Of(content), contentType: content.type, fileName }
    const answer = await exchange({
      method: 'POST',
      url,
      headers: {
        ...headers,
        'Content-Type': `multipart/form-data; boundary=${crypto.getRandomValues(new Uint32Array(4)).join('')}`,
      },
      dataType: 'formData',
      data: [
        ...Object.entries(fields).map(([key, value]) => ({ type: 'string', key, value })),
        { type: 'base64File', key: 'file', ...file },
      ],
    })
    return asText(answer)
  },

  async download(url) {
    if (isOnDevice(url)) return browserHttp.download(url)
    return asBlob(await exchange({ method: 'GET', url, responseType: 'blob' }))
  },
}
