/*
 * Follows a typed price through two choices of product, in a real booking editor on a fake server.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import type { BookedLine } from './rules'
import { useBookingEditor } from './useBookingEditor'
import { useBookingLine } from './useBookingLine'

// Vitest hoists this above the imports, so the editor already gets the empty owner when it loads.
vi.mock('@/documents/lines/contract', () => ({ useLineOwner: () => ({}) }))

test('booked goods keep the price that was typed before them, and not that of other goods', async () => {
  fakeServer(({ path }) => ok(path.endsWith('/detail') ? {} : []))
  const { line, identity } = await inPage(() => {
    const { editor } = useBookingEditor<BookedLine>({ newFields: () => ({}) })
    return { line: editor.line, ...useBookingLine(editor, {}) }
  })
  line.value.unitPrice = '90'
  await identity.selectProduct({ id: 1, name: '织带' })
  expect(line.value.unitPrice).toBe('90')
  // This replaces goods the line already has, so the 90 must go.
  await identity.selectProduct({ id: 2, name: '插扣' })
  expect(line.value.unitPrice).toBe('')
})
