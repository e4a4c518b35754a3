/*
 * Checks which drafts are refused and what an accepted draft sends. One valid processing draft
 * with freight and two line pairs is the base, and each test replaces only the parts it is about.
 * The expected bodies pin down the pairing numbers, the fields left out, the rounding of sums and
 * the two date formats.
 */
import { expect, test } from 'vitest'
import { copyOf } from '@/common/values'
import { kinds } from '../kinds'
import { orderBody, orderFault, type OrderDraft } from './body'
import { formOf, getEmptyOrderArtlItem, newForm } from './form'

/**
 * The body must lose `productName`, since the product has an id, as well as the other kind of
 * instruction and the roll with an empty count.
 */
const issue = {
  id: '',
  productId: '7',
  productName: '胚布',
  unitName: '米',
  totalCount: 0.1,
  productTech: '磨毛',
  entryProductColor: '红',
  cloth: [{ count: 0.1 }, { count: '' }],
}
/**
 * The name matters: a receipt line without `productName` counts as not received and isn't sent.
 */
const receipt = { ...getEmptyOrderArtlItem(), productName: '色布', sumTotalPrice: 1.005 }
const withFreight = (supplierName: string) => ({
  ...newForm(),
  processTime: '2025-03-01 08:05',
  supplierOtherOrder: { totalPrice: '9', payPrice: 9, supplierName },
})

const draft = (changes: Partial<OrderDraft> = {}): OrderDraft => ({
  kind: kinds.processing,
  form: withFreight('顺达'),
  issues: [issue, { ...issue, totalCount: 0.2 }],
  receipts: [receipt, receipt],
  procedure: { id: 'p', name: '加工' },
  accountItems: [{ id: 'a', name: '运费', code: 9011 }],
  config: {},
  ...changes,
})

// Each row spoils one thing in the valid draft. In the third, one named receipt line stands
// against two issue lines.
test.each<[Partial<OrderDraft>, string]>([
  [{ form: withFreight('') }, '请选择物流或清空运费'],
  [{ issues: [] }, '请填写单项数据！'],
  [{ receipts: [receipt, getEmptyOrderArtlItem()] }, '入库单项和出库单项数量不匹配！'],
  [{ procedure: undefined }, 'FLEECE'],
  [{ accountItems: [] }, '9011'],
])('refuses draft %#', (changes, fault) => {
  expect(orderFault(draft(changes))).toContain(fault)
})

// The sums need decimal arithmetic: 0.1 and 0.2 must give 0.3, and 1.005 twice must give 2.01.
test('lines are numbered and paired by position, and go by id or by name', () => {
  const body = copyOf(orderBody(draft(), 2, 'key'))
  expect(body.outExitList?.[0]).toEqual({
    number: 'J1',
    productId: '7',
    unitName: '米',
    totalCount: 0.1,
    productTech: '磨毛',
    cloth: [{ count: 0.1 }],
  })
  expect(body).toMatchObject({
    outProcess: { type: 3, procedureIds: ['p'] },
    outEntryList: [{ outExitNumbers: ['J1'], freight: 0, loss: 0 }, { outExitNumbers: ['J2'] }],
    isOutStock: '0',
    processTime: '2025-03-01 08:05:00',
    exitTotalCount: 0.3,
    entrySumTotalPrice: 2.01,
    supplierOtherOrder: {
      accountId: 'a',
      orderTime: '2025-03-01 08:05',
      payPrice: 0,
      payablePrice: '9',
    },
  })
  // `Object.keys` also lists keys whose value is undefined, so this holds only if `copyOf` has
  // dropped them.
  expect(
    Object.keys(body).filter((key) => /^(id|outProcessId|entryTime|factoryId)$/.test(key)),
  ).toEqual([])
})

test('a loaded order keeps its follower and delivery type', () => {
  const form = formOf(
    { id: '1', followedId: '5', deliveryType: 3, outProcess: { id: '2' } },
    newForm(),
  )
  expect(orderBody(draft({ form }), 2, 'key')).toMatchObject({
    followedId: '5',
    deliveryType: 3,
    id: '1',
    outProcessId: '2',
  })
})

// The freight's time is cut to 16 characters, which ends it at the minute.
test("a stored date keeps its seconds in the header, but not in the freight's", () => {
  const form = { ...withFreight('顺达'), processTime: '2025-03-01 08:05:30' }
  expect(orderBody(draft({ form }), 2, 'key')).toMatchObject({
    processTime: '2025-03-01 08:05:30',
    supplierOtherOrder: { orderTime: '2025-03-01 08:05' },
  })
})
