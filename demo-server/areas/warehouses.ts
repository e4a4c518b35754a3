/** The tree of warehouses. */
import type { Warehouse } from '@/api/types/warehouse'
import { Collection, defineArea, masterData, refuse } from '../core/index.ts'
import { stores } from './staff.ts'

/** The ids of a warehouse's ancestors, then its own. */
export const lineageOf = ({ id, pids = '' }: Warehouse) => [...pids.split(','), id]

/**
 * The type is spelled out because beforeSave and beforeRemove use the collection within its own
 * initializer.
 */
export const warehouses: Collection<Warehouse> = new Collection<Warehouse>('warehouses', {
  ...masterData,
  defaults: { ...masterData.defaults, pid: 0 },
  unique: ['name', 'pid'],
  // The tree's picker sends the `id` of the warehouse that is chosen at present.
  filters: { id: false },
  // Only the ids of the stores are kept on a warehouse; the stores themselves are looked up for
  // each view.
  view: ({ storeIds = [] }, company) => ({
    stores: stores.select(company).filter(({ id }) => storeIds.includes(id)),
  }),
  beforeSave(warehouse, { company }) {
    const parent = warehouses.find(company, warehouse.pid)
    if (!warehouse.name?.trim()) refuse('仓库名称不能为空')
    // Keeps the tree free of loops. If 3 lies under 2 and 2 under 1, the lineage of 3 is 1, 2, 3,
    // so 1 cannot be moved below it.
    if (parent && lineageOf(parent).includes(warehouse.id)) refuse('上级仓库不能是自己或自己的下级')
    warehouse.status = Number(warehouse.status)
    warehouse.sort = Number(warehouse.sort)
    // A parent that is not found makes this a top warehouse.
    warehouse.pid = parent?.id ?? 0
    // The path is derived from the parent and never taken from the request. Below a top warehouse
    // 5 it is '5'; the filter drops the empty path that would put a comma in front.
    warehouse.pids = [parent?.pids, parent?.id].filter(Boolean).join(',')
  },
  beforeRemove({ id }, { company }) {
    // Otherwise the children would point to a parent that is gone.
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
    // Added first because the two areas below need its id as their pid.
    const main = warehouses.add(session, { name: '总仓', address, storeIds })
    warehouses.add(session, { name: '门市仓', address: '总店一楼', storeIds })
    for (const name of ['A区', 'B区']) warehouses.add(session, { name, address: '', pid: main.id })
  },

  menus: [
    {
      module: 'stockModule',
      name: '仓库管理',
      icon: 'wap-home-o',
      route: '/sub-warehouse/pages/warehouse',
      order: 90,
    },
  ],
})
