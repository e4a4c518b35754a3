export const MONEY_DECIMALS = 2

export interface NumberRules {
  decimals?: number
  signed?: boolean
  /** How many characters can be typed. A longer stored value can still be shortened. */
  maxlength?: number
}

// Chinese keyboards type full-width signs, "。" for the point and "—" for a minus, which may follow
// the caption or the sign of a pasted amount. A minus replaces a preset 0. The 2 of a pasted "㎡" is no digit.
// A comma groups the digits of one number ("1,234"); a Chinese one stands between two.
const plainOf = (typed: string) =>
  typed
    .replace(/[²³㎡㎥]/g, '')
    .replaceAll('，', ' ')
    .normalize('NFKC')
    .replaceAll('。', '.')
    .replace(/(\d),(?=\d{3}(?!\d))/g, '$1')
    .trim()
    .replace(/^(0|\D*[:¥$]\s*)?[-−–—]/, '-')

/** Whether its digits are not one number ("98.5 101", "2匹100米", "12,5") or not all of it ("1.2万"). */
const isAmbiguous = (plain: string) =>
  /\d\s*([百万亿w]|[千k](?![克米gm]))/i.test(plain) ||
  (plain.match(/\d+\.?\d*|\.\d+/g) ?? []).length > 1

export const startsWithMinus = (typed: string) => plainOf(typed).startsWith('-')

/**
 * What is kept of typed or pasted text: digits, one point, and a leading minus where allowed or
 * where the text `before` had one. The point stays even without decimals, so that 2.5 is never 25.
 * A text that is not plainly one number changes nothing.
 */
export function numberText(typed: string, rules: NumberRules = {}, before = '') {
  const { decimals = Infinity, signed = false, maxlength = Infinity } = rules
  const plain = plainOf(typed)
  const sign = (signed || before.startsWith('-')) && plain.startsWith('-') ? '-' : ''
  // A stored "12-15" can still be corrected.
  if (isAmbiguous(plain) && !isAmbiguous(plainOf(before))) return before

  const [whole = '', ...fractions] = plain.replace(/[^\d.]/g, '').split('.')
  const fraction = fractions.length > 0 ? `.${fractions.join('').slice(0, decimals)}` : ''
  // A digit typed behind a preset 0 replaces it. Other zeros stay: "05" may be 105 on its way to 205.
  const digits = before === '0' ? whole.replace(/^0+(?=\d)/, '') : whole
  const text = sign + digits + fraction
  return text.length <= Math.max(maxlength, before.length) ? text : before
}
