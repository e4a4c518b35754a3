import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { CountLine } from '@/api/stockTaking'
import { fakeServer, ok } from '@/common/testing'
import type { LineEditor } from '@/documents/lines/useLineEditor'
import { useBookStock } from './useBookStock'

test('goods that are chosen before the warehouses have arrived get their books too', async () => {
  let arrive!: () => void
  const warehouses = new Promise<void>((resolve) => (arrive = resolve))
  fakeServer(async ({ path }) => {
    if (path.includes('/inventory/')) return ok({ data: [{ totalCount: 100 }] })
    await warehouses
    return ok({ data: [{ id: 4, name: '总仓' }] })
  })
  const line = ref<CountLine>({})
  const editor = { line, wasOpened: false } as unknown as LineEditor<CountLine>
  const take = vi.fn()
  const rules = { take, isRecounted: () => false, onMoved() {} }
  const books = useBookStock(editor, { variant: 'url', by: ['productId'], ...rules })

  Object.assign(line.value, { productId: 1, colorId: 2 })
  await books.read()
  expect(take).not.toHaveBeenCalled()
  arrive()
  await flushPromises()
  expect(take).toHaveBeenCalledWith([{ totalCount: 100 }], true)
})
