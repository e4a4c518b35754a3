export const MONEY_DECIMALS = 2

export interface NumberRules {
  decimals?: number
  signed?: boolean
  /** How many characters can be typed. A longer stored value can still be shortened. */
  maxlength?: number
}

// Chinese keyboards type full-width signs, "。" for the point and "—" for a minus, which may follow
// the sign of a pasted amount. A minus replaces a preset 0. The 2 of a pasted "㎡" is no digit.
const plainOf = (typed: string) =>
  typed
    .replace(/[²³㎡㎥]/g, '')
    .normalize('NFKC')
    .replaceAll('。', '.')
    .trim()
    .replace(/^(0|[¥$]\s*)?[-−–—]/, '-')

export const startsWithMinus = (typed: string) => plainOf(typed).startsWith('-')

/**
 * What is kept of typed or pasted text: digits, one point, and a leading minus where allowed or
 * where the text `before` had one. The point stays even without decimals, so that 2.5 is never 25.
 */
export function numberText(typed: string, rules: NumberRules = {}, before = '') {
  const { decimals = Infinity, signed = false, maxlength = Infinity } = rules
  const plain = plainOf(typed)
  const sign = (signed || before.startsWith('-')) && plain.startsWith('-') ? '-' : ''
  const [whole = '', ...fractions] = plain.replace(/[^\d.]/g, '').split('.')
  if (fractions.length > 1 && before.includes('.')) return before

  const fraction = fractions.length > 0 ? `.${fractions.join('').slice(0, decimals)}` : ''
  // A digit typed behind a preset 0 replaces it. Other zeros stay: "05" may be 105 on its way to 205.
  const digits = before === '0' ? whole.replace(/^0+(?=\d)/, '') : whole
  const text = sign + digits + fraction
  if (text.length <= Math.max(maxlength, before.length)) return text
  return before.length >= maxlength ? before : text.slice(0, maxlength)
}
