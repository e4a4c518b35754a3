/*
 * Builds the bh editor's state on useProductRecord, which loads, saves and deletes, and adds the
 * changes that need requests or replace whole lists. The colours and specs are the source of the
 * SKUs: a change to either list here ends in rebuild, which replaces product.value.skus. Switching
 * an axis on or off leaves it with a single placeholder entry, and a looked-up barcode fills the
 * form through the same steps.
 */
import { ref } from 'vue'
import { $api } from '@/api'
import type { CustomValue, Named } from '@/api/types/common'
import type { BarcodeLookup, Product } from '@/api/types/product'
import { showsSpec, type useCompanyConfig } from '@/common/companyConfig'
import { reportError } from '@/common/errors'
import { jargon } from '@/common/jargon'
import { askForBarcode } from '@/common/permissions'
import { dataOf, rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { hasId, sameValue } from '@/common/values'
import type { useUnits } from '@/lists'
import { mayClear, toast } from '@/platform/dialogs'
import { offer } from '@/platform/navigation'
import { bhSkuSource, skuOwner } from '../../sku/contracts'
import { useAxisPickers, type Axis } from '../useAxisPickers'
import { useProductRecord } from '../useProductRecord'
import { isFilled, type BhSku } from '../../sku/barCodes'
import {
  bhBody,
  bhProblem,
  newBhProduct,
  readBhProduct,
  removeOtherUnits,
  setBhStockUnit,
  withValues,
  type BhForm,
} from './bhForm'
import { addUnit, createPlaceholders, findOrAdd, loadCustomParams } from './lookups'
import { rebuildSkus } from './rebuildSkus'

export interface BhSettings {
  opened?: Product
  unitList: ReturnType<typeof useUnits>
  config: ReturnType<typeof useCompanyConfig>
  priceGroups: Named[]
  customParams: CustomValue[]
}

/** The bh editor's product, and the changes to it that need the server. */
export function useBhProduct({ priceGroups, customParams, opened, unitList, config }: BhSettings) {
  const priceGroupList = ref(priceGroups)
  // Reassigned by reloadParams; blank and read look it up when they run, so a later reload of the
  // record uses the newer set.
  let params = customParams

  const { record: product, ...stored } = useProductRecord<BhForm>({
    edition: 'bh',
    opened,
    unitList,
    blank: () => newBhProduct(priceGroupList.value, params),
    read: (record) => readBhProduct(record, priceGroupList.value, params),
    problem: bhProblem,
    toBody: (form) => bhBody(form, priceGroupList.value),
    setStockUnit: setBhStockUnit,
  })
  const { configObj, showForm } = config

  const placeholder = createPlaceholders()
  // Asked for ahead of need, and a failure is only reported here; turnAxis and prefill ask again
  // and wait for the answer.
  placeholder('color').catch(reportError)
  placeholder('spec').catch(reportError)

  offer(bhSkuSource, { curModel: product, unitList, priceGroupList, showForm })
  offer(skuOwner, { updateSku: (index, sku) => (product.value.skus[index] = sku as BhSku) })

  function rebuild(changed: Axis) {
    product.value.skus = rebuildSkus(product.value, priceGroupList.value, changed)
  }

  function keepOnly(axis: Axis, { id, name }: Named) {
    if (axis === 'color') product.value.colors = [{ id, name, colorId: id, colorName: name }]
    else product.value.specs = [{ id, name, specId: id, specName: name }]
    rebuild(axis)
  }

  async function turnAxis(axis: Axis, on: boolean) {
    const none = await placeholder(axis)
    // A SKU is lost if it has another entry than the placeholder, or no entry but content of its
    // own. With placeholder 9, specId 5 is lost, specId 9 stays, and an unset specId counts only
    // when isFilled holds.
    const isLost = (sku: BhSku) => {
      const entryId = sku[`${axis}Id`]
      return !sameValue(entryId, none.id) && (hasId(entryId) || isFilled(sku))
    }
    const word = axis === 'color' ? jargon('colorName') : '规格'
    const what = on ? '价格和条码' : `${word}及其价格和条码`
    // Nothing has changed yet, so a refusal can simply return. The prompt is skipped when no SKU
    // is lost.
    if (product.value.skus.some(isLost) && !(await mayClear(what))) return
    keepOnly(axis, none)
    product.value[axis === 'color' ? 'useColor' : 'useSpec'] = on ? 1 : 0
  }

  function removeEntry(axis: Axis, index: number) {
    product.value[`${axis}s`].splice(index, 1)
    rebuild(axis)
  }

  async function addStockUnit(name: string) {
    const unit = await addUnit(name)
    setBhStockUnit(product.value, unit)
    // A new array rather than a push makes the watch on this ref run; the list may still be unset.
    unitList.value = [...(unitList.value ?? []), unit]
  }

  async function reloadParams() {
    params = await loadCustomParams()
    product.value.customVars = withValues(params, product.value.customVars)
  }

  async function unitNamed(name: string) {
    const known = unitList.value?.find((unit) => unit.name === name)
    if (known) return known
    const unit = await addUnit(name, { status: 1 })
    const { companyId } = session
    unitList.value = await rowsOf($api.unit.list.post({ companyId, pageSize: 1000 }))
    return unit
  }

  /** Asks for everything first, so that a failure leaves the form as it was. */
  async function prefill({ productName, productNumber, ...article }: BarcodeLookup) {
    const usesSpecs = showsSpec(configObj.value)
    const specName = usesSpecs && article.specName
    const color = await placeholder('color')
    const unit = article.unitName && (await unitNamed(article.unitName))
    const spec = specName && (await findOrAdd('spec', specName, { query: { pageSize: 200 } }))

    // Read after the last await, since a reload meanwhile would have replaced the record. From
    // here on nothing waits, so the changes land together.
    const form = product.value
    // When specs are not shown, Object.assign skips the false and useSpec keeps its value.
    Object.assign(form, { name: productName, number: productNumber }, usesSpecs && { useSpec: 1 })
    removeOtherUnits(form, 0, Infinity)
    keepOnly('color', color)
    if (unit) setBhStockUnit(form, unit)
    if (spec) keepOnly('spec', spec)
    // Must come last, because keepOnly replaces the SKUs. It counts on the rebuild leaving at
    // least one SKU with a barcode row.
    form.skus[0]!.barCodes[0]!.barCode = article.barCode
  }

  const quickAdd = stored.form.guard(async () => {
    const barCode = await askForBarcode()
    if (!barCode) return
    const found = await dataOf($api.product.remote('detailProductSku.url_bh', { barCode }))
    // A match with an id already belongs to a product and leaves the form alone; one with only a
    // name fills it, and one with neither does nothing.
    if (found?.id) toast('该条码已与商品绑定，无效')
    else if (found?.productName) await prefill(found)
  })

  return {
    ...stored,
    product,
    configObj,
    showForm,
    priceGroupList,
    pick: useAxisPickers({ product: () => product.value, isZhiDai: 1, onChange: rebuild }),
    turnAxis,
    removeEntry,
    addStockUnit,
    reloadParams,
    quickAdd,
  }
}
