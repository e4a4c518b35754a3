/** The vocabulary of line editors. */
import type { App } from './app'
import { typeScan } from './devices.ts'

/** Chooses a catalogue product, then its colour and spec where given. */
export async function chooseGoods(app: App, product: string, color?: string, spec?: string) {
  await app.suggest('商品', product)
  if (spec) await app.suggest('规格', spec)
  if (color) await app.suggest('颜色', color)
}

/** Scans general merchandise, and gives what the server was asked for. */
export async function scanGoods(app: App, code: string) {
  await app.top.getByRole('button', { name: '扫码' }).click()
  const asked = await app.sends('/grocery/productSku/detail', () => typeScan(app, code))
  await app.settled()
  return asked
}

export const rollInputs = (app: App) => app.top.getByLabel('明细', { exact: true })

/** The lengths in the grid, without the empty rolls. */
export async function rollValues(app: App) {
  const values = await rollInputs(app).evaluateAll((inputs) =>
    inputs.map((input) => (input as HTMLInputElement).value),
  )
  return values.filter(Boolean)
}

/** Types lengths from the last roll on, with "下一个" between them. */
export async function typeRolls(app: App, ...lengths: (number | string)[]) {
  await rollInputs(app).last().click()
  for (const [index, length] of lengths.entries()) {
    if (index > 0) await app.page.keyboard.press('Enter')
    await app.page.keyboard.type(String(length))
  }
}

export const lineTotals = (app: App) => app.top.getByRole('status', { name: '合计' })

/** Flips these switches of "更多功能". */
export async function flipSwitches(app: App, ...captions: string[]) {
  await app.tap('更多功能')
  const popup = app.top.getByRole('dialog').filter({ hasText: '更多功能', visible: true })
  for (const name of captions) await popup.getByRole('switch', { name, exact: true }).click()
  await popup.getByRole('button', { name: '确定' }).click()
  await popup.waitFor({ state: 'hidden' })
}

/** Ticks these specs or colours in the multiple picker of a grid, and returns to the editor. */
export async function pickAxis(app: App, link: '选择规格' | '选择颜色', ...names: string[]) {
  const editor = (await app.top.getAttribute('data-path')) ?? ''
  await app.tap(link)
  await app.at(`/sub-product/pages/${link === '选择规格' ? 'spec' : 'color'}Manage`)
  for (const name of names) await app.top.getByRole('button', { name }).first().click()
  await app.tap(/^确定/)
  await app.at(editor)
}

/** The lines on a document's page. */
export const lineCards = (app: App) => app.top.locator('article.line')
