import { expect, type Locator, type Page, type Request } from '@playwright/test'

export type DemoUser = 'textile' | 'zd' | 'xb' | 'bh' | 'approval' | 'workshop' | 'sales'

export const DEMO_PASSWORD = '123456'

interface SentRequest {
  method: string
  path: string
  /** The JSON body, or the query of a GET request. */
  data: Record<string, unknown>
}

export function describeRequest(request: Request): SentRequest {
  const url = new URL(request.url())
  const isJson =
    request.method() !== 'GET' && request.headers()['content-type'] === 'application/json'
  return {
    method: request.method(),
    path: url.pathname.replace(/^\/api/, ''),
    data: isJson ? request.postDataJSON() : Object.fromEntries(url.searchParams),
  }
}

/** Drives the app as a user sees it: only the page in front counts. */
export class App {
  readonly page: Page
  /** The page in front, with its own popups. */
  readonly top: Locator
  /** Every API request so far, oldest first. */
  readonly requests: SentRequest[] = []
  /** Uncaught errors, Vue warnings and unknown server paths. Any left at the end fail the test. */
  readonly problems: string[] = []
  /** The routes shown so far. */
  readonly visited = new Set<string>()
  private readonly pending = new Set<Request>()

  constructor(page: Page) {
    this.page = page
    this.top = page.locator('.page-host--top:not(.page-leave-active)')

    page.on('request', (request) => {
      this.pending.add(request)
      if (request.url().includes('/api/')) this.requests.push(describeRequest(request))
    })
    page.on('requestfinished', (request) => this.pending.delete(request))
    page.on('requestfailed', (request) => this.pending.delete(request))
    page.on('framenavigated', (frame) => this.visited.add(frame.url().split(/[#?]/)[1] ?? ''))
    page.on('load', () => this.pending.clear())
    page.on('response', (response) => {
      if (response.status() === 404) this.problems.push(`Not found: ${response.url()}`)
    })
    page.on('pageerror', (error) => this.problems.push(error.stack ?? error.message))
    page.on('console', (message) => {
      const text = message.text()
      const isFault = message.type() === 'error' && !text.startsWith('Failed to load resource')
      if (isFault || text.startsWith('[Vue warn]')) this.problems.push(text.slice(0, 800))
    })
  }

  async login(username: DemoUser = 'textile', password = DEMO_PASSWORD) {
    if (this.page.url() === 'about:blank') await this.page.goto('/')
    await this.top.getByPlaceholder('请输入电话号码/账号').fill(username)
    await this.top.getByPlaceholder('请输入密码').fill(password)
    await this.top.getByRole('checkbox', { name: '已阅读并同意' }).click()
    const rights = this.page.waitForResponse('**/suit/company/user/func')
    await this.tap('登录')
    await rights
    await expect(this.top).not.toHaveAttribute('data-path', '/pages/login/index')
    await this.settled()
  }

  /** From the next login or reload on, the user holds this action in no rights group. */
  withhold(action: string) {
    return this.page.route('**/suit/company/user/func*', async (route) => {
      const response = await route.fetch()
      const body = (await response.text()).replaceAll(`"${action}"`, '"none"')
      await route.fulfill({ response, body })
    })
  }

  /** Opens a page above the current one. */
  async open(path: string, query: Record<string, string | number | object> = {}) {
    const pairs = Object.entries(query).map(([name, value]) => {
      const text = typeof value === 'object' ? JSON.stringify(value) : value
      return `${name}=${encodeURIComponent(text)}`
    })
    const hash = pairs.length > 0 ? `${path}?${pairs.join('&')}` : path
    await this.page.evaluate((to) => (location.hash = to), hash)
    await this.at(path)
  }

  /** Waits until the page in front is this one and has loaded its data. */
  async at(path: string) {
    await expect(this.top).toHaveAttribute('data-path', path)
    await this.settled()
  }

  /** Waits until no request is under way. */
  async settled() {
    do {
      await expect.poll(() => this.pending.size, { intervals: [20] }).toBe(0)
      // The pause is the page's own, so a page that is still drawing has its turn to ask for more.
      await this.page
        .evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done, 50))))
        .catch(() => this.page.waitForLoadState())
    } while (this.pending.size > 0)
  }

