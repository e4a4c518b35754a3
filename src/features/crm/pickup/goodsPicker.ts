/*
 * Declares the contract through which chosen products are handed over.
 */
import type { Named } from '@/api/types/common'
import { defineContract } from '@/platform/navigation'

export const goodsPicker = defineContract<{ selectProductList(products: Named[]): unknown }>(
  'goodsPicker',
)
