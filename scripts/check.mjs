// Format, lint, layering, types and unit tests: of everything, or of the folders given.
//   npm run check -- src/features/login demo-server
import { spawn } from 'node:child_process'
import { mkdirSync, writeFileSync } from 'node:fs'

const paths = process.argv.slice(2)
const targets = paths.join(' ')

/**
 * Picks the project for `vue-tsc`. Given folders, it writes a config that extends the root one and
 * includes only them. Paths in it count from `.cache`, so `src/features/login` becomes
 * `../src/features/login`. The `.d.ts` files under `src` are added because their global
 * declarations are needed whatever the folder.
 */
function typeProject() {
  if (paths.length === 0) return 'tsconfig.json'
  const include = ['src/**/*.d.ts', ...paths].map((path) => `../${path}`)
  const compilerOptions = { tsBuildInfoFile: 'part.tsbuildinfo' }
  mkdirSync('.cache', { recursive: true })
  writeFileSync(
    '.cache/tsconfig.json',
    JSON.stringify({ extends: '../tsconfig.json', compilerOptions, include }),
  )
  return '.cache/tsconfig.json'
}

/**
 * Holds a step's output until it ends, so parallel steps don't mix their lines. A failing step
 * resolves to false and doesn't reject, so the remaining steps still finish and report.
 */
function run([name, command]) {
  const child = spawn(command, { shell: true, env: { ...process.env, NO_COLOR: '1' } })
  let output = ''
  child.stdout.on('data', (chunk) => (output += chunk))
  child.stderr.on('data', (chunk) => (output += chunk))
  return new Promise((resolve) => {
    child.on('close', (status) => {
      console.log(`${status === 0 ? 'ok    ' : 'FAILED'} ${name}`)
      if (status !== 0 || name === 'unit tests') console.log(output.trimEnd())
      resolve(status === 0)
    })
  })
}

const steps = {
  format: `prettier --check --ignore-unknown --cache --cache-location .cache/prettier ${targets || '.'}`,
  lint: `oxlint --deny-warnings ${targets}`,
  layering: `depcruise ${targets || 'src demo-server'}`,
  types: `vue-tsc -p ${typeProject()}`,
  'unit tests': `vitest run --reporter=dot ${targets && `--passWithNoTests ${targets}`}`,
}

const results = await Promise.all(Object.entries(steps).map(run))
process.exit(results.every(Boolean) ? 0 : 1)
