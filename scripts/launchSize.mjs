import { gzipSync } from 'node:zlib'
import { LOADED_AT_LAUNCH } from './chunks.mjs'

export const BUDGET_KB = 125

/** The gzipped sizes of the scripts and styles of a Vite build that load up to the login page. */
export function launchSize({ output }) {
  const files = new Map(output.map((file) => [file.fileName, file]))

  function chunkOf(source) {
    const chunk = output.find(({ moduleIds }) => moduleIds?.some((id) => id.endsWith(`/${source}`)))
    if (!chunk) throw new Error(`${source} is not in the build`)
    return chunk
  }

  // A set is walked to its end, also while it grows.
  const loaded = new Set([output.find(({ isEntry }) => isEntry), ...LOADED_AT_LAUNCH.map(chunkOf)])
  for (const { imports = [], viteMetadata } of loaded) {
    for (const name of [...imports, ...(viteMetadata?.importedCss ?? [])])
      loaded.add(files.get(name))
  }

  const sizes = [...loaded].map(({ fileName, code, source }) => ({
    fileName,
    kb: gzipSync(code ?? source).length / 1000,
  }))
  return { sizes, total: sizes.reduce((sum, { kb }) => sum + kb, 0) }
}
