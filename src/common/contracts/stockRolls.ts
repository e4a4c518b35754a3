/** The stock-roll picker, through which every textile line editor takes rolls out of stock. */
import type { Named } from '@/api/types/common'
import type { ClothRoll, LineIdentity } from '@/api/types/document'
import { defineContract } from '@/platform/navigation'
import type { Id } from '../values'

export const STOCK_ROLL_PICKER = '/pages/tabbar/saleOrder/sub/bufferstock'

export interface StockRollRequest {
  skuId: Id
  /** The line's rolls from stock, one entry per roll. They start out chosen. */
  clothRow: ClothRoll[]
  /** The line, for its unit. */
  oldItem: Pick<LineIdentity, 'unitId' | 'unitName'>
  warehouseList?: Named[]
  /** What the document's other lines take, one entry per stock roll. */
  isSignList?: ClothRoll[]
  /** False fixes the warehouse. */
  switchWarehouse?: boolean
  /** The warehouse listed at the start; none lists them all. */
  soleWarehouseId?: Id
  soleWarehouseName?: string
  /** The unit conversion starts switched off. */
  isNoSwitchUnit?: boolean
  showWarehouseList?: boolean | number
}

export const stockRollPicker = defineContract<{
  /** What the opener asks for, read when the picker opens. */
  xkcObj(): StockRollRequest
  /** Receives the line's complete new set of stock rolls, which may be empty. */
  saveInventoryConversion(rolls: ClothRoll[]): void
}>('stockRollPicker')
