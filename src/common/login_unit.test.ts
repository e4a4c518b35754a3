import { beforeEach, expect, it, vi } from 'vitest'
import { TransportError } from '@/platform/http'
import { reLaunch } from '@/platform/navigation'
import { protectedStorage } from '@/platform/storage'
import { $store } from '@/store'
import { $loginUnit } from './login_unit'
import { post, setRelogin } from './request'
import { session } from './session'
import { fakeServer, ok } from './testing'

vi.mock('@/platform/navigation', () => ({ reLaunch: vi.fn(), navigateTo: vi.fn() }))

const account = { username: 'li', password: 'secret', saveName: true, savePwd: true }
const record = { id: 7, authorization: 'token-1', companyId: '9', industry: 12, admin: true }
const tree = [{ code: 'saleModule', groups: [{ code: 'saleOrder-bh', funcs: [{ code: 'add' }] }] }]

const expired = { code: 10001 }
const mayAdd = () => $store.getFunction('saleModule', 'saleOrder-bh', 'add')
setRelogin($loginUnit.relogin)

beforeEach(() => {
  protectedStorage.set('loginAcc', [])
  fakeServer(({ path }) => ok(path === '/login' ? record : tree))
})

it('keeps token and password out of plain storage', async () => {
  await $loginUnit.startLogin(account)
  await vi.waitFor(() => expect($store.getFunction('saleModule', 'saleOrder-bh', 'add')).toBe(true))
  expect($store.getFunction('saleModule', 'saleOrder', 'add')).toBe(false)
  expect(session).toMatchObject({ token: 'token-1', edition: 'bh', isBoss: true })
  expect(JSON.stringify({ ...localStorage })).toContain('companyId')
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/token-1|secret/)
})

it("keeps its edition when another tab's company has a different one", async () => {
  await $loginUnit.startLogin(account)
  localStorage.setItem('industry', '1')
  expect(session.edition).toBe('bh')
})

it('saves an account per name and password, when both may be remembered', async () => {
  for (const change of [{}, {}, { password: 'new' }, { username: 'wang', savePwd: false }]) {
    await $loginUnit.startLogin({ ...account, ...change })
  }
  expect(session.savedAccounts.map(({ password }) => password)).toEqual(['secret', 'new'])
})

it.each([
  [{}, ['li', 'secret']],
  [{ savePwd: undefined }, ['li', 'secret']],
  [{ savePwd: false }, ['li', '']],
  [{ saveName: false }, ['', '']],
])('a logout with %o keeps %o', async (choices, kept) => {
  await $loginUnit.startLogin({ ...account, ...choices })
  await $loginUnit.out()
  expect([session.account?.username, session.account?.password]).toEqual(kept)
  expect(session).toMatchObject({ token: '', isBoss: false })
  $store.setFEList(tree)
  expect($store.functionList.feList).toEqual([])
})

it('changes nothing when a logout or a login gets no proper answer', async () => {
  await $loginUnit.startLogin(account)
  vi.mocked(reLaunch).mockClear()
  fakeServer(() => '<html>502</html>')
  await $loginUnit.out()
  expect(reLaunch).not.toHaveBeenCalled()
  expect(await $loginUnit.startLogin({ ...account, username: 'wang' })).toBeUndefined()
  expect(reLaunch).not.toHaveBeenCalled()
  expect(session).toMatchObject({ token: 'token-1', account })
})

it.each([
  ['a dropped connection', () => Promise.reject(new TransportError('request:fail')), 0],
  ['a refusal', () => ({ code: 500, message: '密码错误' }), 1],
])('a renewal that meets %s', async (_, answerLogin, relaunches) => {
  await $loginUnit.startLogin(account)
  await vi.waitUntil(mayAdd)
  vi.mocked(reLaunch).mockClear()
  fakeServer(({ path }) => (path === '/login' ? answerLogin() : expired))
  await expect(post('/save')).rejects.toThrow()
  expect(reLaunch).toHaveBeenCalledTimes(relaunches)
})

it.each(['/save', '/login'])(
  'stays logged out when %s is answered after the logout',
  async (late) => {
    await $loginUnit.startLogin(account)
    let answerLate: (() => void) | undefined
    fakeServer(async ({ path }) => {
      if (path === late && !answerLate) await new Promise<void>((resolve) => (answerLate = resolve))
      return path === '/save' ? expired : ok(record)
    })
    const saving = post('/save')
    const answer = await vi.waitUntil(() => answerLate)
    await $loginUnit.out()
    answer()
    await expect(saving).rejects.toThrow()
    expect(session.token).toBe('')
  },
)

it("never leaves the former user's rights in force, and asks for missing ones again", async () => {
  await $loginUnit.startLogin(account)
  await vi.waitUntil(mayAdd)
  fakeServer(({ path }) => (path === '/login' ? ok({ ...record, id: 8 }) : '<html>502</html>'))
  await $loginUnit.startLogin({ ...account, username: 'wang' })
  expect(mayAdd()).toBe(false)

  fakeServer(() => ok(tree))
  await vi.waitUntil(() => ($loginUnit.reloadMissingRights(), mayAdd()))
})

it.each([
  ['succeeds', true],
  ['is refused', false],
])('requests that expire together share one login, which %s', async (_, succeeds) => {
  await $loginUnit.startLogin(account)
  await vi.waitUntil(mayAdd)
  vi.mocked(reLaunch).mockClear()
  let logins = 0
  // Each login voids the token before it.
  fakeServer(async ({ path, headers, data }) => {
    const isValid = headers.authorization === `renewed-${logins}`
    if (path === '/login') logins += 1
    const authorization = `renewed-${logins}`
    await new Promise((resolve) => setTimeout(resolve, path === '/login' ? 20 : Number(data.ms)))
    if (path === '/login') return succeeds ? ok({ ...record, authorization }) : { code: 500 }
    return isValid ? ok(tree) : expired
  })
  // The last one is answered after the login.
  const sent = await Promise.allSettled([0, 1, 10, 60].map((ms) => post('/a', { ms })))
  expect(sent.map(({ status }) => status === 'fulfilled')).toEqual(sent.map(() => succeeds))
  expect([logins, vi.mocked(reLaunch).mock.calls.length]).toEqual([1, succeeds ? 0 : 1])
})
