/*
 * Checks how received rolls are adjusted, totalled and turned into a stock-in body, and how photo
 * readings and the closing write deal with failure. The rules are called directly or through a
 * real roll sheet, while the upload is replaced by a spy and the write runs inside a test page.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api'
import { wait } from '@/common/async'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { inPage } from '@/documents/testing'
import { http, TransportError } from '@/platform/http'
import { adjustStockIn, forgetAdjustment, rollsRead, stockInBody } from './receiving'
import { useClosingWrite } from './useClosingWrite'

// Puts back `http.upload`, which one test replaces.
afterEach(() => vi.restoreAllMocks())

test('the body has one element per piece, and totals what was received', () => {
  const rolls = [
    { vat: 'A', batch: '', count: '50', enterCount: '49', orderPieces: '2' },
    { vat: 'A', batch: '', count: '10.123', enterCount: 0 },
    { vat: 'B', batch: '', count: '-5' },
    { vat: 'B', batch: '', count: '', enterCount: '7' },
  ]
  const marks = { qualityChecked: false, receiveStatus: 2 }
  const body = stockInBody({ id: 1, takeDeliveryId: 2 }, { rolls, places: 2, ...marks })
  // The first roll has 2 pieces and gives two elements. The second has 0 to enter, which falls
  // back to its count, and the rolls without a positive count are left out.
  expect(body.cloth.map(({ count, enterCount }) => [count, enterCount])).toEqual([
    ['50', '49'],
    ['50', '49'],
    ['10.123', '10.123'],
  ])
  // Received is 2 × 50 + 10.123 = 110.123, cut to 2 places. Totalling the entered 49s would give
  // 108.12.
  expect(body).toMatchObject({ totalCount: 110.12, totalPieces: 3 })
})

// An empty or 0 quantity starts from the count, so 30 becomes 30.5, while -1 is a quantity of its
// own and becomes -0.5. A roll without a count is returned unchanged.
test.each([
  [{ count: '30', enterCount: '29' }, 29.5],
  [{ count: '30', enterCount: '' }, 30.5],
  [{ count: '30', enterCount: 0 }, 30.5],
  [{ count: '30', enterCount: -1 }, -0.5],
  [{ count: '', enterCount: '4' }, '4'],
])('adding 0.5 to %j', (roll, enterCount) => {
  const adjusted = adjustStockIn(roll, { type: '1', coefficient: '0.5', digit: 2 })
  expect(adjusted).toEqual({ count: roll.count, enterCount })
})

// The type tells the two apart: an adjustment leaves a number, typing leaves a string. Only the
// number is cleared, and only when the count changes, not the vat.
test.each([
  [29.5, ''],
  ['29', '29'],
])('a roll entered as %j and retyped is entered as %j', (enterCount, kept) => {
  const sheet = useRollSheet({ follow: forgetAdjustment })
  sheet.load([{ count: '30', enterCount }])
  const row = sheet.rows.value[0]!
  sheet.edit(row, { vat: 'A' })
  expect(row.roll.enterCount).toBe(enterCount)
  sheet.edit(row, { count: '53' })
  expect(row.roll.enterCount).toBe(kept)
})

test('only readings above 0 become rolls', () => {
  expect(rollsRead([12.5, 0, '30', -1, 'x'])).toEqual([{ count: 12.5 }, { count: 30 }])
  expect(rollsRead('未识别')).toEqual([])
})

test('a photo goes with the token alone, and a failed reading gives nothing', async () => {
  const upload = vi.spyOn(http, 'upload')
  upload.mockResolvedValueOnce({ status: 502, text: '<html>' })
  upload.mockRejectedValueOnce(new TransportError('uploadFile:fail'))
  expect(await $api.receivingRecords.ocr.upload('a.png')).toBeUndefined()
  expect(await $api.receivingRecords.ocr.upload('a.png')).toBeUndefined()
  const { fields, headers } = upload.mock.calls[0]![0]
  expect([fields, Object.keys(headers)]).toEqual([{}, ['authorization']])
})

test('a report is sent again after a failure, but not after success', async () => {
  const { send } = await inPage(() => useClosingWrite({ closeAfter: 200 }))
  const request = vi.fn(async () => ({ code: 0, data: null }))
  request.mockRejectedValueOnce(new Error('refused'))
  await expect(send(request)).rejects.toThrow('refused')
  void send(request)
  // Lets the second request succeed while the page still waits to close. The third `send` falls
  // into that gap and must not call `request`, which leaves two calls: the refused one and the
  // accepted one.
  await wait(0)
  await send(request)
  expect(request).toHaveBeenCalledTimes(2)
})
