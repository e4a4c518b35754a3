export const isMobileNumber = (text = '') => /^1[3-9]\d{9}$/.test(text)

/**
 * A typed or pasted mobile number without the blanks, dashes, country code and invisible marks that
 * it has in a phone's contacts; any other text as it is.
 */
export function plainMobile(text: string) {
  const number = text.replace(/[\s\p{Cf}-]/gu, '').replace(/^(\+|00)86/, '')
  return isMobileNumber(number) ? number : text
}
