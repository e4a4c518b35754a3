import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useSaleLine } from './useSaleLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

it('keeps a cost typed during the look-up of the SKU, but not for another unit', async () => {
  const rows = { 1: [{ costPrice: 18 }], 2: [{ costPrice: 216 }] }
  fakeServer(({ path, data }) => {
    if (path.endsWith('/getSku')) return ok({ id: '6', enterUnitPrice: 17 })
    if (path.endsWith('/getSkuPrice')) return ok(rows[(data.unitIds as [1 | 2])[0]])
    return ok([])
  })
  const { editor, goods } = await inPage(useSaleLine)
  const { line } = editor
  Object.assign(line.value, { productId: '7', colorId: '8', unitId: 1, unitName: '个' })
  const choice = goods.selectSpec({ id: '9' })
  line.value.costPrice = '15'
  await choice
  expect(line.value.costPrice).toBe('15')

  await goods.selectUnit({ id: 2, name: '箱' })
  await flushPromises()
  expect(line.value.costPrice).toBe(216)
})
