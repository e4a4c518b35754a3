/*
 * Checks the clean-up of mobile numbers.
 */
import { expect, it } from 'vitest'
import { plainMobile } from './formats'

// A bare 86 stays, since only +86 or 0086 is cut.
it.each([
  ['\u{202D}138 0013 8000\u{202C}', '13800138000'],
  ['+86 138-0013-8000', '13800138000'],
  ['0571-88886666', '0571-88886666'],
  ['138 0013', '138 0013'],
  ['8613800138000', '8613800138000'],
])('takes %j for the number %s', (text, number) => {
  expect(plainMobile(text)).toBe(number)
})
