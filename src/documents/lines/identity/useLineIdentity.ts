/** What a line is of: product type, product, spec, colour and unit, and the SKU that they name. */
import { computed } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { Code } from '@/api/types/common'
import type { Product, ProductHit, Sku } from '@/api/types/product'
import { createTurns } from '@/common/async'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { editions, type Edition } from '@/common/edition'
import type { ListQuery } from '@/common/request'
import { dataOf } from '@/common/request/answers'
import { hasId, isOn, sameValue, type Id } from '@/common/values'
import type { Candidates } from '@/components/typeAhead'
import { stockUnitOf } from '../pricing'
import type { LineEditor } from '../useLineEditor'
import { useCatalogueCandidates, useUnitCandidates, type SearchRules } from './candidates'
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

/** The former product is gone, and what belonged to it. */
export const replacesProduct = ({ field, typed }: IdentityChange) => field === 'product' && !typed

export interface IdentityRules extends PickerRules, SearchRules {
  edition?: Edition
  types?: ProductTypes
  /** Product type, product, spec and colour are fixed; on a `partDisabled` line unless given. */
  locked?: () => boolean
  /**
   * What a typed product has. Unless given, both: in one field, or in two where the company keeps them
   * apart. `number`: goods outside the catalogue can only be named in the second field.
   */
  names?: 'name' | 'number' | 'oneField'
  /** More fields of the product search. The document's customer is sent anyway. */
  productQuery?: () => ListQuery
  /** In the place of all the company's units. */
  units?: Candidates<Unit>
  /** The unit that a chosen product brings; its stock unit unless given. */
  unitOf?: (product: Product) => { unitId?: Id; unitName?: string }
  /** Emptying the colour or spec field, or picking none, leaves the line as it is. */
  keepsEmptied?: boolean
  /** Choosing what the line has already changes nothing, except in these fields. */
  choosesAgain?: readonly ('type' | IdentityChange['field'] | 'unit')[]
  /** Choosing the same colour or spec again asks for the SKU again, and the line loses nothing. */
  rereadsSku?: boolean
  /** The SKU of goods that come in colours only, or in specs only. Others are looked up by both. */
  skuOnOneAxis?: () => Promise<Sku | undefined>
  /** The price is not that of the goods, or the page does not show it: it outlasts them. */
  keepsPrice?: boolean
  /** The line does not take the product's type. */
  bare?: boolean
  /** The line has just lost its SKU: clear what else depended on it. */
  onChange?: (change: IdentityChange) => void
  /** The hooks below run only for answers that still belong to the line. */
  onProduct?: (product: Product) => unknown
  onSku?: (sku: Sku) => unknown
  /** `isFound`: the unit was typed, and is now found to be a known one. */
  onUnit?: (unit: { typed: boolean; isFound?: boolean }) => unknown
}

export function useLineIdentity<Line extends IdentityLine>(
  editor: LineEditor<Line>,
  rules: IdentityRules = {},
) {
  const { line, customerId } = editor
  const { names, edition = 'default', types = useProductTypes(), unitOf = stockUnitOf } = rules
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
  const unit = watchUnit(() => line.value)

  const write = (fields: IdentityLine) => void Object.assign(line.value, fields)

  function isRepeat(field: NonNullable<IdentityRules['choosesAgain']>[number], id?: Code) {
    const held = field === 'type' ? line.value.productType : line.value[`${field}Id`]
    return sameValue(id, held) && !rules.choosesAgain?.includes(field)
  }

  function change(field: IdentityChange['field'], typed: boolean, fields: IdentityLine) {
    skuTurns.cancel()
    write({ ...withoutSku(line.value), ...fields })
    rules.onChange?.({ field, typed })
  }

  /** Another product has its own colours and specs. */
  function changeProduct(typed: boolean, fields: IdentityLine) {
    productTurns.cancel()
    const emptied = { productObj: {}, ...colorFields(), ...(hasSpecs && specFields()) }
    const price = !typed && { priceTyped: false, ...(!rules.keepsPrice && { unitPrice: '' }) }
    change('product', typed, { ...fields, ...emptied, ...price })
    unit.note()
  }

  async function loadProduct(id: Id) {
    const isLatest = productTurns.take()
    const product = await dataOf($api.product.remote(`get.${variant}`, { id }))
    if (!isLatest() || !product) return
    if (!rules.bare) write(typeOf(line.value, product, types))
    write({ productObj: product, ...(!unit.isNewer() && unitOf(product)) })
    await rules.onProduct?.(product)
  }

  /** Without a product, empties the field. */
  async function selectProduct(product?: ProductHit) {
    const fields = productFields(product)
    const { productId } = fields
    if (isRepeat('product', productId)) return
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
      ...(!byName && { productNumber: text }),
    }
    if (hasId(line.value.productId)) changeProduct(true, { ...productFields(), ...fields })
    else write(fields)
  }

  function selectType(type: { id: Code; name: string }) {
    if (isRepeat('type', type.id)) return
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
    if (hasId(skuId) && !rules.rereadsSku) return
    if (!hasId(productId)) return
    if (hasId(colorId) && (!hasSpecs || hasId(specId))) return loadSku()
    if (!rules.skuOnOneAxis || hasId(colorId) === hasId(specId)) return
    const isLatest = skuTurns.take()
    await Promise.allSettled([productLoad])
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
    if (onSku) await Promise.allSettled([productLoad])
    if (isLatest() && sku && hasId(sku.id)) await takeSku(sku, onSku)
  }

  async function takeSku(sku: Sku, onSku = rules.onSku) {
    write(withSku(line.value, sku))
    await onSku?.(sku)
  }

  function setColor(color?: Partial<ChosenColor>) {
    const fields = colorFields(color)
    if (!isRepeat('color', fields.colorId)) change('color', false, fields)
  }

  function setSpec(spec?: Partial<ChosenSpec>) {
    const fields = specFields(spec)
    if (!isRepeat('spec', fields.specId)) change('spec', false, fields)
  }

  async function selectColor(color?: Partial<ChosenColor>) {
    if (!color && rules.keepsEmptied) return
    setColor(color)
    return lookUpSku()
  }

  async function selectSpec(spec?: Partial<ChosenSpec>) {
    if (!spec && rules.keepsEmptied) return
    setSpec(spec)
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
    if (isRepeat('unit', chosen?.id)) return
    const { unitId, unitName } = line.value
    const isFound = !hasId(unitId) && !!unitName && chosen?.name === unitName
    write({ unitId: chosen?.id ?? '', unitName: chosen?.name ?? '' })
    return rules.onUnit?.({ typed: false, isFound })
  }

  function typeUnit(unitName: string) {
    if (!unitName) return selectUnit()
    write({ unitId: '', unitName })
    return rules.onUnit?.({ typed: true })
  }

  const choices = { selectProduct, selectColor, selectSpec }
  const productQuery = () => ({ ...(customerId && { customerId }), ...rules.productQuery?.() })

  return {
    line: computed<IdentityLine>(() => line.value),
    readonly: editor.readonly,
    locked: computed(() => editor.readonly || (rules.locked?.() ?? editor.flag('partDisabled'))),
    hasSpecs,
    byName,
    splitsName,
    types,
    ...useCatalogueCandidates(line, edition, productQuery, rules),
    units: rules.units ?? useUnitCandidates(),
    ...useCataloguePickers(line, { edition, customerId, ...rules }, choices),
    ...choices,
    /** As `selectColor` and `selectSpec`, but no SKU is looked up. */
    setColor,
    setSpec,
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
