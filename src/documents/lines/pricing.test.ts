import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { OrderItem } from '@/api/types/document'
import { wait } from '@/common/async'
import type { Id, Numeric } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead/settle'
import ClothTypeField from './ClothTypeField.vue'
import { BULK, CUT, listedPrice, reachedTier } from './pricing'
import { useSkuCost } from './skuCost'
import RoundedPriceField from './RoundedPriceField.vue'
import { useSellingPrice } from './useSellingPrice'

test('tiers are sorted, for they are stored by price, and below all of them there is none', () => {
  const bulkPrices = [
    { startNum: '100', unitPrice: 8 },
    { startNum: '20', unitPrice: 9 },
  ]
  const prices = [19, 20, '100'].map((count) => reachedTier({ bulkPrices }, count)?.unitPrice)
  expect(prices).toEqual([undefined, 9, 8])
  const sold = [19, 20, '100'].map((count) => listedPrice({ bulkPrices }, BULK, count))
  expect(sold).toEqual([0, 9, 8])
})

/** A line of a customer whose last prices are known by SKU, the newest first. */
function sell<Line extends OrderItem<undefined>>(
  fields: Line,
  {
    last = {},
    quantity,
  }: { last?: Record<number, Numeric | Numeric[]>; quantity?: () => number } = {},
) {
  const line = ref({ unitId: 2, unitPrice: '' as Numeric, ...fields })
  const entry = async ({ skuId, pageSize }: { skuId: number; pageSize: number }) => {
    await wait(1)
    const prices = skuId in last ? [last[skuId]].flat().slice(0, pageSize) : []
    return { code: 0, data: { data: prices.map((unitPrice) => ({ unitPrice })) } }
  }
  const customerId = Object.keys(last).length > 0 ? '7' : ''
  return { line, ...useSellingPrice({ line, customerId } as never, entry as never, quantity) }
}

const asking = (unitPrice: Numeric, startNum = 0) => ({ bulkPrices: [{ startNum, unitPrice }] })

test.each([
  ['', false, 18],
  [15, false, 18],
  [20, false, 20],
  ['0', true, '0'],
  ['0', false, '0'],
])(
  'goods sold for the first time, after their quantity: %j (typed since: %s) is %j',
  async (unitPrice, isTyped, price) => {
    const skuAt = (asked: number) => ({ ...asking(asked), cutUnitPrice: asked })
    // Cut goods have their price before their quantity.
    for (const [clothType, count] of [
      [BULK, 30],
      [CUT, 0],
    ] as const) {
      const goods = { clothType, skuId: 1, sku: skuAt(15), unitPrice }
      const { line, priceSku } = sell(goods, { last: { 9: 1 }, quantity: () => count })
      line.value.sku = skuAt(18)
      await priceSku()
      expect(line.value.unitPrice).toBe(price)
    }
  },
)

test("the user's price stays with another colour, and one that was looked up does not", async () => {
  const { line, history, priceSku } = sell(
    { skuId: 1, sku: asking(30) },
    { last: { 1: 25, 2: 27 } },
  )
  await priceSku()
  expect(line.value.unitPrice).toBe(25)
  history.forget()
  Object.assign(line.value, { skuId: 2, sku: asking(31) })
  await priceSku()
  expect(line.value.unitPrice).toBe(27)
  line.value.unitPrice = '12.5'
  line.value.skuId = 1
  await priceSku()
  expect(line.value.unitPrice).toBe('12.5')
})

test('goods in a unit of their own keep it with their price when the SKU is another', async () => {
  const productObj = { stockUnitId: 1, stockUnitName: '米', bigUnitId: 2, bigUnitName: '码' }
  const goods = { skuId: 1, sku: asking(1.3), productObj: {}, unitName: '米' }
  const { line, priceSku } = sell(goods, { quantity: () => 3 })
  line.value.productObj = productObj
  await priceSku()
  expect(line.value).toMatchObject({ unitName: '码', unitPrice: 1.3 })
  for (const unitName of ['卷', '米']) {
    Object.assign(line.value, { unitName, unitPrice: 90 })
    await priceSku()
    expect(line.value).toMatchObject({ unitName, unitPrice: 90 })
  }
  Object.assign(line.value, { unitName: '卷', unitPrice: 1.3 })
  line.value.sku = asking(1.5)
  await priceSku()
  expect(line.value, 'still the listed price').toMatchObject({ unitName: '卷', unitPrice: 1.5 })
})

const tiers = [
  { startNum: 0, unitPrice: '1.30' },
  { startNum: 3, unitPrice: 1.2 },
  { startNum: 9, unitPrice: 1.1 },
]

