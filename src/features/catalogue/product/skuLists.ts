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

/** The number that the SKUs of a colour share. A new one takes it too. */
export const colorNoOf = ({ colorId }: Pick<Sku, 'colorId'>, { colors, skus }: Lists) =>
  [...skus, ...colors].find((entry) => entry.colorNo && sameValue(entry.colorId, colorId))?.colorNo

export const skusByColorAndSpec = (lists: Lists): Sku[] =>
  lists.colors.flatMap((color) => {
    const { colorId, colorName } = color
    const colorNo = colorNoOf(color, lists)
    return lists.specs.map(({ specId, specName }) => ({
      colorId,
      colorName,
      specId,
      specName,
      ...(colorNo && { colorNo }),
      ...lists.skus.find((sku) => sameValue(sku.colorId, colorId) && sameValue(sku.specId, specId)),
    }))
  })
