/** What a page receives: every value as text, decoded. */
export type Query = Partial<Record<string, string>>

/** What a caller passes. Records and lists travel as JSON; `undefined` and `null` are left out. */
export type QueryInput = Record<string, string | number | boolean | object | null | undefined>

export interface Address {
  path: string
  query: Query
}

function resolvePath(route: string, from: string) {
  if (!route.startsWith('.')) return route.startsWith('/') ? route : `/${route}`
  return new URL(route, `app://pages${from}`).pathname
}

function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    // A menu route or a scanned text may hold a bare "%".
    return text
  }
}

/** Reads an absolute, relative or slash-less route, which may carry a query of its own. */
export function parseAddress(route: string, extra: QueryInput = {}, from = '/'): Address {
  const [path = '', ...search] = route.split('?')
  const query: Query = {}
  for (const pair of search.join('?').split('&').filter(Boolean)) {
    const [name = '', ...value] = pair.split('=')
    query[decode(name)] = decode(value.join('='))
  }
  for (const [name, value] of Object.entries(extra)) {
    if (value === undefined || value === null) continue
    query[name] = typeof value === 'object' ? JSON.stringify(value) : String(value)
  }
  return { path: resolvePath(path, from), query }
}

export function formatAddress({ path, query }: Address) {
  const pairs = Object.entries(query).map(
    ([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(value ?? '')}`,
  )
  return pairs.length > 0 ? `${path}?${pairs.join('&')}` : path
}
