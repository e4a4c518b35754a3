/** The prices that the document's customer paid before for the line's SKU and unit. */
import { reactive, type Ref } from 'vue'
import type { Call } from '@/api/entry'
import type { OrderItem } from '@/api/types/document'
import type { HistoryPriceQuery, SaleLineRow } from '@/api/types/sales'
import { createTurns } from '@/common/async'
import type { PageResult } from '@/common/request'
import { rowsOf } from '@/common/request/answers'
import { hasId, isOn, type Id } from '@/common/values'
import { BULK } from './pricing'
import type { LinePrice } from './useLinePrice'

export type HistoryEntry = Call<HistoryPriceQuery, PageResult<SaleLineRow>>

export function useHistoryPrice(
  line: Ref<Pick<OrderItem, 'skuId' | 'unitId' | 'clothType' | 'unitPrice'>>,
  customerId: Id,
  entry: HistoryEntry,
  linePrice: LinePrice,
) {
  const lastTurns = createTurns()
  const priceTurns = createTurns()
  const listTurns = createTurns()

  /** A sample costs more than the same cloth in bulk, so each kind has a history of its own. */
  function ask(pageSize: number) {
    const { skuId, unitId, clothType } = line.value
    return rowsOf(entry({ pageSize, skuId, unitId, customerId, clothType: clothType || BULK }))
  }

  const history = reactive({
    /** Whether the last lookup found a purchase, be it a gift: the tag beside the price then shows. */
    found: false,
    open: false,
    rows: [] as SaleLineRow[],
    state: 'empty' as 'loading' | 'empty' | 'failed',

    /** Takes the last price that was no gift. Answers whether the line is still without one. */
    async applyLast({ isPriced = false } = {}) {
      if (![customerId, line.value.skuId, line.value.unitId].every(hasId)) return false
      const isLatest = lastTurns.take()
      const isDue = priceTurns.take()
      const [last] = await ask(1)
      const wasGift = last && !isOn(last.unitPrice)
      const paid = wasGift ? (await ask(100)).find(({ unitPrice }) => isOn(unitPrice)) : last
      if (!isLatest()) return false
      history.found = last !== undefined
      if (!isDue()) return false
      if (paid && !isPriced) linePrice.take(paid.unitPrice, 'last')
      return !paid
    },

    /** A price was set another way. An answer on its way must not overwrite it, but brings the tag. */
    cancel: priceTurns.cancel,

    /** The user has typed or chosen a price. */
    keepPrice() {
      priceTurns.cancel()
      linePrice.keep()
    },

    /** The line is of another SKU now. */
    forget() {
      lastTurns.cancel()
      linePrice.leaveGoods()
      history.found = false
    },

    async show() {
      const isLatest = listTurns.take()
      Object.assign(history, { open: true, rows: [], state: 'loading' })
      try {
        const rows = await ask(100)
        if (isLatest()) Object.assign(history, { rows, state: 'empty' })
      } catch (error) {
        if (isLatest()) history.state = 'failed'
        throw error
      }
    },

    choose(row: SaleLineRow) {
      line.value.unitPrice = row.unitPrice
      history.keepPrice()
      history.open = false
    },
  })
  return history
}

export type HistoryPrice = ReturnType<typeof useHistoryPrice>
