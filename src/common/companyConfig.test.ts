/*
 * Checks that a configuration load which fails in transport recovers by itself, both for the pair
 * of records and for the flags alone.
 */
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { TransportError } from '@/platform/http'
import { useCompanyConfig, useShowForm } from './companyConfig'
import { fakeServer, ok } from './testing'

it('asks again for a configuration that was lost on a bad line', async () => {
  vi.useFakeTimers()
  let isLost = true
  fakeServer(() => {
    if (isLost) throw new TransportError('request:fail')
    return ok({ useSalesman: 1 })
  })
  const [config, flags] = effectScope().run(() => [useCompanyConfig(), useShowForm()] as const)!
  // Lets the first requests fail while `isLost` is still true; without this step nothing would
  // need a second attempt.
  await vi.advanceTimersByTimeAsync(0)
  isLost = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await config.loaded).toBe(true)
  expect([config.configObj.value, flags.value]).toEqual([{ useSalesman: 1 }, { useSalesman: 1 }])
})
