/** The prices that the document's customer paid before for the line's SKU and unit. */
import { reactive, type Ref } from 'vue'
import type { Call } from '@/api/entry'
import type { OrderItem } from '@/api/types/document'
import type { HistoryPriceQuery, SaleLineRow } from '@/api/types/sales'
import { createTurns } from '@/common/async'
import type { PageResult } from '@/common/request'
import { rowsOf } from '@/common/request/answers'
import { toNumber } from '@/common/decimal'
import { hasId, isBlank, isOn, type Id, type Numeric } from '@/common/values'

export function useHistoryPrice(
  line: Ref<Pick<OrderItem, 'skuId' | 'unitId' | 'clothType' | 'unitPrice'>>,
  customerId: Id,
  entry: Call<HistoryPriceQuery, PageResult<SaleLineRow>>,
) {
  /** The customer's last price, if the line has taken it and no other since. */
  let taken: Numeric
  const lastTurns = createTurns()
  const listTurns = createTurns()

  function ask(pageSize: number, anyClothType = false) {
    const { skuId, unitId, clothType } = line.value
    return rowsOf(
      entry({ pageSize, skuId, unitId, customerId, ...(!anyClothType && { clothType }) }),
    )
  }

  const history = reactive({
    /** Whether the last lookup found a price: the tag beside the price then shows. */
    found: false,
    open: false,
    rows: [] as SaleLineRow[],
    state: 'empty' as 'loading' | 'empty' | 'failed',

    /** Takes the last price, if there is one. Answers whether there is none, as after a gift. */
    async applyLast({ anyClothType = false, isPriced = false } = {}) {
      if (![customerId, line.value.skuId, line.value.unitId].every(hasId)) return false
      const isLatest = lastTurns.take()
      const [last] = await ask(1, anyClothType)
      if (!isLatest()) return false
      const price = last?.unitPrice
      history.found = isOn(price)
      if (history.found && !isPriced) line.value.unitPrice = taken = price
      return !history.found
    },

    /** The line has the customer's last price, which nobody typed or chose. */
    isTaken: () => !isBlank(taken) && toNumber(line.value.unitPrice) === toNumber(taken),

    /** A price was set another way, which an answer on its way must not overwrite. */
    cancel() {
      lastTurns.cancel()
      taken = undefined
    },

    /** The line is of another SKU now. */
    forget() {
      lastTurns.cancel()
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
      history.cancel()
      line.value.unitPrice = row.unitPrice
      history.open = false
    },
  })
  return history
}

export type HistoryPrice = ReturnType<typeof useHistoryPrice>
