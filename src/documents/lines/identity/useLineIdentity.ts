/** What a line is of: product type, product, spec, colour and unit, and the SKU that they name. */
import { computed, watch } from 'vue'
import { $api } from '@/api'
import type { Unit } from '@/api/types/catalogue'
import type { Code } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import type { Product, ProductHit, Sku } from '@/api/types/product'
import { createTurns } from '@/common/async'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { editions, type Edition } from '@/common/edition'
import type { ListQuery } from '@/common/request'
import { dataOf } from '@/common/request/answers'
import { RequestError } from '@/common/request/types'
import { hasId, isBlank, isOn, sameValue, type Id, type Numeric } from '@/common/values'
import type { Candidates } from '@/components/typeAhead'
import { stockUnitOf } from '../pricing'
import type { LineEditor } from '../useLineEditor'
import { useCatalogueCandidates, useUnitCandidates, type SearchRules } from './candidates'
import { catalogueEditions } from './editions'
import { useCataloguePickers, type PickerRules } from './pickers'
import { useProductTypes, type ProductTypes } from './productTypes'
import { isTypedProduct, watchUnit } from './typedProduct'

type IdentityLine = Omit<OrderItem, 'cloth'>

export interface IdentityChange {
  field: 'product' | 'color' | 'spec'
  /** A name that the catalogue lacks, as opposed to a choice or an emptied field. */
  typed: boolean
  /** The field held nothing before. */
  isFirst?: boolean
  /** The field held something from the catalogue before. */
  hadId?: boolean
}

/**
 * The former product is gone, and what belonged to it, as its price. What was entered before there was any
 * stays.
 */
export const replacesProduct = ({ field, typed, isFirst }: IdentityChange) =>
  field === 'product' && !typed && !isFirst

/** The line is of other goods, which do not cost what those before them did. */
export const replacesCost = ({ field, typed, hadId }: IdentityChange) =>
  field === 'product' || typed || !!hadId

export interface IdentityRules extends PickerRules, SearchRules {
  edition?: Edition
  types?: ProductTypes
  /** Product type, product, spec and colour are fixed; on a `partDisabled` line unless given. */
  locked?: () => boolean
  /** The product field holds the name, not the number: a typed product has no number. */
  byName?: boolean
  /** There is one product field, also where the company keeps name and number apart. */
  oneName?: boolean
  /** More fields of the product search. The document's customer is sent anyway. */
  productQuery?: () => ListQuery
  /** Retyping a product that the catalogue lacks leaves its name, spec and colour as typed. */
  keepsTyped?: boolean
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
  /** A SKU without a picture leaves the line's picture. */
  keepsPicture?: boolean
  /** The price is not that of the goods, or the page does not show it: it outlasts them. */
  keepsPrice?: boolean
  /** The line takes neither the product's type nor the SKU's picture. */
  bare?: boolean
  /** The line has just lost its SKU: clear what else depended on it. */
  onChange?: (change: IdentityChange) => void
  /**
   * The hooks below run only for answers that still belong to the line. `isCosted`: the user has typed a
   * cost for these goods, which is newer than the SKU's.
   */
  onProduct?: (product: Product) => unknown
  onSku?: (sku: Sku, isCosted: boolean) => unknown
  /** `isFound`: the unit was typed, and is now found to be a known one. */
  onUnit?: (unit: { typed: boolean; isFound?: boolean }) => unknown
}

const NO_COLOR = { colorId: '', colorName: '', colorNo: '' }
const NO_SPEC = { specId: '', specName: '' }

