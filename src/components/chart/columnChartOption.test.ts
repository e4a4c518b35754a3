import { expect, it } from 'vitest'
import { axisMinimum } from './columnChartOption'

it.each([
  [[30, '5'], 0],
  [[30, '-250', -0.1, null], -350],
])('columns %j start the axis at %d', (values, minimum) => {
  expect(axisMinimum(values.map((value) => ({ label: '', value })))).toBe(minimum)
})
