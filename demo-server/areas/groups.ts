/** The company's named groups: of colours, customers, prices and so on. */
import type { CustomGroup } from '@/api/types/partner'
import { Collection, defineArea, isId, masterData, same } from '../core/index.ts'

export const GroupType = {
  color: 1,
  spec: 2,
  customer: 3,
  supplier: 4,
  source: 13,
  price: 15,
  standard: 16,
}

/**
 * A name must be unique within its type and parent, and `pid` defaults to 0, so groups added
 * without a parent compete with one another. Filtering by `customerId` also keeps the groups that
 * have no customer: they count as common to everyone, and only another customer's groups drop out.
 */
export const customGroups = new Collection<CustomGroup & { customerId?: string }>('customGroups', {
  ...masterData,
  defaults: { ...masterData.defaults, pid: 0 },
  unique: ['name', 'type', 'pid'],
  filters: { customerId: (group, id) => !isId(group.customerId) || same(group.customerId, id) },
})

/**
 * Keyed by group type. Object keys come back from `Object.entries` as strings, which is why the
 * seed turns them into numbers before storing them.
 */
const namesByType = {
  1: ['基础色', '流行色'],
  2: ['常规规格'],
  3: ['长期合作', '批发市场', '电商客户'],
  4: ['原料供应', '加工厂', '物流公司'],
  8: ['卷装', '袋装', '箱装'],
  9: ['白胚', '色胚'],
  13: ['老客户介绍', '展会', '网络推广'],
  14: ['染色', '印花', '复合'],
  15: ['一级代理', '二级代理'],
  19: ['破损', '霉变', '盘亏'],
  22: ['盘盈', '供应商多发'],
}

export default defineArea({
  routes: customGroups.routes({
    list: '/customGroup/list',
    tree: '/customGroup/fullList',
    detail: '/customGroup/detail',
    add: '/customGroup/add',
    update: '/customGroup/update',
    remove: '/customGroup/del',
  }),

  seed(session) {
    for (const [type, names] of Object.entries(namesByType)) {
      for (const name of names) customGroups.add(session, { name, type: Number(type) })
    }
  },
})
