/** The one road to the server: signs, sends, judges the answer and renews an expired session. */
import { md5 } from 'js-md5'
import { showLoading, toast } from '@/platform/dialogs'
import { http, TransportError, type HttpAnswer } from '@/platform/http'
import { protectedStorage, storage } from '@/platform/storage'
import { settings } from '../settings'
import { parseJson } from '../values'
import { UNEXPLAINED_FAILURE } from './answers'
import { NO_NETWORK, RequestError, type ApiResponse } from './types'

export * from './answers'
export { sendOnce } from './repeats'
export * from './types'

type Method = 'GET' | 'POST' | 'PUT'

export const SESSION_EXPIRED = 10001
const LOGIN_PATH = '/login'
const UPLOAD_PATHS = ['/attach/upload', '/ai/ocr', '/ai/analyzeImg']
/** The server generates a picture before it answers, which can take minutes. */
const LONG_WAITS: Partial<Record<string, number>> = { '/zqai/makeImg/changeClothes': 30 * 60_000 }

export const isTestEnvironment = storage.get('customDevType') === 'dev'
const environment = isTestEnvironment ? settings.test : settings.production
export const server_url = environment.baseUrl

let relogin = async () => false

/** Hands over the step that logs in again; it answers whether there is a new token. */
export function setRelogin(step: () => Promise<boolean>) {
  relogin = step
}

let sessionNo = 0

/** After a logout, a refused renewal or a change of user, what is still under way belongs to nobody. */
export const endSession = () => void sessionNo++

/** Gives the test whether the session of this moment still lasts. */
export function holdSession() {
  const held = sessionNo
  return () => held === sessionNo
}

function asTexts(data: object) {
  return Object.entries(data)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]): [string, string] => {
      if (value === null) return [name, '']
      return [name, typeof value === 'object' ? JSON.stringify(value) : String(value)]
    })
}

/** The address of a download or a GET request. Sends nothing and adds no token. */
export function getUrl(path: string, data: object = {}) {
  const pairs = asTexts(data).map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  return server_url + path + (pairs.length > 0 ? `?${pairs.join('&')}` : '')
}

const storedToken = () => protectedStorage.get<string>('authorization') ?? ''
const token = () => ({ authorization: storedToken() })

/**
 * Sends a file and the token, and nothing else. It neither logs in again nor tells the user: a failed
 * transfer, or an answer that is not JSON, gives nothing.
 */
export async function uploadQuietly<T>(path: string, filePath: string) {
  try {
    const upload = { url: server_url + path, headers: token(), filePath, fields: {} }
    return parseJson<ApiResponse<T>>((await http.upload(upload)).text)
  } catch (error) {
    if (error instanceof TransportError) return undefined
    throw error
  }
}

/** Fixes body, timestamp and sign, so that a re-send differs in its token only. */
function prepare(method: Method, path: string, data: object): () => Promise<HttpAnswer> {
  if (UPLOAD_PATHS.some((uploadPath) => path.includes(uploadPath))) {
    const fields = Object.fromEntries(asTexts(data))
    const filePath = fields.filePath ?? ''
    return () => http.upload({ url: server_url + path, headers: token(), filePath, fields })
  }

  const { appId, appSecret } = environment
  const timestamp = String(Math.floor(Date.now() / 1000))
  const sign = md5(appSecret + timestamp + appSecret).toUpperCase()
  const headers = { 'content-type': 'application/json', appId, timestamp, sign }
  const target =
    method === 'GET'
      ? { url: getUrl(path, data) }
      : { url: server_url + path, body: JSON.stringify(data), timeOutMs: LONG_WAITS[path] }
  return () => http.send({ method, ...target, headers: { ...headers, ...token() } })
}

async function transmit(method: Method, send: () => Promise<HttpAnswer>) {
  try {
    const { status, text } = await send()
    const record = parseJson<ApiResponse>(text)
    const code = Number(record?.code ?? 0)
    return { status, body: record ?? text, code, message: record?.message }
  } catch (error) {
    if (!(error instanceof TransportError)) throw error
    const isSilent = method !== 'POST'
    if (!isSilent && error.message === 'request:fail') toast(NO_NETWORK, 5000)
    throw new RequestError('transport', error.message, { cause: error, isSilent })
  }
}

/** A request with its HTTP status, for the few callers that expect a text instead of JSON. */
export async function exchange(method: Method, path: string, data: object = {}, loading = false) {
  const send = prepare(method, path, data)
  const lasts = holdSession()
  const overlay = loading ? showLoading() : undefined
  const sentToken = storedToken()
  let answer = await transmit(method, send).finally(() => overlay?.hide())

  if (answer.code === SESSION_EXPIRED && path !== LOGIN_PATH) {
    // Whoever was sent before the last login needs none of its own.
    const isRenewed = lasts() && (sentToken !== storedToken() || (await relogin())) && lasts()
    if (isRenewed) answer = await transmit(method, send)
    if (answer.code === SESSION_EXPIRED) throw new RequestError('session', answer.message)
  }
  if (answer.code !== 0) {
    toast(answer.message || UNEXPLAINED_FAILURE, 5000)
    throw new RequestError('refused', answer.message)
  }
  return { status: answer.status, body: answer.body }
}

/** A body that is not JSON comes through as its text, in which `isOk` finds no code. */
async function call<T>(method: Method, path: string, data?: object, loading?: boolean) {
  return (await exchange(method, path, data, loading)).body as ApiResponse<T>
}

export const get = <T>(path: string, data?: object, loading?: boolean) =>
  call<T>('GET', path, data, loading)

export const post = <T>(path: string, data?: object, loading?: boolean) =>
  call<T>('POST', path, data, loading)

export const put = <T>(path: string, data?: object) => call<T>('PUT', path, data)
