/** One row for each edition. What a direction has in all of them is in `directions.ts`. */
import { editions, type Edition } from '@/common/edition'
import { directions, type DirectionName } from '../directions'
import { bh } from './bh'
import { textile } from './textile'
import type { StockEdition } from './types'
import { xb } from './xb'
import { zd } from './zd'

const stockEditions: Record<Edition, StockEdition> = { default: textile, zd, xb, bh }

export interface KindName {
  direction: DirectionName
  edition: Edition
}

export const kindOf = ({ direction, edition }: KindName) => ({
  ...directions[direction],
  ...stockEditions[edition][direction],
  list: stockEditions[edition].list,
  variant: editions[edition].variant,
})

export type Kind = ReturnType<typeof kindOf>
