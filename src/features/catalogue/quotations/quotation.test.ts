/*
 * Pins how `priceText` renders a full range, a missing maximum and zero prices.
 */
import { expect, it } from 'vitest'
import { priceText } from './quotation'

it.each([
  [{ minPrice: 100, maxPrice: 120, remark: '含税' }, '120~100含税'],
  [{ minPrice: 80 }, '~80'],
  [{ minPrice: 0, maxPrice: '0.00', remark: '面议' }, '面议'],
])('the quotation %o reads %s', (row, text) => expect(priceText(row)).toBe(text))
