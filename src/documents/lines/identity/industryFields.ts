/** Industry 2 keeps each product parameter that names a `field` in that field of the line too. */
import type { CustomValue } from '@/api/types/common'
import type { OrderItem } from '@/api/types/document'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'

const hasIndustryFields = () => sameValue(session.companyObj.industry, 2)

/** Without a product of the catalogue. Another company's line only has what was typed into it. */
export const noIndustryFields = () =>
  hasIndustryFields()
    ? { width: '', cloth_lines: '', thickness: '', cloth_kind: '', cloth_color: '' }
    : {}

export function industryFields(customVars?: CustomValue[] | null): Record<string, string> {
  if (!hasIndustryFields()) return {}
  const named = (customVars ?? []).filter(({ field }) => field)
  return Object.fromEntries(named.map(({ field, value }) => [field, value ?? '']))
}

/** What a textile line opened from its document still needs. */
export function revived({ customVars, customParamsObj, productCustomParamsObj }: OrderItem) {
  return {
    ...industryFields(customVars),
    customParamsObj: customParamsObj ?? [],
    productCustomParamsObj: productCustomParamsObj?.length
      ? productCustomParamsObj
      : (customVars ?? []),
  }
}
