/*
 * Joins the shared record list to a page title that follows the list's total.
 */
import { computed } from 'vue'
import { $api } from '@/api'
import type { Customer } from '@/api/types/partner'
import type { PageResult } from '@/common/request'
import type { ListOptions } from '@/lists'
import { useRecordList } from '../shared/useRecordList'

type Options = Omit<ListOptions<Customer, PageResult<Customer>, unknown>, 'load'>

/** Customers, searched by name, phone or tag, under a title that counts them. */
export function useCustomerList(name: string, options: Options) {
  // The caller's options are spread last, so a `search` given there replaces this one whole.
  const list = useRecordList<Customer>({
    load: $api.customer.list.post,
    search: { placeholder: '请输入客户名/电话/标签', omitEmpty: true },
    ...options,
  })
  // With 12 customers the title ends in "(12)".
  return { list, title: computed(() => (list.data ? `${name}(${list.paging.total})` : name)) }
}
