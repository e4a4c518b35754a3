/*
 * Carries freight between the order and its lines in both directions, and works costs out again
 * when the exchange rate changes. isSetFreight tells which side leads: freights entered on lines
 * are added up into the total, while a typed total is spread over the lines. An edited line first
 * has its profit lowered and then, if its freight differs, updates the total. Removed lines come
 * in through dropFreight, which follows the side that leads.
 */
import { proxyRefs, ref } from 'vue'
import { $api } from '@/api'
import type { SaleOrderItem } from '@/api/types/sales'
import { createTurns } from '@/common/async'
import { round, subtract, sumBy, toFixed, toNumber } from '@/common/decimal'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { hasId, isOn, sameValue } from '@/common/values'
import { holdSave } from '@/components/typeAhead/pendingWork'
import { blankFreight, placesOf, watchEdits } from '@/documents'
import type { SalesOrder } from '../useSalesOrder'
import { bearsFreight, costOfRolls, inOrderCurrency, spreadFreight } from './costs'

/** Keeps the lines' freight, cost and profit in step with the order's freight and currency. */
export function useLineCosts({
  doc,
  lines,
  payTypes,
}: Pick<SalesOrder<SaleOrderItem>, 'doc' | 'lines' | 'payTypes'>) {
  const isSetFreight = ref(false)
  // Read once during setup, so the company setting has to be in the session before the page is
  // built.
  const costsByLine = sameValue(session.companyObj.saleCostPriceType, 1)
  const rates = createTurns()
  const freight = () => (doc.form.supplierOtherOrder ??= blankFreight(payTypes.offered[0]))
  // An empty or zero rate counts as 1, which also keeps it usable as a divisor.
  const rate = () => toNumber(doc.form.exchangeRate) || 1

  function getfreight(line: SaleOrderItem) {
    // The total is looked at before it is summed again. With freights of 30 and 20, clearing the
    // 20 still finds 50, so the flag stays as it was and the total becomes 30.
    if (isOn(line.freight)) isSetFreight.value = true
    else if (!isOn(freight().totalPrice)) isSetFreight.value = false
    addUpFreight()
  }

  /** The line editor works the profit out without the freight. */
  function lowerProfit(line: SaleOrderItem) {
    // The freight is taken off on each call, so the line must arrive with a profit fresh from the
    // editor; a second pass would subtract it twice.
    if (!costsByLine || !bearsFreight(doc.form) || !isOn(line.freight)) return
    const places = placesOf(doc.configObj, 'unitPriceAccuracy')
    line.profitPrice = toFixed(subtract(line.profitPrice, line.freight), places)
  }

  function addUpFreight() {
    const total = sumBy(lines.items, (line) => line.freight)
    freight().totalPrice = round(total, 2)
  }

  /** Only for a typed total: watching the total would flatten a freight just entered on a line. */
  function inputSTotalPrice() {
    isSetFreight.value = false
    if (costsByLine) spreadFreight(lines.items, doc.form, doc.configObj)
  }

  /** Lines have gone, and their freight with them. A typed total is for the others to bear. */
  function dropFreight() {
    // With 30 and 20 entered on two lines, losing the second leaves a total of 30. A typed 100
    // stays 100 and is spread over the lines that remain.
    if (isSetFreight.value) addUpFreight()
    else if (isOn(freight().totalPrice)) inputSTotalPrice()
  }

  async function getItemCostPrice(line: SaleOrderItem, isLatest: () => boolean) {
    const { productId, colorId } = line
    if (!hasId(productId) || !hasId(colorId)) return
    const query = { productId, colorAndSpecIds: [{ colorId, specId: 0 }] }
    const [sku] = await rowsOf($api.product.remote('getSkus', query))
    // The turn is checked after the request, so a slow answer from an earlier rate change cannot
    // overwrite a newer cost.
    if (sku && isLatest()) line.costPrice = inOrderCurrency(sku.costPrice, rate(), doc.configObj)
  }

  function setCostPrice() {
    const isLatest = rates.take()
    const rollRate = isOn(doc.showForm.moreCurrency) ? rate() : undefined
    return Promise.all(
      lines.items.map(async (line) => {
        if (!line.cloth?.length) return
        // One priced roll is enough to take the cost from the rolls; the SKU is asked for when
        // none has a price.
        if (!line.cloth.some((roll) => isOn(roll.unitPrice))) await getItemCostPrice(line, isLatest)
        else line.costPrice = costOfRolls(line, doc.configObj, rollRate)
      }),
    )
  }

  lines.onLine((line, replaced) => {
    lowerProfit(line)
    // Compared as numbers, so that '100' and 100 do not count as a change.
    if (toNumber(line.freight) !== toNumber(replaced?.freight)) getfreight(line)
  })
  // A save waits for the new costs, or it could send those of the old rate.
  watchEdits(doc, rate, () => holdSave(setCostPrice()))
  doc.onFill(freight)
  // The copy needs a freight record of its own, so it must not carry the id and number of the
  // first.
  doc.onCopy(() => Object.assign(freight(), { id: '', number: '' }))

  return proxyRefs({ isSetFreight, inputSTotalPrice, dropFreight })
}
