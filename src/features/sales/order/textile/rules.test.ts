/*
 * Checks the calculations and the request body of a textile order without mounting a page. Plain
 * lines, forms and settings go in, and the returned figures or the changed lines are compared with
 * amounts worked out by hand. The shared config fixes the rounding at three decimals for
 * quantities and two for prices and amounts, and the converted form prices a line by the unit it
 * is converted to.
 */
import { expect, test } from 'vitest'
import type { SaleOrderItem } from '@/api/types/sales'
import { formOf } from '../form'
import { textileOrderBody } from './body'
import { costOfRolls, inOrderCurrency, spreadFreight } from './costs'
import { textileOrder } from './edition'
import { cardOf, figuresOf, lineOfGiven, orderedLine } from './lines'

const config = { totalCountAccuracy: 3, unitPriceAccuracy: 2, itemPriceAccuracy: 2 }
const converted = { useMiaConver: 1, priceForAfterConver: 1 }

// Three pieces of 50 make 150. Metres are divided by 0.9144 to give 164.042 yards, yards are
// multiplied by it to give 137.16 metres, and a unit that is neither stays at 150.
test.each([
  ['米', '164.042码'],
  ['m', '164.042码'],
  ['yard', '137.16米'],
  ['N', '150N'],
])('priced after conversion, 150 %s reads %s', (unitName, shown) => {
  const line = { unitName, cloth: [{ count: 50, orderPieces: 3 }], totalPieces: 3 }
  const card = cardOf({ ...line, ...figuresOf(line, converted, config) }, converted)
  expect(card.quantity).toBe(`数量：${shown}/3匹`)
})

test('without conversion only the quantity and the amount follow the rolls', () => {
  const cloth = [{ count: 10 }, { count: '12' }]
  const line = { unitName: '米', cloth, unifyAddCount: 0.5, unitPrice: 2, discount: 90 }
  // Each roll gets the 0.5 added, so 10.5 + 12.5 = 23, and 23 x 2 less the discount of 90 percent
  // is 41.4. toEqual also makes sure that no metre or yard quantity is set.
  expect(figuresOf(line, {}, config)).toEqual({ totalCount: 23, totalPrice: 41.4 })
})

test('a line without rolls keeps its quantity, whatever it is priced by', () => {
  const line = { unitName: '米', cloth: [], totalCount: 150, unitPrice: 2 }
  const priced = { ...line, ...figuresOf(line, converted, config) }
  expect(priced).toMatchObject({ totalMiCount: 150, totalCount: 164.042, totalPrice: 328.08 })
  // Going back must start from the 150 metres and not from the 164.042 that was priced, or each
  // change of the switch would alter the quantity.
  expect(figuresOf(priced, {}, config)).toEqual({ totalCount: 150, totalPrice: 300 })
})

test('a given line in yards is converted but priced in yards', () => {
  // Conversion alone adds both quantities but leaves totalCount at 10, because priceForAfterConver
  // is not set.
  const line = lineOfGiven({ unitName: '码', totalCount: 10 }, { useMiaConver: true }, config)
  expect(line).toMatchObject({ totalCount: 10, totalMaCount: 10, totalMiCount: 9.144 })
})

test('the goods of a pre-order cost what their SKU does, in the currency of the order', () => {
  // 14.2 at a rate of 7.1 is 2. An unknown cost has to stay undefined, since 0 would read as goods
  // that cost nothing.
  const cost = (skuDetail?: object) => orderedLine({ skuDetail }, 7.1, config).costPrice
  expect([cost({ costPrice: 14.2 }), cost({}), cost()]).toEqual([2, undefined, undefined])
})

test('a typed freight is shared by the lines with a product, the last taking the rest', () => {
  const goods = { productName: '布', totalPrice: 100, costPrice: 2, cloth: [{ count: 10 }] }
  const items: SaleOrderItem[] = [{ ...goods }, { ...goods }, { ...goods }, {}]
  spreadFreight(items, { shippingType: '2', supplierOtherOrder: { totalPrice: '100' } }, config)
  // A third of 100 rounds to 33.33, so the last line with a product takes 100 - 66.66 = 33.34 and
  // the sum stays exact. The empty line gets no freight.
  expect(items.map((line) => line.freight)).toEqual([33.33, 33.33, 33.34, undefined])
  // 100 for the goods, less 10 x 2 for their cost and 33.34 for freight.
  expect(items[2]?.profitPrice).toBe(46.66)
})

test('an empty rate counts 1, and a divisor of 0 leaves the cost price', () => {
  const line = (outCount: number) => ({ costPrice: 9, cloth: [{ unitPrice: 14.2, outCount }] })
  expect(inOrderCurrency(14.2, '', config)).toBe(14.2)
  expect(costOfRolls(line(5), config, 7.1)).toBe(2)
  // With an outCount of 0 there is nothing to divide by, so the line keeps its 9 instead of
  // becoming NaN or infinite.
  expect(costOfRolls(line(0), config, 7.1)).toBe(9)
})

test.each([
  [{ customerName: '' }, '散客甲'],
  [{ customerName: '散客乙', customerId: '' }, '散客乙'],
])('a typed customer has no id, and keeps the name on the form: %j', (form, customerName) => {
  // The stored id 77 has to go in both cases; the stored name is used where the form has an empty
  // one.
  const record = { isTempCustomer: 1, customerId: 77, customerName: '散客甲' }
  expect(formOf(record, form)).toMatchObject({ customerId: '', customerName })
})

test('a line goes by id or by name, without empty rolls or a cost the user may not see', () => {
  const line = {
    id: '',
    productId: 0,
    productName: '新布',
    productNumber: 'N1',
    colorId: '12',
    colorName: '红',
    unitName: '米',
    costPrice: 3,
    discount: '',
    cloth: [{ count: '5' }, { count: '' }, { count: -1 }],
  }
  const totals = { totalCount: 0, totalPieces: 0, totalPrice: 0, goodsValue: 0 }
  const body = textileOrderBody({
    form: { isBatchInput: true, shippingType: '' },
    items: [line],
    receives: [],
    totals: { ...totals, due: 0, settled: 0, rest: 0 },
    configObj: { productNameAndNumberSplit: 1 },
    accountItems: [],
    // Every right is refused, which is why the costPrice of 3 is missing from the expected line.
    may: () => false,
  })
  expect(body).toMatchObject({ isBatchInput: 1, useMiaConver: 0, shippingType: '2' })
  expect(body.supplierOtherOrder).toBeUndefined()
  // The productId of 0 counts as no id, so name and number are sent, whereas the colour has an id
  // and goes without its name. The roll with an empty count is dropped, but -1 is a real count and
  // stays.
  expect(body.items).toEqual([
    {
      productName: '新布',
      productNumber: 'N1',
      colorId: '12',
      unitName: '米',
      freight: 0,
      cloth: [{ count: '5' }, { count: -1 }],
    },
  ])
})

test('an order that asks for a signature is printed with it, also once it is signed', () => {
  const offers = [0, 1, 2].map((signatureStatus) => textileOrder.print({ signatureStatus }))
  expect(offers.map(({ signBtnShow }) => signBtnShow)).toEqual([false, true, true])
})
