/** On a slow line a typed product is found in the catalogue only after more has been entered for it. */
import type { ProductHit } from '@/api/types/product'
import { hasId, type Id } from '@/common/values'

/** Whether the product is the one whose name or number was typed: what was entered for it stays. */
export const isTypedProduct = (
  { name, number }: Partial<ProductHit>,
  heldId: Id | null | undefined,
  typed: string | null | undefined,
) => !!typed && !hasId(heldId) && [name, number].includes(typed)

/** Tells what was entered since a product was typed or chosen, which is newer than what came with it. */
export function watchEntries<Entries extends object>(record: () => Entries) {
  let atChoice = { ...record() }
  const isNewer = (field: keyof Entries) => (record()[field] ?? '') !== (atChoice[field] ?? '')
  return {
    /** The product has just been typed or chosen. */
    note: () => void (atChoice = { ...record() }),
    isNewer,
    /** The fields, each with its value. */
    newer: () => Object.entries(record()).filter(([field]) => isNewer(field as keyof Entries)),
  }
}
