import { watch, type Ref } from 'vue'
import { toNumber } from '@/common/decimal'
import { isBlank, type Numeric } from '@/common/values'

/** A price or cost that follows what is looked up for the line, until the user types another. */
export function lookedUp<Field extends 'unitPrice' | 'costPrice'>(
  line: Ref<{ [F in Field]?: Numeric }>,
  field: Field,
  /** What it was looked up as before. */
  found?: Numeric,
) {
  const isFound = () => !isBlank(found) && toNumber(line.value[field]) === toNumber(found)

  // Typed over another one, the same figure is the user's.
  watch(
    () => line.value[field],
    () => void (isFound() || (found = undefined)),
    { flush: 'sync' },
  )

  return {
    /** What stands on the line, unless it is the user's. */
    found: () => (isFound() ? found : undefined),
    isUsers: () => !isBlank(line.value[field]) && !isFound(),
    take: (value: Numeric) => void (line.value[field] = found = value),
  }
}
