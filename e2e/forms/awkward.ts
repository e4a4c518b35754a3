/** Ways in which a record that was stored elsewhere differs from one that the form would make. */
import { isEmpty, isRecord } from './changes'

export type Spoil = (field: string, value: unknown) => unknown

const FIGURE =
  /(price|amount|count|quantity|qty|num|money|weight|cost|fee|debt|balance|freight|rate|total)$/i
/** Named like figures, but accounts, switches and counts of whole things. */
const NO_FIGURE = /account$|^is|^has|show|(pieces?|sort|serial|print|share|page)(Num|Count)$/i
const FREE_TEXT = /^(name|title|content|address)$|(remarks?|reason|description|requirement)$/i
const OPTIONAL_TEXT = /(remarks?|description|requirement|phone|mobile|email|fax|img|image|pic)$/i

const LONG_TEXT = '很长的文字，'.repeat(100)

const isFigure = (field: string, value: unknown) =>
  FIGURE.test(field) && !NO_FIGURE.test(field) && /^\d{1,9}(\.\d+)?$/.test(String(value))

/** Ids need no spoiling: the demo server's are too long for a number as they are. */
export const AWKWARD = {
  'figures are long and fine, texts are long': (field, value) => {
    if (isFigure(field, value) && Number(value)) {
      return Number(`1234${Math.trunc(Number(value))}.123456`)
    }
    return FREE_TEXT.test(field) && typeof value === 'string' ? value + LONG_TEXT : value
  },

  'figures are negative': (field, value) => (isFigure(field, value) ? 0 - Number(value) : value),

  // Last, when the saves before it have shown which fields there are.
  'optional fields are null': (field, value) =>
    isEmpty(value) || OPTIONAL_TEXT.test(field) ? null : value,
} satisfies Record<string, Spoil>

export function spoiled(value: unknown, spoil: Spoil): unknown {
  if (Array.isArray(value)) return value.map((entry) => spoiled(entry, spoil))
  if (!isRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value).map(([field, held]) => [field, spoil(field, spoiled(held, spoil))]),
  )
}

/** The record with every field that its form sends and the demo server leaves out, as empty. */
export function completed(record: unknown, sent: unknown): unknown {
  if (Array.isArray(record) && Array.isArray(sent)) {
    return record.map((entry, index) => completed(entry, sent[index]))
  }
  if (!isRecord(record) || !isRecord(sent)) return record
  const empty = Object.entries(sent).filter(([, value]) => isEmpty(value))
  const held = Object.entries(record).map(([field, value]) => [
    field,
    completed(value, sent[field]),
  ])
  return Object.fromEntries([...empty, ...held])
}
