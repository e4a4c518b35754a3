import { watch } from 'vue'
import type { DocumentWith } from './types'

/**
 * Watches a value for changes that the user has caused. A record from the server is no such change:
 * what was stored is shown, and saved again, as it is. Call it after the parts that fill the value.
 */
export function watchEdits(doc: DocumentWith, source: () => string | number, react: () => unknown) {
  let known = source()
  doc.onFill(() => (known = source()))
  watch(source, (value) => {
    if (value === known) return undefined
    known = value
    return react()
  })
}
