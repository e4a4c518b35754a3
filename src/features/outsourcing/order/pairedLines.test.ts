import { expect, test, vi } from 'vitest'
import { inject } from 'vue'
import type { GoodsReceiptLine } from '@/api/types/outsourcing'
import { fakeServer, ok } from '@/common/testing'
import { isOn } from '@/common/values'
import type { LineOwner } from '@/documents/lines/contract'
import { inPage } from '@/documents/testing'
import { pageKey } from '@/platform/navigation/page'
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

const stored = { id: '1', status: 2, outExitList: [{ id: '7' }, { id: '8' }] }

test.each([
  ['typed just now', stored],
  [
    'stored with the goods before them',
    {
      ...stored,
      outEntryList: [{ productName: '色布', totalCount: 50, freight: 100 }],
      supplierOtherOrder: { totalPrice: 100, supplierName: '顺达' },
    },
  ],
])('goods that come after their freight share it by quantity: %s', async (_, stored) => {
  fakeServer(({ path }) => ok(path.startsWith('/outProcedure') ? stored : []))
  const setup = () => ({ order: useOrder(kinds.dyeing), offers: inject(pageKey)!.offers })
  const { order, offers } = await inPage(setup, { id: '1' })
  const owners = [...offers.values()].filter((offer) => 'onLine' in (offer as object))
  const owner = owners[1] as Required<LineOwner<GoodsReceiptLine>>
  const handBack = (index: number, changes: GoodsReceiptLine) => {
    const replaced = owner.items.value[index]
    owner.items.value = owner.items.value.with(index, { ...replaced, ...changes })
    owner.onLine(owner.items.value[index]!, replaced)
    return order.receipts.items.map(({ freight }) => Number(freight))
  }

  if (!isOn(order.doc.form.supplierOtherOrder.totalPrice)) {
    order.doc.form.supplierOtherOrder.totalPrice = '100'
    order.inputSTotalPrice()
  }
  expect(handBack(0, { totalCount: 50 })).toEqual([100, 0])
  expect(handBack(1, { totalCount: 30 })).toEqual([62.5, 37.5])
  expect(handBack(1, { freight: '40' }), 'entered on the line').toEqual([62.5, 40])
  expect(order.doc.form.supplierOtherOrder.totalPrice).toBe(102.5)
})
