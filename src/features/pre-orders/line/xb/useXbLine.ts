/** The xb pre-order line: a colour × spec grid, or in the general mode one SKU. */
import { $api } from '@/api'
import type { Product } from '@/api/types/product'
import { createTurns } from '@/common/async'
import { dataOf } from '@/common/request/answers'
import { copyOf, isBlank, isOn } from '@/common/values'
import { emptyFields, placesOf } from '@/documents'
import { bookingIdentity } from '@/documents/lines/booking/rules'
import { useBookingEditor } from '@/documents/lines/booking/useBookingEditor'
import { GRID_PRODUCT_TYPES, useGrid } from '@/documents/lines/grid/useGrid'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import {
  replacesProduct,
  useLineIdentity,
  type IdentityChange,
} from '@/documents/lines/identity/useLineIdentity'
import { identityProblem } from '@/documents/lines/useLineEditor'
import { useLinePrice } from '@/documents/lines/useLinePrice'
import { editedCells, type XbLine } from '../../gridLines'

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
    problem: (edited): string | undefined => identityProblem(edited) ?? grid.problem(),
    finish: (edited): XbLine | XbLine[] =>
      grid.isOn
        ? grid.linesOf(edited).map((made) => editedCells(made, opened))
        : { ...edited, showBase: false },
    appendsRest: true,
  })
  const { editor } = booking
  const { line, write, customerId } = editor
  const opened = copyOf(line.value)
  const price = useLinePrice(line, () => line.value.productObj?.retailPrice)
  const priceTurns = createTurns()

  const identity = useLineIdentity(editor, {
    ...bookingIdentity(customerId),
    edition: 'xb',
    types,
    names: 'name',
    pickersForAll: true,
    picksAxes: ({ productName }) => productName,
    ...grid.pickerRules,
    onChange: forgetSku,
    onProduct: takeProduct,
    onSku: getSalePrice,
  })

  function ready() {
    write(types.captionOf(line.value))
    if (editor.wasOpened) grid.load(line.value)
  }

  function forgetSku(change: IdentityChange) {
    priceTurns.cancel()
    if (change.field !== 'product') return
    write({ supplierProductNumber: '', secondUnit: undefined })
    if (replacesProduct(change)) grid.load()
  }

  /** Another product's price has gone with it. One that is there by now was typed. */
  function takeProduct({
    retailPrice,
    supplierProductNumber,
    otherUnitId,
    otherUnitName,
  }: Product) {
    const secondUnit = { id: otherUnitId, name: otherUnitName }
    write({ supplierProductNumber, secondUnit })
    if (isBlank(line.value.unitPrice)) price.take(retailPrice || 0)
    grid.priceUnpriced(line.value.unitPrice)
  }

  /** What the customer last paid for the product. */
  async function getSalePrice() {
    if (!customerId || price.isUsers()) return
    const isLatest = priceTurns.take()
    const query = { customerId, productId: line.value.productId ?? '' }
    const last = await dataOf($api.salePreOrder.remote('getSalePrice', query))
    if (isLatest() && isOn(last?.salePrice)) price.take(last?.salePrice, 'last')
  }

  return {
    booking,
    grid,
    identity,
    keepTypedPrice() {
      priceTurns.cancel()
      price.keep()
    },
  }
}
