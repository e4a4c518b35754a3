/** The fixed lists, and the named lists that pages load from the server on demand. */
import { shallowReactive } from 'vue'
import { $api } from '@/api'
import type { ModuleType } from '@/api/types/companyConfig'
import { reportError } from '@/common/errors'
import { groupTypes } from '@/common/groupTypes'
import { dataOf, rowsOf, type ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { isBlank, type Id } from '@/common/values'
import { enumerations } from './enumerations'
import { asCoded, industryList } from './industries'

/** Short text ids become numbers; long ones would lose digits and stay text. */
function normalise<Row extends { id?: Id; code?: Id }>(row: Row) {
  const { id, code } = row
  if (isBlank(id)) return { ...row, id: isBlank(code) ? id : Number(code) } as Row & { id: Id }
  return { ...row, id: typeof id === 'string' && id.length < 4 ? Number(id) : id }
}

async function list<Row extends { id?: Id; code?: Id }>(
  request: Parameters<typeof rowsOf<Row>>[0],
) {
  return (await rowsOf(request)).map(normalise)
}

const company = () => ({ companyId: session.companyId })
const all = (fields?: ListQuery) => ({ pageSize: 1000, ...company(), ...fields })
const groups = (fields?: ListQuery) => list($api.customGroup.remote('list1', all(fields)))

/** Those that take `part` add its fields to the request. */
const loaders = {
  configObj: (part?: ListQuery) =>
    dataOf(
      $api.companyConfig.getDetail.get({ ...company(), moduleType: 1 as ModuleType, ...part }),
    ),
  showForm: () => dataOf($api.companyConfig.getShowStatus.get(company())),
  productTypeList: async () =>
    (await rowsOf($api.productType.productTypeList.get(company()))).map(asCoded),
  deliveryList: () => list($api.dict.deliveryType.get()),
  payList: () => list($api.dict.payType.get()),
  paymentTermList: () => list($api.dict.paymentTerm.get()),
  levelList: () => list($api.customerLevel.list.post(all())),
  currencyList: (part?: ListQuery) => list($api.currency.list.post(all(part))),
  groupList: groups,
  groupList_f: (part?: ListQuery) => list($api.customGroup.remote('list1.url_f', all(part))),
  groupList_client: () => groups({ type: groupTypes.customer }),
  groupList_source: () => groups({ type: groupTypes.customerSource }),
  groupList_standard: () => groups({ type: groupTypes.ratingStandard }),
  storeList: () => list($api.store.list.post(all())),
  businessList: () => list($api.employee.list.post(all())),
  warehouseList: (part?: ListQuery) =>
    list($api.warehouse.dropdownList.post(all({ status: 1, pid: 0, ...part }))),
  warehouseList_f: () => list($api.warehouse.getWarehouseList.post(all({ status: 1 }))),
  customerList: () => list($api.customer.dropdownList.post(all({ status: 1 }))),
  followTypeList: () => list($api.dict.followType.get(all({ status: 1 }))),
  customerTagList: (part?: ListQuery) =>
    list($api.customerTag.list.post(all({ status: 1, ...part }))),
}

type DictionaryName = keyof typeof loaders
type Dictionaries = { [Name in DictionaryName]: Awaited<ReturnType<(typeof loaders)[Name]>> }

const emptyLists = Object.fromEntries(Object.keys(loaders).map((name) => [name, []]))

/** Reactive. A remote list is empty until loaded, and is not cleared by a logout. */
export const $staticVar = shallowReactive({
  ...enumerations,
  ...({ ...emptyLists, configObj: {}, showForm: {} } as Dictionaries),
  get industryList() {
    return industryList.value
  },
})

/**
 * Loads the named dictionaries side by side into `$staticVar` and gives those that arrived. One that
 * fails stays as it was. An empty name is skipped, so a name can be made conditional.
 */
export async function pageRemoteData<Name extends DictionaryName>(
  names: readonly (Name | { name: Name; part: ListQuery } | '')[],
) {
  const arrived: Partial<Pick<Dictionaries, Name>> = {}
  const loads = names.map(async (wanted) => {
    const { name, part } = typeof wanted === 'object' ? wanted : { name: wanted, part: undefined }
    if (name) Object.assign(arrived, { [name]: await loaders[name](part) })
  })
  await Promise.all(loads.map((load) => load.catch(reportError)))
  Object.assign($staticVar, arrived)
  return arrived
}
