import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useReportLine } from './useReportLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it.each([
  ['卷', 900],
  ['米', 48],
])('with their colour corrected, goods in %s that cost 900 cost %d', async (unitName, price) => {
  fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', cutUnitPrice: 48 } : []))
  const productObj = { stockUnitName: '米', bigUnitId: 2, bigUnitName: '公斤' }
  const line = { productId: '7', productObj, unitName, unitPrice: 900, cloth: [{ count: 3 }] }
  const query = { p: JSON.stringify(line) }
  const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
  await identity.selectColor({ id: '8' })
  expect(editor.line.value).toMatchObject({ unitName, unitPrice: price })
})
