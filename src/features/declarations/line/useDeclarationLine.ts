/*
 * Sets up the editor of one declaration line and ties goods, stock, price and amount to it.
 * Choosing goods runs the callbacks given to useLineIdentity, which write into the shared line and
 * start the stock and price lookups. The amount is computed from the line and goes into it as
 * totalPrice on finishing.
 */
import { computed } from 'vue'
import type { Employee } from '@/api/employee'
import type { DeclarationItem } from '@/api/types/declaration'
import { hasId } from '@/common/values'
import { emptyFields } from '@/documents'
import { bookedGoods } from '@/documents/lines/booking/rules'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity } from '@/documents/lines/identity/useLineIdentity'
import { usePrice } from '@/documents/lines/price/usePrice'
import { lineAmount } from '@/documents/lines/pricing'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { useStockList } from '@/documents/lines/useLineWarehouse'
import { usePage } from '@/platform/navigation'
import { lineProblem } from './rules'

export function useDeclarationLine() {
  const salesman = usePage().json<Employee>('employeeObj')
  const types = useProductTypes()

  // The callbacks name editor, line and amount, which get their values only after this call
  // returns. They must therefore not run while useLineEditor itself is still running.
  const editor = useLineEditor<DeclarationItem>({
    blank: () => ({
      ...emptyFields(['unitPrice', 'totalPieces', 'remark', 'minUnitPrice', 'commissionPrice']),
      productType: '1',
      productTypeName: '成品',
      stockList: [],
    }),
    load: types.tryLoad,
    // An opened line keeps its own product type; another one gets the default.
    ready() {
      if (!editor.wasOpened) Object.assign(line.value, types.defaultType())
    },
    problem: lineProblem,
    finish: (edited): DeclarationItem => ({ ...edited, totalPrice: amount.value }),
  })
  const { line, places } = editor
  const amount = computed(() => lineAmount(line.value, places.value.amount))

  /** In all warehouses together. */
  const loadStock = useStockList(line, ({ skuId }) => ({
    skuIds: hasId(skuId) ? [skuId] : [],
  }))

  const price = usePrice(editor, 'booking')
  const identity = useLineIdentity(editor, {
    ...bookedGoods,
    types,
    names: 'name',
    // The floor price belongs to the former goods, so it is emptied until a SKU brings its own.
    onGoods() {
      line.value.minUnitPrice = ''
      void loadStock()
    },
    // A line that already has an id keeps its commission. Without a salesman the rate becomes
    // undefined.
    onProduct() {
      if (!hasId(line.value.id)) line.value.commissionPrice = salesman?.commissionRatio
    },
    async onSku(sku) {
      line.value.minUnitPrice = sku.bottomPrice || 0
      await Promise.all([price.skuFound(), loadStock()])
      // Read only after both lookups, so that the stock found is seen. A SKU with no stock rows
      // gets one row showing 0.
      const { skuId, stockList } = line.value
      if (hasId(skuId) && !stockList?.length) line.value.stockList = [{ num: '0', unitName: '' }]
    },
  })

  return { editor, amount, identity, price }
}
