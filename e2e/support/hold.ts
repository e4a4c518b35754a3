import type { App } from './app'

/** Keeps the matching requests from the server until the function given back is called. */
export async function hold(app: App, path: string, matches = (_body: string) => true) {
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  await app.page.route(`**${path}*`, async (route) => {
    if (matches(route.request().postData() ?? '')) await released
    await route.continue()
  })
  return release
}
