const LEADING_NUMBER = /^(\(\d{3,4}\)|\d{3,4}-|\s)?\d{7,14}/
const TRAILING_MOBILE = /1[3-9]\d{9}$/

function numberIn(text: string) {
  const leading = LEADING_NUMBER.exec(text)?.[0]
  const mobile = TRAILING_MOBILE.exec(text)?.[0]
  const isCutShort = leading !== undefined && /\d/.test(text.charAt(leading.length))
  return (isCutShort ? (mobile ?? leading) : (leading ?? mobile))?.trim()
}

/**
 * The phone number in a stored text, and only that: what surrounds it could be a service code. One
 * that was copied from a phone's contacts has blanks or dashes, and invisible marks around it.
 */
export const dialable = (text: string) =>
  numberIn(text) ?? numberIn(text.replace(/[\s\p{Cf}-]/gu, ''))
