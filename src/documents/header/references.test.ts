import { expect, test, vi } from 'vitest'
import type { SaleOrder } from '@/api/types/sales'
import { RequestError } from '@/common/request'
import { fakeServer, ok } from '@/common/testing'
import { TransportError } from '@/platform/http'
import { useDocument } from '../lifecycle/useDocument'
import { usePayTypes } from '../money/usePayTypes'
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

test('pay types that were lost on a bad line do not hold the page up, and are there later', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  let isLost = true
  fakeServer(({ path }) => {
    if (path !== '/dict/payType') return ok({})
    if (isLost) throw new TransportError('request:fail')
    return ok([{ code: 5, name: '微信' }])
  })
  const [doc, payTypes] = await inPage(() => {
    const page = useDocument<SaleOrder>({ name: '单', form: {}, read: async () => undefined })
    return [page, usePayTypes(page)] as const
  })
  expect([doc.phase, payTypes.offered.length]).toEqual(['ready', 3])
  isLost = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(payTypes.options).toEqual([{ id: 5, name: '微信' }])
})

test('a document keeps the name of a pay type that was switched off, but offers it no more', async () => {
  const types = [{ code: 1, name: '月结' }]
  fakeServer(({ path, data }) => {
    if (path !== '/dict/payType') return ok({})
    return ok(data.isAll ? [...types, { code: 5, name: '微信' }] : types)
  })
  const payTypes = await inPage(
    () => {
      const read = async () => ({ code: 0, data: { id: '1', receiveType: 5 } })
      return usePayTypes(useDocument<SaleOrder>({ name: '单', form: {}, read }))
    },
    { id: '1' },
  )
  expect([payTypes.nameOf(5), payTypes.options]).toEqual(['微信', [{ id: 1, name: '月结' }]])
})
