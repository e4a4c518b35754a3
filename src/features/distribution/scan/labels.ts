/** The labels on notes and rolls: a kind and a value with "|" between them. */
import { deBase64 } from '@/common/getrsa'

/** What follows the last "$" of a text is Base64. */
const decoded = (text: string) =>
  text.includes('$') ? deBase64(text.slice(text.lastIndexOf('$') + 1)) : undefined

function valueOf(kind: string, label = '') {
  const [first, value] = label.split('|')
  return (first === kind && value) || undefined
}

/** A note's label is never plain. */
export const noteNumberOf = (text: string) => valueOf('DH', decoded(text))

export const rollIdOf = (text: string) => valueOf('T', decoded(text) ?? text)
