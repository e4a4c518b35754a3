// How the build is cut into files. See docs/performance.md.

/** The entry, and everything that a first launch imports on demand. */
export const LOADED_AT_LAUNCH = [
  'src/main.ts',
  'src/common/hotupdate/index.ts',
  'src/features/login/EntryPage.vue',
  'src/features/login/LoginPage.vue',
]

/** Modules of the shared layers that bring a large library, and wait for the page that wants it. */
const HEAVY = /SafeHtml|columnChartKit/

const shared = (name, folders) => ({
  name,
  test: (id) => folders.test(id) && !HEAVY.test(id),
  minShareCount: 2,
})

/**
 * Left alone, the bundler makes a file for each set of pages that share a module, and an order page
 * fetches over 80. So each shared layer is one file. A module goes to the first group that needs it.
 */
export const chunkGroups = [
  { name: 'launch', test: (id) => LOADED_AT_LAUNCH.some((source) => id.endsWith(`/${source}`)) },
  shared('base', /\/src\/(components|common|store|local|api)\/|\/node_modules\/vant\//),
  shared('lists', /\/src\/lists\//),
  shared('documents', /\/src\/documents\//),
]
