/** What a line is of: product type, product, spec, colour and unit, and the SKU that they name. */
import { computed } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { Code } from '@/api/types/common'
import type { Product, ProductHit, Sku } from '@/api/types/product'
import { createTurns } from '@/common/async'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { editions, type Edition } from '@/common/edition'
import { dataOf } from '@/common/request/answers'
import { hasId, isOn, sameValue, type Id } from '@/common/values'
import type { Candidates } from '@/components/typeAhead'
import { bulkOrCut, startUnitOf, stockUnitOf } from '../pricing'
import type { LineEditor } from '../useLineEditor'
import { useCatalogueCandidates, type SearchRules } from './candidates'
import { catalogueEditions } from './editions'
import {
  colorFields,
  productFields,
  specFields,
  typeOf,
  withoutSku,
  withSku,
  type IdentityLine,
} from './goods'
import { useCataloguePickers, type PickerRules } from './pickers'
import { useProductTypes, type ProductTypes } from './productTypes'
import { isTypedProduct, watchUnit } from './typedProduct'

export interface IdentityChange {
  field: 'product' | 'color' | 'spec'
  /** A name that the catalogue lacks, as opposed to a choice or an emptied field. */
  typed: boolean
}

export interface IdentityRules extends PickerRules, SearchRules {
  edition?: Edition
  types?: ProductTypes
  /**
   * What a typed product has. Unless given, both: in one field, or in two where the company keeps them
   * apart. `name`: the field holds the name, which is the number too unless the line is a booking's.
   * `number`: goods outside the catalogue can only be named in the second field.
   */
  names?: 'name' | 'number' | 'oneField'
  /** In the place of all the company's units. */
  units?: Candidates<Unit>
  /** Which unit a chosen product brings: that of bulk or cut goods, or its big one; the stock's unless given. */
  unit?: 'kind' | 'big'
  /** An emptied colour or spec stays as it was. */
  keepsEmptied?: boolean
  /** Choosing the same colour again asks for the SKU again. */
  rereadsSku?: boolean
  /** The SKU of goods that come in colours only, or in specs only. Others are looked up by both. */
  skuOnOneAxis?: () => Promise<Sku | undefined>
  /** The price is not that of the goods, or the page does not show it: it outlasts them. */
  keepsPrice?: boolean
  /** The line is of other goods: clear what belonged to the former ones. */
  onGoods?: (change: IdentityChange) => void
  /** The hooks below run only for answers that still belong to the line. */
  onProduct?: (product: Product) => unknown
  onSku?: (sku: Sku) => unknown
  onUnit?: (unit: { typed: boolean }) => unknown
}

