// Installs what a fresh clone lacks. Runs on the host's Node, before any package is there.
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { findChromium } from './chromium.mjs'

const run = (command) => spawnSync(command, { shell: true, stdio: 'inherit' }).status === 0
const packagesIn = (lockFile) => JSON.parse(readFileSync(lockFile, 'utf8')).packages

/**
 * Compares versions in the lock file with npm's own record of what it installed. The entry with an
 * empty path is the project itself, and optional packages may rightly be absent on this platform,
 * so both are passed over.
 */
function packagesAreCurrent() {
  if (!existsSync('node_modules/.package-lock.json')) return false
  const installed = packagesIn('node_modules/.package-lock.json')
  return Object.entries(packagesIn('package-lock.json')).every(
    ([path, wanted]) => !path || wanted.optional || installed[path]?.version === wanted.version,
  )
}

/**
 * Playwright is imported here and not at the top, because it exists only once the packages are
 * installed.
 */
async function hasBrowser() {
  if (findChromium()) return true
  const { chromium } = await import('@playwright/test')
  return existsSync(chromium.executablePath())
}

/**
 * `getuid` is missing on Windows, but only Debian systems get that far. The full browser is tried
 * when the headless package fails to install.
 */
function installBrowser() {
  if (!existsSync('/etc/debian_version')) return run('npx playwright install chromium')
  const apt = `${process.getuid() === 0 ? '' : 'sudo '}env DEBIAN_FRONTEND=noninteractive apt-get -qq`
  const install = (browser) =>
    run(`${apt} install -y --no-install-recommends ${browser} fonts-noto-cjk`)
  return run(`${apt} update`) && (install('chromium-headless-shell') || install('chromium'))
}

// Must come before the browser check, which may load Playwright from these packages.
if (!packagesAreCurrent() && !run('npm ci --no-audit --no-fund --loglevel=error')) process.exit(1)

if (process.argv.includes('--browser') && !(await hasBrowser()) && !installBrowser()) {
  console.error('Install Chromium or Chrome (or set CHROMIUM_PATH to one) and run this again.')
  process.exit(1)
}
