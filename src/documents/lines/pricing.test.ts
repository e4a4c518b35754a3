import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { wait } from '@/common/async'
import type { Numeric } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead/settle'
import ClothTypeField from './ClothTypeField.vue'
import { BULK, CUT, listedPrice, reachedTier } from './pricing'
import { useSkuCost } from './skuCost'
import RoundedPriceField from './RoundedPriceField.vue'
import { useHistoryPrice, type HistoryPrice } from './useHistoryPrice'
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

test.each([
  ['', false, 18],
  [15, false, 18],
  [20, false, 20],
  ['0', true, '0'],
  ['0', false, '0'],
])(
  'goods sold for the first time, after their quantity: %j (typed since: %s) is %j',
  async (typed, isPriced, price) => {
    const skuAt = (unitPrice: number) => ({
      id: 1,
      bulkPrices: [{ startNum: 0, unitPrice }],
      cutUnitPrice: unitPrice,
    })
    const history = { applyLast: async () => true, isTaken: () => false } as unknown as HistoryPrice
    // Cut goods have their price before their quantity.
    for (const [clothType, quantity] of [
      [BULK, 30],
      [CUT, 0],
    ] as const) {
      const line = ref({ clothType, skuId: 1, sku: skuAt(15), unitPrice: typed })
      const { priceSku } = useSellingPrice(line, history, () => quantity)
      line.value.sku = skuAt(18)
      await priceSku('7', isPriced)
      expect(line.value.unitPrice).toBe(price)
    }
  },
)

test('goods in a unit of their own keep it with their price when the SKU is another', async () => {
  const productObj = { stockUnitId: 1, stockUnitName: '米', bigUnitId: 2, bigUnitName: '码' }
  const sku = { id: 1, bulkPrices: [{ startNum: 0, unitPrice: 1.3 }] }
  const line = ref({ skuId: 1, sku, productObj: {}, unitName: '米', unitPrice: 90 })
  const history = { cancel() {} } as unknown as HistoryPrice
  const { priceSku } = useSellingPrice(line, history, () => 3)
  line.value.productObj = productObj
  await priceSku('', false)
  expect(line.value).toMatchObject({ unitName: '码', unitPrice: 1.3 })
  for (const unitName of ['卷', '米']) {
    Object.assign(line.value, { unitName, unitPrice: 90 })
    await priceSku('', false)
    expect(line.value).toMatchObject({ unitName, unitPrice: 90 })
  }
  Object.assign(line.value, { unitName: '卷', unitPrice: 1.3 })
  line.value.sku.bulkPrices[0]!.unitPrice = 1.5
  await priceSku('', false)
  expect(line.value, 'still the listed price').toMatchObject({ unitName: '卷', unitPrice: 1.5 })
})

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
  ["the customer's last price gives way to the tiers", '米', 85, undefined, [1.2, 1.1]],
  ['but not one for a roll', '卷', 85, undefined, [85, 85]],
])('with a larger quantity %s (in %s at %j, then %j)', (_rule, unitName, opened, typed, prices) => {
  const bulkPrices = [
    { startNum: 0, unitPrice: '1.30' },
    { startNum: 3, unitPrice: 1.2 },
    { startNum: 9, unitPrice: 1.1 },
  ]
  const goods = { sku: { id: 1, bulkPrices }, stockUnitName: '米', unitName }
  const line = ref({ ...goods, totalCount: 1, unitPrice: opened as Numeric })
  let quantity = 3
  const isTaken = () => line.value.unitPrice === 85
  const history = { isTaken, cancel() {} } as unknown as HistoryPrice
  const { applyTiers } = useSellingPrice(line, history, () => quantity)
  applyTiers()
  const [first, second] = prices
  expect(line.value.unitPrice).toBe(first)
  line.value.unitPrice = typed ?? first
  quantity = 9
  applyTiers()
  expect(line.value.unitPrice).toBe(second)
})

test.each([
  ['a price for a roll does not stay', 90, 1.3],
  ['a gift stays free', 0, 0],
])('%s when the rolls are metres', (_rule, opened, unitPrice) => {
  const bulkPrices = [{ startNum: 0, unitPrice: 1.3 }]
  const goods = { sku: { id: 1, bulkPrices }, stockUnitName: '米', unitName: '卷' }
  const line = ref({ ...goods, totalCount: 1, unitPrice: opened })
  const history = { isTaken: () => false, cancel() {} } as unknown as HistoryPrice
  const { applyTiers } = useSellingPrice(line, history, () => 200)
  line.value.unitName = '米'
  applyTiers()
  expect(line.value.unitPrice).toBe(unitPrice)
})

test('a line that was opened without its SKU still has the listed price once it has one', () => {
  const line = ref({ sku: {}, totalCount: 1, unitPrice: 1.3 })
  const { isListed } = useSellingPrice(line, {} as HistoryPrice, () => line.value.totalCount)
  expect(isListed()).toBe(false)
  line.value.sku = { id: 1, bulkPrices: [{ startNum: 0, unitPrice: '1.30' }] }
  expect(isListed()).toBe(true)
})

