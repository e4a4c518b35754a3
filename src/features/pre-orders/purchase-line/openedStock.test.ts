/*
 * Opens a stored line in each of three line editors and expects its stock to be loaded into
 * `stockObj`. Each row only supplies a function that creates an editor, so one test body covers
 * them.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { usePairLine } from '@/documents/buying/usePairLine'
import { inPage } from '@/documents/testing'
import { useBhLine as usePreOrderLine } from '../line/bh/useBhLine'
import { useBhLine } from './useBhLine'

vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

const stock = { num: 30, unitName: '米', list: [{ num: 30, unitName: '米' }] }

test.each([
  [
    'zd pre-purchase',
    () => usePairLine({ more: ['cgd_zdorderItems_stock'], numberLabel: '' }).editor,
  ],
  ['bh pre-purchase', () => useBhLine().editor],
  ['bh pre-order', () => usePreOrderLine().booking.editor],
])('a stored %s line shows its stock when it is opened', async (_, edit) => {
  // Any path without "stock" gets an empty object, so the expected record can only come from a
  // stock request.
  fakeServer(({ path }) => ok(/stock/i.test(path) ? [stock] : {}))
  const p = JSON.stringify({ productId: 1, skuId: 2 })
  const { line } = await inPage<{ line: { value: object } }>(edit, { p, index: '0' })
  expect(line.value).toMatchObject({ stockObj: stock })
})
