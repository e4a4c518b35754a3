/** What is kept of typed or pasted text: digits, one point, and a leading minus where allowed. */
export function numberText(
  typed: string,
  { decimals = Infinity, signed = false, keepsPoint = false } = {},
) {
  // Chinese keyboards type full-width digits and "。" for the point.
  const plain = typed.normalize('NFKC').replaceAll('。', '.').trim()
  const sign = signed && plain.startsWith('-') ? '-' : ''
  const [whole = '', ...fractions] = plain.replace(/[^\d.]/g, '').split('.')
  if (fractions.length === 0 || (decimals === 0 && !keepsPoint)) return sign + whole
  return `${sign}${whole}.${fractions.join('').slice(0, decimals)}`
}
