import { expect } from '@playwright/test'
import type { App } from './app'

/** Passes both steps of the demo's flow on the page of the document with this name. */
export async function approveFully(app: App, name: string) {
  for (const caption of ['审批中', '审批通过']) {
    await app.tap('审批')
    await app.sends('/flow/task/complete', () => app.answer('审核', '同意'))
    await expect(app.text('审核')).toBeHidden()
    await app.settled()
    await app.expectTitle(`${name}-${caption}`)
  }
}
