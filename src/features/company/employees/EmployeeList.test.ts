/*
 * Runs the employee list as a picker in a real page stack with a fake server behind it. The opener
 * page offers a callback, the list is opened above it with `select`, and a double click on the
 * only card must call back once and leave the opener on top.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import { employeePicker } from '@/common/contracts/employees'
import { fakeServer, ok } from '@/common/testing'
import PageStack from '@/components/shell/PageStack.vue'
import { navigateTo, offer, reLaunch, type Routes } from '@/platform/navigation'
import { setRoutes, topPage } from '@/platform/navigation/stack'
import { $store } from '@/store'
import EmployeeList from './EmployeeList.vue'

/** Imported above: the first import of a page can take longer than a test may. */
const at = (path: string, page: Component): Routes => ({
  [path]: { component: async () => ({ default: page }) },
})

it('as a picker, hands its opener the row as it came, once, and closes', async () => {
  // The id is beyond what a JavaScript number holds exactly, so it must stay a string all the way;
  // the unknown field shows that the row is not rebuilt.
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
    { ...at('/opener', opener), ...at('/sub-user/pages/employees', EmployeeList) },
    () => '/opener',
  )
  await reLaunch('/opener')
  const screen = mount(PageStack, { attachTo: document.body })
  await navigateTo('/sub-user/pages/employees', { select: 1 })
  // Lets the list's request settle, so that the card is there.
  await flushPromises()

  const card = screen.get('article')
  // Both clicks are sent before either is awaited, so the second comes before the page has had
  // time to close.
  await Promise.all([card.trigger('click'), card.trigger('click')])
  expect(selectEmployee).toHaveBeenCalledExactlyOnceWith(row)
  expect(topPage.value?.path).toBe('/opener')
})
