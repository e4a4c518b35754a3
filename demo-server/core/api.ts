/** The API: finds a request's world and handler, checks sign and token, wraps the answer. */
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseEnv } from 'node:util'
import { Hono, type Context as Http } from 'hono'
import { getCookie } from 'hono/cookie'
import type { Context, Handler } from './area.ts'
import { controls } from './controls.ts'
import { Refusal, refuse, SESSION_EXPIRED } from './refusal.ts'
import { areas, loadAreas } from './registry.ts'
import { World } from './world.ts'

const MAX_WORLDS = 100

const settings = parseEnv(readFileSync(join(import.meta.dirname, '../../.env.demo'), 'utf8'))
const secrets = new Map([
  [settings.MORAVEL_APP_ID, settings.MORAVEL_APP_SECRET],
  [settings.MORAVEL_TEST_APP_ID, settings.MORAVEL_TEST_APP_SECRET],
])

/**
 * The keys are field names of `Area`, by which `declaredRoutes` looks up the routes; the flags
 * tell `createApi` which checks to run.
 */
const guards = {
  routes: { signed: true, loggedIn: true },
  openRoutes: { signed: true, loggedIn: false },
  fileRoutes: { signed: false, loggedIn: true },
  publicRoutes: { signed: false, loggedIn: false },
}

/**
 * The sign is the upper-case hex MD5 of secret, timestamp, secret: for secret `s` and timestamp
 * `17` the text hashed is `s17s`. A lower-case sign is refused.
 */
function checkSign({ req }: Http) {
  const secret = secrets.get(req.header('appId')) ?? refuse('无效的应用', 10002)
  const timestamp = req.header('timestamp') ?? ''
  const sign = createHash('md5').update(`${secret}${timestamp}${secret}`).digest('hex')
  if (!timestamp || req.header('sign') !== sign.toUpperCase()) refuse('签名错误', 10003)
}

async function bodyOf({ req }: Http): Promise<unknown> {
  if (req.method === 'GET') return { ...req.query(), ...req.param() }
  if (req.header('content-type')?.startsWith('multipart/')) return req.parseBody()
  // An empty body becomes an empty object, so handlers can destructure it. Hono keeps the body it
  // has read, so `json` works after `text`.
  return (await req.text()) ? req.json().catch(() => refuse('请求格式错误')) : {}
}

function answer(http: Http, data: unknown) {
  if (data instanceof Response) return data
  return http.json({ code: 0, data: data ?? null, message: '成功' })
}

/** Every route that the areas declare. */
export function declaredRoutes() {
  return [...areas.values()].flatMap((area) =>
    Object.entries(guards).flatMap(([kind, guard]) => {
      const routes = area[kind as keyof typeof guards] ?? {}
      return Object.entries<Handler>(routes).map(([route, handle]) => ({ route, handle, guard }))
    }),
  )
}

export async function createApi({ withControls = false } = {}) {
  await loadAreas()
  const api = new Hono()
  const worlds = new Map<string, World>()
  const worldId = (http: Http) => (withControls && getCookie(http, 'demo-world')) || ''

  /** The map is kept in order of last use, so the world dropped is the one longest idle. */
  function worldOf(http: Http) {
    const id = worldId(http)
    const world = worlds.get(id) ?? new World()
    // Setting an existing key would leave it in its old place in the map. Deleting it first moves
    // it to the end: a, b, c becomes b, c, a when a is used.
    worlds.delete(id)
    worlds.set(id, world)
    if (worlds.size > MAX_WORLDS) worlds.delete(worlds.keys().next().value ?? '')
    return world
  }

  for (const { route, handle, guard } of declaredRoutes()) {
    const [method = '', path = ''] = route.split(' ')
    api.on(method, path, async (http) => {
      const world = worldOf(http)
      if (guard.signed) checkSign(http)

      // A plan is matched against the declared path, not the requested one, and `splice` removes
      // it before the refusal, so it strikes once. With two plans for one path, the earlier goes
      // first.
      const planned = world.failures.findIndex((failure) => failure.path === path)
      const [failure] = planned < 0 ? [] : world.failures.splice(planned, 1)
      if (failure) refuse(failure.message ?? '服务器繁忙，请稍后重试', failure.code)

      // A token in the query counts only on unsigned routes, and only when the header gives none.
      const inQuery = guard.signed
        ? ''
        : (http.req.query('authorization') ?? http.req.query('token'))
      const token = http.req.header('authorization') || inQuery || ''
      const session = world.find(world.tokens.get(token) ?? '')
      if (guard.loggedIn && !session) refuse('登录已过期，请重新登录', SESSION_EXPIRED)

      const context = { world, token, ...session } as Context
      return answer(http, await handle((await bodyOf(http)) as never, context))
    })
  }

  if (withControls) {
    // This acts on the map, so it can't be one of `controls`: those receive their world through
    // `worldOf`, which would create it again.
    api.post('/__test/drop', (http) => answer(http, worlds.delete(worldId(http))))
    for (const [name, control] of Object.entries(controls)) {
      // No sign or token is asked for, so a control still works after `expire-tokens`.
      api.post(`/__test/${name}`, async (http) =>
        answer(http, control((await bodyOf(http)) as never, worldOf(http))),
      )
    }
  }

  // Hono tries handlers in order of registration, so this catch-all must come after the routes.
  api.all('*', (http) => {
    const message = `接口不存在：${http.req.method} ${http.req.path}`
    return http.json({ code: 404, data: null, message }, 404)
  })
  // A `Refusal` goes out with HTTP status 200 and its code in the body; other errors are logged
  // and answered with 500.
  api.onError((error, http) => {
    if (error instanceof Refusal) {
      return http.json({ code: error.code, data: null, message: error.message })
    }
    console.error(error)
    return http.json({ code: 500, data: null, message: `服务器错误：${error.message}` }, 500)
  })
  return api
}
