/** One row for each edition and direction. The rows themselves are in `editions/`. */
import { editions, type Edition } from '@/common/edition'
import { directions, type DirectionName } from './directions'
import { bhKinds } from './editions/bh'
import type { StockKind } from './editions/kind'
import { textileKinds } from './editions/textile'
import { xbKinds } from './editions/xb'
import { zdKinds } from './editions/zd'

const kinds: Record<Edition, Record<DirectionName, StockKind>> = {
  default: textileKinds,
  zd: zdKinds,
  xb: xbKinds,
  bh: bhKinds,
}

export interface KindName {
  direction: DirectionName
  edition: Edition
}

/** A row of the table together with its direction, and the variant of its server entries. */
export const kindOf = ({ direction, edition }: KindName) => ({
  ...directions[direction],
  ...kinds[edition][direction],
  variant: editions[edition].variant,
})

export type Kind = ReturnType<typeof kindOf>
