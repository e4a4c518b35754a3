/*
 * Checks that the count plan loads by itself once a failed warehouse request can succeed.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import { TransportError } from '@/platform/http'
import CountPlan from './CountPlan.vue'

it('shows the plan also when the warehouses were lost on a bad line at first', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  let isLost = true
  const requests = fakeServer(({ path }) => {
    if (path !== '/warehouse/dropdownList') return ok([])
    if (isLost) throw new TransportError('request:fail')
    return ok([{ id: '8' }, { id: '9', first: 1 }])
  })
  const plans = () => requests.filter(({ path }) => path === '/inventory/stockList')
  await mountPage(CountPlan)
  expect(plans()).toEqual([])
  isLost = false
  // Moves the faked timers on by a minute, enough for the page to ask again. Warehouse 9 is
  // expected although 8 is listed before it, as 9 carries `first`.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(plans()).toMatchObject([{ data: { warehouseId: '9' } }])
})
