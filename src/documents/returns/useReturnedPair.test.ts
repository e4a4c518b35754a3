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
