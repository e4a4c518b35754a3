/** Employees, their positions and the stores. */
import type { Id } from '@/common/values'
import { Collection, cycle, daysAgo, defineArea, refuse, same } from '../core/index.ts'
import type { Edition, Session } from '../core/index.ts'
import { functionsOf } from '../core/rights.ts'

export interface Role {
  name: string
  /** 1 sales, 2 merchandising, 3 finance, 9 workshop, 99 other. */
  roleType: number
  roleFunctionList: { functionId: Id }[]
  status?: number
}

export interface Employee {
  name: string
  telephone: string
  /** The login name, for those who have one. */
  username?: string
  admin?: boolean
  roleId?: Id
  storeId?: Id
  head?: string
  status?: number
}

export interface Store {
  name: string
  address?: string
  status?: number
  warehouseNames?: { id?: Id; name: string }[]
}

export const roles = new Collection<Role>('roles', { defaults: { status: 1 }, unique: ['name'] })

export const stores = new Collection<Store>('stores', {
  defaults: { status: 1, warehouseNames: [] },
  unique: ['name'],
})

export const employees = new Collection<Employee>('employees', {
  defaults: { status: 1 },
  unique: ['username'],
  view: ({ roleId, storeId }, company) => ({
    roleName: roles.find(company, roleId)?.name,
    roleType: roles.find(company, roleId)?.roleType,
    storeName: stores.find(company, storeId)?.name,
  }),
  beforeRemove: ({ admin }) => admin && refuse('不能删除管理员'),
})

/** The functions that the user's position grants; a boss holds all. */
export function heldFunctions({ company, user }: Session) {
  const granted = roles.find(company, user.roleId)?.roleFunctionList ?? []
  return functionsOf(company).filter(
    ({ functionId }) => user.admin || granted.some((entry) => same(entry.functionId, functionId)),
  )
}

/** The boss, two salespeople, a merchandiser, the accountant and a workshop hand. */
const names: Record<Edition, string[]> = {
  textile: ['陈建华', '李晓燕', '王志强', '周敏', '沈丽萍', '赵国庆'],
  zd: ['黄伟明', '梁嘉欣', '何俊杰', '罗小芳', '邓秀英', '谭永康'],
  xb: ['林志远', '吴佳怡', '郑浩', '许静', '曾美玲', '冯德胜'],
  bh: ['楼文斌', '金婷婷', '朱海峰', '傅雪', '骆春梅', '龚大勇'],
}

const storeNames: Record<Edition, string[]> = {
  textile: ['轻纺城总店', '广州中大分店'],
  zd: ['虎门总店', '石狮分店'],
  xb: ['狮岭总店', '白沟分店'],
  bh: ['商贸城总店', '篁园分店'],
}

export default defineArea({
  routes: {
    ...employees.routes({
      list: ['/employee/list', '/employee/dropdownList'],
      detail: '/employee/get',
      add: '/employee/add',
      update: '/employee/update',
      remove: '/employee/del',
    }),
    ...stores.routes({
      list: '/store/list',
      all: '/store/dropdownList',
      detail: '/store/get',
      add: '/store/add',
      update: '/store/update',
      remove: '/store/del',
    }),
    ...roles.routes({ list: '/role/list' }),
    'POST /store/groupStore': (_, { company }) => [
      { name: company.profile.name, stores: stores.select(company, { status: 1 }) },
    ],
  },

  seed(session) {
    const { company } = session
    const { accounts, address } = company.profile
    const [mainStore] = storeNames[company.edition].map((name, index) =>
      stores.add(session, { name, address: index === 0 ? address : '' }),
    )

    const position = (name: string, roleType: number, preset?: 'sales' | 'workshop') => {
      const granted = functionsOf(company).filter((entry) => preset && entry.startsWith(preset))
      const roleFunctionList = granted.map(({ functionId }) => ({ functionId }))
      return roles.add(session, { name, roleType, roleFunctionList }).id
    }
    const salesRole = position('业务员', 1, 'sales')
    const posts = [
      { roleId: position('总经理', 99), username: accounts.boss, admin: true },
      { roleId: salesRole, username: accounts.sales },
      { roleId: salesRole },
      { roleId: position('跟单员', 2, 'sales') },
      { roleId: position('财务', 3) },
      { roleId: position('车间工人', 9, 'workshop'), username: accounts.workshop },
    ]
    posts.forEach((post, index) =>
      employees.add(session, {
        ...post,
        name: cycle(names[company.edition], index),
        telephone: `1380575${company.id[2]}${101 + index * 37}`,
        storeId: mainStore?.id,
        createTime: daysAgo(400 - index * 30),
      }),
    )
  },
})
