import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h } from 'vue'
import { employeePicker, openEmployeePicker } from '@/common/contracts/employees'
import { fakeServer, ok } from '@/common/testing'
import PageStack from '@/components/shell/PageStack.vue'
import { offer, reLaunch } from '@/platform/navigation'
import { setRoutes, topPage } from '@/platform/navigation/stack'
import { $store } from '@/store'
import routes from '../routes'

it('as a picker, hands its opener the row as it came, once, and closes', async () => {
  const row = { id: '1800000000000000001', name: '周敏', status: 3, unknown: 'kept' }
  fakeServer(({ path }) => ok({ data: path === '/employee/list' ? [row] : [], total: 1 }))
  $store.setCompanyId('1')

  const selectEmployee = vi.fn()
  const opener = {
    setup() {
      offer(employeePicker, { selectEmployee })
      return () => h('p')
    },
  }
  setRoutes(
    { ...routes, '/opener': { component: async () => ({ default: opener }) } },
    () => '/opener',
  )
  await reLaunch('/opener')
  const screen = mount(PageStack, { attachTo: document.body })
  await openEmployeePicker()
  await flushPromises()

  const card = screen.get('article')
  await Promise.all([card.trigger('click'), card.trigger('click')])
  expect(selectEmployee).toHaveBeenCalledExactlyOnceWith(row)
  expect(topPage.value?.path).toBe('/opener')
}, 20_000)
