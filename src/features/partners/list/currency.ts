import type { Customer } from '@/api/types/partner'
import { signOf } from '@/common/texts'
import { sameValue } from '@/common/values'

/** Only the dropdown tells a customer's currency. One that it lacks gets none, not the default. */
export function withCurrency(customer: Customer, dropdown: readonly Customer[] = []): Customer {
  const entry = dropdown.find(({ id }) => sameValue(id, customer.id))
  if (!entry) return customer
  return {
    ...customer,
    currencyName: entry.currencyName || '元',
    currencySign: signOf(entry),
    currencyId: entry.currencyId || '',
    exchangeRate: entry.exchangeRate || 1,
  }
}
