/** What a line takes and loses when its goods change: each function gives the fields to write. */
import type { OrderItem } from '@/api/types/document'
import type { Product, ProductHit, Sku } from '@/api/types/product'
import type { ChosenColor, ChosenSpec } from '@/common/contracts/catalogue'
import { hasId, sameValue } from '@/common/values'
import type { ProductTypes } from './productTypes'

export type IdentityLine = Omit<OrderItem, 'cloth'>

/** Without a choice, each gives the empty fields. */
export const productFields = ({ id = '', name, number }: Partial<ProductHit> = {}) => ({
  productId: id,
  productName: name || number || '',
  productNumber: number || name || '',
})

export const colorFields = (color: Partial<ChosenColor> = {}) => ({
  colorId: color.colorId ?? color.id ?? '',
  colorName: color.colorName ?? color.name ?? '',
  colorNo: color.colorNo ?? '',
})

export const specFields = (spec: Partial<ChosenSpec> = {}) => ({
  specId: spec.specId ?? spec.id ?? '',
  specName: spec.specName ?? spec.name ?? '',
})

/** An uploaded picture is the line's own. Any other one is the SKU's, and comes and goes with it. */
export const withoutSku = ({ skuId, attachId }: IdentityLine): IdentityLine => ({
  skuId: '',
  sku: {},
  ...(hasId(skuId) && !hasId(attachId) && { picture: '' }),
})

export const withSku = ({ attachId }: IdentityLine, sku: Sku): IdentityLine => ({
  sku,
  skuId: sku.id,
  colorNo: sku.colorNo ?? '',
  ...(!hasId(attachId) && { picture: sku.picture ?? '' }),
})

/** The caption that the line has for the same type stays: the picker's, or a stored one. */
export function typeOf(
  line: IdentityLine,
  { type }: Pick<Product, 'type'>,
  types: ProductTypes,
): IdentityLine {
  const held = sameValue(type, line.productType) && line.productTypeName
  return {
    productType: type ?? line.productType,
    productTypeName: held || types.find(type)?.name || line.productTypeName,
  }
}
