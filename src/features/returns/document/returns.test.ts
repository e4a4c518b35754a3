/*
 * Opens the returns of both sides against a fake server and checks mainly the body that they would
 * send. `serve` answers each detail request with one record, which stands for a stored return or
 * for the order being linked. `openSale` has three ways in: `id` in the query loads a stored
 * return, `ids` carries a proposal as JSON, and with neither the page links order 5. Two tests
 * call the price and quantity functions directly.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { returnBody, useReturn, type ReturnLine, type ReturnPage } from '@/documents/returns'
import { inPage } from '@/documents/testing'
import type { Query } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { OUT_STOCK_KEY, purchaseEditions } from './purchase/editions'
import {
  bhReturn,
  KEYS,
  textileReturn,
  xbReturn,
  zdReturn,
  type SaleEdition,
} from './sale/editions'
import { rollFigures } from './sale/lines'
import { refundPrice } from './sale/prices'
import { useSalesReturn } from './sale/useSalesReturn'

afterEach(() => vi.restoreAllMocks())

const lists: Record<string, object[]> = {
  '/store/list': [{ id: 1, name: '总店' }],
  '/productCurrency/list': [
    { id: 1, name: '人民币', sign: '￥', exchangeRate: 1, isDefault: 1 },
    { id: 2, name: '美元', sign: '$', exchangeRate: 7 },
  ],
}

/** `record` answers for the return and for its order alike. */
function serve(record: object) {
  fakeServer(({ path }) => {
    // The record is spread last, so it may replace the id and number given here.
    if (path.endsWith('/detail')) return ok({ id: 5, number: 'X5', ...record })
    // A path that has no list above gets an empty one, so a page may ask for more than a test
    // cares about.
    return ok(path.endsWith('hasDeployModel') ? false : (lists[path] ?? []))
  })
}

async function openSale(edition: SaleEdition<ReturnLine, string>, record: object, query: Query) {
  serve(record)
  const page = await inPage(() => useSalesReturn(edition), query)
  if (!query.id && !query.ids) await page.selectPurchaseOrder({ id: 5 })
  // Pending requests must settle before the body is read, or it could lack what they fill in.
  await flushPromises()
  return { page, body: returnBody(page, 1) }
}

const saleEditions = Object.entries({ textileReturn, zdReturn, xbReturn, bhReturn })

test.each(saleEditions)(
  '%s keeps a typed customer, and locks a void return',
  async (_, edition) => {
    // The record does hold id 9, but `isTempCustomer` makes `customerSide` blank it, and a body
    // without an id goes by the name. Status 3 is what voids the return.
    const record = { status: 3, isTempCustomer: 1, customerId: 9, customerName: '散客' }
    const { page, body } = await openSale(edition, record, { id: '5' })
    expect(body.customerName).toBe('散客')
    expect(body).not.toHaveProperty('customerId')
    expect([page.doc.readOnly, page.linkIsShut]).toEqual([true, true])
  },
)

test.each(saleEditions)('%s keeps the currency and store of a proposal', async (_, edition) => {
  // The values differ from the lists on purpose: currency 2 is listed at 7 and the one listed
  // store is 1, so 6.9 and 8 can come from the proposal only.
  const ids = JSON.stringify({ currencyId: 2, exchangeRate: 6.9, storeId: 8 })
  const { body } = await openSale(edition, {}, { ids })
  expect(body).toMatchObject({ currencyId: 2, exchangeRate: 6.9, storeId: 8 })
})

// zd has no `fieldsOfOrder`, so the salesman stays blank there, while bh takes 3. In the last case
// `partyOf` leaves out a customer who was only typed on the order.
test.each([
  [zdReturn, { salesman: 3 }, { salesman: '' }],
  [bhReturn, { salesman: 3 }, { salesman: 3 }],
  [textileReturn, { isTempCustomer: 1, customerName: '散客' }, { customerName: '' }],
])('what linking takes of an order, case %#', async (edition, order, taken) => {
  expect((await openSale(edition, order, {})).body).toMatchObject({ saleOrderId: 5, ...taken })
})

test.each(saleEditions)("%s stays in its order's currency", async (_, edition) => {
  const { page } = await openSale(edition, { currencyId: 2, exchangeRate: 6.9 }, {})
  // The order tells no sign, so `$` has to come from the currency list, yet the order's rate of
  // 6.9 must stand against the listed 7.
  expect(page.doc.form).toMatchObject({ currencyId: 2, currencySign: '$', exchangeRate: 6.9 })
})

