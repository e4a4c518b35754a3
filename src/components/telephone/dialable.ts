const LEADING_NUMBER = /^(\(\d{3,4}\)|\d{3,4}-|\s)?\d{7,14}/
const TRAILING_MOBILE = /1[3-9]\d{9}$/

/** The phone number in a stored text, and only that: what surrounds it could be a service code. */
export function dialable(text: string) {
  const leading = LEADING_NUMBER.exec(text)?.[0]
  const mobile = TRAILING_MOBILE.exec(text)?.[0]
  const isCutShort = leading !== undefined && /\d/.test(text.charAt(leading.length))
  return (isCutShort ? (mobile ?? leading) : (leading ?? mobile))?.trim()
}
