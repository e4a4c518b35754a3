/*
 * Turns a found product into an order's three product fields, and a line into its product and
 * colour text; a product with an empty name shows its number.
 */
import type { LineIdentity } from '@/api/types/document'
import type { ProductChoice } from '@/api/types/processing'
import type { ProductHit } from '@/api/types/product'
import { joined } from '@/common/texts'

/** Without a product, the emptied fields. */
export const productChoice = (product?: Partial<ProductHit>): ProductChoice => ({
  productId: product?.id ?? '',
  productName: product?.name || product?.number || '',
  productNumber: product?.number ?? '',
})

export const productAndColor = (line: Pick<LineIdentity, 'productName' | 'colorName'>) =>
  joined(line.productName, '/', line.colorName)
