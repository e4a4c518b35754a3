/** The SKUs of a bh product: spec first, colour second, and never none. */
import type { Named } from '@/api/types/common'
import type { Product, ProductColor, ProductSpec } from '@/api/types/product'
import type { Id } from '@/common/values'
import type { ProductForm } from '../productForm'
import type { Axis } from '../useAxisPickers'
import { newBarCode, type BhSku } from './barCodes'

/** The name of the colour and of the spec that stand in for "none". */
export const PLACEHOLDER = '无'

type Lists = Pick<ProductForm<BhSku>, 'colors' | 'specs' | 'skus'> &
  Pick<Product, 'stockUnitId' | 'otherUnitIds'>

/** Whether the SKU has the id or, where none is asked for, no real spec or colour at all. */
function fits(sku: BhSku, axis: Axis, id?: Id) {
  if (id !== undefined) return `${sku[`${axis}Id`] || 0}` === `${id || 0}`
  return sku[`${axis}Name`] === PLACEHOLDER || sku[`${axis}Name`] === ''
}

/**
 * `changed` is the list that the user has just changed; a record that has arrived names none.
 * Emptying a list starts all SKUs afresh.
 */
export function rebuildSkus(product: Lists, groups: readonly Named[], changed?: Axis): BhSku[] {
  const { specs, colors, stockUnitId, otherUnitIds = [] } = product
  const old = changed && product[`${changed}s`].length === 0 ? [] : product.skus

  const skuOf = (spec?: ProductSpec, color?: ProductColor): BhSku =>
    old.find((sku) => fits(sku, 'spec', spec?.specId) && fits(sku, 'color', color?.colorId)) ?? {
      specId: spec?.specId ?? '',
      specName: spec?.specName ?? '',
      colorId: color?.colorId ?? '',
      colorName: color?.colorName ?? '',
      stockLowerWarn: '',
      stockUpperWarn: '',
      barCodes: [stockUnitId, ...otherUnitIds].map((unitId) => newBarCode(unitId, groups)),
    }

  const orNone = <Entry>(entries: Entry[]) => (entries.length > 0 ? entries : [undefined])
  return orNone(specs).flatMap((spec) => orNone(colors).map((color) => skuOf(spec, color)))
}
