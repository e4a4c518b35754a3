/** The field of a candidate that is shown, compared and written, or a pair of fields. */
export type ItemKey = 'number_name' | 'name_number' | 'colorNo_name' | (string & {})

/** The written field first. */
const PAIRS: Record<string, [string, string]> = {
  number_name: ['number', 'name'],
  name_number: ['name', 'number'],
  colorNo_name: ['colorName', 'colorNo'],
}

/** A field as text. A candidate that is no record is its own text. */
export function fieldOf(row: unknown, field: string) {
  const value = typeof row === 'object' && row ? (row as Record<string, unknown>)[field] : row
  return String(value ?? '')
}

/** What choosing the candidate writes. Company colours have a `name` where a product's have `colorName`. */
export const textOf = (row: unknown, key: ItemKey) =>
  fieldOf(row, PAIRS[key]?.[0] ?? key) || fieldOf(row, 'name')

export function captionOf(row: unknown, key: ItemKey, separator = '/') {
  const text = textOf(row, key)
  const other = PAIRS[key] ? fieldOf(row, PAIRS[key][1]) : ''
  if (!other || other === text) return text
  return (key === 'colorNo_name' ? [other, text] : [text, other]).join(separator)
}

/** A name that was pasted into its record may end in a blank. */
const isSameText = (name: string | undefined, text: string) =>
  text !== '' && String(name ?? '').trim() === text.trim()

export function isNamed(row: unknown, key: ItemKey, text: string) {
  const names = [textOf(row, key), ...(PAIRS[key] ?? []).map((field) => fieldOf(row, field))]
  return names.some((name) => isSameText(name, text))
}

/** One product's name can be another's number: the field that is written decides first. */
export function findNamed<Row>(rows: readonly Row[], key: ItemKey, text: string) {
  const named = rows.filter((row) => isNamed(row, key, text))
  return named.find((row) => textOf(row, key) === text) ?? named[0]
}

/** A number alone is no match; once some name is, the first with that name or number is taken. */
export function productNamed<Row extends { name?: string; number?: string }>(
  rows: readonly Row[],
  text: string,
) {
  if (!rows.some(({ name }) => isSameText(name, text))) return undefined
  return rows.find(({ name, number }) => isSameText(name, text) || isSameText(number, text))
}
