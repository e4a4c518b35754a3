import type { Id, Numeric } from '@/common/values'
import type { Code } from './common'
import type { ClothRoll, DocumentHeader, OrderItem } from './document'
import type { ProductUnits } from './product'

export interface AdjustmentLine extends OrderItem, ProductUnits {
  /** On the wire a loss report has its rolls here, not in `cloth`. */
  clothObj?: ClothRoll[]
  /** The path down to the line's warehouse. */
  warehouseIds?: Id[]
  /** How much of the product's colour was cut for samples in the last six months. */
  jbcs?: Numeric
}

/** An overflow report or a loss report. Each has its own pair of type fields. */
export interface AdjustmentReport extends DocumentHeader<AdjustmentLine> {
  orderTime?: string
  industry?: Code
  overflowTypeId?: Id
  lossTypeId?: Id
  /** The names from the top group down to the type itself. */
  overflowTypeNames?: string[]
  lossTypeNames?: string[]
  /** The warehouses of an overflow report's lines. */
  warehouseNames?: string[]
}
