/*
 * Types a price into the xb grid before any product is chosen, expects it to survive the first
 * choice, and expects the choice of a second, different product to empty it.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useXbLine } from './useXbLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

test('a price typed before the goods stays with them, and goes with their replacement', async () => {
  fakeServer(() => ok({}))
  const { grid, identity } = await inPage(useXbLine)
  grid.unitPrice = '200'
  await identity.selectProduct({ id: 1, name: '拉杆箱' })
  expect(grid.unitPrice).toBe('200')
  await identity.selectProduct({ id: 2, name: '双肩包' })
  expect(grid.unitPrice).toBe('')
})
