/*
 * Checks the lamination order in both directions: `orderBody` from page items to numbered lines,
 * and `itemsOf` from a stored order back to items. Further tests cover the checks before a save,
 * the warning about nameless base fabrics and the presets. The shared `form` and the `item`
 * builder give a valid order, and each case changes only what it is about. The preset test writes
 * to real storage keys and clears them at its end.
 */
import { expect, test } from 'vitest'
import { storage } from '@/platform/storage'
import { dropsBases, formOf, itemsOf, orderBody, orderProblem } from './codec'
import { newBaseFabric, newItem, packingLines, type LaminationItem } from './item'
import { BASE_TYPE, preset, remember } from './presets'

/**
 * There are no art items here, so priority 1 and type 2 expected below are the defaults of
 * `formOf`.
 */
const form = formOf({ orderTime: '2024-03-05 08:00', deliveryTime: '2024-03-08 08:00' })

/**
 * An empty name in `bases` makes a nameless base fabric. The amounts are texts, as an input would
 * give them.
 */
const item = (productName: string, bases: string[], more: Partial<LaminationItem> = {}) => ({
  ...newItem(),
  productName,
  unitName: '米',
  rollUpCount: '100',
  rollUpPieces: '2',
  skuItems: bases.map((name) => newBaseFabric({ productName: name, productType: 1 })),
  ...more,
})

// The nameless fabric between the two named ones takes no number, so the second item starts at J4
// rather than J5.
test('lines are numbered over the whole order, without nameless base fabrics', () => {
  const items = [item('绒', ['甲', '', '乙']), item('革', ['丙'], { totalCount: '90.5' })]
  const { artItems, skuItems } = orderBody(form, items, '7')

  expect(artItems).toMatchObject([
    {
      artwareName: '绒甲乙',
      numList: ['J1', 'J2', 'J3'],
      orderCount: '100',
      produceCount: '100',
      rollUpCount: '',
      workshops: ['7'],
    },
    { artwareName: '革丙', numList: ['J4', 'J5'], produceCount: 90.5, processType: 2, priority: 1 },
  ])
  // The new item's single blank bag is dropped, and the boolean goes out as 0.
  expect(artItems?.[0]?.packRequiresObj).toMatchObject({
    packagingBag: [],
    emptyAddition: { isPercentage: 0 },
  })
  // The base fabric went in with product type 1 and comes out with 3, as each base line is sent as
  // greige.
  expect(skuItems?.slice(0, 2)).toMatchObject([
    { isMain: 1, productType: 7, rollUpCount: '100', clothSource: 1 },
    {
      isMain: 0,
      productType: 3,
      unitName: '米',
      clothSource: 3,
      formulaList: [{ customGroupName: '底布' }],
    },
  ])
  expect(skuItems?.[0]).not.toHaveProperty('productId')
  // Without a third argument the workshop of the form is used.
  expect(orderBody({ ...form, workshopId: '8' }, items)).toMatchObject({ workshopId: '8' })
})

test('a stored order is read with ordered and rolled-up figures apart, also without a main line', () => {
  const packRequiresObj = { emptyAddition: { usage: 2, isPercentage: 1 } }
  const [first, headless, ...rest] = itemsOf({
    artItems: [
      {
        numList: ['J1', 'J2'],
        orderCount: 100,
        producePieces: 2,
        rollUpCount: 48,
        packRequiresObj,
      },
      { numList: ['J3'], unitName: '码' },
      { numList: [] },
    ],
    skuItems: [
      { num: 'J1', isMain: 1, productName: '绒' },
      {
        num: 'J2',
        isMain: 0,
        clothSource: 1,
        formulaList: [{ formulas: [{ productName: '胶' }] }],
      },
      { num: 'J3', isMain: 0, productName: '丙' },
    ],
  })
  expect(first).toMatchObject({
    rollUpCount: 100,
    rollUpPieces: 2,
    rollCount: 48,
    skuItems: [{ isPlant: false, formulas: [{ productName: '胶' }] }],
  })
  // Only the empty addition was stored, so the blank tube, bag and requirements add no lines.
  expect(packingLines(first!.packRequiresObj)).toEqual(['空加：2%'])
  // Its only line is not a main one, so the unit comes from the art item and the line becomes a
  // base fabric.
  expect(headless).toMatchObject({
    productName: '',
    unitName: '码',
    skuItems: [{ productName: '丙' }],
  })
  // The art item with an empty `numList` is gone.
  expect(rest).toEqual([])
})

/**
 * An empty text and a zero both count as nothing ordered.
 */
const uncounted = item('革', ['丙'], { rollUpCount: '', rollUpPieces: 0 })

test.each([
  [{ deliveryTime: form.orderTime }, [], '交货时间必须大于下单时间，请重新选择'],
  [{}, [], '请输入客户布种'],
  [{}, [item('绒', ['甲']), uncounted], '请输入客户布种的数量'],
  [{}, [item('绒', [''])], '有单项没选贴合底布，请检测单项'],
  [{}, [item('绒', ['', '甲'])], false],
])('the checks of a save: %#', (header, items, problem) => {
  expect(orderProblem({ ...form, ...header }, items)).toBe(problem)
})

test('a save asks about a nameless base fabric only when something was typed into it', () => {
  const untouched = item('绒', ['', '甲'])
  const colored = newBaseFabric({ colorName: '米白' })
  // The added fabric has a colour but no name, which is what sets this item apart from the
  // untouched one.
  const typed = item('革', [], { skuItems: [colored, ...untouched.skuItems] })
  expect(dropsBases([untouched])).toBe(false)
  expect(dropsBases([untouched, typed])).toBe(true)
  expect(orderProblem(form, [typed]), 'it may be saved').toBe(false)
})

test('a preset is as configured, else as remembered and still on offer, else the usual one', () => {
  const [finished, greige, raw] = [
    { id: 1, name: '成品' },
    { id: 3, name: '胚布' },
    { id: 4, name: '原材料' },
  ] as const
  // The configured id 9 is not among the types on offer, so the usual one is taken.
  expect(preset([finished], 9, BASE_TYPE, greige)).toEqual(greige)
  remember(BASE_TYPE, raw)
  expect(preset([finished, raw], undefined, BASE_TYPE, greige)).toEqual(raw)
  expect(preset([finished], undefined, BASE_TYPE, greige)).toEqual(greige)
  // The remembered id 4 is on offer under another name, so it does not count as the same type.
  expect(preset([finished, { id: 4, name: '里布' }], undefined, BASE_TYPE, greige)).toEqual(greige)
  // A configured id given as text matches the numeric one, and it goes before the remembered type.
  expect(preset([finished], '1', BASE_TYPE, greige)).toEqual(finished)
  // What was remembered would otherwise stay in storage for later tests.
  for (const key of BASE_TYPE) storage.remove(key)
})
