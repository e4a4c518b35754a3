/*
 * Pins the calculations behind the progress cards: the pass rate, the scroll limits of the strip,
 * the joining of follow items with a row's procedures, the tones of due dates and the final shape
 * of a list query. The functions are called directly with small literal rows, without a component
 * or a server. Several rows mix text and number ids on purpose, because the joins must accept
 * both.
 */
import { expect, it } from 'vitest'
import { formContext } from './contexts'
import { followKinds } from './kinds'
import { finishQuery } from './query'
import { passRate, stripAt, withStrip } from './strip'

// 7 and 14 of 25 guard the decimal multiplication: in plain floating point 0.28 * 100 is slightly
// more than 28, which would fail the integer test and show decimals. An empty list must give 0,
// not NaN.
it.each([
  [1, 3, '33.33'],
  [1, 8, '12.50'],
  [2, 3, '66.67'],
  [7, 25, '28'],
  [14, 25, '56'],
  [0, 0, '0'],
])('%i of %i done is %s percent', (done, all, shown) => {
  expect(passRate(done, all)).toBe(shown)
})

it('the strip stops at its two ends', () => {
  // Ten tiles can scroll to 74 * (10 - 3) = 518, so 560 is cut back and reported as past the end.
  expect(stripAt(560, 10)).toEqual({ scrollLeft: 518, isRight: true })
  expect(stripAt(-140, 10)).toEqual({ scrollLeft: 0, isRight: false })
  // Two tiles fit without scrolling: the end is held at 0 and not -74.
  expect(stripAt(140, 2)).toEqual({ scrollLeft: 0, isRight: true })
})

it('a follow item without a state is not started, and its form opens as under way', () => {
  const row = withStrip(
    {
      id: 9,
      productionOrderId: 8,
      procedureList: [
        { id: '2', followStatus: '2' },
        { id: 7, followStatus: 2 },
      ],
      schedulingList: [{ followItemId: '1', completionTime: '2024-05-01 00:00:00' }],
    },
    [1, 2].map((id) => ({ id, name: `项${id}` })),
  )
  expect(row.passRate).toBe('50')
  // The strict comparison also demands that expectedStartTime is absent, not present as undefined,
  // when the plan lacks it.
  expect(formContext(followKinds.production, row, row.followList[0]!)).toStrictEqual({
    title: '项1',
    followItemId: 1,
    orderId: 8,
    orderItemId: 9,
    orderType: 1,
    note: '',
    followStatus: 1,
    completionTime: '2024-05-01 00:00:00',
  })
})

// The years 2000 and 2999 keep the production cases clearly past or future whatever the clock
// says.
it.each([
  ['production', { state: 2, expectedCompletionTime: '2000-01-01 00:00:00' }, 'success'],
  ['production', { state: 0, expectedCompletionTime: '2000-01-01 00:00:00' }, 'danger'],
  ['production', { state: 1, expectedCompletionTime: '2999-01-01 00:00:00' }, 'primary'],
  ['production', { state: 0 }, 'warning'],
  ['development', { state: 4, remainingDays: -2 }, 'success'],
  ['development', { state: 1, remainingDays: -2, deliverQuantity: 10 }, 'danger'],
  ['development', { state: 1, remainingDays: 0 }, 'warning'],
  ['development', { state: 1, remainingDays: 0, deliverQuantity: 10 }, undefined],
] as const)('the date of a %s item %o is %s', (kind, row, tone) => {
  expect(followKinds[kind].dueTone({ id: 1, ...row })).toBe(tone)
})

it('overdue is always sent, and days become moments', () => {
  // toEqual ignores keys that hold undefined, so the two unset delivery times need no mention
  // here.
  expect(finishQuery({ overdue: [] })).toEqual({ overdue: 0 })
  expect(finishQuery({ overdue: ['1'], deliveryTimeEnd: '2024-05-01' })).toEqual({
    overdue: '1',
    deliveryTimeEnd: '2024-05-01 23:59:59',
  })
})
