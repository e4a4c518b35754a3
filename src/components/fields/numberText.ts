export const MONEY_DECIMALS = 2

export interface NumberRules {
  decimals?: number
  signed?: boolean
  /** How many characters can be typed. A longer stored value can still be shortened. */
  maxlength?: number
}

// Chinese keyboards type full-width signs, "。" for the point and "—" for a minus. A comma groups the
// digits of one number ("1,234"); a Chinese one stands between two.
const plainOf = (typed: string) =>
  typed
    .replaceAll('，', ' ')
    .normalize('NFKC')
    .replaceAll('。', '.')
    .replace(/[−–—]/g, '-')
    .replace(/(\d),(?=\d{3}(?!\d))/g, '$1')

/** As in "98.5 101", "2匹100米" and "12,5". */
const holdsSeveral = (plain: string) => (plain.match(/\d+\.?\d*|\.\d+/g) ?? []).length > 1

/**
 * What is kept of typed or pasted text: digits, one point, and a leading minus where allowed or
 * where the text `before` had one. The point stays even without decimals, so that 2.5 is never 25.
 * Several numbers change nothing.
 */
export function numberText(typed: string, rules: NumberRules = {}, before = '') {
  const { decimals = Infinity, signed = false, maxlength = Infinity } = rules
  const plain = plainOf(typed)
  // A stored "12-15" can still be corrected.
  if (holdsSeveral(plain) && !holdsSeveral(plainOf(before))) return before

  const sign = (signed || before.startsWith('-')) && /^[^\d.]*-/.test(plain) ? '-' : ''
  const [whole = '', ...fractions] = plain.replace(/[^\d.]/g, '').split('.')
  const fraction = fractions.length > 0 ? `.${fractions.join('').slice(0, decimals)}` : ''
  const text = sign + whole + fraction
  return text.length <= Math.max(maxlength, before.length) ? text : before
}
