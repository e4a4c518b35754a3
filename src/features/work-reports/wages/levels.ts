/** The three depths of the wage report: per employee, per month and per day. */
import type { WageStatisticsRow } from '@/api/types/work-report'
import type { Choice, ChoiceValue } from '@/lists'
import type { QueryInput } from '@/platform/navigation'
import type { FlagName } from '@/store/flags'

const FIRST_YEAR = 2000
const MONTHLY = '/sub-factory/newXb/monthStatisticsList'
const DAILY = '/sub-factory/newXb/dayStatisticsList'

interface Chosen {
  year?: ChoiceValue | ChoiceValue[]
  month?: ChoiceValue | ChoiceValue[]
}

export interface WageLevel {
  title: string
  /** Above the rows. */
  caption?: string
  dateGroupType?: number
  /** How a year chosen in the menu is sent. */
  yearAs: (year: number) => number | string
  /** Without a year in the address, the current one is chosen. */
  startsThisYear?: boolean
  flag?: FlagName
  /** The page that a row leads to. */
  below(item: WageStatisticsRow, chosen: Chosen): [path: string, query: QueryInput]
}

export const levels = {
  employee: {
    title: '统计加工报表',
    caption: '职员汇总',
    yearAs: Number,
    startsThisYear: true,
    below: (item, { year, month }) => [
      month ? DAILY : MONTHLY,
      { year: String(year ?? ''), month: String(month || 0), item },
    ],
  },
  month: {
    title: '每月报表',
    dateGroupType: 1,
    yearAs: String,
    // All of the worker's days, not those of the row's month.
    below: (item) => [DAILY, { item }],
  },
  day: {
    title: '每日报表',
    dateGroupType: 2,
    yearAs: String,
    flag: 'workReportList',
    below: (item) => ['/sub-factory/newXb/workReportList', { item }],
  },
} satisfies Record<string, WageLevel>

/** Newest first. */
export const yearChoices = ({ yearAs }: WageLevel, thisYear: number): Choice[] =>
  Array.from({ length: thisYear - FIRST_YEAR + 1 }, (_, age) => ({
    name: String(thisYear - age),
    value: yearAs(thisYear - age),
  }))

export const monthChoices: Choice[] = [
  { name: '不限', value: 0 },
  ...Array.from({ length: 12 }, (_, index) => {
    const name = String(index + 1).padStart(2, '0')
    return { name, value: name }
  }),
]

/** A value from the address is chosen only where the menu has it. */
export const presetIn = (choices: Choice[], text?: string) =>
  text && choices.some(({ name }) => name === text) ? [text] : undefined
