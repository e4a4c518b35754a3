/*
 * Moves a faked clock past midnight while a page that uses `followDay` waits, is covered by
 * another page, and has been tapped, and checks its dates after each step.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { stack, type StackEntry } from '@/platform/navigation/stack'
import { mountPage } from '../testing'
import { followDay } from './followDay'

afterEach(() => vi.useRealTimers())

test('a new document left open overnight has the day on which the user begins it', async () => {
  // Timers stay real, since mounting may wait on them.
  vi.useFakeTimers({ now: new Date('2024-02-28T18:00'), toFake: ['Date'] })
  const form = ref({ saleTime: '2024-02-28 18:00', bookedOn: '2024-02-28', due: '2024-03-01' })
  const { page, wrapper } = await mountPage({ setup: () => (followDay(form), () => null) })
  const setPages = (...pages: StackEntry[]) => (stack.value = pages)

  vi.setSystemTime(new Date('2024-02-29T08:05'))
  document.dispatchEvent(new Event('visibilitychange'))
  // `due` differs from the opening day in both formats, so it is left alone.
  expect(form.value).toEqual({
    saleTime: '2024-02-29 08:05',
    bookedOn: '2024-02-29',
    due: '2024-03-01',
  })

  vi.setSystemTime(new Date('2024-03-02T09:00'))
  // A tap while covered must neither date the form nor stop the listening.
  setPages(page, { ...page, key: -1 })
  document.body.click()
  expect(form.value.bookedOn).toBe('2024-02-29')
  setPages(page)
  document.body.click()
  expect(form.value.saleTime).toBe('2024-03-02 09:00')

  vi.setSystemTime(new Date('2024-03-03T09:00'))
  document.body.click()
  document.dispatchEvent(new Event('visibilitychange'))
  expect(form.value.saleTime).toBe('2024-03-02 09:00')
  wrapper.unmount()
})
