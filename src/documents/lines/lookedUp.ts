import type { Ref } from 'vue'
import { isBlank, sameValue, type Numeric } from '@/common/values'

/** A price or cost that follows what is looked up for the line, until the user types another. */
export function lookedUp<Field extends 'unitPrice' | 'costPrice'>(
  line: Ref<{ [F in Field]?: Numeric }>,
  field: Field,
  /** What it was looked up as before. */
  found?: Numeric,
) {
  return {
    isUsers: () => !isBlank(line.value[field]) && !sameValue(line.value[field], found),
    take: (value: Numeric) => void (line.value[field] = found = value),
  }
}
