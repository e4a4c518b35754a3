import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { kinds } from '../kinds'
import { useOrder } from './useOrder'

const showModal = vi.hoisted(() => vi.fn(async () => true))
vi.mock('@/platform/dialogs', async (original) => ({ ...(await original<object>()), showModal }))

test('the carrier is owed the whole freight, also once a line is deleted', async () => {
  const received = { productName: '色布', totalCount: 50, freight: 24 }
  const stored = {
    id: '1',
    status: 2,
    outExitList: [{ id: '7' }, { id: '8' }, { id: '9' }],
    outEntryList: [received, received, { ...received, freight: 0 }],
    supplierOtherOrder: { totalPrice: 48, supplierName: '顺达' },
  }
  fakeServer(({ path }) => ok(path.startsWith('/outProcedure') ? stored : []))
  const { doc, issues, receipts } = await inPage(() => useOrder(kinds.dyeing), { id: '1' })

  await issues.delItem(issues.items[0]!)
  const content = expect.stringContaining('及其入库单项')
  expect(showModal).toHaveBeenCalledWith(expect.objectContaining({ content }))
  expect(issues.items.map(({ id }) => id)).toEqual(['8', '9'])
  expect(receipts.items.map(({ freight }) => freight)).toEqual([24, 24])
  expect(doc.form.supplierOtherOrder.totalPrice).toBe(48)
})
