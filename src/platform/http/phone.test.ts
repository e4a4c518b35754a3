/*
 * Checks the phone's HTTP client against a mocked native plugin, so no request goes out. The tests
 * queue native answers or failures, call the client, and look either at its result or at the
 * options the plugin was given. The mock is shared by all tests.
 */
import { CapacitorHttp } from '@capacitor/core'
import { expect, it, vi } from 'vitest'
import { phoneHttp } from './phone'

vi.mock('@capacitor/core', () => ({ CapacitorHttp: { request: vi.fn() } }))

const native = vi.mocked(CapacitorHttp.request)
const url = 'https://example.com/a'
const send = () => phoneHttp.send({ method: 'POST', url, headers: {}, body: '{"id":"1"}' })

function answers(data: unknown, type: string, status = 200) {
  // Queued answers are used up in order, one for each request, so a test queues as many as it
  // sends.
  native.mockResolvedValueOnce({ url, status, data, headers: { 'Content-Type': type } })
}

it('gives every answer as text, also one that the native side has parsed', async () => {
  answers({ code: 0 }, 'application/json')
  answers('<p>错误</p>', 'text/html', 502)
  // The array's elements are awaited from left to right, so the first call takes the 200 and the
  // second the 502.
  expect([await send(), await send()]).toEqual([
    { status: 200, text: '{"code":0}' },
    { status: 502, text: '<p>错误</p>' },
  ])
})

it.each([
  [{ code: 'SocketTimeoutException', message: 'timeout' }, false],
  [{ code: 'SocketException', message: 'Connection reset' }, false],
  [{ code: 'UnknownHostException', message: 'No address' }, true],
])('fails alike, and tells whether the request was sent: %j', async (failure, unsent) => {
  native.mockRejectedValueOnce(failure)
  await expect(send()).rejects.toMatchObject({ message: 'request:fail', unsent })
})

it('takes a request for unsent only if the network was missing before it', async () => {
  // The spy passes the real value through until the mocked request sets it to false. The first
  // call therefore starts online and loses the network on the way, while the second is offline
  // from the start.
  const isOnline = vi.spyOn(navigator, 'onLine', 'get')
  native.mockImplementation(() => {
    isOnline.mockReturnValue(false)
    return Promise.reject(new Error('The network connection was lost.'))
  })
  await expect(send()).rejects.toMatchObject({ unsent: false })
  await expect(send()).rejects.toMatchObject({ unsent: true })
})

// Only the PDF comes as Base64 and has to be decoded. JSON and the body of a 404 must be kept as
// text; "Not found!" is not even valid Base64.
it.each([
  [btoa('%PDF'), 'application/pdf', 200, '%PDF'],
  [{ code: 1 }, 'application/json', 200, '{"code":1}'],
  ['Not found!', 'text/plain', 404, 'Not found!'],
])('downloads %j', async (data, type, status, text) => {
  answers(data, type, status)
  expect(await (await phoneHttp.download(url)).content.text()).toBe(text)
})

it('uploads the local file as the part "file"', async () => {
  const picture = new Response('dots', { headers: { 'content-type': 'image/png' } })
  // The client reads the local file with fetch, so this stands in for the picture alone; the
  // upload itself goes to the native mock.
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(picture)
  answers({ code: 0 }, 'application/json')
  await phoneHttp.upload({ url, headers: {}, filePath: 'blob:1', fields: { sourceType: '29' } })
  expect(native.mock.lastCall?.[0].data).toEqual([
    { type: 'string', key: 'sourceType', value: '29' },
    {
      type: 'base64File',
      key: 'file',
      value: btoa('dots'),
      contentType: 'image/png',
      fileName: 'upload.png',
    },
  ])
})

it("passes a request's own limit for connecting too", async () => {
  answers({ code: 0 }, 'application/json')
  await phoneHttp.send({ method: 'POST', url, headers: {}, timeOutMs: 99_000 })
  expect(native.mock.lastCall?.[0]).toMatchObject({ connectTimeout: 99_000, readTimeout: 99_000 })
})
