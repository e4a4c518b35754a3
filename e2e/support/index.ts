import { randomUUID } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { test as base, expect } from '@playwright/test'
import { App } from './app.ts'

export { expect }
export * from './app.ts'

/** Runs in the page. What is on its way out would be gone before a tap, so it is no longer seen. */
function hideLeaving() {
  const style = new CSSStyleSheet()
  style.replaceSync('[class*="-leave-active"] { visibility: hidden !important }')
  document.adoptedStyleSheets.push(style)
}

/** Each test has a copy of the demo data to itself, and fails on any fault in the console. */
export const test = base.extend<{ app: App }>({
  async app({ page, context, baseURL }, use, testInfo) {
    await context.addCookies([{ name: 'demo-world', value: randomUUID(), url: baseURL }])
    await page.addInitScript(hideLeaving)
    const app = new App(page)
    await use(app)
    // Read by e2e/unvisited.ts.
    writeFileSync(testInfo.outputPath('visited.txt'), [...app.visited, ''].join('\n'))
    expect(app.problems).toEqual([])
    await app.control('drop')
  },
})