export function useLineIdentity<Line extends IdentityLine>(
  editor: LineEditor<Line>,
  rules: IdentityRules = {},
) {
  const { line, customerId } = editor
  const {
    byName = false,
    edition = 'default',
    types = useProductTypes(),
    unitOf = stockUnitOf,
  } = rules
  const { variant } = editions[edition]
  const { hasSpecs, maySplitName = false } = catalogueEditions[edition]
  const splitsName = computed(
    () => maySplitName && !rules.oneName && isOn(editor.configObj.value.productNameAndNumberSplit),
  )
  const productTurns = createTurns()
  const skuTurns = createTurns()
  let productLoad: Promise<unknown> | undefined
  /** Whether a lookup that still matters got no answer. A refusal is one. */
  let isLost = () => false
  /** The line's cost when its goods were chosen. */
  let costAtChoice: Numeric
  const unit = watchUnit(() => line.value)
  /** The line when the name on it was typed over other goods. What has changed since is for the new ones. */
  let former: IdentityLine | undefined

  const write = (fields: IdentityLine) => void Object.assign(line.value, fields)

  const productText = () => (byName ? line.value.productName : line.value.productNumber)

  /** The goods may have a SKU that the line lacks. Choosing them again asks again. */
  const lacksSku = () => isLost() && !hasId(line.value.skuId)

  function noteLoss(error: unknown, isLatest: () => boolean): never {
    if (!(error instanceof RequestError && error.kind === 'refused')) isLost = isLatest
    throw error
  }

  const isCosted = () => !isBlank(line.value.costPrice) && line.value.costPrice !== costAtChoice

  function isRepeat(field: NonNullable<IdentityRules['choosesAgain']>[number], id?: Code) {
    const held = field === 'type' ? line.value.productType : line.value[`${field}Id`]
    return sameValue(id, held) && !rules.choosesAgain?.includes(field)
  }

  function change(field: IdentityChange['field'], typed: boolean, fields: IdentityLine) {
    skuTurns.cancel()
    const name = line.value[`${field}Name`]
    // Where name and number are kept apart, typed goods can have the number only.
    const isFirst = isBlank(name || (field === 'product' && line.value.productNumber))
    const hadId = hasId(line.value[`${field}Id`])
    // A typed colour or spec was chosen when it was typed, not when the catalogue is found to have it.
    const names = [fields[`${field}Name`], fields.colorNo]
    const isFound = !typed && name && !hadId && names.includes(name)
    const hadGoods = hadId || hasId(line.value.skuId)
    write({ ...(hasId(line.value.skuId) && withoutPicture()), ...fields, skuId: '', sku: {} })
    const changed = { field, typed, isFirst, hadId }
    if (replacesProduct(changed) && !rules.keepsPrice) write({ unitPrice: '' })
    rules.onChange?.(changed)
    // What was typed before there were any is for the goods to come.
    if (hadGoods && !isFound) costAtChoice = line.value.costPrice
  }

  // The next line's goods have a cost of their own.
  watch(editor.round, () => (costAtChoice = line.value.costPrice), { flush: 'sync' })

  /**
   * A picture that was not uploaded for the line itself shows its former goods. Not every stored line
   * keeps its `attachId`: there, one that its SKU does not have was uploaded.
   */
  function withoutPicture() {
    const { picture, attachId, sku, skuDetail } = line.value
    const known = hasId(sku?.id) ? sku : skuDetail
    const isOwn = hasId(attachId) || (known && known.picture !== picture)
    return picture && !isOwn && !rules.bare ? { picture: '' } : {}
  }

  function changeProduct(typed: boolean, fields: IdentityLine) {
    // Goods whose lookup was lost are only asked for again. What was entered for them stays.
    if (!typed && isRepeat('product', fields.productId ?? '')) return
    productTurns.cancel()
    const emptied = { ...withoutPicture(), ...NO_COLOR, ...(hasSpecs && NO_SPEC) }
    change('product', typed, { ...fields, productObj: {}, ...emptied })
    unit.note()
  }

  function takeType(product: Product) {
    const type = types.find(product.type)
    const isNamed = line.value.productTypeName && sameValue(type?.id, line.value.productType)
    if (type && !isNamed) write({ productTypeName: type.name })
    write({ productType: product.type ?? line.value.productType })
  }

  async function loadProduct(id: Id) {
    const isLatest = productTurns.take()
    const product = await dataOf($api.product.remote(`get.${variant}`, { id })).catch(
      (error: unknown) => noteLoss(error, isLatest),
    )
    if (!isLatest() || !product) return
    if (!rules.bare) takeType(product)
    write({ productObj: product, ...(!unit.isNewer() && unitOf(product)) })
    const wasCosted = isCosted()
    const followed = rules.onProduct?.(product)
    if (!wasCosted) costAtChoice = line.value.costPrice
    await followed
  }

  /** A typed name is found to be another product's. Only what was entered since it was typed stays. */
  function leaveFormer(before: IdentityLine, fields: IdentityLine) {
    const now = Object.entries(line.value) as [keyof IdentityLine, unknown][]
    const entered = Object.fromEntries(now.filter(([key, value]) => value !== before[key]))
    change('product', false, { ...fields, productObj: {} })
    write({
      ...entered,
      ...(!('colorName' in entered) && NO_COLOR),
      ...(hasSpecs && !('specName' in entered) && NO_SPEC),
      ...fields,
    })
    costAtChoice = before.costPrice
  }

  /** Without a product, empties the field. */
  async function selectProduct(product?: ProductHit) {
    const { id = '', name, number } = product ?? {}
    if (isRepeat('product', id) && !lacksSku()) return
    const fields = {
      productId: id,
      productName: name || number || '',
      productNumber: number || name || '',
    }
    if (!isTypedProduct({ name, number }, line.value.productId, productText()))
      changeProduct(false, fields)
    else if (former && !sameValue(former.productId, id)) leaveFormer(former, fields)
    else write(fields)
    if (hasId(id)) await Promise.all([(productLoad = loadProduct(id)), lookUpSku()])
  }

  function typeProduct(text: string) {
    const { productId } = line.value
    const isFirst = !hasId(productId) && !productText()
    if (rules.keepsTyped && !hasId(productId)) {
      unit.note()
      write(byName ? { productName: text } : { productNumber: text })
      if (!isFirst) costAtChoice = line.value.costPrice
    } else {
      if (!text) return selectProduct()
      const productName = splitsName.value ? '' : text
      changeProduct(true, { productId: '', productNumber: byName ? '' : text, productName })
    }
    former = isFirst ? undefined : { ...line.value, productId }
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
    const { productId, skuId } = line.value
    const isOther = !sameValue(fields.productId, productId) || !sameValue(fields.skuId, skuId)
    write({ ...(isOther && withoutPicture()), ...fields, sku: {} })
    // Next to the former SKU's picture, one that the goods brought would pass for an uploaded one.
    if (fields.picture) write({ skuDetail: undefined })
    costAtChoice = line.value.costPrice
    former = hasId(productId) && !hasId(fields.productId) ? { ...line.value, productId } : undefined
    if (former) unit.note()
  }

  async function lookUpSku() {
    const { productId, colorId, specId, skuId } = line.value
    if (hasId(skuId) && !rules.rereadsSku) return
    if (!hasId(productId)) return
    if (hasId(colorId) && (!hasSpecs || hasId(specId))) return loadSku()
    if (!rules.skuOnOneAxis || hasId(colorId) === hasId(specId)) return
    const isLatest = skuTurns.take()
    await Promise.allSettled([productLoad])
    const sku = await rules.skuOnOneAxis().catch((error: unknown) => noteLoss(error, isLatest))
    if (isLatest() && sku && !hasId(line.value.skuId)) await takeSku(sku)
  }

  /** Asks with the ids that the line has, also when it lacks a colour or a spec. */
  async function loadSku(onSku = rules.onSku) {
    const { productId = '', colorId } = line.value
    const specId = hasSpecs ? line.value.specId : 0
    const isLatest = skuTurns.take()
    const sku = await dataOf(
      $api.product.remote(`getSku.${variant}`, { productId, colorId, specId }),
    ).catch((error: unknown) => noteLoss(error, isLatest))
    // Prices go by unit, and the unit comes with the product.
    if (onSku) await Promise.allSettled([productLoad])
    if (isLatest() && sku && hasId(sku.id)) await takeSku(sku, onSku)
  }

  async function takeSku(sku: Sku, onSku = rules.onSku) {
    write({ sku, skuId: sku.id, colorNo: sku.colorNo ?? '' })
    const keepsPicture = hasId(line.value.attachId) || (rules.keepsPicture && !sku.picture)
    if (!keepsPicture && !rules.bare) write({ picture: sku.picture ?? '' })
    await onSku?.(sku, isCosted())
  }

  function setColor(color?: Partial<ChosenColor>) {
    const colorId = color?.colorId ?? color?.id ?? ''
    if (isRepeat('color', colorId)) return
    change('color', false, {
      colorId,
      colorName: color?.colorName ?? color?.name ?? '',
      colorNo: color?.colorNo ?? '',
    })
  }

  function setSpec(spec?: Partial<ChosenSpec>) {
    const specId = spec?.specId ?? spec?.id ?? ''
    if (isRepeat('spec', specId)) return
    change('spec', false, { specId, specName: spec?.specName ?? spec?.name ?? '' })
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
    if (colorName) change('color', true, { ...NO_COLOR, colorName })
    else return selectColor()
  }

  function typeSpec(specName: string) {
    if (specName) change('spec', true, { ...NO_SPEC, specName })
    else return selectSpec()
  }

  function selectUnit(unit?: Pick<Unit, 'id' | 'name'>) {
    if (isRepeat('unit', unit?.id)) return
    const { unitId, unitName } = line.value
    const isFound = !hasId(unitId) && !!unitName && unit?.name === unitName
    write({ unitId: unit?.id ?? '', unitName: unit?.name ?? '' })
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
    lacksSku,
  }
}

export type LineIdentityBlock = ReturnType<typeof useLineIdentity>
