/*
 * Checks that an order's freight total and the shares on its receipt lines stay in step. Both
 * tests load a stored dyeing order through a fake server and then change its lines, one by
 * deleting a pair and one by handing back an edited line.
 */
import { expect, test, vi } from 'vitest'
import { inject } from 'vue'
import type { GoodsReceiptLine } from '@/api/types/outsourcing'
import { fakeServer, ok } from '@/common/testing'
import type { LineOwner } from '@/documents/lines/contract'
import { inPage } from '@/documents/testing'
import { pageKey } from '@/platform/navigation/page'
import { kinds } from '../kinds'
import { useOrder } from './useOrder'

vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<object>()),
  // Answers yes to a question asked on the way, so the deletion goes through.
  showModal: async () => true,
}))

// The shares are 24, 24 and 0. Deleting the first pair leaves 24 and 0, and the 48 is split again
// over two equal quantities, 24 each.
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
  expect(issues.items.map(({ id }) => id)).toEqual(['8', '9'])
  expect(receipts.items.map(({ freight }) => freight)).toEqual([24, 24])
  expect(doc.form.supplierOtherOrder.totalPrice).toBe(48)
})

test('a freight that was saved before the goods came stays until a line has had a share', async () => {
  const outExitList = [{ id: '7' }, { id: '8' }]
  const stored = { id: '1', status: 2, outExitList, supplierOtherOrder: { totalPrice: 100 } }
  fakeServer(({ path }) => ok(path.startsWith('/outProcedure') ? stored : []))
  const setup = () => ({ order: useOrder(kinds.dyeing), offers: inject(pageKey)!.offers })
  const { order, offers } = await inPage(setup, { id: '1' })
  const owners = [...offers.values()].filter((offer) => 'onLine' in (offer as object))
  // The issue lines are registered first, so the receipt lines are the second owner.
  const { items, onLine } = owners[1] as Required<LineOwner<GoodsReceiptLine>>
  const handBack = (line: GoodsReceiptLine) => {
    const [replaced] = items.value
    // The list has to change before `onLine` runs, because the new total is summed from it.
    items.value = items.value.with(0, line)
    onLine(line, replaced)
    return order.doc.form.supplierOtherOrder.totalPrice
  }
  expect(handBack({ totalCount: 50 })).toBe(100)
  expect(handBack({ totalCount: 50, freight: '40' })).toBe(40)
  // The shares now add up to 0, but the replaced line had 40, so the total follows instead of
  // staying.
  expect(handBack({ totalCount: 50, freight: '' })).toBe(0)
})