export function useLineIdentity<Line extends IdentityLine>(
  editor: LineEditor<Line>,
  rules: IdentityRules = {},
) {
  const { line } = editor
  const { names, edition = 'default', types = useProductTypes() } = rules
  const { variant } = editions[edition]
  const { hasSpecs, maySplitName = false } = catalogueEditions[edition]
  /** The product field holds the name, not the number. */
  const byName = names === 'name'
  const splitsName = computed(
    () =>
      maySplitName &&
      (!names || names === 'number') &&
      isOn(editor.configObj.value.productNameAndNumberSplit),
  )
  const productTurns = createTurns()
  const skuTurns = createTurns()
  let productLoad: Promise<unknown> | undefined
  const productLoaded = () => Promise.allSettled([productLoad])
  const unit = watchUnit(() => line.value)

  const write = (fields: IdentityLine) => void Object.assign(line.value, fields)

  function unitOf(product: Product) {
    if (rules.unit === 'kind') return startUnitOf(product, bulkOrCut(line.value.clothType))
    return rules.unit === 'big' && isOn(product.isMultUnit)
      ? { unitId: product.bigUnitId, unitName: product.bigUnitName }
      : stockUnitOf(product)
  }

  function change(field: IdentityChange['field'], typed: boolean, fields: IdentityLine) {
    skuTurns.cancel()
    write({ ...withoutSku(line.value), ...fields })
    rules.onGoods?.({ field, typed })
  }

  /** Another product has its own colours and specs. */
  function changeProduct(typed: boolean, fields: IdentityLine) {
    productTurns.cancel()
    const emptied = { productObj: {}, ...colorFields(), ...(hasSpecs && specFields()) }
    const price = !typed && !rules.keepsPrice && { unitPrice: '' }
    change('product', typed, { ...fields, ...emptied, priceTyped: false, ...price })
    unit.note()
  }

  async function loadProduct(id: Id) {
    const isLatest = productTurns.take()
    const product = await dataOf($api.product.remote(`get.${variant}`, { id }))
    if (!isLatest() || !product) return
    if (!rules.productType) write(typeOf(line.value, product, types))
    write({ productObj: product, ...(!unit.isNewer() && unitOf(product)) })
    await rules.onProduct?.(product)
  }

  /** Without a product, empties the field. */
  async function selectProduct(product?: ProductHit) {
    const fields = productFields(product)
    const { productId } = fields
    if (sameValue(productId, line.value.productId)) return
    // On a slow line a typed name is found only after more has been entered for it.
    const isFound = product && isTypedProduct(product, line.value.productId, productText())
    if (isFound) write(fields)
    else changeProduct(false, fields)
    if (hasId(productId)) await Promise.all([(productLoad = loadProduct(productId)), lookUpSku()])
  }

  const productText = () => (byName ? line.value.productName : line.value.productNumber)

  /** A product that the catalogue lacks is only renamed. */
  function typeProduct(text: string) {
    if (!text) return selectProduct()
    const isNumber = names === 'number' || splitsName.value
    const fields = {
      ...(!isNumber && { productName: text }),
      ...(!(byName && rules.isBooking) && { productNumber: text }),
    }
    if (hasId(line.value.productId)) changeProduct(true, { ...productFields(), ...fields })
    else write(fields)
  }

  function selectType(type: { id: Code; name: string }) {
    if (sameValue(type.id, line.value.productType)) return
    write({ productType: type.id, productTypeName: type.name })
    return selectProduct()
  }

  /** Writes goods that came another way, such as from a barcode. Answers on their way are dropped. */
  function replaceGoods(fields: IdentityLine) {
    productTurns.cancel()
    skuTurns.cancel()
    write({ ...withoutSku(line.value), ...fields })
  }

  async function lookUpSku() {
    const { productId, colorId, specId, skuId } = line.value
    if ((hasId(skuId) && !rules.rereadsSku) || !hasId(productId)) return
    if (hasId(colorId) && (!hasSpecs || hasId(specId))) return loadSku()
    if (!rules.skuOnOneAxis || hasId(colorId) === hasId(specId)) return
    const isLatest = skuTurns.take()
    await productLoaded()
    const sku = await rules.skuOnOneAxis()
    if (isLatest() && sku && !hasId(line.value.skuId)) await takeSku(sku)
  }

  /** Asks with the ids that the line has, also when it lacks a colour or a spec. */
  async function loadSku(onSku = rules.onSku) {
    const { productId = '', colorId } = line.value
    const specId = hasSpecs ? line.value.specId : 0
    const isLatest = skuTurns.take()
    const sku = await dataOf(
      $api.product.remote(`getSku.${variant}`, { productId, colorId, specId }),
    )
    // Prices go by unit, and the unit comes with the product.
    if (onSku) await productLoaded()
    if (isLatest() && sku && hasId(sku.id)) await takeSku(sku, onSku)
  }

  async function takeSku(sku: Sku, onSku = rules.onSku) {
    write(withSku(line.value, sku))
    await onSku?.(sku)
  }

  async function selectColor(color?: Partial<ChosenColor>) {
    const fields = colorFields(color)
    const isSame = sameValue(fields.colorId, line.value.colorId)
    if (!isSame && (color || !rules.keepsEmptied)) change('color', false, fields)
    return lookUpSku()
  }

  async function selectSpec(spec?: Partial<ChosenSpec>) {
    const fields = specFields(spec)
    const isSame = sameValue(fields.specId, line.value.specId)
    if (!isSame && (spec || !rules.keepsEmptied)) change('spec', false, fields)
    return lookUpSku()
  }

  function typeColor(colorName: string) {
    if (colorName) change('color', true, { ...colorFields(), colorName })
    else return selectColor()
  }

  function typeSpec(specName: string) {
    if (specName) change('spec', true, { ...specFields(), specName })
    else return selectSpec()
  }

  function selectUnit(chosen?: Pick<Unit, 'id' | 'name'>) {
    if (sameValue(chosen?.id, line.value.unitId)) return
    write({ unitId: chosen?.id ?? '', unitName: chosen?.name ?? '' })
    return rules.onUnit?.({ typed: false })
  }

  function typeUnit(unitName: string) {
    if (!unitName) return selectUnit()
    write({ unitId: '', unitName })
    return rules.onUnit?.({ typed: true })
  }

  const choices = { selectProduct, selectColor, selectSpec }

  return {
    line: computed<IdentityLine>(() => line.value),
    readonly: editor.readonly,
    locked: computed(() => editor.readonly || editor.flag('partDisabled')),
    hasSpecs,
    isBooking: !!rules.isBooking,
    byName,
    splitsName,
    types,
    ...useCatalogueCandidates(editor, edition, rules, productLoaded),
    ...(rules.units && { units: rules.units }),
    ...useCataloguePickers(editor, edition, rules, choices),
    ...choices,
    selectType,
    selectUnit,
    typeProduct,
    typeColor,
    typeSpec,
    typeUnit,
    replaceGoods,
    /** As `loadSku`, but only for a line that has all ids and no SKU. */
    lookUpSku,
    loadSku,
  }
}

export type LineIdentityBlock = ReturnType<typeof useLineIdentity>
