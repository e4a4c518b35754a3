/** Employees, their positions and the stores. */
import type { EmployeeDetail } from '@/api/employee'
import type { Store } from '@/api/store'
import type { Named } from '@/api/types/common'
import type { Role } from '@/api/types/company'
import type { Id } from '@/common/values'
import type { Actor, Company } from '../core/company.ts'
import { Collection, cycle, daysAgo, defineArea, refuse, same } from '../core/index.ts'
import type { Context, Edition, Session } from '../core/index.ts'
import { functionsOf } from '../core/rights.ts'
import { printTemplates } from '../paper/templates.ts'

/**
 * Keeps employees, positions and stores, and the login accounts that belong to employees.
 * Employees point to positions, stores and warehouses by id, and the views turn those ids into
 * names when rows are read. Passwords stay out of the employee records: `saveEmployee` hands them
 * to the world under the username. What a user may do follows from the functions granted to the
 * positions held, gathered by `heldFunctions`. The seed creates stores, then positions, then
 * employees, since the last need the ids of the others.
 */
type Employee = Omit<EmployeeDetail, 'admin'> & { admin?: boolean }

/** Stands for the password in an employee that is read; sent back, it changes nothing. */
const KEPT_PASSWORD = '********'

/** The employee form refuses names under six characters, so `zd` is also known as `zd.demo`. */
const longName = (username = '') =>
  username && username.length < 6 ? `${username}.demo` : username
/**
 * Undoes `longName`: `zd.demo` becomes `zd`. Only one to five characters before the suffix match,
 * the lengths that `longName` extends, so `abcdef.demo` stays as it is.
 */
export const shortName = (username = '') => username.replace(/^(.{1,5})\.demo$/, '$1')

// By name, because its own area imports this one.
const warehouses = new Collection<Named & { storeIds?: Id[] }>('warehouses')

/**
 * Keeps the order of the ids and drops those that have no row, since `flatMap` swallows the empty
 * array. A missing list gives no rows.
 */
const among = <T extends object>(kind: Collection<T>, company: Company, ids: Id[] = []) =>
  ids.flatMap((id) => kind.find(company, id) ?? [])
const named = (rows: Named[]) => rows.map(({ id, name }) => ({ id, name }))
const joined = (rows: Named[]) => rows.map(({ name }) => name).join('、')

/**
 * The type is written out because positions and employees refer to each other in their
 * initialisers, which inference can't resolve. `employees` is declared further down, but it is
 * read only when the hook runs.
 */
const roles: Collection<Role> = new Collection<Role>('roles', {
  defaults: { status: 1 },
  unique: ['name'],
  // Employees hold positions by id, so removing one that is still held would leave them pointing
  // at nothing.
  beforeRemove({ id }, { company }) {
    const isHeld = employees.rows(company).some(({ roleIds }) => roleIds?.includes(id))
    if (isHeld) refuse('该职位下还有员工，不能删除')
  },
})

/** Which warehouses a store has is kept on the warehouses. */
export const stores = new Collection<Store>('stores', {
  defaults: { status: 1, sort: 100 },
  unique: ['name'],
  view({ id }, company) {
    // The link is stored on the warehouse side only, so a store's warehouses are found by
    // searching them all.
    const own = warehouses.rows(company).filter(({ storeIds }) => storeIds?.includes(id))
    return { warehouseIds: own.map((warehouse) => warehouse.id), warehouseNames: named(own) }
  },
  beforeSave({ id, warehouseIds }, { company }) {
    // A save that doesn't mention warehouses leaves the links alone, whereas an empty list removes
    // the store from every warehouse.
    if (!warehouseIds) return
    for (const warehouse of warehouses.rows(company)) {
      // The store is taken out first and added again only if chosen, so it never appears twice.
      // With stores 1 and 2 on a warehouse, saving store 2 gives 1 and 2 if the warehouse is
      // chosen, otherwise just 1.
      const others = warehouse.storeIds?.filter((storeId) => storeId !== id) ?? []
      warehouse.storeIds = warehouseIds.includes(warehouse.id) ? [...others, id] : others
    }
  },
})

/** A position's 4 (workshop) and 5 (other) are 9 and 99 everywhere else. */
export const roleTypesOf = (company: Company, { roleIds }: Pick<Actor, 'roleIds'>) =>
  among(roles, company, roleIds).map(({ roleType }) => [1, 2, 3, 9][Number(roleType) - 1] ?? 99)

export const employees: Collection<Employee> = new Collection<Employee>('employees', {
  defaults: { status: 1, state: 1, isDataPermission: true, isWebLoginAuth: 0, isAppLoginAuth: 0 },
  unique: ['username'],
  filters: {
    // An employee can hold several positions, so the filter asks whether the list contains the id;
    // without a list there is no match.
    roleId: ({ roleIds }, id: string) => roleIds?.includes(id) ?? false,
    storeId: ({ storeIds }, id: string) => storeIds?.includes(id) ?? false,
  },
  // An employee without a username has no login and is shown with user id '0' and an empty
  // password. For the others the name is lengthened and the password masked, and `saveEmployee`
  // turns both back when the form is sent.
  view(employee, company) {
    const roleNames = named(among(roles, company, employee.roleIds))
    const storeNames = named(among(stores, company, employee.storeIds))
    const warehouseNames = named(among(warehouses, company, employee.warehouseIds))
    return {
      roleNames,
      storeNames,
      warehouseNames,
      templateList: named(
        printTemplates(undefined).filter(({ id }) => employee.templateIds?.includes(id)),
      ),
      roleName: joined(roleNames),
      storeName: joined(storeNames),
      warehouseName: joined(warehouseNames),
      roleType: roleTypesOf(company, employee),
      userId: employee.username ? employee.id : '0',
      username: longName(employee.username),
      password: employee.username ? KEPT_PASSWORD : '',
    }
  },
  // A name of nothing but spaces trims to an empty string and is refused like a missing one.
  beforeSave: ({ name }) => name?.trim() || refuse('姓名不能为空'),
  beforeRemove: ({ admin }) => admin && refuse('不能删除管理员'),
})

