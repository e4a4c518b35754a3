import { expect } from '@playwright/test'
import type { App } from './app'

/** Decides on the document in front, and gives what was sent. */
export async function decide(app: App, button: '同意' | '拒绝', comment = '') {
  await app.tap('审批')
  await app.field('审批意见').fill(comment)
  const decision = await app.sends('/flow/task/complete', () => app.answer('审核', button))
  await expect(app.text('审核')).toBeHidden()
  await app.settled()
  return decision
}

/** Passes both steps of the demo's flow on the page of the document with this name. */
export async function approveFully(app: App, name: string, comment?: string) {
  for (const caption of ['审批中', '审批通过']) {
    await decide(app, '同意', comment)
    await app.expectTitle(`${name}-${caption}`)
  }
}
