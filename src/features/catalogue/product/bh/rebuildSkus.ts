/** The SKUs of a bh product: spec first, colour second, and never none. */
import type { Named } from '@/api/types/common'
import type { Product, ProductColor, ProductSpec } from '@/api/types/product'
import { hasId, type Id } from '@/common/values'
import type { ProductForm } from '../productForm'
import type { Axis } from '../useAxisPickers'
import { newBarCode, type BhSku } from '../../sku/barCodes'

/** The name of the colour and of the spec that stand in for "none". */
export const PLACEHOLDER = '无'

type Lists = Pick<ProductForm<BhSku>, 'colors' | 'specs' | 'skus'> &
  Pick<Product, 'stockUnitId' | 'otherUnitIds'>

/** Whether the SKU has no spec or colour, or only the stand-in. */
function hasNone(sku: BhSku, axis: Axis) {
  const name = sku[`${axis}Name`] ?? (hasId(sku[`${axis}Id`]) ? undefined : '')
  return name === '' || name === PLACEHOLDER
}

/** Without an entry, for a list that is empty. */
const fits = (sku: BhSku, axis: Axis, entry?: { id?: Id }) =>
  entry ? `${sku[`${axis}Id`] || 0}` === `${entry.id || 0}` : hasNone(sku, axis)

/**
 * One SKU for each spec and colour, those that fit kept whole. `changed` is the list that the user has just
 * changed; a record that has arrived names none. Emptying a list starts all SKUs afresh.
 */
export function rebuildSkus(product: Lists, groups: readonly Named[], changed?: Axis): BhSku[] {
  const { specs, colors, stockUnitId, otherUnitIds = [] } = product
  const old = changed && product[`${changed}s`].length === 0 ? [] : product.skus

  const newSku = (spec?: ProductSpec, color?: ProductColor): BhSku => ({
    specId: spec?.specId ?? '',
    specName: spec?.specName ?? '',
    colorId: color?.colorId ?? '',
    colorName: color?.colorName ?? '',
    stockLowerWarn: '',
    stockUpperWarn: '',
    barCodes: [stockUnitId, ...otherUnitIds].map((unitId) => newBarCode(unitId, groups)),
  })

  const skuOf = (spec?: ProductSpec, color?: ProductColor) =>
    old.find(
      (sku) =>
        fits(sku, 'spec', spec && { id: spec.specId }) &&
        fits(sku, 'color', color && { id: color.colorId }),
    ) ?? newSku(spec, color)

  const orNone = <Entry>(entries: Entry[]) => (entries.length > 0 ? entries : [undefined])
  return orNone(specs).flatMap((spec) => orNone(colors).map((color) => skuOf(spec, color)))
}
