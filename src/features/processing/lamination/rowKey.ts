const keys = new WeakMap<object, number>()
let lastKey = 0

/** A key for a record without an id, so that removing a row leaves the others their inputs. */
export function rowKey(row: object) {
  if (!keys.has(row)) keys.set(row, ++lastKey)
  return keys.get(row)
}
