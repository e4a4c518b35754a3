/** On a slow line a typed product is found in the catalogue only after more has been entered for it. */
import type { ProductHit } from '@/api/types/product'
import { hasId, type Id } from '@/common/values'

/** Whether the product is the one whose name or number was typed: what was entered for it stays. */
export const isTypedProduct = (
  { name, number }: Partial<ProductHit>,
  heldId: Id | null | undefined,
  typed: string | null | undefined,
) => !!typed && !hasId(heldId) && [name, number].includes(typed)

/** Tells a unit entered since its product was typed or chosen, which is newer than the product's own. */
export function watchUnit(record: () => { unitId?: Id; unitName?: string }) {
  const now = () => [record().unitId, record().unitName].join('/')
  let atChoice = '/'
  return {
    /** The product has just been typed or chosen. */
    note: () => void (atChoice = now()),
    isNewer: () => now() !== atChoice,
  }
}
