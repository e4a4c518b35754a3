/*
 * Runs three sources in separate effect scopes under fake timers, then compares rows and request
 * counts; each stub rejects its first call and answers later ones with one row.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { RequestError } from '@/common/request'
import { ok } from '@/common/testing'
import { useSource } from './sources'

// Runs idle work at once, so requests need no idle browser.
vi.mock('@/components/useAfterPaint', () => ({ whenIdle: (run: () => void) => run() }))

test('choices that were lost on a bad line are asked for again, refused ones are not', async () => {
  vi.useFakeTimers()
  const failing = (kind: RequestError['kind']) =>
    vi
      .fn()
      .mockRejectedValueOnce(new RequestError(kind))
      .mockResolvedValue(ok([{ id: 1 }]))
  const [lost, refused, left] = [failing('transport'), failing('refused'), failing('transport')]
  const rows = effectScope().run(() => useSource(lost))
  effectScope().run(() => useSource(refused))
  const closedPage = effectScope()
  closedPage.run(() => useSource(left))
  // Even 0 ms lets pending promises settle, so the first requests are rejected before the scope
  // stops.
  await vi.advanceTimersByTimeAsync(0)
  closedPage.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(rows?.value).toEqual([{ id: 1 }])
  expect([lost, refused, left].map(({ mock }) => mock.calls.length)).toEqual([2, 1, 1])
})
