/** The SKUs of a bh product: spec first, colour second, and never none. */
import type { Named } from '@/api/types/common'
import type { Product, ProductColor, ProductSpec } from '@/api/types/product'
import { hasId, pick, type Id } from '@/common/values'
import type { ProductForm } from '../productForm'
import type { Axis } from '../useAxisPickers'
import { newBarCode, type BhSku } from './barCodes'

/** The name of the colour and of the spec that stand in for "none". */
export const PLACEHOLDER = '无'

const SPEC = ['specId', 'specName'] as const
const COLOR = ['colorId', 'colorName'] as const

type Lists = Pick<ProductForm<BhSku>, 'colors' | 'specs' | 'skus'> &
  Pick<Product, 'stockUnitId' | 'otherUnitIds'>

/** Whether the SKU has no spec or colour, or only the stand-in. */
export function hasNone(sku: BhSku, axis: Axis) {
  const name = sku[`${axis}Name`] ?? (hasId(sku[`${axis}Id`]) ? undefined : '')
  return name === '' || name === PLACEHOLDER
}

function fits(sku: BhSku, axis: Axis, id?: Id, name?: string) {
  if (id === undefined || name === PLACEHOLDER) return hasNone(sku, axis)
  return `${sku[`${axis}Id`] || 0}` === `${id || 0}`
}

/**
 * What the SKUs of the changed list are taken from. Prices typed before the first spec or colour was
 * chosen go to that one; a stored SKU never turns into another.
 */
function formerSkus({ skus, specs, colors }: Lists, changed: Axis): BhSku[] {
  const [spec] = specs
  const [color] = colors
  const first = changed === 'spec' ? spec && pick(spec, SPEC) : color && pick(color, COLOR)
  if (!first) return []
  const names =
    changed === 'spec' ? specs.map((row) => row.specName) : colors.map((row) => row.colorName)
  if (names.includes(PLACEHOLDER)) return skus
  const early = skus.filter((sku) => !hasId(sku.id) && hasNone(sku, changed))
  return [...skus, ...early.map((sku) => ({ ...sku, ...first }))]
}

/**
 * `changed` is the list that the user has just changed; a record that has arrived names none.
 * Emptying a list starts all SKUs afresh.
 */
export function rebuildSkus(product: Lists, groups: readonly Named[], changed?: Axis): BhSku[] {
  const { specs, colors, stockUnitId, otherUnitIds = [] } = product
  const old = changed ? formerSkus(product, changed) : product.skus

  const newSku = (): BhSku => ({
    specId: '',
    specName: '',
    colorId: '',
    colorName: '',
    stockLowerWarn: '',
    stockUpperWarn: '',
    barCodes: [stockUnitId, ...otherUnitIds].map((unitId) => newBarCode(unitId, groups)),
  })

  function skuOf(spec?: ProductSpec, color?: ProductColor): BhSku {
    const kept = old.find(
      (sku) =>
        fits(sku, 'spec', spec?.specId, spec?.specName) &&
        fits(sku, 'color', color?.colorId, color?.colorName),
    )
    const sku = kept ?? newSku()
    // A SKU without a spec takes the stand-in, and keeps its barcodes and prices.
    return {
      ...sku,
      ...(spec && !hasId(sku.specId) && pick(spec, SPEC)),
      ...(color && !hasId(sku.colorId) && pick(color, COLOR)),
    }
  }

  const orNone = <Entry>(entries: Entry[]) => (entries.length > 0 ? entries : [undefined])
  return orNone(specs).flatMap((spec) => orNone(colors).map((color) => skuOf(spec, color)))
}
