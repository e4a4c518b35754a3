/*
 * Checks that a price typed into an empty returned line survives the first choice of goods, and
 * that choosing other goods afterwards empties it.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '../testing'
import { useReturnedPair } from './useReturnedPair'

// No page that owns lines surrounds the editor here, so an empty object stands in.
vi.mock('../lines/contract', () => ({ useLineOwner: () => ({}) }))

test('a price that is typed before the goods stays with them, and goes with them', async () => {
  fakeServer(() => ok({}))
  const { editor, identity } = await inPage(useReturnedPair, {})
  editor.write({ unitPrice: '50' })
  await identity.selectProduct({ id: 1, name: '织带' })
  expect(editor.line.value.unitPrice).toBe('50')
  await identity.selectProduct({ id: 2, name: '拉链' })
  expect(editor.line.value.unitPrice).toBe('')
})
