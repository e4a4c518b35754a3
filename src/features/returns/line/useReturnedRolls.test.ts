import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { inPage } from '@/documents/testing'
import { useReturnedRolls } from './useReturnedRolls'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

test.each([
  ['none', [], 80],
  ['one above 0', [{ count: 50 }], 50],
  ['one below 0', [{ count: -2 }], -2],
])('the quantity of sold cloth is that of its rolls, with %s', async (_rolls, cloth, quantity) => {
  fakeServer(({ path }) => ok(path.endsWith('/productType') ? [] : {}))
  const open = () => useReturnedRolls(useRollSheet({ keepsNegative: true }), { sold: true })
  const { totals } = await inPage(open, { p: JSON.stringify({ totalCount: 80, cloth }) })
  await flushPromises()
  expect(totals.value.totalCount).toBe(quantity)
})
