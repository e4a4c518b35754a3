/** The stand-in for a mid-range phone: the production build in a Chromium that can be slowed down. */
import { spawn } from 'node:child_process'
import { randomUUID } from 'node:crypto'
import { once } from 'node:events'
import { chromium, type CDPSession } from '@playwright/test'
import { build } from 'vite'
import { App, type DemoUser } from '../e2e/support/app.ts'
import { findChromium } from '../scripts/chromium.mjs'
import { calibrate } from './score.ts'
import { rest } from './stopwatch.ts'

const DIST = '.cache/bench-app'

export interface Phone {
  app: App
  devTools: CDPSession
  /** Runs what is measured at the phone's speed. What leads up to it runs at the machine's. */
  slowly<T>(action: () => Promise<T>): Promise<T>
}

export const buildApp = () =>
  build({ mode: 'demo', logLevel: 'error', build: { outDir: DIST, emptyOutDir: true } })

async function startServer() {
  const server = spawn(process.execPath, ['demo-server/main.ts'], {
    env: { ...process.env, DIST, PORT: '0', DEMO_CONTROLS: '1' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  process.on('exit', () => server.kill())
  const [greeting] = await once(server.stdout, 'data')
  return { server, baseURL: /http:\S+/.exec(String(greeting))![0] }
}

export async function startPhones() {
  const { server, baseURL } = await startServer()
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] })
  const { score, slowdown } = await calibrate(browser)

  /** Measures on a phone of its own, logged in, with its own copy of the demo data. */
  async function use<T>(user: DemoUser, measure: (phone: Phone) => Promise<T>) {
    const context = await browser.newContext({
      baseURL,
      viewport: { width: 390, height: 844 },
      locale: 'zh-CN',
      hasTouch: true,
    })
    await context.addCookies([{ name: 'demo-world', value: randomUUID(), url: baseURL }])
    const app = new App(await context.newPage())
    const devTools = await context.newCDPSession(app.page)
    const throttle = (rate: number) => devTools.send('Emulation.setCPUThrottlingRate', { rate })

    async function slowly<Result>(action: () => Promise<Result>) {
      await throttle(slowdown)
      return action().finally(() => throttle(1))
    }

    await app.login(user)
    await rest(app)
    const result = await measure({ app, devTools, slowly })
    if (app.problems.length > 0) throw new Error(app.problems.join('\n'))
    await context.close()
    return result
  }

  async function stop() {
    await browser.close()
    server.kill()
  }

  return { use, stop, score, slowdown, version: browser.version() }
}

export type Phones = Awaited<ReturnType<typeof startPhones>>

/** Changes the `data` of every answer from this path, to get more rows than the demo company has. */
export function enlarge<Data>(app: App, path: string, change: (data: Data) => Data) {
  let first: { data: Data } | undefined
  return app.page.route(
    ({ pathname }) => pathname === `/api${path}`,
    async (route) => {
      // The first answer is the pattern for the later ones, which the server has no rows for.
      first ??= (await (await route.fetch()).json()) as { data: Data }
      await route.fulfill({ json: { ...first, data: change(first.data) } })
    },
  )
}

let lastId = 900_000

/** `count` rows after the pattern of these, each with an id of its own. */
export const copiesOf = <Row extends object>(rows: Row[], count: number) =>
  Array.from({ length: count }, (_, index) => ({
    ...rows[index % rows.length]!,
    id: String(++lastId),
  }))
