export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

export const isEmpty = (value: unknown) =>
  value === '' || (Array.isArray(value) && value.length === 0)

/** The server reads 1, "1" and "1.00" alike. Ids are too long for that, and stay texts. */
function plain(value: unknown) {
  if (isEmpty(value)) return ''
  const text = isRecord(value) ? JSON.stringify(value) : String(value ?? '')
  return /^-?\d{1,12}(\.\d+)?$/.test(text) ? String(Number(text)) : text
}

/** Lists whose order means nothing, and what tells their entries apart. */
const UNORDERED: Partial<Record<string, string>> = { skus: 'id', roleFunctionList: 'functionId' }

function inOrder(list: unknown, key: string | undefined) {
  if (!key || !Array.isArray(list)) return list
  return list.toSorted((one, other) => plain(one[key]).localeCompare(plain(other[key])))
}

/**
 * The stored fields that a save would change, as `items.0.unitPrice: 12 → 0`. A field that is not
 * sent stays as it is, except for an id: without it the record, or the line, is a new one.
 */
export function changedFields(stored: unknown, sent: unknown, path = ''): string[] {
  // Some lists arrive as JSON text and go back as lists.
  if (typeof stored === 'string' && stored.startsWith('[') && Array.isArray(sent)) {
    return changedFields(JSON.parse(stored), sent, path)
  }
  if (!isRecord(stored) || !isRecord(sent)) {
    return plain(stored) === plain(sent) ? [] : [`${path}: ${plain(stored)} → ${plain(sent)}`]
  }
  const fields = Array.isArray(stored)
    ? ['length', ...Object.keys(stored)]
    : Object.keys(stored).filter((field) => field in sent || field === 'id')
  return fields.flatMap((field) =>
    changedFields(
      inOrder(Reflect.get(stored, field), UNORDERED[field]),
      inOrder(sent[field], UNORDERED[field]),
      path ? `${path}.${field}` : field,
    ),
  )
}

/** The name under which a row lists a change, without positions and ids: `items.unitPrice`. */
export const fieldOf = (change: string) => change.replace(/:.*/s, '').replaceAll(/\.?\d+/g, '')
