/** Industry 2 keeps each product parameter that names a `field` in that field of the line too. */
import type { CustomValue } from '@/api/types/common'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'

export const NO_INDUSTRY_FIELDS = {
  width: '',
  cloth_lines: '',
  thickness: '',
  cloth_kind: '',
  cloth_color: '',
}

export function industryFields(customVars?: CustomValue[] | null): Record<string, string> {
  if (!sameValue(session.companyObj.industry, 2)) return {}
  const named = (customVars ?? []).filter(({ field }) => field)
  return Object.fromEntries(named.map(({ field, value }) => [field, value ?? '']))
}
