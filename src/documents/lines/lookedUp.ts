import type { Ref } from 'vue'
import { toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'

/** A price or cost that follows what is looked up for the line, until the user types another. */
export function lookedUp<Field extends 'unitPrice' | 'costPrice'>(
  line: Ref<{ [F in Field]?: Numeric }>,
  field: Field,
  /** What it was looked up as before. */
  found?: Numeric,
) {
  return {
    isUsers() {
      const value = line.value[field]
      return !isBlank(value) && (isBlank(found) || toNumber(value) !== toNumber(found))
    },
    take: (value: Numeric) => void (line.value[field] = found = value),
  }
}
