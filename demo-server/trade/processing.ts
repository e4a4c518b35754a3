/** What all orders of work on a customer's cloth share. */
import type { Id } from '@/common/values'
import type { ProcessingOrder } from '@/api/types/processing'
import { customers } from '../areas/partners.ts'
import { employees, stores } from '../areas/staff.ts'
import { isId, type Company, type Session } from '../core/index.ts'

/**
 * A Set keeps the order of first appearance, and empty values are dropped before joining: A, B, A
 * and a blank give “A，B”.
 */
export const namesOf = <Row>(rows: Row[], field: keyof Row) =>
  [...new Set(rows.map((row) => row[field]))].filter(Boolean).join('，')

/** A customer that was only typed joins the list. */
export function completeCustomer(
  order: { customerId?: Id; customerName?: string },
  session: Session,
) {
  // A valid id wins over a typed name. With neither, the order stays as it is and is not refused.
  if (isId(order.customerId) || !order.customerName) return
  order.customerId = customers.ensure(session, { name: order.customerName }).id
}

export function completeProcessing(order: ProcessingOrder, session: Session) {
  completeCustomer(order, session)
  // The new array holds the order's own line objects, so ids set here land in the order itself.
  // Existing ids stay.
  for (const line of [...(order.artItems ?? []), ...(order.skuItems ?? [])]) {
    line.id ||= session.company.nextId()
  }
}

/**
 * Names are looked up at each view, so a renamed customer or employee shows at once. The label
 * codes count from 1, and one out of range gives an undefined label.
 */
export function viewProcessing(order: ProcessingOrder, company: Company) {
  const customer = customers.find(company, order.customerId)
  return {
    customerName: customer?.name ?? '',
    customerAlias: customer?.alias ?? '',
    salesmanName: employees.find(company, order.salesman)?.name ?? '',
    merchandiserName: employees.find(company, order.merchandiser)?.name ?? '',
    storeName: stores.find(company, order.storeId)?.name,
    artItems: order.artItems?.map((art) => ({
      ...art,
      priority$: ['普通', '加急', '特急'][Number(art.priority) - 1],
      processType$: ['打样', '大货'][Number(art.processType) - 1],
    })),
    // Filters and the print page read a document's `items`.
    items: order.skuItems,
  }
}
