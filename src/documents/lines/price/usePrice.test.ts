/*
 * Runs `usePrice` on a line in a ref, with a stubbed price history, and checks which price the
 * line ends up holding. The helper sets the SKU or quantity on the line first and then tells the
 * pricing code, which reads the line when it looks up. The lookups are asynchronous, so each step
 * waits for its own before the price is read. Steps within a test share one line, and a price left
 * by one step is what the next starts from.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { OrderItem } from '@/api/types/document'
import type { Sku } from '@/api/types/product'
import type { HistoryPriceQuery } from '@/api/types/sales'
import { wait } from '@/common/async'
import type { Id, Numeric } from '@/common/values'
import { BULK, CUT } from '../pricing'
import { usePrice } from './usePrice'

type Rule = Parameters<typeof usePrice>[1]

/** From a starting quantity on, a price. */
const tiers = (prices: Record<number, number>, more: Sku = {}): Sku => ({
  bulkPrices: Object.entries(prices).map(([startNum, unitPrice]) => ({ startNum, unitPrice })),
  ...more,
})

/** A line of a customer whose last prices are known by SKU; nobody's, where none is given. */
function price(rule: Rule, opened: OrderItem<undefined> = {}, last?: Record<number, Numeric>) {
  // The unit id matters: the last price is only asked for when customer, SKU and unit all have an
  // id.
  const line = ref<OrderItem<undefined>>({ unitId: 2, unitPrice: '', ...opened })
  const history = vi.fn(async ({ skuId }: HistoryPriceQuery) => {
    await wait(1)
    // A SKU that is missing here gives no rows, as if never bought. One listed at 0 gives a row,
    // so it was bought but for free.
    const unitPrice = last?.[Number(skuId)]
    return { code: 0, data: { data: unitPrice === undefined ? [] : [{ unitPrice }] } }
  })
  // An empty `last` still makes a customer, one who has bought nothing; only leaving it out leaves
  // the customer blank.
  const priced = usePrice({ line, customerId: last ? 7 : '' }, rule, { history: history as never })
  // `quantityChanged` and `kindChosen` return no promise to await, so this waits 5 ms, longer than
  // the 1 ms that the history takes.
  const settled = async () => {
    await wait(5)
    await flushPromises()
    return line.value.unitPrice
  }
  return {
    ...priced,
    // Spreading `priced` would read the getter once and freeze its answer, so a function reads it
    // anew.
    hasEarlier: () => priced.hasEarlier,
    line,
    history,
    settled,
    /** The line finds this SKU. */
    async find(id: Id, sku: Sku) {
      Object.assign(line.value, { skuId: id, sku: { id, ...sku } })
      await priced.skuFound()
      return line.value.unitPrice
    },
    /** The line has this quantity. */
    count(totalCount: Numeric) {
      line.value.totalCount = totalCount
      priced.quantityChanged()
      return settled()
    },
  }
}

const cloth = tiers({ 0: 30, 100: 28 }, { cutUnitPrice: 45 })

// The three prices come after the SKU is found, at 99.9 and at 100. Sold before at 25, the SKU
// takes the last price first; 99.9 then asks the list first and gets 30 from the tier at 0, and
// 100 gets 28. Below every tier the list gives 0, which is passed over for a last price of 19 but
// kept where there is none. Booked goods have no price until a quantity is entered.
test.each<[string, Rule, Sku, Record<number, Numeric> | undefined, OrderItem, Numeric[]]>([
  ['sold by tiers', 'sale', cloth, undefined, {}, [30, 30, 28]],
  ['below every tier', 'sale', tiers({ 100: 28 }), undefined, {}, [0, 0, 28]],
  ['below every tier, sold before', 'sale', tiers({ 100: 28 }), { 1: 19 }, {}, [19, 19, 28]],
  ['sold before at another price', 'sale', cloth, { 1: 25 }, {}, [25, 30, 28]],
  ['sold before without tiers', 'sale', tiers({}), { 1: 25 }, {}, [25, 25, 25]],
  ['given away before', 'sale', cloth, { 1: 0 }, {}, [30, 30, 28]],
  ['cut', 'sale', cloth, undefined, { clothType: CUT }, [45, 45, 45]],
  [
    'cut, sold before',
    'sale',
    tiers({}, { cutUnitPrice: 0 }),
    { 1: 9 },
    { clothType: CUT },
    [9, 9, 9],
  ],
  ['tape, sold before', 'pairSale', cloth, { 1: 25 }, {}, [25, 30, 28]],
  ['booked by tiers', 'booking', tiers({ 10: 9.5, 100: 8.5 }), undefined, {}, ['', 9.5, 8.5]],
  ['booked before', 'booking', tiers({ 10: 9.5, 100: 8.5 }), { 1: 9 }, {}, [9, 9, 9]],
  ['booked below every tier', 'booking', tiers({ 500: 9.5 }), {}, {}, ['', '', '']],
  ['lost, of no kind', 'report', cloth, undefined, {}, [45, 45, 45]],
  ['lost, bulk', 'report', tiers({ 100: 8, 0: 10 }), undefined, { clothType: BULK }, [10, 10, 8]],
  ['bought', 'purchase', { enterUnitPrice: 12 }, undefined, {}, [12, 12, 12]],
  ['issued', 'issue', { costPrice: 11, enterUnitPrice: 12 }, undefined, {}, [11, 11, 11]],
])('goods %s: their SKU, 99.9 and 100 of them', async (_goods, rule, sku, last, opened, prices) => {
  const { find, count } = price(rule, opened as never, last)
  expect([await find(1, sku), await count(99.9), await count(100)]).toEqual(prices)
})

