/** For unit tests: stands in for the server at the HTTP layer, so the real request layer runs. */
import { vi } from 'vitest'
import { http, type HttpRequest } from '@/platform/http'

export const ok = (data: unknown = null) => ({ code: 0, data })

export interface FakeRequest extends Pick<HttpRequest, 'method' | 'headers'> {
  path: string
  data: Record<string, unknown>
}

/** `answer` gives the body (a text is sent as it is) or throws. The requests are collected. */
export function fakeServer(answer: (request: FakeRequest) => unknown) {
  const requests: FakeRequest[] = []
  vi.spyOn(http, 'send').mockImplementation(async ({ method, url, headers, body }) => {
    const { pathname, searchParams } = new URL(url, 'http://localhost')
    const data = body ? JSON.parse(body) : Object.fromEntries(searchParams)
    const request = { method, headers, data, path: pathname.replace(/^\/api/, '') }
    requests.push(request)
    const reply = await answer(request)
    return { status: 200, text: typeof reply === 'string' ? reply : JSON.stringify(reply) }
  })
  return requests
}
