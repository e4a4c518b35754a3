/*
 * Drives the request layer against a fake server that records what was sent and answers as each
 * test decides. Covered are signing and encoding, the judging of answers, the renewal of an
 * expired session, the question before a doubtful save is repeated, and the API entries built on
 * top. Token, relogin step and the list of unanswered saves live in modules and outlast a single
 * call, so the helpers and the order of calls within a test matter.
 */
import { createHash } from 'node:crypto'
import { describe, expect, it, vi } from 'vitest'
import { $api } from '@/api'
import {
  get as getEntry,
  post as postEntry,
  postAsGet,
  variants,
  withRemote,
  type Effect,
} from '@/api/entry'
import { showModal, toast } from '@/platform/dialogs'
import { overlays } from '@/platform/dialogs/state'
import { http, TransportError } from '@/platform/http'
import { protectedStorage } from '@/platform/storage'
import { useWriteGuard } from '../async'
import { settings } from '../settings'
import { fakeServer, ok } from '../testing'
import { dataOf, get, getUrl, post, setRelogin, succeeded } from './index'

// Everything else stays real, above all the loading overlay, whose number the tests read from
// `overlays`.
vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original()),
  toast: vi.fn(),
  showModal: vi.fn(),
}))

/**
 * The code is a text here, and the request layer has to turn it into a number before it compares.
 */
const expired = { code: '10001', message: '登录已过期' }

/**
 * Starts from the token "old". An empty token stands for a login that failed: the step then
 * answers false.
 */
function reloginGives(token: string) {
  protectedStorage.set('authorization', 'old')
  setRelogin(async () => {
    protectedStorage.set('authorization', token)
    return token !== ''
  })
}

describe('sending', () => {
  it('signs with secret, timestamp and secret', async () => {
    const requests = fakeServer(() => ok())
    await post('/a')
    const { timestamp, sign, appId } = requests[0]!.headers
    const { appSecret } = settings.production
    // Computed with Node's own MD5, so that the expected value does not come from the library
    // under test.
    const digest = createHash('md5').update(`${appSecret}${timestamp}${appSecret}`).digest('hex')
    expect({ sign, appId }).toEqual({
      sign: digest.toUpperCase(),
      appId: settings.production.appId,
    })
  })

  it('encodes values, lists as JSON, and leaves absent ones out', () => {
    expect(getUrl('/a')).toBe('/api/a')
    expect(getUrl('/a', { ids: [1, 2], name: 'A&B', no: undefined })).toBe(
      '/api/a?ids=%5B1%2C2%5D&name=A%26B',
    )
  })

  it('keeps the overlay up until each request that shows it has its answer', async () => {
    const answers: ((body: unknown) => void)[] = []
    fakeServer(() => new Promise((resolve) => answers.push(resolve)))
    const sent = [post('/a', {}, true), post('/a', {}, true), post('/a')]
    // All three must be waiting before the first answer, or the counts below would not show them
    // overlapping.
    await vi.waitFor(() => expect(answers).toHaveLength(3))
    const left: number[] = []
    // The request without an overlay is answered first and leaves both overlays up; the other two
    // then take down one each.
    for (const index of [2, 0, 1]) {
      answers[index]!(ok())
      await sent[index]
      left.push(overlays.length)
    }
    expect(left).toEqual([2, 1, 0])
  })
})

describe('answers', () => {
  it('shows and throws the message of a refusal', async () => {
    fakeServer(() => ({ code: 500, message: '库存不足' }))
    await expect(post('/a')).rejects.toThrow('库存不足')
    expect(toast).toHaveBeenLastCalledWith('库存不足', 5000)

    // Without a message from the server the general text takes its place.
    fakeServer(() => ({ code: 500, message: null }))
    await expect(post('/a')).rejects.toThrow()
    expect(toast).toHaveBeenLastCalledWith('操作失败，请稍后重试', 5000)
  })

  // A text has no code and is taken as 0 while sending, so the request resolves. `succeeded` and
  // `dataOf` look for a real code 0 and turn it down.
  it('passes a text on, but never as a success', async () => {
    fakeServer(() => '<html>502</html>')
    expect(await post('/a')).toBe('<html>502</html>')
    expect(succeeded(await post('/a'))).toBe(false)
    await expect(dataOf(post('/a'))).rejects.toThrow()
  })

  it('reports a dead network for POST, and for whatever the user has started', async () => {
    fakeServer(() => Promise.reject(new TransportError('request:fail')))
    vi.mocked(toast).mockClear()
    // A failed GET stays quiet even with an overlay; its error is only marked as silent.
    await expect(get('/a', {}, true)).rejects.toThrow()
    expect(toast).not.toHaveBeenCalled()
    await expect(post('/a', {}, true)).rejects.toThrow()
    expect(toast).toHaveBeenCalledWith('无网络，请检查网络连接', 5000)
    // The overlay is taken down on failure as well.
    expect(overlays).toHaveLength(0)

    // Within the guard a GET failure is told too, while the POST, which has already shown its
    // toast, is not told twice.
    for (const send of [get, post]) {
      vi.mocked(toast).mockClear()
      await expect(useWriteGuard().guard(() => send('/a'))()).rejects.toThrow()
      expect(toast).toHaveBeenCalledOnce()
    }
  })
})

