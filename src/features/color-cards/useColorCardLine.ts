import { shallowRef } from 'vue'
import type { ColorCardItem } from '@/api/colorCardReceive'
import type { Warehouse } from '@/api/types/warehouse'
import { reportError } from '@/common/errors'
import { hasId } from '@/common/values'
import { loadWarehouseTree } from '@/documents'
import { singleIdentity } from '@/documents/lines/booking/rules'
import { useBookingEditor } from '@/documents/lines/booking/useBookingEditor'
import { replacesProduct, useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { lookedUp } from '@/documents/lines/lookedUp'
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
    load: () => loadWarehouseTree().then((rows) => (warehouses.value = rows), reportError),
    ready() {
      const [first] = warehouses.value
      if (first && !editor.wasOpened)
        Object.assign(line.value, { warehouseId: first.id, warehouseName: first.name })
    },
  })
  const { line, query, customerId } = editor
  Object.assign(line.value, { productType: query.ptype, sign: query.sign ?? '' })

  const loadStock = useStockList(line, stockQuery)
  if (editor.wasOpened) loadStock().catch(reportError)

  const cost = lookedUp(line, 'costPrice', line.value.sku?.costPrice)

  const identity = useLineIdentity(editor, {
    ...singleIdentity(customerId),
    oneName: true,
    keepsPicture: true,
    onChange(change) {
      const { field, typed } = change
      if (field === 'product') {
        line.value.skus = undefined
        // Other goods do not cost what the former ones did.
        if (replacesProduct(change) || !cost.isUsers()) line.value.costPrice = ''
      }
      // Only catalogue products are given out: what is typed names none, so "确定" refuses it.
      if (field === 'product' && typed) line.value.productName = ''
      if (!line.value.skus) void loadStock()
    },
    onProduct(product) {
      line.value.skus = product.skus
      return loadStock()
    },
    onSku(sku) {
      if (!cost.isUsers()) cost.take(sku.costPrice)
      return loadStock()
    },
  })

  return { editor, amount, identity, warehouses, loadStock }
}
