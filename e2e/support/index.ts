import { randomUUID } from 'node:crypto'
import { writeFileSync } from 'node:fs'
import { test as base, expect } from '@playwright/test'
import { App } from './app.ts'

export { expect }
export * from './app.ts'

/** Each test has a copy of the demo data to itself, and fails on any fault in the console. */
export const test = base.extend<{ app: App }>({
  async app({ page, context, baseURL }, use, testInfo) {
    await context.addCookies([{ name: 'demo-world', value: randomUUID(), url: baseURL }])
    const app = new App(page)
    await use(app)
    // Read by e2e/unvisited.ts.
    writeFileSync(testInfo.outputPath('visited.txt'), [...app.visited, ''].join('\n'))
    expect(app.problems).toEqual([])
    await app.control('drop')
  },
})
