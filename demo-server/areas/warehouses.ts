/** The tree of warehouses. */
import type { Warehouse } from '@/api/types/warehouse'
import { Collection, defineArea, masterData, refuse } from '../core/index.ts'
import { stores } from './staff.ts'

export const warehouses: Collection<Warehouse> = new Collection<Warehouse>('warehouses', {
  ...masterData,
  defaults: { ...masterData.defaults, pid: 0 },
  unique: ['name', 'pid'],
  // The tree's picker sends the `id` of the warehouse that is chosen at present.
  filters: { id: false },
  view: ({ storeIds = [] }, company) => ({
    stores: stores.select(company).filter(({ id }) => storeIds.includes(id)),
  }),
  beforeSave(warehouse, { company }) {
    const parent = warehouses.find(company, warehouse.pid)
    warehouse.pid = parent?.id ?? 0
    warehouse.pids = parent ? `${parent.pids},${parent.id}` : '0'
  },
  beforeRemove({ id }, { company }) {
    if (warehouses.where(company, { pid: id }).length > 0) refuse('请先删除下级仓库')
  },
})

export default defineArea({
  routes: warehouses.routes({
    list: '/warehouse/list',
    all: '/warehouse/dropdownList',
    tree: '/warehouse/fullList',
    detail: '/warehouse/get',
    add: '/warehouse/add',
    update: '/warehouse/update',
    remove: '/warehouse/del',
  }),

  seed(session) {
    const storeIds = stores.rows(session.company).map(({ id }) => id)
    const { address } = session.company.profile
    const main = warehouses.add(session, { name: '总仓', address, storeIds })
    warehouses.add(session, { name: '门市仓', address: '总店一楼', storeIds })
    for (const name of ['A区', 'B区']) warehouses.add(session, { name, address: '', pid: main.id })
  },
})
