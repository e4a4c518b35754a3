/** The loose values of the server's JSON, and how to compare them. */

/** An id is a small number or a long digit string. Never turn one into a number. */
export type Id = string | number

/** A quantity or an amount: a number, its text, or nothing typed yet. */
export type Numeric = number | string | null | undefined

export const isBlank = (value: unknown): value is '' | null | undefined =>
  value === '' || value === null || value === undefined

/** Whether two ids or codes are the same, a number and its text counting as equal. */
export const sameValue = (a: unknown, b: unknown) => !isBlank(a) && !isBlank(b) && `${a}` === `${b}`

/** The server says "none" with an absent id, "", 0 or "0". */
export const hasId = (id: Id | null | undefined): id is Id => !isBlank(id) && `${id}` !== '0'

/** Configuration and document switches are on above 0; some arrive as text or as booleans. */
export const isOn = (flag: Numeric | boolean) => Number(flag) > 0

/** The status of master data as it is saved: anything but 1, enabled, is 3, disabled. */
export const enabledOrDisabled = (status: unknown) => (sameValue(status, 1) ? 1 : 3)

/** Parses JSON that came from outside; nothing when it is absent or malformed. */
export function parseJson<T>(text: string | null | undefined): T | undefined {
  try {
    return text ? ((JSON.parse(text) as T | null) ?? undefined) : undefined
  } catch {
    return undefined
  }
}

/** A deep copy as the server would see it. Unlike structuredClone it takes reactive records. */
export const copyOf = <T>(value: T): T =>
  value === undefined ? value : (JSON.parse(JSON.stringify(value)) as T)

/** The named fields of a record; absent ones stay absent. */
export function pick<T extends object, K extends keyof T>(record: T, names: readonly K[]) {
  const present = names.filter((name) => record[name] !== undefined)
  return Object.fromEntries(present.map((name) => [name, record[name]])) as Pick<T, K>
}
