/** The textile sales line editor: the shared pieces, and the rules that tie them together. */
import { computed, ref } from 'vue'
import type { ClothRoll } from '@/api/types/document'
import type { Sku } from '@/api/types/product'
import type { SaleOrderItem } from '@/api/types/sales'
import { dec, round, toNumber } from '@/common/decimal'
import { rightsOf } from '@/common/rights'
import { session } from '@/common/session'
import { isOn, sameValue } from '@/common/values'
import { convertQuantity, newUnitOf, type RatioConversion } from '@/components/quantity'
import { holdSave } from '@/components/typeAhead/pendingWork'
import {
  industryFields,
  noIndustryFields,
  revived,
} from '@/documents/lines/identity/industryFields'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { enteredQuantity } from '@/documents/lines/metreYard'
import { tickedParams } from '@/documents/lines/params'
import { awaitsRolls } from '@/documents/lines/preOrderLine'
import { isCut } from '@/documents/lines/pricing'
import { usePrice } from '@/documents/lines/price/usePrice'
import { foldByRemark } from '@/documents/lines/rolls/grouping'
import { holdsStock } from '@/documents/lines/rolls/roll'
import { averageCost } from '@/documents/lines/rolls/totals'
import { useRollSheet } from '@/documents/lines/rolls/useRollSheet'
import { useStockRolls } from '@/documents/lines/rolls/useStockRolls'
import { identityProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { useAvailableStock, useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { blankLine, carriedOver, lineTotals } from './line'
import { useLineSwitches, type LineSwitch } from './useLineSwitches'

/**
 * The parts depend on each other in a circle: the sheet reports changes to the price, the price
 * reads the totals, and the totals read the sheet. Whatever is declared further down is therefore
 * reached only inside callbacks, which must not run before the set-up has got past it.
 */
export function useSaleLine({ onSkuFound }: { onSkuFound(): unknown }) {
  const may = rightsOf({ module: 'saleModule', group: 'saleOrder' })
  const types = useProductTypes()
  const editor = useLineEditor<SaleOrderItem>({
    blank: blankLine,
    load: types.load,
    ready,
    problem,
    finish,
    carryOver: carriedOver,
    restarted: (): void => sheet.load(),
  })
  const { line, write, owner, exchangeRate, flag } = editor

  const warehouses = useLineWarehouse(line, {
    onChange(): unknown {
      // Rolls picked from the former warehouse are dropped before the stock is loaded for the new
      // one.
      stockRolls.drop()
      return loadStock()
    },
  })
  const loadStock = useAvailableStock(line)
  const switches = useLineSwitches({
    order: { switchSellBatch: flag('switchSellBatch'), cutIsntPieces: flag('cutIsntPieces') },
    isOffered(key) {
      // There is nothing to choose with a single warehouse, and the cost switch needs the right to
      // the cost.
      if (key === 'switchSellWarehouse') return !warehouses.isSingle.value
      return key !== 'switchSellcostPrice' || may('costPrice')
    },
  })

  const sheet = useRollSheet({
    batchInput: () => switches.on.switchSellBatch,
    mustFromStock: () => isOn(editor.configObj.value.mustFromStock),
    fold: foldByRemark,
    keepsNegative: true,
    onQuantity: () => price.quantityChanged(),
  })
  const stockRolls = useStockRolls(editor, sheet, {
    request: () => ({ warehouseList: warehouses.list.value }),
    onChosen(rolls): void {
      costFromStock(rolls)
      // They have brought their warehouse.
      if (rolls.length > 0) holdSave(loadStock())
    },
  })

  const priceConverted = flag('priceForAfterConver')
  /** In the line's own unit. */
  const ordered = ref(enteredQuantity(line.value, { priceForAfterConver: priceConverted }))
  // While the line awaits its rolls, the ordered quantity stands in for them: with 120 ordered,
  // `sum` and `out` are both 120, and the pieces come from the line. Otherwise the tally of the
  // sheet counts.
  const tally = computed(() => {
    const rolls = sheet.tally.value
    if (!awaitsRolls(editor, rolls)) return rolls
    const quantity = dec(ordered.value)
    return { ...rolls, sum: quantity, out: quantity, pieces: dec(line.value.totalPieces) }
  })

  const costsOutflow = sameValue(session.companyObj.saleCostPriceType, 1)
  const totals = computed(() => {
    const { clothType, productType } = line.value
    return lineTotals(line.value, tally.value, {
      places: editor.places.value,
      priceConverted,
      countsPieces:
        !(isCut(clothType) && switches.on.cutIsntPieces) && types.countsPieces(productType),
      costsOutflow,
    })
  })
  // The quantity is passed as a function, so a price tier is judged by the totals at the time of
  // asking.
  const price = usePrice(editor, 'sale', { quantity: (): number => totals.value.totalCount })

  const identity = useLineIdentity(editor, {
    types,
    unit: 'kind',
    onGoods: forgetSku,
    onProduct: (product) => write(industryFields(product.customVars)),
    onSku: takeSku,
  })

  // An opened line is revived, a new one gets the default product type. An empty `stockList`
  // counts as known, because `[]` is truthy; only a missing one is loaded, and not before the
  // warehouses are there.
  function ready() {
    write(editor.wasOpened ? revived(line.value) : types.defaultType())
    sheet.load(line.value.cloth ?? [])
    // The goods of a pre-order come without what is in stock of them.
    if (!editor.readonly && !line.value.stockList) holdSave(warehouses.loaded.then(loadStock))
  }

  function problem(edited: SaleOrderItem): string | undefined {
    // The goods are checked first. The sheet keeps negative rows, but a total of 0 or less is
    // refused.
    return identityProblem(edited) ?? (totals.value.totalCount > 0 ? undefined : '请输入销售数量')
  }

  function finish(edited: SaleOrderItem): SaleOrderItem {
    const cloth = sheet.filledRolls()
    // Spread order matters: the worked-out totals and the ticked parameters replace what the
    // edited line held, and `cloth` takes only the filled rolls.
    return { ...edited, ...totals.value, ...tickedParams(edited), cloth, showBase: false }
  }

  // Rolls and cost belong to the former goods and go at once, before the stock is awaited. A new
  // product also loses its pack size and discount; one typed by hand has no catalogue entry to
  // bring industry fields, so those are reset here as well. Another colour keeps them all.
  async function forgetSku({ field, typed }: IdentityChange) {
    stockRolls.drop()
    write({ costPrice: '' })
    const emptied = typed ? noIndustryFields() : { packSize: '', discount: '' }
    if (field === 'product') Object.assign(line.value, emptied)
    await loadStock()
  }

  function takeSku(sku: Sku) {
    // The cost is divided by the order's exchange rate and rounded to 2 places: 20 at a rate of 8
    // becomes 2.5. A typed cost is overwritten.
    write({ costPrice: round(dec(sku.costPrice).div(exchangeRate), 2) })
    if (switches.on.switchFastCloth) onSkuFound()
    return Promise.all([loadStock(), price.skuFound()])
  }

  function costFromStock(rolls: ClothRoll[]) {
    // When the rolls yield no average, the present cost stays.
    write({ costPrice: averageCost(rolls, exchangeRate) ?? line.value.costPrice })
    price.quantityChanged()
  }

  function convertLine(conversion: RatioConversion) {
    write(newUnitOf(conversion))
    ordered.value = convertQuantity(ordered.value, conversion)
    const { costPrice } = line.value
    // The cost is per unit, so it is divided by the coefficient: 26 with a coefficient of 2
    // becomes 13. It is left alone while a row holds stock, and when it is blank or 0.
    if (toNumber(costPrice) > 0 && !sheet.entries().some(holdsStock)) {
      write({ costPrice: round(dec(costPrice).div(dec(conversion.coefficient)), 4) })
    }
  }

  // Passes a changed switch on to the owner, whose setters are optional; the tests use an owner
  // without them. Batch input also changes how rows are folded, hence the refold.
  function switched(key: LineSwitch, on: boolean) {
    if (key === 'cutIsntPieces') owner.setCutIsntPieces?.(on)
    if (key !== 'switchSellBatch') return
    owner.setBatchInput?.(on)
    sheet.refold(on)
  }

  return {
    editor,
    may,
    identity,
    switches,
    switched,
    warehouses,
    sheet,
    gobufferstock: stockRolls.open,
    convertLine,
    price,
    totals,
  }
}
