import type { PreOrderItem } from '@/api/types/pre-order'
import { BULK } from './pricing'

/** A line of a pre-order as a textile order takes it over: a new one, whose rolls nobody knows yet. */
export const lineOfPreOrder = ({ id: _id, ...line }: PreOrderItem) => ({
  ...line,
  productTypeName: line.productType$,
  clothType: BULK,
  cloth: [],
})