test.each([
  ['a listed price follows', '卷', 1.3, undefined, [1.2, 1.1]],
  ['no price takes the listed one', '卷', '', undefined, [1.2, 1.1]],
  ['an agreed price stays', '卷', 90, undefined, [90, 90]],
  ['a gift stays free', '卷', 0, undefined, [0, 0]],
  ['one that was made a gift since stays free', '卷', 1.3, 0, [1.2, 0]],
  ['so does one that another quantity would have', '卷', 1.1, undefined, [1.1, 1.1]],
  ['a price typed since stays', '卷', 1.3, 1.3, [1.2, 1.3]],
  ["a price typed in the list's own unit stays", '米', 1.3, 80, [1.2, 80]],
  ['a gift stays free there, too', '米', 0, undefined, [0, 0]],
])(
  'with a larger quantity %s (in %s at %j, then %j)',
  (_rule, unitName, unitPrice, typed, prices) => {
    const goods = { sku: { bulkPrices: tiers }, stockUnitName: '米', unitName, totalCount: 1 }
    let quantity = 3
    const { line, applyTiers } = sell({ ...goods, unitPrice }, { quantity: () => quantity })
    applyTiers()
    const [first, second] = prices
    expect(line.value.unitPrice).toBe(first)
    if (typed !== undefined) line.value.unitPrice = typed
    quantity = 9
    applyTiers()
    expect(line.value.unitPrice).toBe(second)
  },
)

test.each([
  ['米', 1.2, "gives way to the tiers of cloth, but not once it is the user's own"],
  ['卷', 85, 'stays where it is for a roll'],
])("the customer's last price in %s (then %j) %s", async (unitName, price) => {
  const goods = { skuId: 1, sku: { bulkPrices: tiers }, stockUnitName: '米', unitName }
  const sold = sell(goods, { last: { 1: 85 }, quantity: () => 3 })
  const { line, history } = sold
  await history.applyLast()
  expect(line.value.unitPrice).toBe(85)
  sold.applyTiers()
  expect(line.value.unitPrice).toBe(price)
  for (const enter of [history.keepPrice, () => history.choose({ unitPrice: 85 })]) {
    await history.applyLast()
    enter()
    sold.applyTiers()
    expect(line.value.unitPrice).toBe(85)
  }
})

test.each([
  ['a price for a roll does not stay', '卷', 90, 1.3],
  ['one for a yard stays', '码', 1.5, 1.5],
  ['a gift stays free', '卷', 0, 0],
])('%s when the rolls are metres', (_rule, unitName, opened, unitPrice) => {
  const goods = { sku: asking(1.3), stockUnitName: '米', unitName, totalCount: 1 }
  const { line, applyTiers } = sell({ ...goods, unitPrice: opened }, { quantity: () => 200 })
  line.value.unitName = '米'
  applyTiers()
  expect(line.value.unitPrice).toBe(unitPrice)
})

test.each([
  ['without its SKU still has the listed price', 1.3, undefined, true],
  ['without a price, which came back as 0', 0, undefined, true],
  ['and was given away before it had a SKU', '', '0', false],
  ['with an empty price', null, undefined, true],
])('a line was stored %s: %j, then %j', (_line, opened, typed, isListed) => {
  const { line, ...price } = sell({ sku: {}, totalCount: 1, unitPrice: opened as Numeric })
  line.value.unitPrice = typed ?? opened
  line.value.sku = asking('1.30', typed === undefined && opened ? 0 : 5)
  expect(price.isListed()).toBe(isListed)
})

test.each([
  [18, 18],
  [0, 15],
  [null, 15],
  [[0, 18, 17], 18],
])(
  'the last price %j is taken as %j: what was free once is not free again, but is in the history',
  async (last, price) => {
    const { line, history } = sell({ skuId: 1, unitPrice: 15 }, { last: { 1: last } })
    expect(await history.applyLast()).toBe(price === 15)
    expect([line.value.unitPrice, history.found]).toEqual([price, true])
  },
)

test('earlier prices can be chosen also where one was typed before they came, and of either kind', async () => {
  const goods = { clothType: CUT, skuId: 1, sku: { cutUnitPrice: 45, ...asking(30) } }
  const { line, history, ...selling } = sell(goods, { last: { 1: 25 } })
  const priced = selling.priceSku()
  line.value.unitPrice = '15'
  history.keepPrice()
  await priced
  expect([line.value.unitPrice, history.found]).toEqual(['15', true])
  history.forget()
  await selling.setclothType(BULK)
  expect([line.value.unitPrice, history.found]).toEqual([30, true])
})

test("the customer's last price outlasts a typed quantity, also one typed before it came, but not its colour", async () => {
  const goods = { clothType: BULK, skuId: 1, sku: asking(30), totalCount: '' as Numeric }
  const { line, history, changeQuantity, priceSku } = sell(goods, { last: { 1: 25 } })
  const priced = priceSku()
  changeQuantity('3')
  await priced
  expect(line.value.unitPrice).toBe(25)
  changeQuantity('4')
  expect(line.value.unitPrice).toBe(25)

  history.forget()
  Object.assign(line.value, { skuId: 3, sku: asking(35) })
  await priceSku()
  expect(line.value.unitPrice).toBe(35)
})

