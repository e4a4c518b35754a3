/** What a new document starts with. Each applies whether or not its field is on screen. */
import type { Named } from '@/api/types/common'
import type { DeliveryFields, DocumentHeader, DocumentRecord } from '@/api/types/document'
import { session } from '@/common/session'
import { sameValue } from '@/common/values'
import type { DocumentPage, DocumentWith } from '../lifecycle/types'
import {
  presetFrom,
  useAllEmployees,
  useDeliveryTypes,
  useStores,
  useWarehouses,
} from './references'

/**
 * Read straight from the session, without waiting for a list. A missing id or name becomes "".
 */
export function loggedInSalesman() {
  const { employeeId = '', employeeName = '' } = session.companyObj
  return { salesman: employeeId, salesmanName: employeeName }
}

/** The logged-in user, where the company's list of employees has them. */
export function presetOwnEmployee<Form extends DocumentRecord>(
  doc: DocumentPage<Form, unknown>,
  fieldsOf: (employee: Named) => Partial<Form>,
) {
  // The condition takes the place of `presetFrom`'s usual first row: a user whom the list lacks
  // gets no preset, rather than the first employee.
  presetFrom(doc, useAllEmployees(doc), fieldsOf, ({ id }) =>
    sameValue(id, session.companyObj.employeeId),
  )
}

export function presetStore(doc: DocumentWith<Pick<DocumentHeader, 'storeId' | 'storeName'>>) {
  // Without a condition the first row is the default: rows with ids 7 and 8 give `storeId` 7.
  presetFrom(doc, useStores(doc), ({ id, name }) => ({ storeId: id, storeName: name }))
}

/**
 * Id and name stand or fall together: if either was chosen before the list came, `presetFrom`
 * writes neither.
 */
export function presetWarehouse(
  doc: DocumentWith<Pick<DocumentHeader, 'warehouseId' | 'warehouseName'>>,
) {
  presetFrom(doc, useWarehouses(doc), ({ id, name }) => ({ warehouseId: id, warehouseName: name }))
}

/**
 * Sets the id alone, which `deliveryBody` passes on unchanged.
 */
export function presetDeliveryType(doc: DocumentWith<DeliveryFields>) {
  presetFrom(doc, useDeliveryTypes(doc), ({ id }) => ({ deliveryType: id }))
}
