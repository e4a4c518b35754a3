/*
 * Sets the clock to chosen days and checks the period and the statistics query that each range
 * gives. The days are picked for turns of the year, short months and a leap day.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { getDateRangeObj, statisticsQuery } from './workRanges'

afterEach(() => vi.useRealTimers())

it.each([
  ['2024-01-15', 0, '2024-01-01', '2024-01-31', { year: '2024', month: '01' }],
  ['2024-01-15', 1, '2023-12-01', '2023-12-31', { year: '2023', month: '12' }],
  ['2024-03-31', 1, '2024-02-01', '2024-02-29', { year: '2024', month: '02' }],
  ['2024-03-31', 2, '2024-01-01', '2024-12-31', { year: '2024' }],
  ['2024-02-29', 3, '2023-01-01', '2023-12-31', { year: '2023' }],
])('on %s range %i runs from %s to %s', (today, range, start, end, query) => {
  // Noon without a zone is local time, so the day is the same wherever the test runs.
  vi.setSystemTime(`${today}T12:00:00`)
  expect(getDateRangeObj(range)).toEqual({
    startTime: `${start} 00:00:00`,
    endTime: `${end} 23:59:59`,
  })
  // `toEqual` passes over the undefined `month` of a year's range.
  expect(statisticsQuery(range)).toEqual(query)
})
