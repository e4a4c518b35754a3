/*
 * Checks which number `dialable` takes out of a stored text.
 */
import { expect, it } from 'vitest'
import { dialable } from './dialable'

// In the fifth text 14 digits match and a 15th follows, so the trailing mobile number wins.
it.each([
  ['0571-88886666', '0571-88886666'],
  ['(010)1234567转8', '(010)1234567'],
  ['*7213800138000', '13800138000'],
  ['13800138000#21#', '13800138000'],
  ['008613800138000', '13800138000'],
  ['phone', undefined],
])('dials of "%s": %s', (text, number) => {
  expect(dialable(text)).toBe(number)
})
