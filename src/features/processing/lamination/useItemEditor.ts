/*
 * Prepares the editing of one lamination item. `load` fetches the settings, warehouses and product
 * types, the shared line editor holds the item, and `addBaseFabric` adds a preset row to it.
 * `addBaseFabric` reads what `load` fills, so a row added earlier gets only the fallbacks. The
 * same line, types, settings and read-only flag are offered under `recipeOwner`, so a taker works
 * on this item and not on a copy.
 */
import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { LaminationConfig } from '@/api/types/processing'
import { ProductTypeCode } from '@/common/contracts/catalogue'
import { loadTopWarehouses } from '@/common/queries'
import { dataOf } from '@/common/request'
import { isOn } from '@/common/values'
import { useProductTypes } from '@/documents/lines/identity/productTypes'
import { useLineEditor } from '@/documents/lines/useLineEditor'
import { offer } from '@/platform/navigation'
import { recipeOwner } from './contract'
import { newBaseFabric, newItem, type LaminationItem } from './item'
import { BASE_TYPE, BASE_WAREHOUSE, preset, typeFields } from './presets'

export function useItemEditor() {
  const types = useProductTypes()
  const warehouses = shallowRef<Named[]>([])
  const thConfig = shallowRef<LaminationConfig>()

  async function load() {
    // When one of the three requests fails, neither the settings nor the warehouses are assigned.
    const [config, rows] = await Promise.all([
      dataOf($api.yhcprocess.companyOrderConfigKey.get({ key: 'TH_PRODUCT_ORDER' })),
      loadTopWarehouses(),
      types.load(),
    ])
    thConfig.value = config?.thConfig
    warehouses.value = rows
  }

  const editor = useLineEditor<LaminationItem>({
    blank: newItem,
    load,
    // Reads `editor`, so it must not run before `useLineEditor` has returned. Only an item without
    // base fabrics is given one.
    ready() {
      const { skuItems } = editor.line.value
      for (const base of skuItems) base.isHide = false
      if (skuItems.length === 0) addBaseFabric()
    },
    problem: (item) => (item.unitName ? undefined : '请输入正确单位名称'),
    finish: (item) => ({ ...item, showBase: false }),
  })

  function addBaseFabric() {
    const { backingProductType, warehouseId } = thConfig.value ?? {}
    const usualType = types.list.value.find(({ isDefault }) => isOn(isDefault))
    const type = preset(
      types.list.value,
      backingProductType,
      BASE_TYPE,
      usualType ?? { id: ProductTypeCode.greige, name: '胚布' },
    )
    // With no warehouses at all, `preset` returns an empty object and the row starts without a
    // warehouse.
    const warehouse = preset(warehouses.value, warehouseId, BASE_WAREHOUSE, warehouses.value[0])
    editor.line.value.skuItems.push(
      newBaseFabric({
        ...typeFields(type),
        warehouseId: warehouse.id,
        warehouseName: warehouse.name,
      }),
    )
  }

  offer(recipeOwner, {
    itemObj: editor.line,
    productTypeList: types.list,
    thConfig,
    isDisabled: editor.readonly,
  })

  return { editor, types: types.list, warehouses, addBaseFabric }
}
