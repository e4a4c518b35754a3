/** For unit tests: shows a component as the page in front. */
import { flushPromises, mount } from '@vue/test-utils'
import type { Component } from 'vue'
import type { Query } from '@/platform/navigation'
import { pageKey } from '@/platform/navigation/page'
import type { StackEntry } from '@/platform/navigation/stack'

// A page that shows nothing is idle at once.
Object.assign(window, { requestIdleCallback: queueMicrotask })

export async function mountPage(component: Component, query: Query = {}) {
  const entry = { path: '/document', query, offers: new Map(), backHandlers: [] }
  const page = entry as unknown as StackEntry
  const wrapper = mount(component, { global: { provide: { [pageKey]: page } } })
  await flushPromises()
  return { wrapper, page }
}

/** Runs composables in the setup of a page that shows nothing. */
export async function inPage<Result>(setup: () => Result, query: Query = {}) {
  let result!: Result
  const component = {
    setup() {
      result = setup()
      return () => null
    },
  }
  await mountPage(component, query)
  return result
}
