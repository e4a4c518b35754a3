/*
 * Checks the money of a document at two levels. The arithmetic of totals and of the popup's row
 * list runs on plain values, without a page. The rest drives `useMoneyRows` and the deposit card
 * on a reactive stub of a document, whose hooks do nothing. There the pay type's `account` is a
 * promise that the test settles or rejects itself, so that it decides what happens while a new row
 * is still waiting.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import { RequestError } from '@/common/request'
import { fakeServer, ok } from '@/common/testing'
import { overlays } from '@/platform/dialogs/state'
import type { DocumentWith } from '../lifecycle/types'
import { mountPage } from '../testing'
import DepositCard from './DepositCard.vue'
import { lineTotals, moneyTotals } from './totals'
import { useMoneyRows, withRow } from './useMoneyRows'
import type { PayTypes } from './usePayTypes'

test('the amount due is rounded once, and a discount settles like money', () => {
  const config = { orderPriceAccuracy: 0 }
  const { totalPrice, goodsValue } = lineTotals(
    [{ totalPrice: '99.1' }, { totalPrice: 1.3 }],
    config,
  )
  const header = { discount: '5', otherCost: 10.2 }
  const rows = [{ receiveAmount: '30' }, { discount: 6 }]
  expect(totalPrice).toBe(100)
  // `goodsValue` arrives unrounded as 100.4, so 100.4 + 10.2 - 5 = 105.6 gives 106. From the
  // rounded 100 it would be 105.2, and 105.
  expect(moneyTotals(goodsValue, header, rows, config)).toEqual({ due: 106, settled: 36, rest: 70 })
  // 10 due less 36 settled is -26, which is held at 0.
  expect(moneyTotals(10, {}, rows, config).rest).toBe(0)
})

const old = { receiveAmount: 1 }
const paid = { receiveAmount: '50' }
const blank = { receiveAmount: '0', discount: '' }

// Index -1 stands for a new row, 0 for the only stored one. The deposit flag counts for new rows
// alone.
test.each([
  ['a new row is appended', paid, -1, false, [old, paid]],
  ['a deposit stands first', paid, -1, true, [paid, old]],
  ['a new row without money is dropped', blank, -1, false, [old]],
  ['a discount alone keeps a row', { discount: 5 }, 0, false, [{ discount: 5 }]],
  ['an emptied row is removed', blank, 0, false, []],
])('%s', (_, row, index, deposit, expected) => {
  expect(withRow([old], row, index, deposit)).toEqual(expected)
})

test('deleting one of several deposits leaves the others', async () => {
  const receives = [paid, { receiveAmount: 7 }]
  const doc = reactive({ form: { receives }, onOpen() {}, onCopy() {} })
  const card = defineComponent(() => () => h(DepositCard, { doc: doc as unknown as DocumentWith }))
  const { wrapper } = await mountPage(card)
  await wrapper.find('[aria-label="删除收款项"]').trigger('click')
  expect(doc.form.receives).toEqual([{ receiveAmount: 7 }])
})

test('a row that is opened while a new one waits for its account stays that row', async () => {
  fakeServer(() => ok([]))
  let answer = () => {}
  const account = () => new Promise<undefined>((done) => (answer = () => done(undefined)))
  const doc = reactive({ form: {}, onOpen() {}, onCopy() {} }) as unknown as DocumentWith
  const money = useMoneyRows(doc, { payTypes: { account } as unknown as PayTypes })
  money.rows = [old]
  const adding = money.addReceives()
  expect(overlays).toHaveLength(1)
  // Cancels the turn that `addReceives` took, so the late answer leaves the draft at index 0. At
  // -1, saving would append and give two rows.
  money.edit(0)
  answer()
  await adding
  money.savereceives(paid)
  expect(money.rows).toEqual([paid])
})

// A refusal counts as no account, and the row opens on the default one. After a transport failure
// the right account is unknown, so the popup stays shut.
test.each([
  ['transport', false],
  ['refused', true],
] as const)('a new row whose pay type has no account (%s) opens: %s', async (kind, opens) => {
  fakeServer(() => ok([{ id: 1, first: 1 }]))
  const account = () => Promise.reject(new RequestError(kind))
  const doc = reactive({ form: {}, onOpen() {}, onCopy() {} }) as unknown as DocumentWith
  const money = useMoneyRows(doc, { payTypes: { account } as unknown as PayTypes })
  // A rejection must not end the test before `show` is read.
  await money.addReceives().catch(() => {})
  expect(money.show).toBe(opens)
})
