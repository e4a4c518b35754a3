/*
 * Opens the editor of a loss line from a line held in the page query, selects another colour and
 * checks which price the line keeps.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useReportLine } from './useReportLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

// 900 differs from the old SKU's 50 and stays; 50 equals it and becomes the new SKU's 48.
it.each([
  ['that was typed', '卷', 900, 900],
  ['of a list', '米', 50, 48],
])(
  'with their colour corrected, the price %s (in %s) of %d is %d',
  async (_whose, unitName, unitPrice, price) => {
    // Just the SKU request finds goods; other paths get an empty list.
    fakeServer(({ path }) => ok(path.endsWith('/getSku') ? { id: '6', cutUnitPrice: 48 } : []))
    const productObj = { stockUnitName: '米', bigUnitId: 2, bigUnitName: '公斤' }
    const goods = { productId: '7', productObj, sku: { cutUnitPrice: 50 } }
    const line = { ...goods, unitName, unitPrice, cloth: [{ count: 3 }] }
    const query = { p: JSON.stringify(line) }
    const { editor, identity } = await inPage(() => useReportLine(kinds.loss), query)
    await identity.selectColor({ id: '8' })
    expect(editor.line.value).toMatchObject({ unitName, unitPrice: price })
  },
)
