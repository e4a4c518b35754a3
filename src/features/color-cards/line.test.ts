/*
 * Takes one line through product and colour choices on a fake server and follows its cost price.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useColorCardLine } from './useColorCardLine'

// An empty object is enough as the line's owner here.
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it('costs what the SKU of its colour costs, also in place of a typed cost', async () => {
  // Colour 8 alone has a cost, 12; other SKUs cost 0, and other requests get an empty list.
  fakeServer(({ path, data }) =>
    ok(path.endsWith('/getSku') ? { id: '6', costPrice: data.colorId === '8' ? 12 : 0 } : []),
  )
  const { editor, identity } = await inPage(useColorCardLine)
  const { line } = editor
  await identity.selectProduct({ id: '7', name: '府绸' })
  line.value.costPrice = '5'
  await identity.selectColor({ id: '9' })
  // A cost of 0 does not replace the typed 5.
  expect(line.value.costPrice).toBe('5')
  await identity.selectColor({ id: '8' })
  expect(line.value.costPrice).toBe(12)
  await identity.selectProduct({ id: '9', name: '亚麻' })
  expect(line.value.costPrice).toBe('')
})
