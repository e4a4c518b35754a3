import { defineContract } from '@/platform/navigation'
import type { CustomerForm } from './customerForm'

/** Offered by a customer's page to its editor, and to the page that replaces the editor. */
export const customerProfile = defineContract<{
  onUpdateData(): unknown
  onDeleted(): unknown
}>('customerProfile')

/** Offered by the customer editor to the forms of its contacts and addresses. */
export const customerDraft = defineContract<{ readonly curModel: CustomerForm }>('customerDraft')
