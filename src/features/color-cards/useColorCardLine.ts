/*
 * Runs the editor of one colour-card line on top of the shared booking editor. The query gives the
 * line its product type and sign, and the warehouses are loaded for the choice. Choosing a product
 * or colour updates the line's SKUs and cost price and then reloads the stock, which is looked up
 * from the line itself.
 */
import { shallowRef } from 'vue'
import type { ColorCardItem } from '@/api/colorCardReceive'
import type { Warehouse } from '@/api/types/warehouse'
import { reportError } from '@/common/errors'
import { hasId, isOn } from '@/common/values'
import { loadWarehouseTree } from '@/documents'
import { bookedGoods, lineProblem } from '@/documents/lines/booking/rules'
import { useBookingEditor } from '@/documents/lines/booking/useBookingEditor'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { useStockList } from '@/documents/lines/useLineWarehouse'

/** The stock is that of all the product's colours; a stored line knows only its own. */
const stockQuery = ({ skus, skuId, warehouseId }: ColorCardItem) => ({
  skuIds: (skus?.map(({ id }) => id) ?? [skuId]).filter(hasId),
  warehouseIds: hasId(warehouseId) ? [warehouseId] : undefined,
})

export function useColorCardLine() {
  const warehouses = shallowRef<Warehouse[]>([])

  const { editor, amount } = useBookingEditor<ColorCardItem>({
    quantity: 'count',
    price: 'costPrice',
    newFields: () => ({
      productTypeName: '成品',
      warehouseName: '',
      subStockType: 1,
      subStockType$: '不扣库存',
      stockList: [],
    }),
    // Only goods of the catalogue are given out.
    problem: (edited) =>
      lineProblem(hasId(edited.productId) ? edited : { ...edited, productName: '' }, edited.count),
    // A failed load is reported and leaves the warehouse list empty, in which case `ready` presets
    // nothing.
    load: () => loadWarehouseTree().then((rows) => (warehouses.value = rows), reportError),
    // Only a new line gets the first warehouse, as an opened one has its own choice. `line` is
    // declared below, so this must not run before `useBookingEditor` has returned.
    ready() {
      const [first] = warehouses.value
      if (first && !editor.wasOpened)
        Object.assign(line.value, { warehouseId: first.id, warehouseName: first.name })
    },
  })
  const { line, query } = editor
  Object.assign(line.value, { productType: query.ptype, sign: query.sign ?? '' })

  const loadStock = useStockList(line, stockQuery)
  if (editor.wasOpened) loadStock().catch(reportError)

  const identity = useLineIdentity(editor, {
    ...bookedGoods,
    names: 'oneField',
    onGoods({ field }) {
      // The SKUs and the cost belong to the previous product, so both go before the new one is
      // known.
      if (field === 'product') {
        line.value.skus = undefined
        line.value.costPrice = ''
      }
      // With the SKUs at hand the stock covers all colours already; without them the query falls
      // back on the line's own `skuId`.
      if (!line.value.skus) void loadStock()
    },
    onProduct(product) {
      // The SKUs must be set first, because `stockQuery` reads them from the line.
      line.value.skus = product.skus
      return loadStock()
    },
    onSku(sku) {
      // A SKU without a cost leaves the typed price alone.
      if (isOn(sku.costPrice)) line.value.costPrice = sku.costPrice
      return loadStock()
    },
  })

  return { editor, amount, identity, warehouses, loadStock }
}
