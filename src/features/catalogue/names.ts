/*
 * Finds an option's name by id, or undefined without a match.
 */
import type { Named } from '@/api/types/common'
import { sameValue } from '@/common/values'

export const nameIn = (options: readonly Named[] | undefined, id: unknown) =>
  options?.find((option) => sameValue(option.id, id))?.name
