/*
 * Runs the count sheet on a fake server to check that a withdrawal reads the sheet again instead
 * of only switching its state.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { CountSheet } from '@/api/stockTaking'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { countEditions } from '../editions'
import { useCountSheet } from './useCountSheet'

test('a count that is withdrawn starts from what colleagues have counted since', async () => {
  const line = { id: 7, skuId: 1, warehouseId: 2, realCount: 10 }
  const sheet: CountSheet = { id: 5, status: 1, inventoryStatus: 1, items: [line] }
  // Each read of the detail answers with the same sheet object, so changing that object changes
  // what the next read finds.
  fakeServer(({ path }) => {
    if (path.endsWith('/detail')) return ok(sheet)
    return ok(path.endsWith('hasDeployModel') ? false : [])
  })
  const { doc, lines, actions } = await inPage(() => useCountSheet(countEditions.bh), { id: '5' })
  expect(doc.title).toBe('盘点单-盘点完成')

  // Stands for a colleague's count: the page still holds 10, and only the reload brings 12.
  Object.assign(sheet, { status: 2, inventoryStatus: 0, items: [{ ...line, realCount: 12 }] })
  await actions.value.find(({ text }) => text === '撤回')!.run()
  await doc.question.confirmModal()
  await flushPromises()
  expect([doc.title, doc.readOnly]).toEqual(['盘点单-待盘点', false])
  expect(lines.items).toMatchObject([{ realCount: 12 }])
})