test('a typed price outlasts quantity and colour, until it is emptied or bulk or cut is chosen', async () => {
  const { type, find, count, kindChosen, settled } = price('sale', {}, { 1: 25 })
  type('22')
  expect([await find(1, cloth), await count(100), await find(2, cloth)]).toEqual(['22', '22', '22'])
  // As text, '0' counts as typed. Only the number 0 on a blank price is taken for a field that was
  // left empty.
  type('0')
  expect(await count(5)).toBe('0')
  type('')
  expect(await count(5)).toBe(30)
  type('22')
  kindChosen(CUT)
  expect(await settled()).toBe(45)
})

// Without the mark, a price above 0 counts as typed and 0 does not. With it, the mark decides, so
// 22 marked false gives way to the list's 30 and a 0 marked true stays.
test.each<[Numeric, boolean | undefined, Numeric]>([
  [22, undefined, 22],
  [22, false, 30],
  [0, undefined, 30],
  [0, true, 0],
])('an opened line at %j (typed: %j) comes to %j', async (unitPrice, priceTyped, expected) => {
  expect(await price('sale', { unitPrice, priceTyped }).find(1, cloth)).toBe(expected)
})

test('a price that was looked up follows the SKU, and stays where the next one has none', async () => {
  const { find } = price('purchase')
  // These are functions so that each lookup starts after the one before has ended. A purchase
  // price of 0 counts as none, hence 12.5 stays for the third SKU.
  const prices = [20, 12.5, 0].map((enterUnitPrice, id) => () => find(id + 1, { enterUnitPrice }))
  expect([await prices[0]!(), await prices[1]!(), await prices[2]!()]).toEqual([20, 12.5, 12.5])
})

test('bulk or cut brings its unit, and its last price where the list has none', async () => {
  const productObj = { cutUnitId: 3, cutUnitName: '码' }
  const { line, find, kindChosen, settled, history } = price('sale', { productObj }, { 1: 25 })
  await find(1, tiers({ 0: 30 }))
  kindChosen(CUT)
  expect(await settled()).toBe(25)
  expect(line.value).toMatchObject({ clothTypeName: '剪版', unitName: '码' })
  // The unit is set before the lookup starts, so the query already carries unit 3 instead of 2.
  expect(history.mock.lastCall).toMatchObject([{ clothType: CUT, unitId: 3 }])
})

test('the last price is asked once per SKU and unit, and one that comes late is not for other goods', async () => {
  const { line, find, count, history, hasEarlier } = price('booking', {}, { 1: 25 })
  // The request goes out before `find` first waits, so the SKU is gone from the line by the time
  // the answer arrives.
  const late = find(1, cloth)
  Object.assign(line.value, { skuId: '', sku: {} })
  await late
  expect(line.value.unitPrice).toBe('')
  expect(hasEarlier()).toBe(false)
  await find(1, cloth)
  await count(5)
  await count(50)
  // The answer that came too late for the line is still remembered for its SKU and unit, so the
  // second `find` and both counts reuse it.
  expect(history.mock.calls).toEqual([[{ pageSize: 1, customerId: 7, skuId: 1, unitId: 2 }]])
  expect([line.value.unitPrice, hasEarlier()]).toEqual([25, true])
})
