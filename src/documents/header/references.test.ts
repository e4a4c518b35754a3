/*
 * Covers what a document does with lists that arrive after it has opened. The first test holds a
 * list back, changes the form and then releases the rows; the second opens a stored document whose
 * pay type is missing from the enabled ones.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import type { SaleOrder } from '@/api/types/sales'
import { fakeServer, ok } from '@/common/testing'
import { useDocument } from '../lifecycle/useDocument'
import { usePayTypes } from '../money/usePayTypes'
import { inPage } from '../testing'
import { defineReference, presetFrom } from './references'

test.each([
  ['brings its default', undefined, 7],
  ['leaves what was chosen meanwhile', 9, 9],
])('a late list %s', async (_, chosen, storeId) => {
  fakeServer(() => ok({}))
  // Holds the promise's resolver, so the test decides when the list arrives.
  let arrive!: (rows: { id: number }[]) => void
  const useRows = defineReference<{ id: number }>(() => new Promise((done) => (arrive = done)))
  const doc = await inPage(() => {
    const page = useDocument<SaleOrder>({
      name: '单',
      form: {},
      read: async () => undefined,
    })
    presetFrom(page, useRows(page), ({ id }) => ({ storeId: id }))
    return page
  })
  // The list is requested when the opened page is idle, so `arrive` is unset until then.
  await vi.waitFor(() => expect(arrive).toBeDefined())
  // A blank value counts as not chosen and lets 7 in; 9 differs from the form's start and stays.
  doc.form.storeId = chosen
  arrive([{ id: 7 }])
  await flushPromises()
  expect(doc.form.storeId).toBe(storeId)
})

test('a document keeps the name of a pay type that was switched off, but offers it no more', async () => {
  const types = [{ code: 1, name: '月结' }]
  fakeServer(({ path, data }) => {
    if (path !== '/dict/payType') return ok({})
    // Code 5 comes just with `isAll`, so it can be named but is not among the options.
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
