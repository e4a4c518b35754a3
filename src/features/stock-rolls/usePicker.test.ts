/*
 * Loads the picker against a fake server, then searches with the stock emptied, and checks that
 * only the roll absent from the first answer is named.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { toast } from '@/platform/dialogs'
import { usePicker } from './usePicker'

/**
 * Id and length are the same number, so the length in the message tells which roll is meant.
 */
const clothRow = [103, 98].map((count) => ({ stockCountId: count, count, warehouseId: 1 }))

vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<object>()),
  toast: vi.fn(),
}))
vi.mock('@/platform/navigation', async (original) => ({
  ...(await original<object>()),
  requireOpener: () => ({ xkcObj: () => ({ skuId: 1, clothRow, oldItem: { unitName: '米' } }) }),
}))

test('names the chosen rolls that have left stock, once', async () => {
  // The id is a text here and a number on the line. They must still match, or 98 would be named
  // too.
  let stockCloths = [{ stockCountId: '98', count: 98, warehouseId: 1 }]
  fakeServer(({ path }) =>
    ok(path === '/stock/choose' ? { productSkus: [{ productSkuDiffs: [{ stockCloths }] }] } : []),
  )
  const { list, taken } = await inPage(usePicker)
  await list.load()
  stockCloths = []
  await list.search('G01')
  expect(vi.mocked(toast).mock.calls).toEqual([[expect.stringContaining('已选的103米。'), 5000]])
  // Rolls absent from stock still go back to the line.
  expect(taken.handedBack()).toHaveLength(2)
})
