/*
 * Mounts the order picker once for each edition against a fake server, and checks which list it
 * asks and which filters it sends.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import OrderPicker from './OrderPicker.vue'

// The rest of the navigation module stays real. An empty opener stands in for the page that would
// have opened the picker.
vi.mock('@/platform/navigation', async (original) => ({
  ...(await original<object>()),
  requireOpener: () => ({}),
}))

// `[]` and `undefined` are different answers here: the default edition sends an empty list of
// receive statuses, the others send none.
test.each([
  ['default', '/saleOrder/list', undefined, []],
  ['zd', '/zdb/saleOrder/list', undefined, undefined],
  ['xb', '/zdb/saleOrder/list', 3, undefined],
  ['bh', '/grocery/saleOrder/list', 4, undefined],
] as const)('%s searches %s for the name it is given', async (edition, path, styleType, states) => {
  const requests = fakeServer(() => ok({ data: [], total: 0 }))
  const { wrapper } = await mountPage(
    { render: () => h(OrderPicker, { edition }) },
    { name: '华美' },
  )

  await vi.waitFor(() => expect(wrapper.text()).toContain('暂无数据'))
  // If no request went to `path`, `data` is undefined and the keyword comparison fails.
  const { data } = requests.find((request) => request.path === path) ?? {}
  expect([data?.keyword, data?.styleType, data?.receiveStatusList]).toEqual([
    '华美',
    styleType,
    states,
  ])
  // A company without employees gets no menu of them.
  await vi.waitFor(() => expect(wrapper.text()).not.toContain('业务员'))
})
