/**
 * The lists that employees and stores choose from. Each load refreshes the state store's copy, but
 * the pages show only what they loaded themselves: after an account switch the copy is another
 * company's.
 */
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { rowsOf, type ApiResponse, type ListQuery, type PageResult } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { $store } from '@/store'

type Entry = { post(query: ListQuery): Promise<ApiResponse<PageResult<Named> | Named[]>> }

const useCompanyList = (entry: Entry, fields: ListQuery, keep?: (rows: Named[]) => void) =>
  useLoaded(async () => {
    const rows = await rowsOf(entry.post({ companyId: session.companyId, ...fields }))
    keep?.(rows)
    return rows
  })

export const useStoreList = () =>
  useCompanyList($api.store.list, { pageSize: 100 }, $store.setStores)

export const useRoleList = () => useCompanyList($api.role.list, { pageSize: 100 }, $store.setRoles)

export const useWarehouseList = () =>
  useCompanyList($api.warehouse.dropdownList, { type: 0, status: 1 }, $store.setWarehouses)

export const useTemplateList = () =>
  useCompanyList($api.template.list, { pageSize: 1000, status: 1 })

export const namesOf = (records?: { name: string }[] | null) =>
  records?.map(({ name }) => name).join('、') ?? ''