test.each([textileReturn, bhReturn])(
  "the phone's stock-in switch is not put on a stored return, case %#",
  async (edition) => {
    storage.set(KEYS.inStock, true)
    const { body } = await openSale(edition, { status: 2 }, { id: '5' })
    // Put back by hand, since the hook after each test restores mocks and does not touch storage.
    storage.set(KEYS.inStock, false)
    // textile sends the switch as a number and bh as a text, and `Number` lets one check serve
    // both.
    expect(Number(body.isAutoEnterStock)).toBe(0)
  },
)

test('a second order leaves nothing of the first', async () => {
  serve({ salesman: 3, storeId: 8 })
  const page = await inPage(() => useReturn(purchaseEditions.default))
  await page.selectPurchaseOrder({ id: 5 })
  // Removes the first fake server, so that the second order is answered by the new one.
  vi.restoreAllMocks()
  serve({})
  await page.selectPurchaseOrder({ id: 5 })
  await flushPromises()
  // The second order names neither, so the salesman is blank again and the store is the listed 1,
  // not the first order's 8.
  expect(returnBody(page, 1)).toMatchObject({ salesman: '', storeId: 1 })
})

test.each([
  ['saleOrderId', () => useSalesReturn(textileReturn)],
  ['purchaseOrderId', () => useReturn(purchaseEditions.bh)],
] as const)('goods of another party lead to no order (%s)', async (link, open) => {
  serve({ items: [{ id: 7 }] })
  const page = await inPage<ReturnPage>(open)
  await page.selectPurchaseOrder({ id: 5 })
  expect(returnBody(page, 1)).toMatchObject({ [link]: 5, items: [{ id: 7 }] })
  page.releaseOrder()
  // The line itself stays after the release, but its id pointed into the order and has to go with
  // the link.
  expect(returnBody(page, 1)).toMatchObject({ [link]: '', items: [{ id: undefined }] })
})

test("a typed supplier's name stays when the answer of a save lacks it", async () => {
  serve({})
  const { doc } = await inPage(() => useReturn(purchaseEditions.default))
  doc.form.supplierName = '新厂'
  // Stands for the answer of a save, which brings the new id and an empty name.
  doc.fill({ id: 5, supplierName: '' })
  expect(doc.form.supplierName).toBe('新厂')
})

test('a converted bh line without rolls gets a row of what was entered', async () => {
  // 100 米 were entered, and 109.36 is the same in 码 (100 × 1.0936). The row must hold the 100:
  // taking 109.36 would convert the quantity twice.
  const items = [{ unitName: '米', num: 100, refundCount: 109.36 }]
  const record = { priceForAfterConver: 1, isBatchInput: 1, items }
  const { body } = await openSale(bhReturn, record, { id: '5' })
  expect(body.items?.[0]).toMatchObject({ refundCount: 109.36, cloth: [{ count: 100 }] })
})

test('a bh proposal whose lines hold unit pairs keeps their quantities', async () => {
  // Here `cloth` is a single object and not a list of rolls, so it has to end as an empty list
  // while the 4 survives as `num`.
  const ids = JSON.stringify({ items: [{ refundCount: 4, cloth: { unitId: 3, num: 4 } }] })
  const { body } = await openSale(bhReturn, {}, { ids })
  expect(body.items).toMatchObject([{ num: 4, refundCount: 4, cloth: [] }])
})

test('cloth that was sold with a discount and an allowance comes back as it was paid', async () => {
  // The price paid is 18 × 95% = 17.1. The allowance of 2 makes 100 into 102, and 102 × 17.1 =
  // 1744.2. The roll is therefore refunded for 102, while the 100 that it measures goes back into
  // stock.
  const sold = { unitName: '米', unitPrice: 18, discount: 95, unifyAddCount: 2, totalPrice: 1744.2 }
  const items = [{ ...sold, totalCount: 102, refundCount: 102, cloth: [{ count: 100 }] }]
  const paid = { unitPrice: 17.1, totalPrice: 1744.2, refundCount: 102 }
  const cloth = [{ count: 102, enterCount: 100 }]
  const linked = await openSale(textileReturn, { items }, {})
  expect(linked.body.items).toMatchObject([{ ...paid, cloth }])
  const proposed = await openSale(textileReturn, {}, { ids: JSON.stringify({ items }) })
  expect(proposed.body.items).toMatchObject([{ ...paid, cloth }])
})

