import { execFileSync } from 'node:child_process'
import { defineConfig } from '@playwright/test'
import { findChromium } from './scripts/chromium.mjs'

const PRINT_FREE_PORT = `const server = require('net').createServer()
server.listen(0, '127.0.0.1', () => { process.stdout.write(String(server.address().port)); server.close() })`

// Workers read this file again and inherit the port from the main process.
process.env.E2E_PORT ??= execFileSync(process.execPath, ['-e', PRINT_FREE_PORT], {
  encoding: 'utf8',
})
const baseURL = `http://127.0.0.1:${process.env.E2E_PORT}`

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.e2e.ts',
  outputDir: '.cache/e2e-results',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A journey that passes only on a second try is reported as flaky.
  retries: process.env.CI ? 2 : 0,
  workers: '125%',
  timeout: 90_000,
  expect: { timeout: 10_000 },
  reporter: 'dot',
  use: {
    baseURL,
    viewport: { width: 390, height: 844 },
    locale: 'zh-CN',
    hasTouch: true,
    contextOptions: { reducedMotion: 'reduce' },
    actionTimeout: 10_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: findChromium(), args: ['--disable-gpu'] },
  },
  webServer: {
    // A development build, so that Vue's warnings reach the tests.
    command:
      'vite build --mode demo --outDir .cache/e2e-app --emptyOutDir --logLevel error && node demo-server/main.ts',
    env: {
      NODE_ENV: 'development',
      PORT: process.env.E2E_PORT,
      DIST: '.cache/e2e-app',
      DEMO_CONTROLS: '1',
    },
    url: baseURL,
    timeout: 240_000,
  },
})
