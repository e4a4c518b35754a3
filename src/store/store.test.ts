/*
 * Checks the flags against real stores: a second `createStore()` call plays the restart, because
 * it builds its own Pinia and reads storage again.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { raiseFlags, watchFlag } from './flags'
import { $store, createStore } from './index'

it('brings a raised flag back after a restart, and starts on an unreadable copy', () => {
  raiseFlags('zdOrderList')
  expect(createStore().updateList.zdOrderList).toBe(true)

  vi.spyOn(console, 'error').mockImplementation(() => {})
  localStorage.setItem('orvane_app_state', '{broken')
  expect(createStore().updateList.zdOrderList).toBe(false)
})

it('reloads every list that watches a flag, once, and lowers it', async () => {
  const reloads = [vi.fn(), vi.fn()]
  raiseFlags('orderList')
  effectScope().run(() => reloads.forEach((reload) => watchFlag('orderList', reload)))
  expect($store.updateList.orderList).toBe(false)

  // Naming the flag twice must still give one reload per watcher. The count at the end also covers
  // the raise made before the watchers existed.
  raiseFlags('orderList', 'orderList')
  await vi.waitFor(() => expect($store.updateList.orderList).toBe(false))
  for (const reload of reloads) expect(reload).toHaveBeenCalledOnce()
})
