/** The product, colour and spec pickers: how they are opened and what they hand back. */
import type { Color, Spec } from '@/api/types/catalogue'
import type { Code } from '@/api/types/common'
import type { ProductColor, ProductRow, ProductSpec } from '@/api/types/product'
import { defineContract, navigateTo } from '@/platform/navigation'
import type { Id } from '../values'

/** One of the product's own colours, or a colour of the catalogue, which also has `id` and `name`. */
export type ChosenColor = ProductColor & Partial<Color>
export type ChosenSpec = ProductSpec & Partial<Spec>

/** The fixed product types that pages ask for by themselves. */
export const ProductTypeCode = { finished: 1, greige: 3, material: 4, colorCard: 6 } as const

/** The opener takes the row's `type` and `type$` as its line's product type. */
export const productPicker = defineContract<{ selectProduct(product: ProductRow): void }>(
  'productPicker',
)

/** A list when opened with `selects` 1, otherwise one colour or nothing. */
export const colorPicker = defineContract<{
  selectColor(choice?: ChosenColor | ChosenColor[]): void
}>('colorPicker')

/** A list when opened with `selects` 1, otherwise one spec or nothing. */
export const specPicker = defineContract<{
  selectSpec(choice?: ChosenSpec | ChosenSpec[]): void
}>('specPicker')

type ProductPickerQuery = {
  customerId?: Id
  /** The product type that the list starts on. */
  type?: Code
  /** Hides the type menu. */
  onlyType?: boolean
}

export type AxisPickerQuery<Chosen> = {
  /** 1 for multiple choice. */
  selects?: 1
  /** 1 reads the product's own colours or specs through the zd paths. */
  isZhiDai?: 1
  /** 1 lists only the product's own. */
  onlyProList?: 1
  proModel?: { id?: Id; name?: string }
  oldSelects?: Partial<Chosen>[]
  customerId?: Id
  type?: Code
}

export const openProductPicker = (
  query: ProductPickerQuery,
  path = '/sub-product/pages/productManage',
) => navigateTo(path, { pageState: 1, ...query })

export const openColorPicker = (query: AxisPickerQuery<ChosenColor>) =>
  navigateTo('/sub-product/pages/colorManage', { pageState: 1, ...query })

export const openSpecPicker = (query: AxisPickerQuery<ChosenSpec>) =>
  navigateTo('/sub-product/pages/specManage', { pageState: 1, ...query })
