// @vitest-environment node
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { createApi, declaredRoutes } from './api.ts'
import { areas } from './registry.ts'
import { api, logIn } from './testClient.ts'
import { groupBy } from './values.ts'

test('refuses a wrong sign, an expired token, a changed password and an unknown path', async () => {
  const { get, post, headers } = await logIn('textile')
  await expect(get('/nowhere')).rejects.toThrow('404')

  // Clearing the tokens leaves the client sending one that no longer leads to a login name, so a
  // route that needs a login answers with the session code.
  await post('/__test/expire-tokens')
  await expect(get('/user/getCur')).rejects.toThrow('10001')

  await post('/__test/set-password', { username: 'textile', password: 'other' })
  const account = { username: 'textile', password: '123456' }
  await expect(post('/login', account)).rejects.toThrow('用户名或密码错误')

  // Only the timestamp changes, so the sign still belongs to the old one. The sign is checked
  // before the token, which is why the cleared tokens don't show here. This step comes last
  // because the altered header stays on the client.
  headers.timestamp = '1700000001'
  await expect(get('/dict/industry')).rejects.toThrow('签名错误')
})

test('worlds are private, a planned failure happens once, and controls are off by default', async () => {
  const [one, other] = [await logIn('zd'), await logIn('zd')]
  await one.post('/store/add', { name: '新店' })
  await one.post('/__test/fail-next', { path: '/store/list', message: '出错了' })

  expect(await other.post('/store/list')).toMatchObject({ total: 2 })
  await expect(one.post('/store/list')).rejects.toThrow('出错了')
  // The first call used up the planned failure. Three stores at two a page leave one for page 2.
  expect(await one.post('/store/list', { pageNo: 2, pageSize: 2 })).toMatchObject({
    data: [{ name: '新店' }],
    total: 3,
    pageNo: 2,
  })
  const plain = await createApi()
  expect((await plain.request('/__test/drop', { method: 'POST' })).status).toBe(404)
})

test.each([
  ['textile', 'saleOrder', true],
  ['approval', 'saleOrder', true],
  ['zd', 'saleOrder-zd', true],
  ['xb', 'saleOrder-xb', true],
  ['bh', 'saleOrder-bh', true],
  ['sales', 'saleOrder', false],
])('%s holds %s; may delete: %s', async (username, group, mayDelete) => {
  type Tree = { groups: { code: string; funcs: { code: string }[] }[] }[]
  const tree = await (await logIn(username)).get<Tree>('/suit/company/user/func')
  const funcs = tree.flatMap(({ groups }) => groups).find(({ code }) => code === group)?.funcs
  // A missing group gives undefined, which is neither true nor false, so the `sales` row also
  // proves that the group exists.
  expect(funcs?.some(({ code }) => code === 'del')).toBe(mayDelete)
})

test('an upload needs only the token and is served back', async () => {
  const { cookie, authorization } = (await logIn('bh')).headers
  const body = new FormData()
  body.set('file', new File(['picture'], 'a.png', { type: 'image/png' }))
  const headers = { cookie, authorization }
  const answer = await api.request('/attach/upload', { method: 'POST', body, headers })
  const { data } = await answer.json()
  // The returned address starts with `/api`, which the routes here lack. The cookie still has to
  // go along, since it picks the world that holds the file.
  const file = await api.request(data.url.replace('/api', ''), { headers: { cookie } })
  expect(await file.text()).toBe('picture')
})

test('no two areas declare one route, and every menu icon exists', () => {
  // Routes compare as "METHOD /path", so GET and POST may share a path.
  const twice = groupBy(declaredRoutes(), ({ route }) => route).filter((alike) => alike.length > 1)
  expect(twice.map(([{ route }]) => route)).toEqual([])

  const icons = readFileSync('node_modules/vant/es/icon/index.css', 'utf8')
  const menus = [...areas.values()].flatMap((area) => area.menus ?? [])
  expect(menus.filter(({ icon }) => !icons.includes(`.van-icon-${icon}:before`))).toEqual([])
})
