import { rightsOf, type Rights } from '@/common/rights'

export type May = ReturnType<typeof rightsOf>

export const PRODUCT_RIGHTS: Rights = { module: 'productModule', group: 'product' }

/** An edition that names no rights lets everyone do everything. */
export const mayOf = (rights?: Rights): May => (rights ? rightsOf(rights) : () => true)
