/*
 * Mounts the memo page against a fake server that fails the employee request at first, and expects
 * the reader's name to appear without any action by the user.
 */
import { expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { mountPage } from '@/documents/testing'
import { TransportError } from '@/platform/http'
import MemoDetail from './MemoDetail.vue'

it("names a memo's readers also when the employees were lost on a bad line at first", async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  let isLost = true
  fakeServer(({ path }) => {
    if (path === '/memo/get') return ok({ id: '5', visibility: 2, empIds: ['9'] })
    if (isLost) throw new TransportError('request:fail')
    return ok([{ id: '9', name: '冯德胜' }])
  })
  const { wrapper } = await mountPage(MemoDetail, { id: '5' })
  const readers = () => wrapper.get('.choice-row input').element
  expect(readers()).toHaveProperty('value', '')
  isLost = false
  // The name can only come from a later request, because the first one has already failed and left
  // the box empty.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(readers()).toHaveProperty('value', '冯德胜')
})