describe('an expired session', () => {
  it('re-sends the same request with the new token', async () => {
    reloginGives('new')
    const requests = fakeServer(({ headers }) =>
      headers.authorization === 'new' ? ok(1) : expired,
    )
    const form = { amount: 5 }
    const saving = post('/a', form)
    // Changes the form while the first send is under way. The body was fixed when `post` was
    // called, so the re-send still carries 5.
    form.amount = 6
    expect(await saving).toEqual(ok(1))
    const [first, second] = requests
    // Timestamp and sign are the same in both requests; only the token is read anew.
    expect(second).toEqual({ ...first, headers: { ...first!.headers, authorization: 'new' } })
  })

  // The last column counts the sends: a renewal allows one re-send, a failed login none, and the
  // login path is left out of renewal altogether.
  it.each([
    ['the re-send expires too', '/a', 'new', 2],
    ['the login fails', '/a', '', 1],
    ['it is the login itself', '/login', 'new', 1],
  ])('gives up when %s', async (_, path, token, sends) => {
    reloginGives(token)
    const requests = fakeServer(() => expired)
    await expect(post(path)).rejects.toThrow()
    expect(requests).toHaveLength(sends)
  })

  it('needs no login for a request that was sent before the last one', async () => {
    reloginGives('')
    fakeServer(({ headers }) => {
      if (headers.authorization === 'new') return ok()
      // Acts as another request that logged in meanwhile. The stored token now differs from the
      // one sent, so a re-send is enough; the relogin step would have failed and emptied the
      // token.
      protectedStorage.set('authorization', 'new')
      return expired
    })
    expect(await post('/a')).toEqual(ok())
  })

  // Form fields travel as texts, so 29 becomes "29", and neither sign nor content type is added.
  it('re-sends an upload as an upload, with the token as its only header', async () => {
    reloginGives('new')
    const upload = vi
      .spyOn(http, 'upload')
      .mockResolvedValueOnce({ status: 200, text: JSON.stringify(expired) })
      .mockResolvedValueOnce({ status: 200, text: JSON.stringify(ok()) })
    await post('/attach/upload', { filePath: 'blob:1', sourceType: 29 })
    expect(upload).toHaveBeenLastCalledWith({
      url: '/api/attach/upload',
      headers: { authorization: 'new' },
      filePath: 'blob:1',
      fields: { filePath: 'blob:1', sourceType: '29' },
    })
  })
})

