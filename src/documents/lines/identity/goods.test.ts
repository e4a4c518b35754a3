/*
 * Checks the pure functions that turn a choice into line fields: which name fills in for a missing
 * one, whose picture survives a change of SKU, and which caption goes with a product's type.
 */
import { expect, it } from 'vitest'
import { colorFields, productFields, specFields, typeOf, withoutSku, withSku } from './goods'
import { useProductTypes } from './productTypes'

it('reads a choice of the catalogue, of a product and of nobody', () => {
  expect(productFields({ id: 7, number: 'M1' })).toEqual({
    productId: 7,
    productName: 'M1',
    productNumber: 'M1',
  })
  expect([
    colorFields({ id: 8, name: '红' }),
    colorFields({ colorId: 8, colorName: '红', colorNo: '1#' }),
    colorFields(),
  ]).toEqual([
    { colorId: 8, colorName: '红', colorNo: '' },
    { colorId: 8, colorName: '红', colorNo: '1#' },
    { colorId: '', colorName: '', colorNo: '' },
  ])
  expect(specFields({ specId: 9, specName: '宽' })).toEqual({ specId: 9, specName: '宽' })
})

// The last two columns are the picture once the SKU is gone and once SKU 6 is taken; only an
// `attachId` keeps `a.png` through both.
it.each([
  ['of the SKU', { skuId: 5, picture: 'a.png' }, '', 'b.png'],
  ['uploaded for the line', { skuId: 5, picture: 'a.png', attachId: 4 }, 'a.png', 'a.png'],
  ['of goods without a SKU', { picture: 'a.png' }, 'a.png', 'b.png'],
])('a picture %s', (_, line, without, withOther) => {
  const left = { ...line, ...withoutSku(line) }
  expect(left.picture).toBe(without)
  expect({ ...left, ...withSku(left, { id: 6, picture: 'b.png' }) }.picture).toBe(withOther)
})

// Type 3 equals the line's '3', so 坯 stays over the list's 胚布. Type 9 is written although the list
// lacks it, with the old caption.
it.each([
  ['the same type', 3, '坯'],
  ['another type', 1, '成品'],
  ['a type that is not listed', 9, '坯'],
  ['no type', undefined, '坯'],
])('a product of %s is captioned', (_, type, productTypeName) => {
  const line = { productType: '3', productTypeName: '坯' }
  const taken = typeOf(line, { type }, useProductTypes())
  expect(taken).toEqual({ productType: type ?? '3', productTypeName })
})
