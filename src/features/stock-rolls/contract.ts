import type { StockRollRequest } from '@/common/contracts/stockRolls'
import { defineContract } from '@/platform/navigation'
import type { Conversion } from './conversion'
import type { ListedRoll } from './listedRolls'

/** What the picker offers to the split and merge pages. */
export const openPicker = defineContract<{
  xkcObj: StockRollRequest
  conversion: Readonly<Conversion>
  /** Rolls that a line of the document takes can be neither split nor merged. */
  isTaken(roll: ListedRoll): boolean
  /** Lists the stock again. */
  getwarehouse(): unknown
}>('openPicker')
