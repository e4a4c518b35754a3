/** What a new base fabric or ingredient starts with: as configured, else as last chosen, else the default. */
import type { Code, Named } from '@/api/types/common'
import { sameValue } from '@/common/values'
import { storage } from '@/platform/storage'

/** The storage keys of a choice's id and name. */
type Memory = readonly [id: string, name: string]

export const BASE_TYPE: Memory = ['productType-th', 'productTypeName-th']
export const BASE_WAREHOUSE: Memory = ['warehouseId-th', 'warehouseName-th']
export const INGREDIENT_TYPE: Memory = ['productType-pf', 'productTypeName-pf']

export function remember([idKey, nameKey]: Memory, { id, name }: Named) {
  storage.set(idKey, id)
  storage.set(nameKey, name)
}

export function preset(
  options: readonly Named[],
  configured: Code | undefined,
  [idKey, nameKey]: Memory,
  usual?: Named,
): Partial<Named> {
  const [chosenId, chosenName] = [storage.get<Code>(idKey), storage.get<string>(nameKey)]
  return (
    options.find(({ id }) => sameValue(id, configured)) ??
    // The phone may have remembered it for another company, where the same code can mean another type.
    options.find(({ id, name }) => sameValue(id, chosenId) && name === chosenName) ??
    usual ??
    {}
  )
}

export const typeFields = ({ id, name }: Partial<Named>) => ({
  productType: id,
  productTypeName: name,
})