test('a price that is touched and left stays what it was; a typed one is rounded, an empty one is 0', async () => {
  const onInput = vi.fn()
  const field = mount(RoundedPriceField, {
    props: { label: '单价', places: 1, 'onUpdate:modelValue': onInput },
  })
  const leaveWith = async (held: Numeric, typed?: string) => {
    await field.setProps({ modelValue: held })
    onInput.mockImplementation((modelValue) => field.setProps({ modelValue }))
    const input = field.get('input')
    await input.trigger('focus')
    if (typed !== undefined) await input.setValue(typed)
    await input.trigger('blur')
    return field.props('modelValue')
  }
  expect(await leaveWith('')).toBe(0)
  expect(await leaveWith(0)).toBe(0)
  expect(await leaveWith(1.25)).toBe(1.25)
  expect(await leaveWith(8, '')).toBe(0)
  expect(await leaveWith('', '0')).toBe(0)
  expect(await leaveWith(8, '2.50')).toBe(2.5)
})

test('a line is not handed back before the price of cut goods has arrived', async () => {
  const { line, setclothType } = sell({ skuId: 1, clothType: 1 }, { last: { 1: 25 } })
  void setclothType(2)
  await settleTypeAheads()
  expect(line.value).toMatchObject({ clothType: 2, unitPrice: 25 })
})

test.each(['', '15'])(
  'cut goods chosen before their colour have their own price, not that of bulk goods (%j)',
  async (unitPrice) => {
    const goods = { skuId: '' as Id, sku: {}, unitPrice }
    const { line, ...selling } = sell(goods, { last: { 9: 1 } })
    await selling.setclothType(CUT)
    expect(line.value.unitPrice).toBe(unitPrice)
    Object.assign(line.value, { skuId: 1, sku: { cutUnitPrice: 35.25 } })
    await selling.priceSku()
    expect(line.value.unitPrice).toBe(35.25)
  },
)

test('another unit has a price of its own, or none', async () => {
  const goods = { skuId: 1, sku: asking(1.3), stockUnitName: '米', unitName: '米', totalCount: '5' }
  const { line, ...selling } = sell(goods)
  await selling.priceSku()
  expect(line.value.unitPrice).toBe(1.3)
  for (const [unitName, price] of [
    ['卷', ''],
    ['米', 1.3],
  ] as const) {
    line.value.unitName = unitName
    const priced = selling.priceUnit()
    expect(line.value.unitPrice, 'also while the last price is asked for').toBe(price)
    await priced
    selling.changeQuantity('6')
    expect(line.value.unitPrice).toBe(price)
  }
  line.value.unitPrice = '0'
  for (const [unitName, typed, price] of [
    ['卷', '0', '0'],
    ['卷', '90', '90'],
    ['米', '90', 1.3],
    ['米', '1.2', '1.2'],
    ['卷', '1.2', '1.2'],
    ['米', '1.2', '1.2'],
  ] as const) {
    if (line.value.unitPrice !== typed) line.value.unitPrice = typed
    line.value.unitName = unitName
    await selling.priceUnit()
    expect(line.value.unitPrice).toBe(price)
  }
})

test('goods that are bulk again after a mis-tap follow the tiers with their quantity', async () => {
  const sku = { cutUnitPrice: 45, ...asking(30, 1) }
  const goods = { skuId: 1, sku, clothType: BULK, totalCount: '' as Numeric }
  const { line, ...selling } = sell(goods, { last: { 1: 18 } })
  await selling.priceSku()
  await selling.setclothType(CUT)
  await selling.setclothType(BULK)
  selling.changeQuantity('5')
  expect(line.value.unitPrice).toBe(30)
})

test('the cost follows the colour until the user types another', () => {
  const line = ref<{ unitPrice: Numeric }>({ unitPrice: '' })
  const takeCost = useSkuCost(line)
  const costs = [12.5, 20, undefined, 8].map((enterUnitPrice) => {
    takeCost({ enterUnitPrice })
    return line.value.unitPrice
  })
  expect(costs).toEqual([12.5, 20, '', 8])
  for (const own of ['9', 0]) {
    line.value.unitPrice = own
    takeCost({ enterUnitPrice: 12.5 })
    expect(line.value.unitPrice).toBe(own)
  }
})

test.each([
  ['that has its cost', '11.00', 12],
  ['with a price of its own', 10, 10],
  ['that is free', 0, 0],
])('another colour on an opened line %s: %j becomes %j', (_line, unitPrice, price) => {
  const line = ref({ unitPrice: unitPrice as Numeric, sku: { enterUnitPrice: price && 11 } })
  useSkuCost(line)({ enterUnitPrice: 12 })
  expect(line.value.unitPrice).toBe(price)
})

test('only a change of bulk or cut goods is told, which brings a unit and a price', async () => {
  const field = mount(ClothTypeField, { props: { modelValue: '1' } })
  const [bulk, cut] = field.findAll('[role=radio]')
  await bulk!.trigger('click')
  expect(field.emitted('update:modelValue')).toBeUndefined()
  await cut!.trigger('click')
  expect(field.emitted('update:modelValue')).toEqual([[2]])
})
