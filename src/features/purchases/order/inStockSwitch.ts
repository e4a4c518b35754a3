/** "立即入库" is a field of the order. The phone remembers it for the next one. */
import { isOn } from '@/common/values'
import { storedSwitch, type Switches } from '@/components/settings'
import { storage } from '@/platform/storage'
import type { OrderState } from './edition'

const IN_STOCK = 'switchPurchaseIsInStock'

export const storedInStock = () => ({ isInStock: storedSwitch(IN_STOCK) })

/** The page's other switches, with this one before them. */
export function withInStockSwitch<Key extends string>(
  order: OrderState,
  others: Switches<Key>,
): Switches<Key | typeof IN_STOCK> {
  return {
    list: [{ localKey: IN_STOCK, name: '立即入库' }, ...others.list],
    get on() {
      return { ...others.on, [IN_STOCK]: isOn(order.form.isInStock) }
    },
    set(key, on) {
      if (key !== IN_STOCK) return others.set(key, on)
      order.form.isInStock = on
      storage.set(IN_STOCK, on)
    },
  }
}
