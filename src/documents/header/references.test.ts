import { expect, test, vi } from 'vitest'
import type { SaleOrder } from '@/api/types/sales'
import { RequestError } from '@/common/request'
import { fakeServer, ok } from '@/common/testing'
import { useDocument } from '../lifecycle/useDocument'
import { inPage } from '../testing'
import { defineReference, presetFrom } from './references'

test.each([
  ['still brings its default', undefined, 7],
  ['leaves what was chosen meanwhile', 9, 9],
])('a list that was lost on a bad line is asked for again, and %s', async (_, chosen, storeId) => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  fakeServer(() => ok({}))
  const load = vi
    .fn()
    .mockRejectedValueOnce(new RequestError('transport'))
    .mockResolvedValue([{ id: 7 }])
  const useRows = defineReference<{ id: number }>(load)
  const doc = await inPage(() => {
    const page = useDocument<SaleOrder>({
      name: '单',
      form: {},
      read: async () => undefined,
    })
    presetFrom(page, useRows(page), ({ id }) => ({ storeId: id }))
    return page
  })
  doc.form.storeId = chosen
  await vi.advanceTimersByTimeAsync(60_000)
  expect([load.mock.calls.length, doc.form.storeId]).toEqual([2, storeId])
})
