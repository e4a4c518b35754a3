/*
 * Checks that a click on the tag waits for a tracked goods lookup before it decides on the earlier
 * prices.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { trackName } from '@/components/typeAhead/pendingWork'
import HistoryPriceTag from './HistoryPriceTag.vue'
import type { LinePrice } from './price/usePrice'

it('offers no earlier prices of goods that turn out to be replaced', async () => {
  const price = reactive({ hasEarlier: true, earlierPrices: vi.fn() })
  const tag = mount(HistoryPriceTag, { props: { price: price as unknown as LinePrice } })
  // The click is dispatched before this microtask runs, so `hasEarlier` is still true at that
  // moment.
  void trackName(Promise.resolve().then(() => void (price.hasEarlier = false)))
  await tag.get('button').trigger('click')
  await flushPromises()
  expect(price.earlierPrices).not.toHaveBeenCalled()
})
