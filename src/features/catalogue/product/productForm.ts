/** What the editors of all editions hold of a product, and the rules that they share. */
import type { Color, Spec } from '@/api/types/catalogue'
import type { Named } from '@/api/types/common'
import type { Product, ProductUnits, Sku } from '@/api/types/product'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { session } from '@/common/session'
import { isBlank, isOn, parseJson, sameValue, type Id } from '@/common/values'

export interface ProductForm<OwnSku = Sku> extends Partial<
  Omit<Product, 'colors' | 'specs' | 'skus'>
> {
  colors: ChosenColor[]
  specs: ChosenSpec[]
  skus: OwnSku[]
}

export const PRODUCT_STATES: Named[] = [
  { id: 1, name: '启用' },
  { id: 3, name: '停用' },
]

export const statusCaption = (status: unknown) => (sameValue(status, 1) ? '启用' : '停用')

export const numberProblem = ({ number }: Pick<Product, 'number'>) =>
  isBlank(number) && '请输入必填项'

export const newProduct = <OwnSku>(): ProductForm<OwnSku> => ({
  companyId: session.companyId,
  type: 1,
  status: 1,
  status$: '启用',
  sort: 100,
  cateFullName: '',
  prCateIds: [],
  prCateIdsList: [],
  stockUnitId: '',
  isMultUnit: 0,
  specs: [],
  colors: [],
  skus: [],
})

/** The fields that every editor reshapes when a record arrives. */
export const readProduct = (record: Product) => ({
  colors: (parseJson<Color[]>(record.colors) ?? []).map((color): ChosenColor => ({
    ...color,
    colorId: color.id,
    colorName: color.name,
  })),
  specs: (parseJson<Spec[]>(record.specs) ?? []).map((spec): ChosenSpec => ({
    ...spec,
    specId: spec.id,
    specName: spec.name,
  })),
  status$: statusCaption(record.status),
  cateFullName: record.prCateFullNames?.join('，') ?? '',
})

type Units = ProductUnits & Pick<Product, 'isMultUnit'>

export function setStockUnit(product: Units, unit: Named) {
  product.stockUnitId = unit.id
  product.stockUnitName = unit.name
  followStockUnit(product)
}

/** Unless a product has several units, it is cut and sold in bulk in its stock unit. */
export function followStockUnit(product: Units) {
  if (!isOn(product.isMultUnit)) resetSaleUnits(product)
}

export function resetSaleUnits(product: ProductUnits) {
  product.cutUnitId = product.bigUnitId = product.stockUnitId
  product.cutUnitName = product.bigUnitName = product.stockUnitName
}

/** Two units that are both unset count as the same. */
export const isSameUnitId = (a?: Id, b?: Id) => `${a ?? ''}` === `${b ?? ''}`

/** What every edition derives for its save. */
export const derivedFields = (product: ProductUnits & Pick<Product, 'cateIds'>) => ({
  ...(product.cateIds?.length && { cateId: product.cateIds.at(-1) }),
  ...(isSameUnitId(product.cutUnitId, product.stockUnitId) && { cutRatio: '1' }),
  ...(isSameUnitId(product.bigUnitId, product.stockUnitId) && { bigRatio: '1' }),
})
