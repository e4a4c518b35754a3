/** The parts of ECharts that a column chart needs. Import this file lazily: it is large. */
import { BarChart } from 'echarts/charts'
import { GridComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'

use([BarChart, GridComponent, SVGRenderer])

export const createChart = (element: HTMLElement) => init(element, null, { renderer: 'svg' })
