/*
 * Checks how a return is started from sold lines: the industry decides the entry that is asked,
 * the list style and the page that opens. The server is faked and `navigateTo` is mocked, while
 * the rest of the navigation module stays real.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { navigateTo } from '@/platform/navigation'
import { goRefundorder, sourceOf } from './sellDetail'

vi.mock('@/platform/navigation', async (original) => ({
  ...(await original<object>()),
  navigateTo: vi.fn<typeof navigateTo>(),
}))

test.each([
  [1, 1, '/saleOrder/item/detail', 'index'],
  [2, 1, '/saleOrder/item/detail', 'index'],
  [3, 2, '/zdb/saleOrder/item/detail', 'zdindex'],
  [5, 3, '/zdb/saleOrder/item/detail', 'zdindex'],
  [11, 3, '/zdb/saleOrder/item/detail', 'xbindex'],
  [12, 3, '/zdb/saleOrder/item/detail', 'bhindex'],
])('industry %i lists as style %i, asks %s and opens %s', async (industry, style, path, page) => {
  // The `&` and `%` show that the prepared return reaches the page unchanged.
  const prepared = { customerName: '华美 & 100%', items: [{ refundCount: 2 }] }
  const requests = fakeServer(() => ok(prepared))
  await goRefundorder(industry, ['7', '9'])

  expect(sourceOf(industry).styleType).toBe(style)
  expect(requests).toMatchObject([{ path, data: { itemIds: ['7', '9'] } }])
  expect(navigateTo).toHaveBeenLastCalledWith(`/sub-refundorder/pages/${page}`, { ids: prepared })
})

test('no return opens on an answer that holds none', async () => {
  // The calls of the tests above would otherwise still be counted.
  vi.mocked(navigateTo).mockClear()
  fakeServer(() => '<html>Bad Gateway</html>')
  await expect(goRefundorder(1, ['7'])).rejects.toBeInstanceOf(Error)
  expect(navigateTo).not.toHaveBeenCalled()
})
