/** Finds the demo's production tasks and shop-floor rows. */
import type { App } from './app'
import { rows } from './lists.ts'

export const TASKS = '/sub-factory/newXb/productionTaskList'

/** Opens a list and taps the button on the first row that has it and shows `text`. */
export async function fromRow(app: App, list: string, button: string, text?: string | RegExp) {
  if ((await app.top.getAttribute('data-path')) !== list) await app.open(list)
  await rows(app, text).getByRole('button', { name: button, exact: true }).first().click()
}

/** The same, for a button that opens `page`. */
export async function openFromRow(
  app: App,
  list: string,
  button: string,
  page: string,
  text?: string | RegExp,
) {
  await fromRow(app, list, button, text)
  await app.at(page)
}
