/*
 * Mounts the order picker against a fake server, once per edition, and checks both the query it
 * sends and the row it shows. The list address answers with one order and other paths with none,
 * so RS001 on screen proves that the right request was made.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import OrderPicker from './OrderPicker.vue'

vi.mock('@/platform/navigation', async (original) => ({
  ...(await original<object>()),
  requireOpener: () => ({}),
}))

const PATH = '/outProcedure/getList'
const row = { id: '1', number: 'RS001', entryTotalPieces: 7, entrySumTotalPrice: 500 }

test.each([
  ['2', undefined, false],
  ['3', 3, true],
])('edition %s asks for finished orders', async (type, styleType, showsPieces) => {
  const requests = fakeServer(({ path }) => ok({ data: path === PATH ? [row] : [], total: 1 }))
  // The pay statuses enter as JSON text and must leave as the array [2, 3].
  const { wrapper } = await mountPage(OrderPicker, { type, payStatusList: '[2,3]' })
  await vi.waitFor(() => expect(wrapper.text()).toContain('RS001'))

  const { data } = requests.find(({ path }) => path === PATH) ?? {}
  expect(data).toMatchObject({ status: 1, payStatusList: [2, 3], orderBy: [], keyword: '' })
  expect([data?.styleType, wrapper.text().includes('7匹')]).toEqual([styleType, showsPieces])
})