test.each([
  ['that was stored without a price, which came back as 0', 0, undefined, true],
  ['that was given away before it had a SKU', '', '0', false],
  ['that was stored as empty', null, undefined, true],
])('a line %s: %j, then %j', (_line, opened, typed, isListed) => {
  const line = ref({ sku: {}, totalCount: 1, unitPrice: opened as Numeric })
  const price = useSellingPrice(line, {} as HistoryPrice, () => line.value.totalCount)
  line.value.unitPrice = typed ?? opened
  line.value.sku = { id: 1, bulkPrices: [{ startNum: 5, unitPrice: '1.30' }] }
  expect(price.isListed()).toBe(isListed)
})

test.each([
  [18, 18, true],
  [0, 15, false],
  [null, 15, false],
])(
  'the last price %j is taken as %j: what was free once is not free again',
  async (last, price, found) => {
    const line = ref({ skuId: 1, unitId: 2, unitPrice: 15 })
    const answer = { code: 0, data: { data: [{ unitPrice: last }] } }
    const history = useHistoryPrice(line, 7, (async () => answer) as never)
    expect(await history.applyLast()).toBe(!found)
    expect([line.value.unitPrice, history.found]).toEqual([price, found])
  },
)

test("the customer's last price is the user's own once it was typed or chosen", async () => {
  const line = ref({ skuId: 1, unitId: 2, unitPrice: '' as Numeric })
  const answer = { code: 0, data: { data: [{ unitPrice: 18 }] } }
  const history = useHistoryPrice(line, 7, (async () => answer) as never)
  for (const enter of [history.cancel, () => history.choose({ unitPrice: 18 })]) {
    await history.applyLast()
    expect(history.isTaken()).toBe(true)
    enter()
    expect(history.isTaken()).toBe(false)
  }
})

test("the customer's last price outlasts a quantity typed before it came, but not its colour", async () => {
  const skuAt = (unitPrice: number) => ({ bulkPrices: [{ startNum: 0, unitPrice }] })
  const goods = { clothType: BULK, skuId: 1, unitId: 2, sku: skuAt(30) }
  const line = ref({ ...goods, totalCount: '' as Numeric, unitPrice: '' as Numeric })
  const entry = async ({ skuId }: { skuId: number }) => ({
    code: 0,
    data: { data: skuId === 1 ? [{ unitPrice: 25 }] : [] },
  })
  const history = useHistoryPrice(line, 7, entry as never)
  const { changeQuantity, priceSku } = useSellingPrice(line, history, () => line.value.totalCount)
  const priced = priceSku('7', false)
  changeQuantity('3')
  await priced
  expect(line.value.unitPrice).toBe(25)

  history.forget()
  Object.assign(line.value, { skuId: 3, sku: skuAt(35) })
  await priceSku('7', false)
  expect(line.value.unitPrice).toBe(35)
})

test('a price that is touched and left stays what it was, and one that is typed is rounded', async () => {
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
  expect(await leaveWith('')).toBe('')
  expect(await leaveWith(null)).toBe(null)
  expect(await leaveWith(0)).toBe(0)
  expect(await leaveWith(1.25)).toBe(1.25)
  expect(await leaveWith(8, '')).toBe('')
  expect(await leaveWith('', '0')).toBe(0)
  expect(await leaveWith(8, '2.50')).toBe(2.5)
})

test('a line is not handed back before the price of cut goods has arrived', async () => {
  const line = ref({ skuId: 1, clothType: 1, unitPrice: 18 })
  const history = { applyLast: async () => (await wait(5), (line.value.unitPrice = 25)) }
  void useSellingPrice(line, history as unknown as HistoryPrice, () => 30).setclothType(2)
  await settleTypeAheads()
  expect(line.value).toMatchObject({ clothType: 2, unitPrice: 25 })
})

test.each([
  ['the colour', '', 23.5],
  ['its SKU has arrived', '卡其', 35.25],
])('cut goods chosen before %s', async (_what, colorName, price) => {
  const line = ref({ skuId: '', sku: {}, colorName, unitPrice: '' as Numeric })
  const isTaken = () => false
  const applyLast = async () => (line.value.unitPrice = 23.5)
  const history = { applyLast, isTaken, cancel() {} }
  const selling = useSellingPrice(line, history as unknown as HistoryPrice, () => 3)
  await selling.setclothType(CUT)
  Object.assign(line.value, { colorName: '卡其', skuId: 1, sku: { cutUnitPrice: 35.25 } })
  await selling.priceSku('7', false)
  expect(line.value.unitPrice).toBe(price)
})

test('goods that are bulk again after a mis-tap follow the tiers with their quantity', async () => {
  const sku = { id: 1, cutUnitPrice: 45, bulkPrices: [{ startNum: 1, unitPrice: 30 }] }
  const line = ref({ skuId: 1, sku, clothType: BULK, unitPrice: 18 as Numeric, totalCount: '' })
  const history = { found: true, isTaken: () => line.value.unitPrice === 18, cancel() {} }
  const selling = useSellingPrice(line, history as HistoryPrice, () => line.value.totalCount)
  selling.changeQuantity('5')
  expect(line.value.unitPrice, "the customer's last price").toBe(18)
  line.value.totalCount = ''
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
