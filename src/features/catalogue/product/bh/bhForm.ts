/** The product of the bh edition, between the server's record and its save. */
import type { CustomValue, Named } from '@/api/types/common'
import type { Product, ProductBody } from '@/api/types/product'
import { isBlank, isOn, sameValue, type Id } from '@/common/values'
import {
  derivedFields,
  newProduct,
  numberProblem,
  readProduct,
  type ProductForm,
} from '../productForm'
import { barCodeBody, newBarCode, readBarCode, withFiguresOf, type BhSku } from '../../sku/barCodes'
import { rebuildSkus } from './rebuildSkus'

/**
 * Position ties these to the rows of each SKU: row 0 is the stock unit's, and row i + 1 belongs to
 * `otherUnitIds[i]`. Each change here must be made in all SKUs as well.
 */
export interface BhForm extends ProductForm<BhSku> {
  /** "" for a further unit that is not chosen yet. */
  otherUnitIds: Id[]
  customVars: CustomValue[]
}

/** The company's parameters, each with the value that `filled` holds for it, or else its own. */
export const withValues = (
  params: readonly CustomValue[],
  filled?: readonly CustomValue[] | null,
) =>
  params.map((param) => ({
    ...param,
    value: filled?.find(({ id }) => sameValue(id, param.id))?.value || param.value,
  }))

/**
 * Clearing the values first takes away the default that withValues falls back on, so an unfilled
 * parameter stays empty.
 */
const emptied = (params: readonly CustomValue[]) => params.map((param) => ({ ...param, value: '' }))

/**
 * Ends with rebuildSkus, so even a product without specs and colours starts with one SKU to fill
 * in.
 */
export function newBhProduct(groups: readonly Named[], params: readonly CustomValue[]): BhForm {
  const form = {
    ...newProduct<BhSku>(),
    useSpec: 0,
    useColor: 0,
    otherUnitIds: [],
    customVars: emptied(params),
    supplierId: '',
    supplierName: '',
    supplierProductNumber: '',
    supplierUnitPrice: '',
    process: '',
    bossRemark: '',
  }
  return { ...form, skus: rebuildSkus(form, groups) }
}

export function readBhProduct(
  record: Product,
  groups: readonly Named[],
  params: readonly CustomValue[],
): BhForm {
  const otherUnitIds = record.otherUnitIds ?? []
  // In row order. With units 个, 包 and 箱, a SKU that has one row gets new rows for 包 and 箱; one
  // with enough rows gets none.
  const unitIds = [record.stockUnitId, ...otherUnitIds]
  const skus = (record.skus ?? []).map((sku) => {
    const rows = (sku.barCodes ?? []).map((row) => readBarCode(row, groups))
    // Rows are found by position, so a SKU that came with too few is filled up.
    const missing = unitIds.slice(rows.length).map((unitId) => newBarCode(unitId, groups))
    return { ...sku, barCodes: [...rows, ...missing] }
  })
  // The order matters: defaults first, then the raw record, then what readProduct makes of it, and
  // last the parts worked out here.
  const form = {
    ...newBhProduct(groups, params),
    ...record,
    ...readProduct(record),
    customVars: withValues(emptied(params), record.customVars),
    otherUnitIds,
    skus,
  }
  // No changed list is named, so an empty list doesn't discard stored SKUs. Combinations without
  // one get a new SKU, and stored SKUs that fit no combination are left out.
  return { ...form, skus: rebuildSkus(form, groups) }
}

/**
 * Gives the first problem's text, or false when there is none; the number is checked before the
 * units.
 */
export const bhProblem = (form: BhForm) =>
  numberProblem(form) || (form.otherUnitIds.some(isBlank) && '其他单位不能为空！请删除空的其他单位')

/**
 * The flags, lists and SKUs come after the spreads so that they replace the form's own versions.
 * Colours and specs are renamed to `id` and `name`.
 */
export const bhBody = (form: BhForm, groups: readonly Named[]): ProductBody => ({
  ...form,
  ...derivedFields(form),
  useSpec: isOn(form.useSpec) ? 1 : 0,
  useColor: isOn(form.useColor) ? 1 : 0,
  colors: form.colors.map(({ colorId, colorName }) => ({ id: colorId, name: colorName })),
  specs: form.specs.map(({ specId, specName }) => ({ id: specId, name: specName })),
  skus: form.skus.map((sku) => ({
    ...sku,
    barCodes: sku.barCodes.map((row) => barCodeBody(row, groups)),
  })),
})

/**
 * Needs a row at this position in every SKU and throws otherwise; reading and addOtherUnit see to
 * that.
 */
function setRowUnit(form: BhForm, position: number, unitId: Id) {
  for (const { barCodes } of form.skus) barCodes[position]!.unitId = unitId
}

export function setBhStockUnit(form: BhForm, unit: Named) {
  form.stockUnitId = unit.id
  form.stockUnitName = unit.name
  setRowUnit(form, 0, unit.id)
}

/**
 * The blank unit and its rows are both added at the end, which keeps positions aligned. Each SKU
 * gets its own row object, and bhProblem refuses the form until a unit is chosen.
 */
export function addOtherUnit(form: BhForm, groups: readonly Named[]) {
  form.otherUnitIds.push('')
  for (const { barCodes } of form.skus) barCodes.push(newBarCode('', groups))
}

export function setOtherUnit(form: BhForm, index: number, unitId: Id) {
  form.otherUnitIds[index] = unitId
  setRowUnit(form, index + 1, unitId)
}

/**
 * `index` counts further units, so the rows start one later. Removing index 0 from 包 and 箱 turns
 * the rows 个, 包, 箱 into 个, 箱.
 */
export function removeOtherUnits(form: BhForm, index: number, count = 1) {
  form.otherUnitIds.splice(index, count)
  for (const { barCodes } of form.skus) barCodes.splice(index + 1, count)
}

/** The other SKUs take the first one's warnings and rows, barcodes included. */
export function copyToOthers([first, ...others]: BhSku[]) {
  if (!first) return
  const { stockUpperWarn, stockLowerWarn } = first
  for (const sku of others) {
    // Rows are paired by position, and each SKU gets a new array as long as the first one's. The
    // SKU's own row is passed along so that its id is kept.
    const barCodes = first.barCodes.map((row, index) => withFiguresOf(row, sku.barCodes[index]))
    Object.assign(sku, { stockUpperWarn, stockLowerWarn, barCodes })
  }
}
