/** What the lists of the company's employees share. */
import { $api } from '@/api'
import type { Employee } from '@/api/employee'
import type { Named } from '@/api/types/common'
import { useShowForm } from '@/common/companyConfig'
import { rowsOf, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { $store } from '@/store'
import { choiceMenu, choicesOf, sortMenu } from './filter/menus'
import type { FilterMenu } from './filter/types'
import { useList } from './useList'

type Entry = { post(query: ListQuery): Promise<ApiResponse<PageResult<Named> | Named[]>> }

const NO_ROWS = { code: 0, data: { data: [] as Employee[], total: 0 } }

/**
 * A list that employees and stores choose from. Each load refreshes the state store's copy, but
 * the pages show only what they loaded themselves: after an account switch the copy is another
 * company's.
 */
export const useCompanyList = (entry: Entry, fields: ListQuery, keep?: (rows: Named[]) => void) =>
  useLoaded(async () => {
    const rows = await rowsOf(entry.post({ companyId: session.companyId, ...fields }))
    keep?.(rows)
    return rows
  })

export const useStoreList = () =>
  useCompanyList($api.store.list, { pageSize: 100 }, $store.setStores)

export const useRoleList = () => useCompanyList($api.role.list, { pageSize: 100 }, $store.setRoles)

/** The employees by name, store and position, and the facts of their cards. */
export function useEmployeeList(moreMenus: FilterMenu[] = []) {
  const showForm = useShowForm()
  const stores = useStoreList()
  const roles = useRoleList()

  const list = useList({
    load: async (query) => ($store.globalInfo.companyId ? $api.employee.list.post(query) : NO_ROWS),
    search: { placeholder: '请输入员工名称', field: 'name', omitEmpty: true },
    menus: () => [
      choiceMenu('门店', 'storeId', choicesOf(stores.data), { type: 'hierarchy-column' }),
      choiceMenu('职位', 'roleId', choicesOf(roles.data)),
      sortMenu({
        '创建时间↑': 'createTime#1',
        '创建时间↓': 'createTime#2',
        '最后登录时间↑': 'loginTime#1',
        '最后登录时间↓': 'loginTime#2',
      }),
      ...moreMenus,
    ],
    flag: 'employeeList',
  })

  const facts = ({ storeName, warehouseName, roleName }: Employee) => [
    !!showForm.value.isUseStore && storeName && { label: '所属门店：', value: storeName },
    !!showForm.value.useStock && warehouseName && { label: '所属仓库：', value: warehouseName },
    roleName && { label: '职位：', value: roleName },
  ]

  return { list, facts }
}
