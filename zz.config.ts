/*
 * Reuses the Playwright settings but starts no server, so one must already be running.
 */
import config from './playwright.config.ts'
export default { ...config, webServer: undefined, outputDir: '.cache/zz-results' }