test('what left stock goes back into it in the unit of the line', async () => {
  // The line counts in 码. The first roll left as 101.5 米, which is 111 码 (× 1.0936); the second
  // left as 52 码 and needs no conversion, and its ordered 50 must not be used.
  const cloth = [
    { count: 111, outCount: 101.5, unitName: '米' },
    { count: 50, outCount: 52, unitName: '码' },
  ]
  const { body } = await openSale(textileReturn, { items: [{ unitName: '码', cloth }] }, {})
  expect(body.items).toMatchObject([{ cloth: [{ enterCount: 111 }, { enterCount: 52 }] }])
})

// Zero and missing must be told apart: a stated 0 stays 0 although there is a roll, and only a
// missing total is replaced by the number of rolls, here 1.
test.each([
  ['without rolls', { totalPieces: 2 }, 2],
  ['as cut goods, which count as none', { totalPieces: 0, cloth: [{ count: 3 }] }, 0],
  ['by an order that tells none', { cloth: [{ count: 3 }] }, 1],
])('goods sold %s come back in as many pieces', async (_, line, refundPieces) => {
  const { body } = await openSale(textileReturn, { items: [line] }, {})
  expect(body).toMatchObject({ refundPieces, items: [{ refundPieces }] })
})

test('converting prices the rolls anew, and a quantity without rolls there and back', () => {
  const rule = { useMiaConver: true, priceForAfterConver: true }
  const line = { unitName: '米', unitPrice: 3, totalCount: 80 }
  // The rolls give 51 × 2 − 2 = 100 米, as a roll without `orderPieces` counts once. Then 100 ×
  // 1.0936 = 109.36 码, and at 3 each that is 328.08. The line's own 80 plays no part.
  expect(
    rollFigures({ ...line, cloth: [{ count: 51, orderPieces: 2 }, { count: -2 }] }, rule, {}, {}),
  ).toEqual({
    totalMiCount: 100,
    totalMaCount: 109.36,
    totalCount: 109.36,
    totalPrice: 328.08,
  })
  // Without rolls the line's total is converted: 80 × 1.0936 rounds to 87.49, which costs 262.47.
  // Moving the rule from the second argument to the last undoes this and gives 80 and 240 again.
  const converted = { ...line, ...rollFigures(line, rule, {}, {}) }
  expect(converted).toMatchObject({ totalCount: 87.49, totalPrice: 262.47 })
  expect(rollFigures(converted, {}, {}, rule)).toEqual({ totalCount: 80, totalPrice: 240 })
})

test('a return takes the wholesale price whatever its quantity', () => {
  const row = { skuId: 1, unitId: 1, groupPrice: 0, wholesalePrice: 5, retailPrice: 6 }
  // The first row gives 5 although no quantity of 10 is passed in. Without a `startCount` the
  // wholesale price does not apply and the row gives the retail 6.
  expect([refundPrice({ ...row, startCount: 10 }), refundPrice(row)]).toEqual([5, 6])
})

// xb is the odd one: its `fieldsOfOrder` takes the mode alone, so the store stays the listed 1 and
// not the order's 8. Its price is 3 × 1.5 = 4.5.
test.each([
  ['default', { storeId: 8, isAutoCutStock: 0, refundTotal: 3, refundPieces: 2 }],
  ['bh', { storeId: 8, isOutStock: 0, items: [{ id: 7, refundCount: 3, refundPieces: 2 }] }],
  ['zd', { storeId: 8, items: [{ id: 7, refundCount: 3 }] }],
  [
    'xb',
    {
      storeId: 1,
      specColorModel: 1,
      items: [{ refundCount: 3, totalCount: '', totalPrice: 4.5, unitName: '提' }],
    },
  ],
] as const)('a %s purchase return takes its order', async (edition, taken) => {
  // An order counts in `takeCount` and `takePieces`; the bodies above must show the 3 and the 2 as
  // refunded amounts.
  const items = [{ id: 7, takeCount: 3, takePieces: 2, unitPrice: 1.5, unitName: '提' }]
  // Bought for a sale, the goods leave no stock, whatever the phone remembers.
  storage.set(OUT_STOCK_KEY, true)
  serve({ storeId: 8, specColorModel: 1, isSalePurchase: 1, items })
  const page = await inPage(() => useReturn(purchaseEditions[edition]))
  await page.selectPurchaseOrder({ id: 5 })
  expect(returnBody(page, 1)).toMatchObject({ purchaseOrderId: 5, ...taken })
})
