import type { ListQuery, PageResult } from '@/common/request'
import type { Id } from '@/common/values'
import { get, post } from './entry'
import type { ById } from './types/common'
import type { Warehouse } from './types/warehouse'

// prettier-ignore
export const warehouse = {
  getWarehouseList: post<ListQuery, PageResult<Warehouse>>('read', '/warehouse/fullList', '获取仓库'),
  delWarehouseList: post<{ id: Id; pageSize?: number }, string>('change', '/warehouse/del', '删除仓库', 'off'),
  addWarehouseList: post<Partial<Warehouse>>('add', '/warehouse/add', '添加仓库', 'off'),
  detailsWarehouse: get<ById, Warehouse>('/warehouse/get', '仓库详情', 'off'),
  updateWarehouse: post<Partial<Warehouse>>('change', '/warehouse/update', '更新仓库', 'off'),
  /** Answers a plain list, unlike the other dropdowns. */
  dropdownList: post<ListQuery, Warehouse[]>('read', '/warehouse/dropdownList', '仓库下拉列表  dropdownList废弃', 'off'),
  list: post<ListQuery, PageResult<Warehouse>>('read', '/warehouse/list', '仓库列表', 'off'),
}
