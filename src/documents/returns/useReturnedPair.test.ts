import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '../testing'
import { useReturnedPair } from './useReturnedPair'

vi.mock('../lines/contract', () => ({ useLineOwner: () => ({}) }))

const stored = { productId: 7, totalCount: 10, unitPrice: 6, totalPrice: 70, processPrice: '10.00' }

test.each([
  [{}, 70],
  [{ totalCount: '5' }, 35],
  [{ unitPrice: '7' }, 80],
  [{ productId: 8 }, 60],
])('goods for 60 with a processing fee of 10, given %j, come back for %d', async (edit, amount) => {
  fakeServer(() => ok({ itemPriceAccuracy: 2 }))
  const { editor, totalPrice } = await inPage(useReturnedPair, { p: JSON.stringify(stored) })
  Object.assign(editor.line.value, edit)
  expect(totalPrice.value).toBe(amount)
})

test('a hidden stock quantity comes back in the proportion that it was stored in', async () => {
  fakeServer(() => ok({}))
  const cloth = { unitName: '个', num: 300, otherUnitName: '包', otherUnitNum: 6 }
  const packs = { productId: 7, unitName: '包', totalCount: 6, cloth }
  const returned = () => useReturnedPair({ stockless: true })
  const { editor, changeTotalCount } = await inPage(returned, { p: JSON.stringify(packs) })
  changeTotalCount('2')
  expect(editor.line.value.cloth).toMatchObject({ num: 100, otherUnitNum: '2' })
})

test('a price that is typed before the goods stays with them, and goes with them', async () => {
  fakeServer(() => ok({}))
  const { editor, identity } = await inPage(useReturnedPair, {})
  editor.write({ unitPrice: '50' })
  await identity.selectProduct({ id: 1, name: '织带' })
  expect(editor.line.value.unitPrice).toBe('50')
  await identity.selectProduct({ id: 2, name: '拉链' })
  expect(editor.line.value.unitPrice).toBe('')
})
