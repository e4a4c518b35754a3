/*
 * Checks where the value axis starts and how a nameless column is labelled.
 */
import { expect, it } from 'vitest'
import { axisMinimum, chartOption } from './columnChartOption'

// The lowest of the second row is '-250', and 100 below it is -350.
it.each([
  [[30, '5'], 0],
  [[30, '-250', -0.1, null], -350],
])('columns %j start the axis at %d', (values, minimum) => {
  expect(axisMinimum(values.map((value) => ({ label: '', value })))).toBe(minimum)
})

it('leaves a column without a name unlabelled', () => {
  const series = { name: '', valueCaption: '', color: '', gradient: ['#fff', '#000'] }
  expect(chartOption([{ label: null, value: 1 }], series, 300).xAxis.data).toEqual([''])
})
