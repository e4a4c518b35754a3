/*
 * Mounts the whole textile order page against a faked server and checks the texts it shows, the
 * switches it stores and which parts draw again. Each test calls open, which sets up the answers,
 * waits for the page and hands back the wrapper, the offers the page makes to other code and the
 * remark field. The tests then act through inputs or through those offers, and flush promises
 * where the page finishes its work later.
 */
import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import type { SaleOrder, SaleOrderItem } from '@/api/types/sales'
import { preOrderPicker } from '@/common/contracts/preOrders'
import { printOpener } from '@/common/contracts/print'
import { fakeServer, ok } from '@/common/testing'
import { SwitchField } from '@/components/fields'
import { LineList } from '@/documents'
import LineCard from '@/documents/cards/LineCard.vue'
import type { LineOwner } from '@/documents/lines/contract'
import { mountPage } from '@/documents/testing'
import { modals } from '@/platform/dialogs/state'
import type { Contract } from '@/platform/navigation'
import { protectedStorage, storage } from '@/platform/storage'
import TextileOrder from './TextileOrder.vue'

vi.mock('@/common/rights', () => ({ rightsOf: () => () => true, getFunction: () => true }))

const metres = {
  productName: '雪纺',
  unitName: '米',
  totalCount: 80,
  unitPrice: 2,
  totalPrice: 160,
}

/**
 * The header is spread last, so a test can replace any of the stored defaults, even with
 * undefined.
 */
async function open(items: SaleOrderItem[], header: SaleOrder = {}) {
  const order = { id: 5, status: 2, useMiaConver: 0, customerName: '华美', items, ...header }
  fakeServer(({ path }) => {
    if (path === '/saleOrder/detail') return ok(order)
    if (path === '/companyConfig/getDetail') return ok({ signType: 3 })
    return ok(path.endsWith('hasDeployModel') ? false : [])
  })
  const { wrapper, page } = await mountPage(TextileOrder, { id: '5' })
  // The lower cards follow a frame after the lines.
  await vi.waitFor(() => wrapper.get('textarea'), 10_000)
  const offered = <Offer>(contract: Contract<Offer>) => page.offers.get(contract) as Offer
  // The line owner is found by its onLine method among the page's offers, so no contract has to be
  // imported as a value.
  const owner = [...page.offers.values()].find((offer) => 'onLine' in (offer as object))
  return {
    wrapper,
    offered,
    owner: owner as Required<LineOwner<SaleOrderItem>>,
    remark: wrapper.find('textarea'),
  }
}

afterEach(() => {
  // The switches a test stores would otherwise still be set when the next page is opened.
  vi.restoreAllMocks()
  localStorage.clear()
})

test('typing in the header draws neither the list nor one of its 200 cards again', async () => {
  const { wrapper, remark } = await open(Array.from({ length: 200 }, () => metres))
  const cards = wrapper.findAllComponents(LineCard)
  const parts = [wrapper.findComponent(LineList), ...cards]
  // Vue makes a new subTree on each render of a component, so the same object before and after
  // means that the part was not drawn again.
  const drawn = () => parts.map((part) => part.vm.$.subTree)
  const before = drawn()
  expect(cards).toHaveLength(200)

  await remark.setValue('加急')
  await wrapper.find('input[inputmode=decimal]').setValue('5')
  expect(drawn().filter((tree, index) => tree !== before[index])).toHaveLength(0)
})

test('a metre line turns conversion on, and keeps its quantity while it has no rolls', async () => {
  const { wrapper, offered } = await open([metres])
  expect(wrapper.text()).toContain('数量：80米')
  expect(wrapper.text()).toContain('80米 / 87.49码')
  // The order is stored with useMiaConver 0, so it is opening a line in metres that has turned the
  // switch on: 80 / 0.9144 gives 87.49 yards.
  expect(storage.get('transformSwitch')).toBe(true)

  const row = wrapper.findAllComponents(SwitchField).find((one) => one.text() === '米码转换')
  await row?.find('[role=switch]').trigger('click')
  expect(storage.get('transformSwitch')).toBe(false)

  offered(preOrderPicker).returnChooseOrder({ id: 9, number: 'DH1', items: [metres, metres] })
  expect(wrapper.text(), 'until the user agrees').toContain('数量：80米')
  // The lines are replaced once the dialog is settled. The unit names then go from one entry to
  // two while conversion is off, which makes the watcher turn it on again.
  modals[0]?.settle('')
  await flushPromises()
  expect(wrapper.text()).toContain('米码合计：160米 / 174.98码')
  expect([storage.get('transformSwitch'), storage.get('switchTransformSwitch')]).toEqual([
    true,
    true,
  ])

  // Conversion is on by now.
  offered(preOrderPicker).returnChooseOrder({ id: 10, items: [metres] })
  // The watcher stops early this time, as conversion and its row are both on. The yards have to
  // come from convertLines, which runs after a pre-order is taken.
  modals[0]?.settle('')
  await flushPromises()
  expect(wrapper.text()).toContain('米码合计：80米 / 87.49码')
})

test('a row that is switched off stays while its stored amount is being replaced', async () => {
  const { wrapper } = await open([metres], { otherCost: 7, supplierOtherOrder: { totalPrice: 9 } })
  const inputs = wrapper
    .findAll('input')
    .filter(({ element }) => ['7', '9'].includes(element.value))
  expect(inputs).toHaveLength(2)
  // Both fields are picked by value before the first is cleared, since an emptied field could no
  // longer be found that way.
  for (const input of inputs) await input.setValue('')
  expect(wrapper.text()).toMatch(/其他费用金额.*运费金额/s)
})

test('printing an open order does not undo what has been typed since its save', async () => {
  const { offered, remark } = await open([metres])
  await remark.setValue('未保存')
  // The server still answers with the stored order, which has no remark, so filling the form from
  // it would empty the field.
  await offered(printOpener).refreshOrder({ hideLoading: true })
  await flushPromises()
  expect(remark.element.value).toBe('未保存')
})

test('a line that is changed keeps its freight off the profit', async () => {
  // Has to be set before the page is mounted, because useLineCosts reads the price type once
  // during setup.
  protectedStorage.set('companyObj', { saleCostPriceType: 1 })
  const header = { shippingType: 2, supplierOtherOrder: { totalPrice: 100 } }
  const stored = { ...metres, freight: 100 }
  const { owner } = await open([stored], header)
  // The editor gives the profit without the freight.
  owner.items.value = [{ ...stored, profitPrice: 160 }]
  // The freight is 100 before and after, so the total is not summed again; the profit alone is
  // lowered, 160 - 100 = 60.
  owner.onLine(owner.items.value[0]!, stored)
  expect(Number(owner.items.value[0]?.profitPrice)).toBe(60)
})

// An order without a sign type takes the 3 of the company settings, while a stored 2 stays.
test.each([
  [undefined, 3],
  [2, 2],
])('an order stored with the sign type %j has %j', async (signType, shown) => {
  const { owner } = await open([metres], { signType })
  expect(owner.header()).toMatchObject({ signType: shown })
})
