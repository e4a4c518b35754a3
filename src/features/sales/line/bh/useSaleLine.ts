/** The bh sales line editor: the shared pieces, and the rules that tie them together. */
import { computed } from 'vue'
import type { Code } from '@/api/types/common'
import type { Product, Sku } from '@/api/types/product'
import type { BhSaleOrderItem } from '@/api/types/sales'
import type { StockBatch } from '@/api/types/stock'
import { rightsOf } from '@/common/rights'
import { hasId, isBlank, isOn, pick, sameValue } from '@/common/values'
import { useSwitches } from '@/components/settings'
import { holdSave } from '@/components/typeAhead/pendingWork'
import type { IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { sellingPrice, useSkuPrice } from '@/documents/lines/merchandise/skuPrice'
import { showOpenedStock, useSkuStock } from '@/documents/lines/merchandise/skuStock'
import { useGoods } from '@/documents/lines/merchandise/useGoods'
import { useIntake } from '@/documents/lines/merchandise/useIntake'
import { useQuantity } from '@/documents/lines/merchandise/useQuantity'
import { tickedParams } from '@/documents/lines/params'
import { namedProblem, useLineEditor } from '@/documents/lines/useLineEditor'
import { useLineWarehouse } from '@/documents/lines/useLineWarehouse'
import { blankLine, lineTotals } from './line'

// prettier-ignore
const SWITCHES = [
  'xsd_zdorderItems_tm', 'xsd_zdorderItems_gg', 'xsd_zdorderItems_ys', 'xsd_zdorderItems_ck',
  'xsd_zdorderItems_batch', 'xsd_zdorderItems_stock', 'xsd_zdorderItems_costPrice',
  'switchProParams', 'switchOtherParams', 'switchPieceNumber',
] as const

// prettier-ignore
const KEPT_BY_SCAN = [
  'productType', 'warehouseId', 'warehouseName', 'clothType', 'clothTypeName',
] as const

// prettier-ignore
const KEPT = [
  ...KEPT_BY_SCAN, 'productId', 'productName', 'productNumber', 'productObj', 'unitId', 'unitName',
  'unitPrice', 'costPrice',
] as const

/**
 * The pieces need each other, so some are named before they exist. `warehouses`, `quantity` and
 * `intake` are constants read inside callbacks, and a callback run before this function has
 * reached them would throw.
 */
export function useSaleLine() {
  const showsPrices = rightsOf({ module: 'saleModule', group: 'saleOrder-bh' })('unitPrice')
  const editor = useLineEditor<BhSaleOrderItem>({
    blank: blankLine,
    // The stock of scanned goods is asked for in the line's warehouse.
    load: (): Promise<unknown> => warehouses.loaded,
    ready,
    problem: namedProblem,
    finish,
    // The next line keeps goods, unit and prices, but starts without colour, SKU, batch and
    // quantity.
    carryOver: (edited) => pick(edited, KEPT),
    // The line is a new one, so its quantity has to be read again, as in `ready`.
    restarted: (): void => quantity.load(),
    // The quantity alone decides: a line that names goods but counts 0 is empty.
    isEmpty: (): boolean => quantity.entered.value.eq(0),
  })
  const { line, write, customerId, flag, places } = editor

  // The barcode switch is offered where the form has product scanning, the cost switch to users
  // who may see prices.
  const switches = useSwitches(() =>
    SWITCHES.filter((key) => {
      if (key === 'xsd_zdorderItems_tm') return isOn(editor.showForm.value.hasGroceryProductScan)
      return key !== 'xsd_zdorderItems_costPrice' || showsPrices
    }),
  )
  // Kept apart from the other switches because an opened line can override it in `ready`.
  const processing = useSwitches(['xsd_zdorderItems_djg'])
  // A function, so that each request reads the warehouse the line has by then.
  const getstockObj = useSkuStock(line, () => line.value.warehouseId)
  const warehouses = useLineWarehouse(line, { onChange: getstockObj })

  const quantity = useQuantity(line, {
    switchCloth: flag('switchCloth'),
    switchBhSellBatch: flag('switchBhSellBatch'),
    // The reason matters: after 'quantity' a cost already on the line stays, while 'sku' brings a
    // new one.
    onChange: (): void => holdSave(getSkuPrice('quantity')),
  })
  const totals = computed(() =>
    lineTotals(line.value, quantity.entered.value, {
      places: places.value,
      priceConverted: flag('priceForAfterConver'),
    }),
  )
  const getSkuPrice = useSkuPrice(line, {
    // The batch is read at the time of the request, so it must be on the line before a price is
    // asked for.
    query: () => ({ customerId, batch: line.value.batch ?? '' }),
    // The price step is chosen by the total after unit conversion, not by the number typed.
    priceOf: (row) => sellingPrice(row, totals.value.totalCount),
    takesCost: true,
  })

  const goods = useGoods(editor, {
    getSkuPrice,
    getstockObj,
    keepsEmptied: true,
    onGoods: forgetSku,
    onProduct: takeParams,
    onSku: takeCost,
  })
  const intake = useIntake(editor, {
    goods,
    quantity,
    // Fewer fields than `KEPT`: product, unit and prices are left for the scan to bring.
    carryOver: (edited) => pick(edited, KEPT_BY_SCAN),
  })

  function ready() {
    // `showModel` can arrive with an opened line, although the item's type lacks it.
    const { showModel }: BhSaleOrderItem & { showModel?: Code } = line.value
    // A blank leaves the switch as it was. Otherwise 1 turns it on and any other value turns it
    // off.
    if (!isBlank(showModel)) processing.set('xsd_zdorderItems_djg', sameValue(showModel, 1))
    line.value.customParamsObj ??= []
    line.value.productCustomParamsObj ??= []
    quantity.load()
    intake.prefill()
    showOpenedStock(editor, getstockObj)
  }

  // Later spreads win: the computed figures replace what the edited line held, and where `totals`
  // and the quantity's fields share a name, `totals` counts.
  function finish(edited: BhSaleOrderItem): BhSaleOrderItem {
    const figures = { ...quantity.fields(places.value.count), ...totals.value }
    return { ...edited, ...figures, ...tickedParams(edited), showBase: false }
  }

  function forgetSku({ field, typed }: IdentityChange) {
    // A batch is one of its SKU's. A label of goods that the catalogue lacks has just brought its own.
    if (hasId(line.value.productId)) write({ batch: '' })
    // A colour or spec chosen from the list keeps the old cost until an answer replaces it. A
    // typed one may never get an answer, so its cost goes at once.
    if (field === 'product' || typed) write({ costPrice: '' })
    // A product that is typed leaves the pieces alone; one that is chosen resets them.
    if (field === 'product' && !typed) write(quantity.noPieces())
  }

  /** The two answers keep the cost in different fields; the other one is the next best. */
  function takeCost({ unitPrice, enterUnitPrice }: Sku, from: 'product' | 'lookup') {
    // With `||` a 0 counts as missing too: a lookup with `enterUnitPrice` 0 and `unitPrice` 18
    // gives 18. If both are 0, the cost is 0.
    const costPrice = from === 'product' ? unitPrice || enterUnitPrice : enterUnitPrice || unitPrice
    write({ costPrice: costPrice ?? '' })
  }

  /** The product's own parameters, shown as far as the line showed them before. */
  function takeParams({ customVars }: Product) {
    // Has to be read before the write below replaces the list. A parameter is matched by id, so
    // one that the old and the new product share stays ticked.
    const before = tickedParams(line.value).productCustomParamsObj
    const productCustomParamsObj = (customVars ?? []).map((param) => ({
      ...param,
      checked: before.some(({ id }) => sameValue(id, param.id)),
    }))
    write({ productCustomParamsObj })
  }

  // A batch that knows its warehouse moves the line there. Clearing the batch also asks for the
  // price again, since the batch is part of the query.
  function selectBatch(batch?: StockBatch) {
    if (batch && hasId(batch.warehouseId)) write(pick(batch, ['warehouseId', 'warehouseName']))
    return getSkuPrice('sku')
  }

  return {
    editor,
    showsPrices,
    switches,
    goods,
    intake,
    quantity,
    totals,
    warehouses,
    selectBatch,
  }
}
