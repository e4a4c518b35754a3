import type { Id, Numeric } from '@/common/values'
import type { Color, Spec } from './catalogue'
import type { Code, CustomValue, Flag, MasterRecord, Named, Pictured } from './common'

/** The units of a product: stock, bulk (大货), cut (剪版) and the second unit of a pair. */
export interface ProductUnits {
  stockUnitId?: Id
  stockUnitName?: string
  bigUnitId?: Id
  bigUnitName?: string
  cutUnitId?: Id
  cutUnitName?: string
  otherUnitId?: Id
  otherUnitName?: string
  bigRatio?: Numeric
  cutRatio?: Numeric
}

export interface ProductHit extends Named {
  number?: string
}

export interface ProductRow extends MasterRecord, ProductUnits {
  number?: string
  picture?: string
  type?: Code
  type$?: string
  cateName?: string
  prCateNameList?: string[]
}

export interface ProductImage {
  id: Id
  url: string
}

export interface Product extends ProductRow {
  /** As an ingredient: what a unit of cloth takes, and the loss in percent. */
  unitUsage?: Numeric
  attritionRate?: Numeric
  /** Of the xb edition, whose price goes by product. */
  retailPrice?: Numeric
  prCateIds?: Id[]
  /** For each category, the ids from the top level down to it. */
  prCateIdsList?: Id[][]
  prCateFullNames?: string[]
  cateFullName?: string
  cateIds?: Id[]
  cateId?: Id
  otherUnitIds?: Id[]
  isMultUnit?: Flag
  isShowOnline?: Flag
  isNewProduct?: Flag
  isOrder?: Flag
  hasColorCard?: Flag
  isAmple?: Flag
  useSpec?: Flag
  useColor?: Flag
  searchImages?: ProductImage[]
  modelImages?: ProductImage[]
  colorCartImages?: ProductImage[]
  /** JSON text of a list of `Color`. */
  colors?: string
  /** JSON text of a list of `Spec`. */
  specs?: string
  skus?: Sku[]
  productQuotationInfoList?: QuotationRange[]
  supplierId?: Id
  supplierName?: string
  supplierProductNumber?: string
  supplierUnitPrice?: Numeric
  bossRemark?: string
  process?: string
  customVars?: CustomValue[]
}

type ReshapedOnSave = 'colors' | 'specs' | 'searchImages' | 'modelImages' | 'colorCartImages'

/** A product is saved with its colours and specs as lists, and its pictures as attachment ids. */
export interface ProductBody extends Partial<Omit<Product, ReshapedOnSave>> {
  colors?: Partial<Color & ProductColor>[]
  specs?: Partial<Spec & ProductSpec>[]
  /** The bh editor has no pictures of its own and sends them back as they came. */
  searchImages?: Id[] | ProductImage[]
  modelImages?: Id[] | ProductImage[]
  colorCartImages?: Id[] | ProductImage[]
}

/** A product of type 6. Its colours, specs and pictures go back as they came. */
export interface ColorCard extends Partial<Omit<Product, 'colors' | 'specs'>> {
  colors?: string | never[]
  specs?: string | never[]
  /** The finished product that the card shows; "0" for none. */
  relProductId?: Id
  relProductName?: string
  relProductNumber?: string
}

export interface ProductColor {
  colorId: Id
  colorName: string
  colorNo?: string
}

export interface ProductSpec {
  specId: Id
  specName: string
}

export interface Sku extends Pictured {
  id?: Id
  productId?: Id
  colorId?: Id
  colorName?: string
  specId?: Id
  specName?: string
  colorNo?: string
  supplierColorNumber?: string
  /** Marks the SKU of a product that has neither colours nor specs. */
  isNotSpecColor?: Flag
  stockLowerWarn?: Numeric
  stockUpperWarn?: Numeric
  costPrice?: Numeric
  /** The purchase price. */
  enterUnitPrice?: Numeric
  unitPrice?: Numeric
  cutUnitPrice?: Numeric
  /** The lowest price at which it may be sold. */
  bottomPrice?: Numeric
  retailPrice?: Numeric
  wholesalePrice?: Numeric
  bulkPrices?: BulkPriceTier[]
  /** The lowest and the highest tier price, as the product editor shows them. */
  bulkPrices$?: Numeric
  warehouseId?: Id
  warehouseName?: string
  barCodes?: SkuBarCode[]
}

export interface BulkPriceTier {
  startNum?: Numeric
  unitPrice?: Numeric
}

/** A SKU in one of its units. */
export interface SkuBarCode {
  unitId?: Id
  unitName?: string
  /** How many stock units one of this unit holds. */
  conversionValue?: Numeric
  barCode?: string
  stockCount?: Numeric
  /** The quantity from which the wholesale price holds. */
  startCount?: Numeric
  purchasePrice?: Numeric
  retailPrice?: Numeric
  wholesalePrice?: Numeric
  otherPriceList?: { priceGroupId: Id; unitPrice: Numeric }[]
}

export interface SkuUnits {
  stockUnitId?: Id
  stockUnitName?: string
  skuBarCodePriceList?: SkuBarCode[]
}

/** The prices of one SKU in one unit for one customer. */
export interface SkuPrice {
  skuId: Id
  unitId: Id
  groupPrice?: Numeric
  wholesalePrice?: Numeric
  startCount?: Numeric
  retailPrice?: Numeric
  purchasePrice?: Numeric
  costPrice?: Numeric
}

/** With an `id`, one of the company's SKUs; with only a name, an article it does not carry yet. */
export interface BarcodeLookup {
  id?: Id
  batch?: string
  companyId?: Id
  skuId?: Id
  barCode?: string
  productNumber?: string
  productId?: Id
  productName?: string
  colorId?: Id
  colorName?: string
  specId?: Id
  specName?: string
  stockUnitId?: Id
  stockUnitName?: string
  /** The unit that the barcode is printed on. */
  unitId?: Id
  unitName?: string
  imgList?: string[]
}

export interface QuotationRange {
  id?: Id
  productId?: Id
  roleId?: Id
  minPrice?: Numeric
  maxPrice?: Numeric
  remark?: string
}

/** A row of the quotation list. */
export interface Quotation extends QuotationRange {
  name?: string
  number?: string
}
