/*
 * Checks that an export sheet copes with a successful template query whose answer holds no data.
 */
import { expect, it } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { inPage } from '@/documents/testing'
import { useExportChoice } from './useExportChoice'

it('takes an empty answer as a company without templates', async () => {
  fakeServer(() => ok(null))
  const sheet = await inPage(() => useExportChoice('customer'))
  await expect(sheet.start('excel')).resolves.toBeUndefined()
  // The total falls back to 0, and only a total of exactly 1 hides the choice.
  expect(sheet.hasTemplateChoice.value).toBe(true)
})
