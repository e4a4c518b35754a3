import type { CountItem, CountLine } from '@/api/stockTaking'
import { gatherLines, spreadLines, type SheetTotals } from './model/sheet'

export interface CountEdition {
  variant: 'url' | 'url_bh'
  page: string
  lineEditor: string
  /** A sheet can be started from a line of the plan. */
  hasPlan: boolean
  /** A completed sheet can be withdrawn. */
  withdraws: boolean
  linesOf(items: CountItem[]): CountLine[]
  itemsOf(lines: CountLine[]): CountItem[]
  /** The totals that are worked out from the lines; the others go back as they came. */
  totals: (keyof SheetTotals)[]
}

export const countEditions: Record<'default' | 'bh', CountEdition> = {
  default: {
    variant: 'url',
    page: '/sub-stockenter/pages/stockTakingDetail',
    lineEditor: '/sub-stockenter/pages/stockTakingItem',
    hasPlan: true,
    withdraws: false,
    linesOf: gatherLines,
    itemsOf: spreadLines,
    totals: ['totalCount', 'realCount', 'totalDiffNum'],
  },
  bh: {
    variant: 'url_bh',
    page: '/sub-stockenter/pages/bh/stockTakingDetail',
    lineEditor: '/sub-stockenter/pages/bh/stockTakingItem',
    hasPlan: false,
    withdraws: true,
    linesOf: (items) => items,
    itemsOf: (lines) => lines,
    totals: ['realCount', 'totalDiffNum', 'totalDiffPieces'],
  },
}

export type CountEditionName = keyof typeof countEditions