describe('a new record whose save got no answer', () => {
  type Case = [name: string, effect: Effect, body: object, answer: () => unknown]
  const form = { name: 'A' }
  const lost = () => Promise.reject(new TransportError('request:fail'))
  // The second argument marks the request as not sent, so the server cannot have stored anything.
  const unsent = () => Promise.reject(new TransportError('request:fail', true))

  /** Saves again what got no answer, unchanged unless given. Gives how many requests there were. */
  async function repeat(
    effect: Effect,
    body: object,
    answer: () => unknown,
    { agrees = false, again = body } = {},
  ) {
    // Clears the calls as well, so `showModal` counts for the latest `repeat` only.
    vi.mocked(showModal).mockReset().mockResolvedValue(agrees)
    // The first request gets the answer under test and later ones succeed. A result of 1 therefore
    // means that the second save was held back.
    const requests = fakeServer(() => (requests.length > 1 ? ok() : answer()))
    const entry = postEntry<object>(effect, `/${effect}`)
    await entry.post(body).catch(() => {})
    await entry.post(again).catch(() => {})
    return requests.length
  }

  it.each<Case>([
    ['is not repeated', 'add', form, lost],
    ['is not repeated after an error page', 'save', form, () => '<h1>502</h1>'],
  ])('%s until the user agrees', async (_, effect, body, answer) => {
    expect(await repeat(effect, body, answer)).toBe(1)
    expect(showModal).toHaveBeenCalledOnce()
    // The save of the line above is still unanswered, so this run asks before its first request
    // and again before its second. Both are agreed to, and the final success clears the note.
    expect(await repeat(effect, body, answer, { agrees: true })).toBe(2)
  })

  // Each case sends twice without asking. With a `requestId` the same content is dropped by the
  // server, and a refusal is a clear answer, so nothing is left in doubt.
  it.each<Case>([
    ['with a requestId', 'save', { requestId: '1' }, lost],
    ['that is stored', 'save', { id: '1' }, lost],
    ['that only changes something', 'change', form, lost],
    ['that was refused', 'add', form, () => ({ code: 1, message: '名称重复' })],
    ['that never left the phone', 'add', form, unsent],
  ])('is repeated without a question: one %s', async (_, effect, body, answer) => {
    expect(await repeat(effect, body, answer)).toBe(2)
    expect(showModal).not.toHaveBeenCalled()
  })

  it('is known to the server by its requestId only as long as it is not changed', async () => {
    const again = { requestId: '1', payType: 2 }
    // The second save has the same `requestId` but an added `payType`, so its content no longer
    // matches what was noted and the user is asked.
    expect(await repeat('save', { requestId: '1' }, lost, { again })).toBe(1)
    // The first save still differs from the noted content and is asked about. Once agreed and lost
    // again, it is noted with `payType`, so the identical second one goes out without a question.
    expect(await repeat('save', again, lost, { again, agrees: true })).toBe(2)
    // What was answered in the end is over.
    expect(await repeat('save', { requestId: '2' }, () => ok())).toBe(2)
    expect(showModal).not.toHaveBeenCalled()
  })

  it('is not mixed up with the same step of another record', async () => {
    vi.mocked(showModal).mockReset().mockResolvedValue(true)
    fakeServer(lost)
    const payForOrder = postEntry<{ id: string }>('add', '/finance/payForOrder')
    // The record's id is part of what identifies a save. Id 2 raises no question after id 1; only
    // the second save of id 1 does.
    for (const id of ['1', '2', '1']) await payForOrder.post({ id }).catch(() => {})
    expect(showModal).toHaveBeenCalledOnce()
  })
})

describe('API entries', () => {
  it('say the same of a path in every edition', () => {
    const effects: Record<string, Set<Effect>> = {}
    const entries = Object.values($api).flatMap((table) => Object.values<object>(table))
    for (const entry of entries as { effect?: Effect }[]) {
      for (const [field, url] of Object.entries(entry)) {
        // Strips the method and the edition prefix, so "post /zdb/saleOrder/insertOrUpdate" and
        // "/saleOrder/insertOrUpdate" count as one path. Empty addresses are skipped.
        const path = field.startsWith('url') && url.replace(/^(\w+ )?\/(zdb\/|grocery\/)?/, '')
        if (path && entry.effect) (effects[path] ??= new Set()).add(entry.effect)
      }
    }
    const contradictions = Object.entries(effects).filter(([, said]) => said.size > 1)
    // Makes sure that paths were gathered at all; an empty collection would have no contradictions
    // either.
    expect(Object.keys(effects)).toContain('saleOrder/insertOrUpdate')
    expect(contradictions).toEqual([])
  })

  it('resolves edition variants', async () => {
    const requests = fakeServer(() => ok())
    const group = withRemote({
      list: variants<object>('read', '', { url: 'post /a', url_bh: 'get /b', url_zd: '' }),
    })
    await group.remote('list', {})
    await group.remote('list.url_bh', {})
    // An empty address sends nothing and gives undefined, whereas a variant that was not declared,
    // as in the next line, is an error.
    expect(await group.remote('list.url_zd', {})).toBeUndefined()
    await expect(group.remote('list.url_xb', {})).rejects.toThrow()
    await postAsGet<void>('/c').post()
    expect(requests.map(({ method, path }) => `${method} ${path}`)).toEqual([
      'POST /a',
      'GET /b',
      'GET /c',
    ])
  })

  it.each([
    ['none', true, 0],
    ['off', undefined, 0],
    ['off', true, 1],
    ['on', undefined, 1],
    ['on', false, 0],
    ['always', false, 1],
  ] as const)('overlay %s, called with %s', async (overlay, flag, shown) => {
    // The answer carries the number of overlays at the moment of the request, so the test sees the
    // overlay while it is up and not after it is gone.
    fakeServer(() => ok(overlays.length))
    expect(await dataOf(getEntry<void>('/a', '', overlay).get(undefined, flag))).toBe(shown)
  })
})
