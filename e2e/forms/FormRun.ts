import type { Route } from '@playwright/test'
import { describeRequest, expect, type App } from '../support'
import { recordsOf, type Form, type StoredRow } from './form'

const ME = '/pages/tabbar/user/index'
const LOGIN = '/pages/login/index'
/** Not those of a covered page, and none that is on its way out. */
const DIALOG =
  '[role="dialog"]:not(.page-host:not(.page-host--top) *):not([class*="-leave-active"])'

declare global {
  interface Window {
    toasts: string[]
  }
}

/** Runs in the page. A toast may be gone, or replaced, before a test looks. */
function noteToasts() {
  window.toasts = []
  let last = ''
  new MutationObserver(() => {
    const toast = document.querySelector<HTMLElement>('.van-toast')
    const text = toast && toast.style.display !== 'none' ? (toast.textContent ?? '') : ''
    if (text && text !== last) window.toasts.push(text)
    last = text
  }).observe(document, {
    subtree: true,
    childList: true,
    characterData: true,
    attributeFilter: ['style'],
  })
}

/** Works one row of the table of forms in the browser. */
export class FormRun {
  readonly app: App
  readonly form: Form
  /** The last save may have been stored, so the next one is asked about. */
  mayRepeat = false

  constructor(app: App, form: Form) {
    this.app = app
    this.form = form
  }

  async logIn() {
    await this.app.page.addInitScript(noteToasts)
    await this.app.login(this.form.user)
  }

  /** Closes the saved form, which may otherwise close itself at any moment. The home page would take long. */
  async leave() {
    if (this.form.logsOut) {
      await this.app.at(LOGIN)
      return this.app.login(this.form.user)
    }
    await this.app.page.evaluate((me) => (location.hash = me), ME)
    await this.app.at(ME)
  }

  async fillNew() {
    await this.app.open(this.form.page)
    await this.form.fill(this.app)
    await this.app.page.evaluate(() => (document.activeElement as HTMLElement).blur())
    await this.app.settled()
  }

  async openStored(record: StoredRow | undefined) {
    const { page, stored } = this.form
    if (record && stored?.open) await stored.open(this.app, record)
    else await this.app.open(page, record && { id: record.id })
  }

  async records() {
    const { user = 'textile', collection } = this.form
    return collection ? recordsOf(this.app, user, collection) : []
  }

  /** The toasts since the last look. */
  toasts() {
    return this.app.page.evaluate(() => window.toasts.splice(0))
  }

  /** The title, the lines, and what every control holds. */
  shown() {
    return this.app.top.evaluate((top) =>
      [...top.querySelectorAll('h1, article, output, input, textarea, [aria-checked]')]
        .filter((part) => part.checkVisibility())
        .map((part) => part.ariaChecked ?? (part as HTMLInputElement).value ?? part.textContent),
    )
  }

  button(name = this.form.button ?? '保存') {
    return this.app.top.getByRole('button', { name, exact: true }).last()
  }

  confirmButton() {
    return this.app.page.locator(DIALOG).getByRole('button', { name: /^确[定认]$/ })
  }

  /** The button whose tap sends the save. After a failure the question is still open. */
  async lastButton(name?: string) {
    const button = await this.saveButton(name)
    if (!this.mayRepeat) return button
    await button.click()
    this.mayRepeat = false
    return this.app.page.getByRole('button', { name: '仍要继续' })
  }

  private async saveButton(name?: string) {
    if (!this.form.asks) return this.button(name)
    const confirm = this.confirmButton()
    if (!(await confirm.isVisible())) await this.button(name).click()
    return confirm
  }

  /** Goes back from the question whether to save again. */
  async goBackFromRepeat() {
    await this.lastButton()
    const question = this.app.page.getByRole('dialog').filter({ hasText: '仍要继续' })
    await question.getByRole('button', { name: '取消' }).click()
    this.mayRepeat = true
  }

  /** Hands the requests to `path` to `handle` while `action` runs. */
  async intercepting<T>(path: string, handle: (route: Route) => unknown, action: () => Promise<T>) {
    const matches = (url: URL) => url.pathname === `/api${path}`
    await this.app.page.route(matches, handle)
    const result = await action()
    await this.app.page.unroute(matches)
    return result
  }

  /** Every answer to `path` from now on. */
  answersTo(path: string | undefined) {
    const answers: Promise<{ code: number; data: unknown }>[] = []
    this.app.page.on('response', (response) => {
      if (response.ok() && describeRequest(response.request()).path === path) {
        answers.push(response.json())
      }
    })
    return answers
  }

  async expectNoOverlay() {
    await this.app.settled()
    await expect(this.app.page.locator('.loading-overlay')).toHaveCount(0)
    await expect(this.app.top.locator('.van-button--loading')).toHaveCount(0)
  }
}
