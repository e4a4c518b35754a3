/** The production order's form: a new one, a loaded one, and what is sent of it. */
import type { Archive } from '@/api/manufactureOrder'
import type { BomItem, ProcedureItem, ProductionOrder } from '@/api/types/production-order'
import { dec, multiply } from '@/common/decimal'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { hasId, pick, sameValue, type Id, type Numeric } from '@/common/values'
import { emptyFields, idOrName } from '@/documents/fields'
import { ADVANCED, namesOf, NO_SPEC_OR_COLOR } from '../lines/rules'

type Lists = 'bomItems' | 'assetItems' | 'procedureItems' | 'preorderSourceItems'

/**
 * The four lists are required here, so code that works on the form can loop and push without
 * checks. newOrder and loadReceipt keep this true by putting [] where a list is missing.
 */
export type OrderForm = ProductionOrder & Required<Pick<ProductionOrder, Lists>>

export const channels = [
  { id: '1', name: '线下' },
  { id: '2', name: '线上' },
]

export const priorities = [
  { id: '1', name: '普通' },
  { id: '2', name: '加急' },
  { id: '3', name: '特急' },
]

/**
 * A customer's name counts only together with its id: without cid, a cname is dropped and both
 * fields are ''. The blank id is what makes orderBody send the order without one.
 */
export function newOrder({ cid, cname }: { cid?: string; cname?: string }): OrderForm {
  const { employeeId = '', employeeName = '' } = session.companyObj
  // Read once, so that the order, delivery and creation times of a new order are equal.
  const now = formatTime(undefined, 2)
  return {
    ...emptyFields(['id', 'productId', 'productName', 'unitId', 'unitName', 'remark']),
    ...NO_SPEC_OR_COLOR,
    status: -1,
    customerId: cid ?? '',
    customerName: (cid && cname) ?? '',
    salesman: employeeId,
    salesmanName: employeeName,
    merchandiser: employeeId,
    merchandiserName: employeeName,
    creator: employeeId,
    creatorName: employeeName,
    storeType: '1',
    priority: '1',
    orderTime: now,
    deliveryTime: now,
    createTime: now,
    bomItems: [],
    assetItems: [],
    procedureItems: [],
    preorderSourceItems: [],
  }
}

/**
 * Copies each worker with its single roleId wrapped in a roleIds array, the same shape that
 * importedProcedure gives. employeesName is built again from the workers, so a stored text is
 * replaced.
 */
function withWorkers(line: ProcedureItem): ProcedureItem {
  const employees = (line.employees ?? []).map((one) => ({ ...one, roleIds: [one.roleId] }))
  return { ...line, employees, employeesName: namesOf(employees) }
}

/**
 * orderBody sends creator, but a stored order has its creator's id in creatorId, hence the copy.
 * The spread has to come first, or the order's own missing lists would overwrite the empty ones.
 */
export const loadReceipt = (order: ProductionOrder): OrderForm => ({
  ...order,
  creator: order.creatorId,
  bomItems: order.bomItems ?? [],
  assetItems: order.assetItems ?? [],
  procedureItems: (order.procedureItems ?? []).map(withWorkers),
  preorderSourceItems: order.preorderSourceItems ?? [],
})

/** Takes from the stored order only what a purchase changes. */
export function takePurchases(form: OrderForm, order: ProductionOrder) {
  form.preorderSourceItems = order.preorderSourceItems ?? []
  // Goes through the stored lines and looks for each in the form, so a line that was removed from
  // the form without a save is not brought back.
  for (const { id, preorderId, preorderCount } of order.bomItems ?? []) {
    const line = form.bomItems.find((held) => sameValue(held.id, id))
    // Writes into the held line instead of replacing it: useFinishedProduct tells untouched
    // materials by identity, and a new object would count as an edit.
    if (line) Object.assign(line, { preorderId, preorderCount })
  }
}

