/*
 * Opens the zd editor and the xb editor, the latter both as a grid and with one SKU, types a
 * price, chooses a product and expects the price to be empty.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useXbLine } from './xb/useXbLine'
import { useZdLine } from './zd/useZdLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

async function openXb(specColorModel: string) {
  const { editor, grid, identity } = await inPage(useXbLine, { specColorModel })
  // With the grid on, the price is held by the grid, otherwise by the line.
  return { priced: grid.isOn ? grid : editor.line.value, identity }
}

async function openZd() {
  const { editor, identity } = await inPage(useZdLine)
  return { priced: editor.line.value, identity }
}

test.each([
  ['zd', openZd],
  ['xb, a grid', () => openXb('0')],
  ['xb, one SKU', () => openXb('-1')],
])('another product empties the price: %s', async (_, open) => {
  // Set up before `open` is called, so that requests made while opening are answered too.
  fakeServer(() => ok({}))
  const { priced, identity } = await open()
  priced.unitPrice = '200'
  await identity.selectProduct({ id: 2, name: '双肩包' })
  expect(priced.unitPrice).toBe('')
})
