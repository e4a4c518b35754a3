import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useGoodsCount } from './bh/useGoodsCount'

vi.mock('@/documents/lines/contract', () => ({
  useLineOwner: () => ({ items: { value: [] } }),
}))

test('the books of merchandise do not stand as the count of the goods chosen after it', async () => {
  const rows = ok({ data: [{ totalCount: 100 }] })
  fakeServer(({ path }) => (path.includes('/inventory/') ? rows : ok([])))
  const { editor, goods, countQuantity, chooseWarehouse } = await inPage(useGoodsCount)
  editor.write({ productId: 1, colorId: 2, colorName: '红' })
  await chooseWarehouse({ id: 4, name: '总仓' })
  await flushPromises()
  expect(editor.line.value.realCount).toBe(100)
  goods.typeColor('蓝')
  expect(editor.line.value).toMatchObject({ realCount: '', totalDiffNum: 0 })
  countQuantity('7')
  goods.typeColor('绿')
  expect(editor.line.value.realCount, 'counted by hand').toBe('7')
})
