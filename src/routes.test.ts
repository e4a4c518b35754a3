// @vitest-environment node
/** Every link that the app or the demo's menus hold must lead to a page. */
import { globSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { parseAddress } from '@/platform/navigation/address'
import { areas, loadAreas } from '../demo-server/core/registry.ts'
import { routes } from './routes'

// Must come before the tests run, as the last one reads the menus from `areas`.
await loadAreas()

const sources = globSync('src/**/*.{ts,vue}')
  .filter((file) => !file.endsWith('.test.ts'))
  .map((file) => ({ file, text: readFileSync(file, 'utf8') }))

/**
 * Matches only right after a quote or backtick and runs to the next quote or space, so a query
 * stays part of the address.
 */
const ADDRESS = /(?<=['"`])\/?(?:pages|sub-[A-Za-z]+)\/[^'"`\s]*/g
/** What a printed mandate code holds; it is read, never opened. */
const SCANNED = '/pages/index/mandatelogin?'

test('every address in the code is written out whole and has a page', () => {
  const links = sources.flatMap(({ file, text }) =>
    (text.match(ADDRESS) ?? []).map((address) => ({ file, address })),
  )
  // A known link proves that the search finds something; with no links at all, the check below
  // would pass unnoticed.
  expect(links).toContainEqual({
    file: 'src/common/documentRouter.ts',
    address: '/sub-purchase/pages/zdindex',
  })
  const dead = links.filter(({ address }) => !Object.hasOwn(routes, parseAddress(address).path))
  expect(dead.filter(({ address }) => address !== SCANNED)).toEqual([])
})

test('no link is relative, which would hide it from the search above', () => {
  const relative = sources.filter(({ text }) => /(navigateTo|redirectTo|openPage)\('\./.test(text))
  expect(relative.map(({ file }) => file)).toEqual([])
})

test('no two features claim one address', () => {
  // Read from the source text, because merging the tables into `routes` hides a path declared
  // twice. Here it appears twice and the sorted lists differ. A path counts only when it is quoted
  // and indented by two spaces.
  const declared = sources
    .filter(({ file }) => file.endsWith('/routes.ts'))
    .flatMap(({ text }) => text.match(/(?<=^ {2}')\/[\w/-]+(?=':)/gm) ?? [])
  expect(declared.toSorted()).toEqual(Object.keys(routes).toSorted())
})

test('every menu entry of the demo has a page, in every edition', () => {
  // A `route` is one address or a record of several, and each address in a record is checked.
  const entries = [...areas.values()]
    .flatMap(({ menus }) => menus ?? [])
    .flatMap(({ route }) => (typeof route === 'string' ? route : Object.values(route)))
  expect(entries).toContain('/sub-stockenter/pages/bh/stockoutList')
  expect(entries.filter((route) => !Object.hasOwn(routes, parseAddress(route).path))).toEqual([])
})
