/*
 * Configures the dev server, the build and the tests in one place. A production run checks its
 * settings before the configuration is returned, so a gap stops it early. The PDF plugin keeps one
 * URL path working in both worlds, by rewriting requests in development and copying files after a
 * build.
 */
import { cpSync, readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { VantResolver } from '@vant/auto-import-resolver'
import vue from '@vitejs/plugin-vue'
import components from 'unplugin-vue-components/vite'
import { loadEnv, type Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import { chunkGroups } from './scripts/chunks.mjs'

const envPrefix = 'MORAVEL_'

/** Syntax and styles are lowered to these; src/platform/polyfills.ts adds the missing methods. */
const OLDEST_WEB_VIEWS = ['chrome90', 'safari15']

/** A setting is required when .env.example lists it without a leading "#". An unencrypted address is none. */
function requireSettings(mode: string) {
  const given = loadEnv(mode, process.cwd(), envPrefix)
  const required = readFileSync('.env.example', 'utf8').match(/^MORAVEL_\w+/gm) ?? []
  // An empty value counts as missing too. One starting with `https:` passes, since its fifth
  // character already differs from `http:`.
  const missing = required.filter((name) => !given[name] || given[name].startsWith('http:'))
  if (missing.length > 0) {
    throw new Error(`Missing settings: ${missing.join(', ')}. See .env.example.`)
  }
}

/** Ships the files that pdf.js fetches by name, under /pdfjs/. */
const pdfData: Plugin = {
  name: 'pdf-data',
  configureServer({ middlewares }) {
    middlewares.use((request, _, next) => {
      // `/pdfjs/cmaps/x` becomes `/node_modules/pdfjs-dist/cmaps/x`. This runs ahead of Vite's own
      // middlewares, which then serve the rewritten path.
      request.url = request.url?.replace(/^\/pdfjs\//, '/node_modules/pdfjs-dist/')
      next()
    })
  },
  // Runs once the bundle is on disk, so emptying the output folder cannot remove the copies. A
  // further folder needs adding here, although development would serve it already.
  writeBundle({ dir }) {
    for (const folder of ['cmaps', 'standard_fonts', 'wasm']) {
      cpSync(`node_modules/pdfjs-dist/${folder}`, `${dir}/pdfjs/${folder}`, { recursive: true })
    }
  },
}

export default defineConfig(({ mode }) => {
  if (mode === 'production') requireSettings(mode)

  // `define` pastes raw text into the code, hence the quoting of the version. `DEMO_PORT` is read
  // while this object is built, so it must be set before the server starts.
  return {
    envPrefix,
    envDir: process.cwd(),
    cacheDir: '.cache/vite',
    define: { 'import.meta.env.APP_VERSION': JSON.stringify(manifest.version) },
    resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
    plugins: [
      vue({ features: { optionsAPI: false } }),
      components({ dirs: [], dts: false, resolvers: [VantResolver()] }),
      pdfData,
    ],
    build: {
      target: OLDEST_WEB_VIEWS,
      chunkSizeWarningLimit: 1500,
      reportCompressedSize: false,
      rolldownOptions: { output: { codeSplitting: { groups: chunkGroups } } },
    },
    server: { host: '127.0.0.1', proxy: { '/api': `http://127.0.0.1:${process.env.DEMO_PORT}` } },
    test: {
      include: ['src/**/*.test.ts', 'demo-server/**/*.test.ts'],
      environment: 'happy-dom',
      env: loadEnv('demo', process.cwd(), envPrefix),
      pool: 'threads',
      testTimeout: 30_000,
      server: { deps: { inline: ['vant'] } },
    },
  }
})
