/*
 * Covers the rules of a demand and the line composable on top of them. The rules are called
 * directly with plain objects, while useDemandGoods runs inside a page made by inPage, with a fake
 * server that gives the same product to each request. The asynchronous cases check what a
 * product's late details may overwrite.
 */
import { expect, it } from 'vitest'
import { ref } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { demandBody, lineProblem, newLine, totalCount } from './demand'
import { useDemandGoods } from './useDemandGoods'

it.each([
  [undefined, 6],
  [0, 6],
  ['2', 5.5],
])('rounds the total to %s places', (places, total) => {
  // 2 + 3.5 with a blank count makes 5.5, which becomes 6 at no places and stays 5.5 at two.
  expect(totalCount([{ devCount: 2 }, { devCount: '3.5' }, { devCount: '' }], places)).toBe(total)
})

it('sends parties by id or by name, and only the lines that name a product', () => {
  const save = { companyId: 1, requestId: 'r', status: 2, devCount: 3 }
  const form = {
    isSelfDev: true,
    customerId: '',
    customerName: '',
    supplierId: '8',
    supplierName: '甲',
    number: 'XQ1',
  }
  // The second line is still blank and must not be sent; `skuId` and `productAlias` of the first
  // must go as well.
  const lines = [
    { productName: '府绸', isHasSample: true, skuId: '4', productAlias: '别名' },
    newLine(),
  ]
  expect(demandBody(form, lines, save)).toEqual({
    ...save,
    isSelfDev: '1',
    customerName: '',
    supplierId: '8',
    items: [{ productName: '府绸', isHasSample: 1 }],
  })
})

// Each case fills one more field, which shows the order of the checks. A count of 0 is an entry,
// so it passes.
it.each([
  [{}, '请输入/选择商品'],
  [{ productName: '府绸' }, '请输入/选择单位'],
  [{ productName: '府绸', unitName: '米' }, '请输入数量'],
  [{ productName: '府绸', unitName: '米', devCount: 0 }, undefined],
])('checks the line %o', (fields, problem) => {
  expect(lineProblem({ ...newLine(), ...fields })).toBe(problem)
})

it.each([
  ['takes the stock unit of its product', undefined, { unitId: '3', unitName: '米' }],
  ['keeps a unit entered before the product has arrived', '码', { unitId: '', unitName: '码' }],
])('%s', async (_, typed, unit) => {
  fakeServer(() => ok({ id: 7, stockUnitId: '3', stockUnitName: '米' }))
  const line = ref(newLine())
  const goods = await inPage(() => useDemandGoods(line))
  const choice = goods.chooseProduct({ id: 7, name: '府绸' })
  // Runs while the product is still being fetched, because the choice isn't awaited until the next
  // step.
  if (typed) line.value.unitName = typed
  await choice
  expect(line.value).toMatchObject({ productName: '府绸', ...unit })
})

it.each([
  ['typed before', false],
  ['of a stored line', true],
])('keeps what is entered for a product %s that the catalogue has', async (_, isStored) => {
  fakeServer(() => ok({ id: 7, stockUnitId: '3', stockUnitName: '米' }))
  const entered = { productNameEn: 'Poplin', colorName: '红', unitName: '码' }
  const line = ref({ ...newLine(), ...(isStored && { productName: '府绸', ...entered }) })
  const goods = await inPage(() => useDemandGoods(line))
  // A stored line starts with its name and details but no product id; otherwise the name is typed
  // first and the details follow. Both must survive the choice of the product with that name.
  if (!isStored) {
    goods.typeProduct('府绸')
    Object.assign(line.value, entered)
  }
  await goods.chooseProduct({ id: 7, name: '府绸' })
  expect(line.value).toMatchObject({ productId: 7, ...entered })
})