// The ids of the archive's lines are its own. In the order a line gets one with the next save.
export function importedProcedure({ id: _id, ...line }: ProcedureItem): ProcedureItem {
  // The archive has its workers in employeeList, the order in employees. Only these fields are
  // taken over, and a missing list gives no workers.
  const employees = (line.employeeList ?? []).map(({ employeeId, employeeName, roleId }) => ({
    employeeId,
    employeeName,
    roleIds: [roleId],
  }))
  // An outCustomerId of 0 becomes '', the same blank that blankProcedure starts with.
  const outCustomerId = sameValue(line.outCustomerId, 0) ? '' : line.outCustomerId
  return { ...line, employees, employeesName: namesOf(employees), outCustomerId }
}

/**
 * ADVANCED comes after the line, so it overrides whatever way of supply the archive has. The
 * quantity is rate times total: a rate of 0.5 and a total of 3 give 1.5.
 */
export const archivedMaterial = (
  { id: _id, ...line }: BomItem,
  produceTotal: Numeric,
): BomItem => ({
  ...line,
  ...ADVANCED,
  materialCount: multiply(line.materialRate, produceTotal),
})

/** The materials that do not need what the finished product's archive says: their own quantity was typed. */
export const typedMaterials = ({ bomItems, produceTotal }: OrderForm) =>
  bomItems.filter(
    ({ materialRate, materialCount }) =>
      !materialRate || !dec(materialCount).eq(multiply(materialRate, produceTotal)),
  )

/** The other materials follow. While a total is being typed, half of it can suit a typed one by chance. */
export function setProduceTotal(
  form: OrderForm,
  produceTotal: string,
  typed = typedMaterials(form),
) {
  // The default of typed is worked out before this loop, while quantities and total still belong
  // together. Taken after the first write, it would find the lines already updated at odds with
  // the old total and treat them as typed.
  for (const line of form.bomItems)
    if (!typed.includes(line)) line.materialCount = multiply(line.materialRate, produceTotal)
  form.produceTotal = produceTotal
}

/**
 * The status comes from the caller, not from the form. Each idOrName sends an id or a typed name,
 * not both, and a form without an id leaves the key out. preorderSourceItems is not sent.
 */
export const orderBody = (form: OrderForm, status: number, requestId: string): ProductionOrder => ({
  companyId: session.companyId,
  contractNo: form.contractNo ?? '',
  ...pick(form, ['salesman', 'creator', 'merchandiser', 'priority', 'storeType', 'remark']),
  ...pick(form, ['warehouseId', 'storeId', 'groupId', 'placeTotal', 'produceTotal']),
  ...pick(form, ['orderTime', 'deliveryTime', 'createTime']),
  ...idOrName(form, 'customerId', 'customerName'),
  ...idOrName(form, 'specId', 'specName'),
  ...idOrName(form, 'colorId', 'colorName'),
  ...idOrName(form, 'unitId', 'unitName'),
  ...idOrName(form, 'productId', 'productName'),
  ...(hasId(form.id) && { id: form.id }),
  ...pick(form, ['bomItems', 'procedureItems', 'assetItems']),
  status,
  requestId,
})

/**
 * With neither an id nor a typed name the blank name goes out, '' for a new order.
 */
const idElseName = (id: Id | undefined, name: string | undefined) => (hasId(id) ? id : name)

/** The server takes a name that was only typed under the key of the id. */
export const archiveKey = (form: OrderForm): Archive => ({
  productId: idElseName(form.productId, form.productName),
  specId: idElseName(form.specId, form.specName),
  colorId: idElseName(form.colorId, form.colorName),
  unitId: idElseName(form.unitId, form.unitName),
})

/**
 * Blank parts keep their dashes: a product 新款 without spec and colour gives '新款--'.
 */
export const finishedProduct = ({ productName, specName, colorName }: ProductionOrder) =>
  [productName, specName, colorName].join('-')
