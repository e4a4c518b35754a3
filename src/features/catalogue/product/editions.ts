/** What the product editor does differently in the default, zd and xb editions. */
import type { Named } from '@/api/types/common'
import type { ProductBody, Sku } from '@/api/types/product'
import { jargon } from '@/common/jargon'
import type { Rights } from '@/common/rights'
import { GRID_PRODUCT_TYPES, STANDARD_PRODUCT_TYPES } from '@/documents/lines/identity/productTypes'
import type { FactLine } from '@/lists'
import { PRODUCT_RIGHTS, type May } from '../rights'
import { materialBody, textileBody, withTextileFields, type MaterialForm } from './materialForm'
import { skusByColor, skusByColorAndSpec } from './skuLists'

export interface MaterialEdition {
  /** Without them nothing depends on a permission. */
  rights?: Rights
  /** The built-in types. */
  types: Named[]
  /** The company's own types replace the built-in ones. */
  loadsTypes?: boolean
  /** Unit ratios, the quotation range and printing. */
  textileFields?: boolean
  /** Android's permission is explained before the picture chooser opens. */
  explainsPermission?: boolean
  isZhiDai?: 1
  skuPage: string
  /** Where a tap edits a colour number: on each SKU, or on the colour, for all its SKUs. */
  colorNoOn: 'sku' | 'color'
  colorNoTitle: () => string
  complete?: (form: MaterialForm) => MaterialForm
  toBody: (form: MaterialForm) => ProductBody
  updateItemList: (form: MaterialForm) => Sku[]
  skuTitle: (sku: Sku) => string
  skuLines: (sku: Sku, may: May) => FactLine[]
}

const colorText = (sku: Sku) => `${jargon('colorName')}：${sku.colorName ?? ''}`
const price = (label: string, value: Sku['unitPrice']) => ({ label, value: value || 0 })
const warning = (sku: Sku) => ({
  label: '库存预警：',
  value: `${sku.stockLowerWarn || 0}~${sku.stockUpperWarn || 0}`,
})

const textile: MaterialEdition = {
  rights: PRODUCT_RIGHTS,
  types: STANDARD_PRODUCT_TYPES,
  loadsTypes: true,
  textileFields: true,
  explainsPermission: true,
  skuPage: '/sub-product/pages/skuDetail',
  colorNoOn: 'sku',
  colorNoTitle: () => '请输入色号',
  complete: withTextileFields,
  toBody: textileBody,
  updateItemList: skusByColor,
  skuTitle: colorText,
  skuLines: (sku, may) => [
    may('sellPrice') && [price('剪版价：', sku.cutUnitPrice), price('大货价：', sku.bulkPrices$)],
    [may('purPrice') && price('采购价：', sku.enterUnitPrice), warning(sku)],
  ],
}

const zd: MaterialEdition = {
  types: GRID_PRODUCT_TYPES,
  isZhiDai: 1,
  skuPage: '/sub-product/pages/zd/skuDetail',
  colorNoOn: 'color',
  colorNoTitle: () => `请输入${jargon('colorNo')}`,
  toBody: materialBody,
  updateItemList: skusByColorAndSpec,
  skuTitle: (sku) => `规格：${sku.specName ?? ''}　${colorText(sku)}`,
  skuLines: (sku) => [
    [price('零售价：', sku.retailPrice), price('批发价：', sku.wholesalePrice)],
    [price('采购价：', sku.enterUnitPrice), warning(sku)],
  ],
}

const xb: MaterialEdition = {
  ...zd,
  skuPage: '/sub-product/pages/xb/skuDetail',
  colorNoTitle: () => '请输入色号',
  skuLines: (sku) => [{ label: '仓库：', value: sku.warehouseName || '未设置' }, warning(sku)],
}

export const materialEditions = { default: textile, zd, xb }
