/*
 * Follows a bh product from the server's record through edits to the body of its save. Most tests
 * build a form with `read`, change it as the editor would, and look at the SKUs or their rows.
 * Together they guard two alignments: SKUs follow the spec and colour lists, and the rows of each
 * SKU follow its units.
 */
import { expect, it } from 'vitest'
import type { Product } from '@/api/types/product'
import {
  addOtherUnit,
  bhBody,
  bhProblem,
  copyToOthers,
  readBhProduct,
  removeOtherUnits,
  setOtherUnit,
} from './bhForm'
import { rebuildSkus } from './rebuildSkus'

const groups = [
  { id: 1, name: '一级' },
  { id: 2, name: '二级' },
]
/**
 * The record holds specs and colours as JSON text, unlike the arrays of the form.
 */
const listOf = (...names: string[]) => JSON.stringify(names.map((name) => ({ id: name, name })))
const sku = (id: string, spec: string, color: string) => ({
  id,
  specId: spec,
  specName: spec,
  colorId: color,
  colorName: color,
  barCodes: [{ unitId: '个', barCode: id, otherPriceList: [{ priceGroupId: '2', unitPrice: 7 }] }],
})
const read = (fields: Partial<Product>) =>
  readBhProduct({ id: '1', name: '杯', number: 'B1', stockUnitId: '个', ...fields }, groups, [
    { id: 'p', name: '产地', value: '默认' },
  ])
/**
 * Two specs and two colours need four SKUs, but only two are stored, and in the wrong order.
 */
const grid = () =>
  read({
    specs: listOf('大', '小'),
    colors: listOf('红', '蓝'),
    skus: [sku('2', '小', '红'), sku('1', '大', '蓝')],
  })
/**
 * Stored SKUs show their id and new ones, which have none, their names.
 */
const outline = (skus: ReturnType<typeof rebuildSkus>) =>
  skus.map(({ id, specName, colorName }) => id ?? `${specName}${colorName}`)

// Without names and ids a SKU counts as having no spec and no colour, so it fits two empty lists.
it.each([
  ['no lists', { skus: [sku('1', '', '无')] }, ['1']],
  ['specs alone', { specs: listOf('大', '小'), skus: [sku('1', '小', '')] }, ['大', '1']],
  ['a SKU without names', { skus: [{ id: '1' }] }, ['1']],
  ['no SKUs', {}, ['']],
])('a record with %s keeps the SKUs that fit, and has at least one', (_, record, expected) => {
  expect(outline(read(record).skus)).toEqual(expected)
})

it('goes spec first, keeps the other colours when one goes, and starts afresh after the last', () => {
  const form = grid()
  expect(outline(form.skus)).toEqual(['大红', '1', '2', '小蓝'])
  form.colors.pop()
  expect(outline(rebuildSkus(form, groups, 'color'))).toEqual(['大红', '2'])
  form.colors.pop()
  form.skus[0]!.colorName = '无'
  expect(rebuildSkus(form, groups, 'color')).toMatchObject([{ colorId: '' }, { colorId: '' }])
})

it('gives a colour or spec that is chosen anew new SKUs, and no other’s prices or barcodes', () => {
  const form = read({ colors: listOf('红'), skus: [sku('1', '', '红')] })
  // SKUs match by id: the stored one has no spec, which compares as 0 and not as 9, so it isn't
  // reused although 无 also means none.
  form.specs = [{ specId: '9', specName: '无' }]
  expect(rebuildSkus(form, groups, 'spec')).toMatchObject([
    { specId: '9', specName: '无', colorId: '红', barCodes: [{ barCode: '' }] },
  ])
})

it('keeps one row per unit in every SKU, and refuses a unit that was never chosen', () => {
  // The SKU comes with one row for two units, so reading adds the row for 包.
  const form = read({ otherUnitIds: ['包'], skus: [sku('1', '', '')] })
  const rowUnits = () => form.skus[0]!.barCodes.map(({ unitId }) => unitId)
  addOtherUnit(form, groups)
  expect(bhProblem(form)).toBe('其他单位不能为空！请删除空的其他单位')
  setOtherUnit(form, 1, '箱')
  expect(rowUnits()).toEqual(['个', '包', '箱'])
  // Index 0 is the first further unit, 包, whose row is the second; the stock unit's row stays.
  removeOtherUnits(form, 0)
  expect([form.otherUnitIds, rowUnits(), bhProblem(form)]).toEqual([['箱'], ['个', '箱'], false])
})

it('copies rows to the other SKUs without sharing them or their ids', () => {
  const { skus } = grid()
  const rows = skus.map(({ barCodes }, index) => Object.assign(barCodes[0]!, { id: `row${index}` }))
  rows[0]!.barCode = '690'
  copyToOthers(skus)
  // Were the rows shared, this change would show in all four SKUs.
  skus[1]!.barCodes[0]!.barCode = '691'
  expect(skus.map(({ barCodes }) => barCodes[0])).toMatchObject([
    { barCode: '690', id: 'row0' },
    { barCode: '691', id: 'row1' },
    { barCode: '690', id: 'row2' },
    { barCode: '690', id: 'row3' },
  ])
})

it('sends 0 for what is empty, a price for every group, and only known parameters', () => {
  // The company has no parameter with this id, so the value is dropped, and its own parameter is
  // sent empty and not with its default.
  const customVars = [{ id: 'gone', value: '旧' }]
  const form = read({
    colors: listOf('红'),
    skus: [sku('1', '', '红')],
    useColor: true,
    customVars,
  })
  const body = bhBody(form, groups)
  expect(body).toMatchObject({ useColor: 1, useSpec: 0, customVars: [{ id: 'p', value: '' }] })
  expect(body.colors).toEqual([{ id: '红', name: '红' }])
  // The stored row has a price for group 2 only; group 1 is added with 0.
  expect(body.skus?.[0]?.barCodes?.[0]).toMatchObject({
    stockCount: 0,
    retailPrice: 0,
    PG2: 7,
    otherPriceList: [
      { priceGroupId: 1, unitPrice: 0 },
      { priceGroupId: 2, unitPrice: 7 },
    ],
  })
})
