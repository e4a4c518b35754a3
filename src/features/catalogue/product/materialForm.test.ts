/*
 * Checks the functions around the material form: a record read and turned back into a body, unit
 * ratios, the SKU lists, price tiers and category paths. They work on plain data, without a server
 * or a mounted page.
 */
import { describe, expect, it } from 'vitest'
import type { Product } from '@/api/types/product'
import { cleanTiers, withBulkCaption } from '../sku/tiers'
import { categoryFields, markedIds, pathsOf } from './categories'
import { materialBody, readMaterial, textileBody, withTextileFields } from './materialForm'
import { skusByColor, skusByColorAndSpec } from './skuLists'

const read = (fields: Partial<Product>) => readMaterial({ id: '1', name: '府绸', ...fields }, [])

it('sends a record back with lists for its texts, ids for its pictures and all else as it came', () => {
  const record = {
    colors: '[{"id":"7","name":"藏青","groupId":2}]',
    colorCartImages: [{ id: '9', url: '/9' }],
    stockUnitId: 'm',
    cutUnitId: 'kg',
    isOrder: 2,
    isShowOnline: '1',
    cateIds: ['3', '4'],
    unknown: 'kept',
  }
  // isMultUnit is off, so cut unit kg gives way to stock unit m and its ratio is '1'. cateId is
  // the last of cateIds.
  expect(materialBody(read(record))).toMatchObject({
    colors: [{ id: '7', name: '藏青', groupId: 2, colorId: '7', colorName: '藏青' }],
    colorCartImages: ['9'],
    cutUnitId: 'm',
    cutRatio: '1',
    isOrder: 2,
    isOrders: ['1'],
    isShowOnline: 1,
    isNewProduct: 0,
    cateId: '4',
    unknown: 'kept',
  })
})

// The stock unit is m. A blank old number counts as 1, so 3 gives 3, while 3 old to 1 new gives
// 0.333333. Equal sale units share the cut ratio, so the typed 5 is ignored; a unit equal to the
// stock unit has the text '1'.
it.each([
  ['y', 'kg', {}, [1, 1]],
  ['y', 'kg', { cutNewNum: '3', bigOldNum: '3', bigNewNum: '1' }, [3, 0.333333]],
  ['y', 'y', { cutNewNum: '0.9144', bigNewNum: '5' }, [0.9144, 0.9144]],
  ['m', 'm', { cutNewNum: '3', bigNewNum: '5' }, ['1', '1']],
])('cut in %s, bulk in %s, typed %o gives the ratios %o', (cutUnitId, bigUnitId, typed, ratios) => {
  const form = withTextileFields(read({ isMultUnit: 1, stockUnitId: 'm', cutUnitId, bigUnitId }))
  const { cutRatio, bigRatio } = textileBody({ ...form, ...typed })
  expect([cutRatio, bigRatio]).toEqual(ratios)
})

describe('SKUs', () => {
  const colors = ['A', 'B'].map((colorId) => ({ colorId, colorName: colorId }))
  const specs = ['X', 'Y'].map((specId) => ({ specId, specName: specId }))
  // Its outdated name must survive, because a stored SKU's fields override the colour's. Colour C
  // is not chosen, so its SKU drops out.
  const kept = { id: '5', colorId: 'B', colorName: '旧名', specId: 'X', colorNo: '8#' }
  const skus = [{ colorId: 'C', specId: 'X' }, kept]

  it('follow the colours alone in the default edition', () => {
    expect(skusByColor({ colors, specs, skus })).toEqual([colors[0], kept])
  })

  it('go colour first in zd and xb, share the colour’s number, and need both lists', () => {
    const built = skusByColorAndSpec({ colors, specs, skus })
    expect(built.map((sku) => sku.id ?? `${sku.colorId}${sku.specId}`)).toEqual([
      'AX',
      'AY',
      '5',
      'BY',
    ])
    expect(built.map(({ colorNo }) => colorNo)).toEqual([undefined, undefined, '8#', '8#'])
    expect(skusByColorAndSpec({ colors, specs: [], skus })).toEqual([])
  })

  it('have their tiers completed, and ordered by price as numbers', () => {
    // As text, '12' would sort before '9.5'. The empty tier is dropped, and a missing side becomes
    // '0'.
    const typed = [{ unitPrice: '12' }, {}, { startNum: '', unitPrice: '9.5' }, { startNum: '10' }]
    expect(withBulkCaption({ bulkPrices: cleanTiers(typed) })).toEqual({
      bulkPrices: [
        { startNum: '10', unitPrice: '0' },
        { startNum: '0', unitPrice: '9.5' },
        { startNum: '0', unitPrice: '12' },
      ],
      bulkPrices$: '0~12',
    })
    expect(withBulkCaption({ bulkPrices: [], bulkPrices$: 8 }).bulkPrices$).toBe('')
  })
})

it('keeps chosen categories as paths, beside those switched off, and marks only the ends', () => {
  const tree = [
    { id: 1, name: 'A', subList: [{ id: 2, name: 'B' }] },
    { id: 3, name: 'C' },
  ]
  // Category 9 is not in the tree, so its path stays in front with the name at its index; 3 is, so
  // it comes only from the chosen paths.
  const stored = { prCateIdsList: [[3], [1, 9]], cateFullName: 'C，A/停用' }
  expect(categoryFields(pathsOf(tree).slice(1), tree, stored)).toEqual({
    prCateIds: [9, 2, 3],
    prCateIdsList: [[1, 9], [1, 2], [3]],
    cateFullName: 'A/停用，A/B，C',
  })
  // Ids match across text and number, level by level from the top: ['9', '3'] ends in a known id
  // but is no path.
  expect(markedIds(tree, [['1', '2'], ['9', '3'], []])).toEqual([2])
})