/**
 * Serves adding and updating alike. `password` and `subAccount` are split off so that neither ends
 * up in the employee record, and all checks here come before the save.
 */
function saveEmployee(
  { password, subAccount, ...draft }: Employee & { subAccount?: boolean },
  context: Context,
) {
  // Without a sub-account the username is emptied, which takes the login name off the employee.
  const username = subAccount ? shortName(draft.username) : ''
  const holder = context.world.find(username)?.user
  // Finding the employee's own account is fine, as when a form is saved with its username
  // unchanged.
  if (holder && !same(holder.id, draft.id)) refuse('该账号已被使用')
  // Has to be read before the save, which puts the new username in its place.
  const formerName = employees.find(context.company, draft.id)?.username
  const isKept = password === KEPT_PASSWORD && formerName
  if (username && !password) refuse('请填写子账号密码')

  const { id } = employees.save(context, { ...draft, username })
  // The mask means the old password, which is looked up under the former name. Renaming an account
  // thus carries its password over to the new name.
  if (username && password)
    context.world.setPassword(username, isKept ? context.world.passwordOf(formerName) : password)
  return id
}

/** The functions that the user's position grants; a boss holds all. */
export function heldFunctions({ company, user }: Session) {
  const granted = among(roles, company, user.roleIds).flatMap((role) => role.roleFunctionList ?? [])
  // Starts from the functions of the company, so a grant outside them has no effect, and even a
  // boss gets no more than these.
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

/**
 * The first name of each edition becomes the main store in the seed, where all employees are
 * placed.
 */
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
      remove: '/employee/del',
    }),
    'POST /employee/add': saveEmployee,
    'POST /employee/update': saveEmployee,
    'POST /user/cancel': (_, { company, user, world, token }) => {
      // The employee stays in the collection with a changed state; what is deleted is the token of
      // this session.
      employees.get(company, user.id).state = 3
      world.tokens.delete(token)
    },
    ...stores.routes({
      list: '/store/list',
      all: '/store/dropdownList',
      detail: '/store/get',
      add: '/store/add',
      update: '/store/update',
      remove: '/store/del',
    }),
    ...roles.routes({
      list: '/role/list',
      detail: '/role/get',
      add: '/role/add',
      update: '/role/update',
      remove: '/role/del',
    }),
    'POST /store/groupStore': (_, { company }) => [
      { name: company.profile.name, stores: stores.select(company, { status: 1 }) },
    ],
  },

  seed(session) {
    const { company } = session
    const { accounts, address } = company.profile
    // Only the first store gets the company's address, and it alone is kept for the employees
    // below.
    const [mainStore] = storeNames[company.edition].map((name, index) =>
      stores.add(session, { name, address: index === 0 ? address : '' }),
    )

    // Without a preset nothing is granted. That doesn't limit the boss, whom `heldFunctions` lets
    // through as admin.
    const position = (name: string, roleType: number, preset?: 'sales' | 'workshop') => {
      const granted = functionsOf(company).filter((entry) => preset && entry.startsWith(preset))
      const roleFunctionList = granted.map(({ functionId }) => ({ functionId }))
      return roles.add(session, { name, roleType, roleFunctionList }).id
    }
    // Created once and shared, because two employees hold it and position names are unique.
    const salesRole = position('业务员', 1, 'sales')
    // The order has to match the lists in `names`, as the two are paired by index. Entries without
    // a username become employees who can't log in.
    const posts = [
      { roleId: position('总经理', 5), username: accounts.boss, admin: true },
      { roleId: salesRole, username: accounts.sales },
      { roleId: salesRole },
      { roleId: position('跟单员', 2, 'sales') },
      { roleId: position('财务', 3) },
      { roleId: position('车间工人', 4, 'workshop'), username: accounts.workshop },
    ]
    // The index spreads the values: the third employee gets a number ending in 101 + 2 * 37 = 175
    // and an entry date 400 - 60 = 340 days ago.
    posts.forEach(({ roleId, ...post }, index) =>
      employees.add(session, {
        ...post,
        name: cycle(names[company.edition], index),
        telephone: `1380575${company.id[2]}${101 + index * 37}`,
        roleIds: [roleId],
        storeIds: mainStore && [mainStore.id],
        entryDate: daysAgo(400 - index * 30),
        createTime: daysAgo(400 - index * 30),
      }),
    )
  },

  rights: [{ module: 'staffModule', group: 'roleManage', name: '职位管理', actions: ['list'] }],
  menus: [
    {
      module: 'staffModule',
      name: '员工管理',
      icon: 'manager-o',
      route: '/sub-user/pages/employees',
      needs: 'staffManage.list',
    },
    {
      module: 'staffModule',
      name: '职位管理',
      icon: 'idcard',
      route: '/sub-user/pages/positionList',
      needs: 'roleManage.list',
    },
  ],
})
