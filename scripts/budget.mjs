// Fails when the scripts and styles that load up to the login page outgrow their budget.
import { gzipSync } from 'node:zlib'
import { build } from 'vite'

const BUDGET_KB = 150

/** The entry, and everything that a first launch imports on demand. */
const LOADED_AT_LAUNCH = [
  'src/main.ts',
  'src/common/hotupdate/index.ts',
  'src/features/login/EntryPage.vue',
  'src/features/login/LoginPage.vue',
]

const { output } = await build({ mode: 'demo', logLevel: 'error', build: { write: false } })
const files = new Map(output.map((file) => [file.fileName, file]))

// A set is walked to its end, also while it grows.
const loaded = new Set(LOADED_AT_LAUNCH.map(chunkOf))
for (const { imports = [], viteMetadata } of loaded) {
  for (const name of [...imports, ...(viteMetadata?.importedCss ?? [])]) loaded.add(files.get(name))
}

function chunkOf(source) {
  const chunk = output.find(({ moduleIds }) => moduleIds?.some((id) => id.endsWith(`/${source}`)))
  if (!chunk) throw new Error(`${source} is not in the build`)
  return chunk
}

const sizes = [...loaded].map(({ fileName, code, source }) => ({
  fileName,
  kb: gzipSync(code ?? source).length / 1000,
}))
const total = sizes.reduce((sum, { kb }) => sum + kb, 0)

console.log(`${total.toFixed(1)} of ${BUDGET_KB} KB gzipped load up to the login page`)
if (total >= BUDGET_KB) {
  for (const { fileName, kb } of sizes.sort((a, b) => b.kb - a.kb)) {
    console.log(`${kb.toFixed(1).padStart(7)}  ${fileName}`)
  }
  process.exit(1)
}
