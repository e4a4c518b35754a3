/*
 * Saves a new product while its first request for units is still unanswered, and checks that the
 * body posted to /product/add holds the first unit all the same.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useProductRecord } from './useProductRecord'

vi.mock('@/platform/dialogs')

test('a product that is saved before the units have arrived starts with the first one', async () => {
  let asked = 0
  const requests = fakeServer(({ path }) => {
    // Only the first request for units hangs; a second one is answered, so the test passes only if
    // the units are asked for again.
    if (path === '/unit/list' && asked++ === 0) return new Promise(() => {})
    return ok(path === '/unit/list' ? [{ id: 'm', name: '米' }] : undefined)
  })
  const { form } = await inPage(() =>
    useProductRecord<{ id?: string; stockUnitId: string }>({
      edition: 'default',
      blank: () => ({ stockUnitId: '' }),
      read: () => ({ stockUnitId: '' }),
      problem: () => undefined,
      toBody: (product) => product as never,
      setStockUnit: (product, unit) => (product.stockUnitId = `${unit.id}`),
    }),
  )
  await form.save()
  expect(requests.find(({ path }) => path === '/product/add')?.data.stockUnitId).toBe('m')
})