  /** The visible element with exactly this text; of several, the last, which is the uppermost. */
  text(text: string | RegExp) {
    return this.uppermost(this.top.getByText(text, { exact: true }))
  }

  tap(text: string | RegExp) {
    return this.text(text).click()
  }

  /** The input with this label. */
  field(label: string) {
    return this.uppermost(this.top.getByLabel(label, { exact: true }))
  }

  private uppermost(matches: Locator) {
    return matches.filter({ visible: true }).last()
  }

  /** Opens the select row with this label, picks these options in turn and confirms. */
  async pick(label: string, ...options: string[]) {
    await this.field(label).click()
    const sheet = this.top.locator('.van-popup--bottom').filter({ visible: true }).last()
    for (const option of options) {
      const mark = sheet.getByLabel(option, { exact: true })
      const onWheel = sheet.locator('.van-picker-column').getByText(option, { exact: true })
      // A wheel cannot be scrolled to an option, but turns to the one that is tapped.
      await mark.or(onWheel).last().dispatchEvent('click')
    }
    await sheet.getByRole('button', { name: '确定' }).click()
    await expect(this.top.locator('.van-popup-slide-bottom-leave-active')).toHaveCount(0)
  }

  /** Types into a type-ahead and taps the candidate that shows `candidate`. */
  async suggest(label: string, text: string, candidate = text) {
    await this.field(label).fill(text)
    await this.top.getByRole('option', { name: candidate }).first().click()
    await this.settled()
  }

  back() {
    return this.top.getByLabel('返回上一页').click()
  }

  /** Answers the dialog that asks this question. */
  async answer(question: string | RegExp, button = '确定') {
    const dialog = this.page.getByRole('dialog').filter({ hasText: question, visible: true })
    await dialog.getByRole('button', { name: button, exact: true }).click()
  }

  /** Taps a button that asks first, confirms, and gives what was then sent to `path`. */
  async confirm(button: string, path: string, question: string | RegExp = '您确定确认保存吗？') {
    await this.tap(button)
    return this.sends(path, () => this.answer(question))
  }

  /** Picks from "更多" in the bottom bar. */
  async more(entry: string) {
    await this.tap('更多')
    await this.choose(entry)
  }

  /** Picks from the open action sheet. */
  choose(item: string) {
    const sheet = this.page.locator('.van-action-sheet').filter({ visible: true })
    return sheet.getByText(item, { exact: true }).click()
  }

  expectToast(text: string | RegExp) {
    return expect(this.page.locator('.van-toast')).toContainText(text)
  }

  expectTitle(text: string | RegExp) {
    return expect(this.top.getByRole('heading', { level: 1 })).toHaveText(text)
  }

  /** What was sent to a path, oldest first. */
  sentTo(path: string) {
    return this.requests.filter((request) => request.path === path).map(({ data }) => data)
  }

  /** Does something and gives the data of the request to `path` that it caused, once answered. */
  async sends(path: string, action: () => Promise<unknown>) {
    const [response] = await Promise.all([
      this.page.waitForResponse((answer) => describeRequest(answer.request()).path === path),
      action(),
    ])
    return describeRequest(response.request()).data
  }

  /** Works a test control of the demo server, on this test's own data. */
  async control<T = unknown>(name: string, body: object = {}): Promise<T> {
    const response = await this.page.request.post(`/api/__test/${name}`, { data: body })
    await expect(response).toBeOK()
    return (await response.json()).data
  }

  /** The rows that the demo server holds for this user's company. */
  records<Row>(collection: string, username: DemoUser = 'textile') {
    return this.control<Row[]>('records', { username, collection })
  }

  /** With SHOTS=1, writes .cache/shots/<name>.png. */
  async shot(name: string) {
    if (!process.env.SHOTS) return
    await this.settled()
    await this.page.screenshot({
      path: `.cache/shots/${name}.png`,
      style: '.van-toast{opacity:0!important}',
    })
  }
}
