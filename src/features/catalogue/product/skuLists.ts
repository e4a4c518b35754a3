/** How the default, zd and xb editions make their SKUs. One that stays keeps all its fields. */
import type { Sku } from '@/api/types/product'
import { sameValue } from '@/common/values'
import type { ProductForm } from './productForm'

type Lists = Pick<ProductForm, 'colors' | 'specs' | 'skus'>

export const skusByColor = ({ colors, skus }: Lists): Sku[] =>
  colors.map(({ colorId, colorName }) => ({
    colorId,
    colorName,
    ...skus.find((sku) => sameValue(sku.colorId, colorId)),
  }))

export const skusByColorAndSpec = ({ colors, specs, skus }: Lists): Sku[] =>
  colors.flatMap(({ colorId, colorName }) =>
    specs.map(({ specId, specName }) => ({
      colorId,
      colorName,
      specId,
      specName,
      ...skus.find((sku) => sameValue(sku.colorId, colorId) && sameValue(sku.specId, specId)),
    })),
  )
