/** Rolls from stock: the road to the stock-roll picker and back. */
import type { Ref } from 'vue'
import type { ClothRoll, OrderItem } from '@/api/types/document'
import {
  STOCK_ROLL_PICKER,
  stockRollPicker,
  type StockRollRequest,
} from '@/common/contracts/stockRolls'
import { hasId, pick } from '@/common/values'
import { settleTypeAheads } from '@/components/typeAhead'
import { toast } from '@/platform/dialogs'
import { navigateTo, offer } from '@/platform/navigation'
import type { LineOwner } from '../contract'
import { hasStockId, holdsStock } from './roll'
import { takenRolls } from './takenRolls'
import type { RollSheet } from './useRollSheet'

/** A line editor, or a page with a single line. */
interface LineHolder {
  line: Ref<Omit<OrderItem, 'cloth'>>
  /** What these take of a roll is not there to be taken again. */
  otherLines?: () => readonly OrderItem[]
}

interface StockRollRules<Roll> {
  /** What the document adds to the request, such as its warehouses. */
  request?: () => Partial<StockRollRequest>
  /** Turns a roll from the picker into one of this line. */
  adopt?: (roll: ClothRoll) => Roll
  /** Runs once the chosen rolls are on the line. */
  onChosen?: (rolls: ClothRoll[]) => unknown
}

/** A `request` where all rolls come from the warehouse of the document's header. */
export function fromHeaderWarehouse({ header }: Pick<LineOwner<never>, 'header'>) {
  const { warehouseId, warehouseName } = header?.() ?? {}
  return {
    switchWarehouse: false,
    soleWarehouseId: warehouseId,
    soleWarehouseName: warehouseName,
  }
}

export function useStockRolls<Roll extends ClothRoll>(
  { line, otherLines = () => [] }: LineHolder,
  sheet: RollSheet<Roll>,
  rules: StockRollRules<Roll> = {},
) {
  const typedRolls = () => sheet.filledRolls().filter((roll) => !hasStockId(roll))

  offer(stockRollPicker, {
    xkcObj() {
      const { skuId = '', unitId, unitName } = line.value
      const warehouse = pick(line.value, ['warehouseId', 'warehouseName'])
      const fromStock = sheet.filledRolls().filter(hasStockId)
      const clothRow = fromStock.map((roll) => ({ ...roll, ...warehouse }))
      return {
        skuId,
        clothRow,
        oldItem: { unitId, unitName },
        isSignList: takenRolls(otherLines(), skuId),
        ...rules.request?.(),
      }
    },
    saveInventoryConversion(rolls) {
      const [first] = rolls
      if (first) Object.assign(line.value, pick(first, ['warehouseId', 'warehouseName']))
      sheet.load([...typedRolls(), ...(rules.adopt ? rolls.map(rules.adopt) : (rolls as Roll[]))])
      rules.onChosen?.(rolls)
    },
  })

  return {
    async open() {
      await settleTypeAheads()
      if (hasId(line.value.skuId)) await navigateTo(STOCK_ROLL_PICKER)
      else toast('无库存')
    },
    /** Rolls from stock belong to one SKU in one warehouse, and leave the line when either changes. */
    drop() {
      // A typed colour settles late: a needless reload would take the cell from under the finger.
      if (sheet.entries().some(holdsStock)) sheet.load(typedRolls())
    },
  }
}
