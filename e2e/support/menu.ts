import { expect } from '@playwright/test'
import type { App } from './app'
import { backTo, depthOf } from './inspect.ts'

/** Goes back to the tabs and opens an entry of the function centre. */
export async function menu(app: App, entry: string) {
  const tab = app.top.getByRole('tab', { name: '功能', exact: true })
  await app.settled()
  while (!(await tab.isVisible())) {
    await backTo(app, (await depthOf(app)) - 1)
  }
  await tab.click()
  await app.at('/pages/tabbar/func/index')
  await app.tap(entry)
  await expect(tab).toBeHidden()
  await app.settled()
}
