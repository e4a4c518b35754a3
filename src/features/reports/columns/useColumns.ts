/*
 * Keeps which columns a report shows and turns a row into label and value pairs for them. What is
 * stored only tells which `prop`s were chosen: at the start the definitions and their order come
 * from `all`, so a column since removed does not come back.
 */
import { shallowReactive } from 'vue'
import type { Numeric } from '@/common/values'
import { storage } from '@/platform/storage'
import type { Line } from '../shared/figures'

export interface Column<Row> {
  name: string
  prop: keyof Row & string
  /** Shown while no choice is stored. */
  isDefault?: boolean
}

export interface Columns<Row> {
  all: Column<Row>[]
  shown: Column<Row>[]
  choose(columns: Column<Row>[]): void
  linesOf(row: Row): Line[]
}

/**
 * Case and ending count: `salePrice` and `freight` match, `price` and `freightCount` do not.
 */
const AMOUNT = /(Price|Cost|Profit|^freight)$/

/** The columns that the user has chosen for a report. The choice stays on the device. */
export function useColumns<Row>(storageKey: string, all: Column<Row>[]) {
  const stored = storage.get<Column<Row>[]>(storageKey)
  const chosen = all.filter(
    ({ prop }) => Array.isArray(stored) && stored.some((column) => column.prop === prop),
  )

  // Shallow, so `shown` has to be replaced as a whole; pushing into it would go unnoticed and
  // unstored.
  const columns: Columns<Row> = shallowReactive({
    all,
    shown: chosen.length > 0 ? chosen : all.filter((column) => column.isDefault),
    choose(shown) {
      columns.shown = shown
      storage.set(storageKey, shown)
    },
    // `money` is `''` for an amount and false otherwise, so a plain truth test cannot tell the two
    // apart.
    linesOf: (row) =>
      columns.shown.map(({ name, prop }) => [
        { value: name, tone: 'muted' as const },
        { value: row[prop] as Numeric, money: AMOUNT.test(prop) && '' },
      ]),
  })
  return columns
}
