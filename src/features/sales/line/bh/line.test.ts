import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useSaleLine } from './useSaleLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it('keeps a cost typed for the goods, but not for another unit of them', async () => {
  const rows = { 1: [{ costPrice: 18 }], 2: [{ costPrice: 216 }] }
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: '6', enterUnitPrice: 17 })
    if (path.endsWith('/getSkuPrice')) return ok(rows[(data.unitIds as [1 | 2])[0]])
    return ok([])
  })
  const { editor, goods, quantity } = await inPage(useSaleLine)
  const { line } = editor
  Object.assign(line.value, { productId: '7', colorId: '8', unitId: 1, unitName: '个' })
  const choice = goods.selectSpec({ id: '9' })
  line.value.costPrice = '15'
  await choice
  expect(line.value.costPrice).toBe('15')

  const costAfter = async (change: () => unknown) => {
    await change()
    await flushPromises()
    return line.value.costPrice
  }
  expect(await costAfter(() => goods.selectUnit({ id: 2, name: '箱' }))).toBe(216)
  expect(await costAfter(() => goods.selectUnit({ id: 1, name: '个' }))).toBe(18)
  line.value.costPrice = '16'
  expect(await costAfter(quantity.changeTotalCount)).toBe('16')
})
