/*
 * Opens a stored document linked to document 9 of supplier 1, then changes the supplier. The
 * status decides whether the document is locked, and with it whether the link is emptied or kept.
 */
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import type { PurchaseOrder } from '@/api/types/purchase'
import { fakeServer, ok } from '@/common/testing'
import { useDocument } from '../lifecycle/useDocument'
import { inPage } from '../testing'
import { usePartyLink } from './usePartyLink'

test.each([
  ['an open document lets go of', 2, ''],
  ['a locked one, whose supplier is only corrected, keeps', 1, 9],
])('%s the link to a document of the former supplier', async (_, status, sourceId) => {
  fakeServer(() => ok(false))
  const doc = await inPage(
    () => {
      const page = useDocument<PurchaseOrder>({
        name: '单',
        form: {},
        read: async () => ({ code: 0, data: { id: 5, status, supplierId: 1, sourceId: 9 } }),
      })
      usePartyLink(page, 'supplier', ['sourceId'])
      return page
    },
    { id: '5' },
  )
  doc.form.supplierId = 2
  // The link is dropped by a watcher, which runs after the assignment and not during it.
  await nextTick()
  expect(doc.form.sourceId).toBe(sourceId)
})
