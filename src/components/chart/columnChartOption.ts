/*
 * Turns columns into the option object of an ECharts bar chart. `chartOption` builds the whole
 * object and asks `axisMinimum` where the value axis begins; both read values through `toNumber`.
 */
import { subtract, toNumber } from '@/common/decimal'
import type { Numeric } from '@/common/values'

export interface Column {
  label?: string | null
  value: Numeric
}

export interface ColumnSeries {
  name: string
  /** What stands before the value in the tooltip. */
  valueCaption: string
  color: string
  /** From the head of a column to its foot. */
  gradient: string[]
}

const ROOM_BELOW = 100
const CROWDED = 8

/** The axis starts at 0, or a little below the lowest negative column. */
export function axisMinimum(columns: Column[]) {
  // The leading 0 caps the result, so positive columns give 0, and so does an empty list, for
  // which `Math.min` alone would give Infinity.
  const lowest = Math.min(0, ...columns.map(({ value }) => toNumber(value)))
  return lowest < 0 ? subtract(lowest, ROOM_BELOW) : 0
}

/**
 * Labels wrap within their column's share of the width: 6 columns at a width of 300 get (300 - 48)
 * / 6 - 4 = 38 each.
 */
export function chartOption(columns: Column[], { name, gradient }: ColumnSeries, width: number) {
  // Spaces the colors evenly: three get the offsets 0, 0.5 and 1. At least two are needed, since a
  // single one would divide 0 by 0.
  const colorStops = gradient.map((color, at) => ({ color, offset: at / (gradient.length - 1) }))
  return {
    animationDuration: 500,
    grid: { top: 24, right: 0, bottom: 0, left: 0 },
    xAxis: {
      type: 'category',
      data: columns.map(({ label }) => label ?? ''),
      axisLine: { lineStyle: { color: '#dfe4ec' } },
      axisTick: { show: false },
      axisLabel: {
        interval: 0,
        color: '#464f5f',
        fontSize: columns.length > CROWDED ? 7 : 10,
        lineHeight: 13,
        width: (width - 48) / columns.length - 4,
        overflow: 'break',
      },
    },
    yAxis: {
      min: axisMinimum(columns),
      splitNumber: 2,
      splitLine: { show: false },
      axisLabel: { color: '#5f6879', fontSize: 10, hideOverlap: true },
    },
    series: {
      name,
      type: 'bar',
      barMaxWidth: 25,
      data: columns.map(({ value }) => toNumber(value)),
      label: { show: true, position: 'top', color: '#464f5f', fontSize: 10 },
      labelLayout: { hideOverlap: true },
      emphasis: { disabled: true },
      itemStyle: {
        borderRadius: [5, 5, 0, 0],
        color: { type: 'linear', x: 0, y: 0, x2: 0, y2: 1, colorStops },
      },
    },
  }
}
