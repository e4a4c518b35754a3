/** Whose debts a page shows. In every query a supplier travels in the customer's fields. */
export type Side = 'customer' | 'supplier'
