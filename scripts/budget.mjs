// Fails when the scripts and styles that load up to the login page outgrow their budget.
import { build } from 'vite'
import { BUDGET_KB, launchSize } from './launchSize.mjs'

const built = await build({ mode: 'demo', logLevel: 'error', build: { write: false } })
const { sizes, total } = launchSize(built)

console.log(`${total.toFixed(1)} of ${BUDGET_KB} KB gzipped load up to the login page`)
if (total >= BUDGET_KB) {
  for (const { fileName, kb } of sizes.sort((a, b) => b.kb - a.kb)) {
    console.log(`${kb.toFixed(1).padStart(7)}  ${fileName}`)
  }
  process.exit(1)
}
