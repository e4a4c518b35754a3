/*
 * Runs the batch conversion against a fake server and checks what remains on a line, which body is
 * sent, and that it is sent once.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useBatchConversion } from './useBatchConversion'

/**
 * The fields give a different remainder for each target: 10.3 less 4.1 is 6.2, less 0.3 is 10, and
 * less 10 is 0.3. Plain floating point would miss the last one, so exact decimals are tested too.
 */
const line = {
  id: '5',
  itemId: '7',
  totalCount: 10.3,
  alreadyCount: 4.1,
  alreadyPurchasePreorderCount: 0.3,
  alreadyDemandCount: 10,
}
const reference = { orderId: '5', itemId: '7' }

async function open(from: string, type: string, query = {}) {
  // Any path outside the warehouses gets the one line as its answer, the conversion itself
  // included.
  const requests = fakeServer(({ path }) =>
    ok(path.startsWith('/warehouse') ? [{ id: 'w1', name: '主仓' }] : [line]),
  )
  // The ids travel as JSON text in the query; the `demand` case expects only the first of them in
  // its body.
  const transfer = await inPage(useBatchConversion, { from, type, orderIds: '["5","6"]', ...query })
  return { ...transfer, requests }
}

afterEach(() => vi.restoreAllMocks())

// prettier-ignore
test.each([
  ['preOrder', 'prePurchase', { count: '2' }, 10, '/salePreOrder/toPurchasePreOrderInBatches',
    { purchaseItems: [{ purchaseCount: '2', ...reference }] }],
  ['prePurchase', 'purchase', { count: '2' }, 6.2, '/purchasePreOrder/toPurchaseOrderInBatches',
    { items: [{ count: '2', ...reference }] }],
  ['declaration', 'distribution', { pieces: '3' }, 6.2, '/saleDeclaration/toSaleDistributionInBatches',
    { warehouseId: 'w1', items: [{ count: 0, pieces: '3', ...reference }] }],
  ['declaration', 'purDemandOrder', { count: '0.1' }, 0.3, '/saleDeclaration/toDemand',
    { id: '5', purchaseDeliveryTime: expect.any(String), purchaseItems: [{ purchaseCount: '0.1', ...reference }] }],
])('%s into %s is sent once', async (from, type, typed, remaining, path, body) => {
  const { list, save, requests } = await open(from, type)
  expect(list.rows[0]?.enableCount).toBe(remaining)
  Object.assign(list.rows[0]!, { selected: true, ...typed })
  await save()
  // Must send nothing, as the first save has succeeded.
  await save()
  expect(requests.filter((sent) => sent.path === path).map(({ data }) => data)).toEqual([body])
})

// The fake server offers only w1, which must not replace the w2 from the query.
test('the opener’s warehouse outlasts the list', async () => {
  const { form } = await open('declaration', 'distribution', { warehouseId: 'w2' })
  expect(form).toMatchObject({ warehouseId: 'w2', warehouseName: '' })
})

// With no mode there are no lines to tick, so saving stops at the message.
test('an unknown conversion asks for nothing', async () => {
  const { save, requests } = await open('preOrder', 'purchase')
  await save()
  expect(requests).toEqual([])
})
