/** The xb pre-order line: a colour × spec grid, or in the general mode one SKU. */
import { $api } from '@/api'
import type { Product } from '@/api/types/product'
import { dataOf } from '@/common/request/answers'
import { copyOf, isOn, type Numeric } from '@/common/values'
import { emptyFields, placesOf } from '@/documents'
import { useBookingEditor } from '@/documents/lines/booking/useBookingEditor'
import { useGrid } from '@/documents/lines/grid/useGrid'
import { GRID_PRODUCT_TYPES, useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineIdentity, type IdentityChange } from '@/documents/lines/identity/useLineIdentity'
import { isPriceTyped } from '@/documents/lines/price/usePrice'
import { identityProblem } from '@/documents/lines/useLineEditor'
import { editedCells, type XbLine } from '../../gridLines'

/**
 * Fields start out empty rather than absent, apart from `totalPieces`, which is explicitly
 * undefined.
 */
const newFields = (): XbLine => ({
  ...emptyFields(['productId', 'productName', 'productNumber', 'skuId', 'specId', 'specName']),
  ...emptyFields(['colorName', 'unitId', 'unitName', 'picture', 'attachId', 'totalCount']),
  productType: 1,
  productTypeName: '成品',
  totalPieces: undefined,
  sku: {},
})

export function useXbLine() {
  const types = useProductTypes(GRID_PRODUCT_TYPES)
  // These callbacks read `editor` and `line`, which are assigned below, so they must not be called
  // before the set-up has got that far.
  const grid = useGrid({
    places: (): number => placesOf(editor.configObj.value, 'orderPriceAccuracy'),
    // The list's, or what a stored line was agreed at.
    startPrice: () => line.value.unitPrice,
    linksLeads: true,
  })
  const booking = useBookingEditor<XbLine>({
    newFields,
    // The decimals are those of the purchase module.
    moduleType: 3,
    ready,
    // The grid is asked only when the identity block has no problem to report.
    problem: (edited): string | undefined => identityProblem(edited) ?? grid.problem(),
    // A grid may yield several lines. Each is compared with `opened`, so that fields left alone
    // keep the values of their own cells.
    finish: (edited): XbLine | XbLine[] =>
      grid.isOn
        ? grid.linesOf(edited).map((made) => editedCells(made, opened))
        : { ...edited, showBase: false },
    appendsRest: true,
  })
  const { editor } = booking
  const { line, write, customerId } = editor
  // The state that `finish` compares with to tell what was edited, so it has to be copied before
  // the user changes anything.
  const opened = copyOf(line.value)

  const identity = useLineIdentity(editor, {
    isBooking: true,
    edition: 'xb',
    types,
    names: 'name',
    ...grid.pickerRules,
    onGoods: forgetSku,
    onProduct: takeProduct,
    onSku: getSalePrice,
  })

  function ready() {
    write(types.captionOf(line.value))
    if (editor.wasOpened) grid.load(line.value)
  }

  // A change of spec or colour leaves all this alone. A typed product keeps the grid as filled,
  // while any other change of product loads it afresh.
  function forgetSku({ field, typed }: IdentityChange) {
    if (field !== 'product') return
    write({ supplierProductNumber: '', secondUnit: undefined })
    if (!typed) grid.load()
  }

  // A typed price wins over any lookup. The price written here is marked as not typed.
  function lookedUp(unitPrice: Numeric) {
    if (!isPriceTyped(line.value)) write({ unitPrice, priceTyped: false })
  }

  function takeProduct({
    retailPrice,
    supplierProductNumber,
    otherUnitId,
    otherUnitName,
  }: Product) {
    const secondUnit = { id: otherUnitId, name: otherUnitName }
    line.value.supplierProductNumber ||= supplierProductNumber
    write({ secondUnit })
    lookedUp(retailPrice || 0)
    // Comes after the list price is written, so leads picked before the product answered get the
    // price that the line has now.
    grid.priceUnpriced(line.value.unitPrice)
  }

  /** What the customer last paid for the product. */
  async function getSalePrice() {
    // Without a customer there is no last price to ask for, and the list price stands.
    if (!customerId) return
    const { productId = '' } = line.value
    const query = { customerId, productId }
    const last = await dataOf($api.salePreOrder.remote('getSalePrice', query))
    // The product may have changed during the request. If A was asked for and the line now holds
    // B, the answer is dropped.
    if (line.value.productId === productId && isOn(last?.salePrice)) lookedUp(last?.salePrice)
  }

  return {
    booking,
    grid,
    identity,
  }
}
