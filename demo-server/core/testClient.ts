/** Calls the API in memory as the app would, for unit tests. */
import { createHash, randomUUID } from 'node:crypto'
import type { ApiResponse } from '@/common/request/types'
import { createApi } from './api.ts'
import { PASSWORD } from './companies.ts'

export const api = await createApi({ withControls: true })

/** A logged-in client with a world of its own. `get` and `post` give `data` or throw `message`. */
export async function logIn(username: string) {
  const secret = import.meta.env.MORAVEL_APP_SECRET
  const headers = {
    cookie: `demo-world=${randomUUID()}`,
    appId: import.meta.env.MORAVEL_APP_ID,
    timestamp: '1700000000',
    sign: createHash('md5').update(`${secret}1700000000${secret}`).digest('hex').toUpperCase(),
    authorization: '',
  }

  async function send<T>(path: string, init: RequestInit) {
    const response = await api.request(path, { ...init, headers })
    const { code, data, message } = (await response.json()) as ApiResponse<T>
    if (code !== 0) throw new Error(`${code} ${message}`)
    return data
  }
  const get = <T>(path: string, query: Record<string, string> = {}) =>
    send<T>(`${path}?${new URLSearchParams(query)}`, {})
  const post = <T>(path: string, body: object = {}) =>
    send<T>(path, { method: 'POST', body: JSON.stringify(body) })

  const user = await post<{ authorization: string; employeeId: string }>('/login', {
    username,
    password: PASSWORD,
  })
  headers.authorization = user.authorization
  return { get, post, headers, user }
}
