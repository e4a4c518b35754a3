/*
 * Fetches what the follow-up lists need besides their rows: the follow items of an order type and
 * the employees offered in the person menu. The employee request starts as soon as usePersonMenu
 * is called.
 */
import { shallowRef } from 'vue'
import { $api } from '@/api'
import type { Employee } from '@/api/employee'
import { reportError } from '@/common/errors'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'
import { menuIfAny } from '@/lists'

export const askFollowItems = (orderType: number) =>
  $api.xbsmProductionOrderItem.followItemList.post({
    companyId: session.companyId,
    orderType,
    enabledStatus: 1,
    pageSize: -1,
  })

/** The menu of the person in charge. It goes when no employee can be had; `loaded` tells which. */
export function usePersonMenu(caption: string, field: string) {
  const employees = shallowRef<Employee[]>()

  // A failed request is reported and then counts as an empty list, so `loaded` resolves to false
  // instead of rejecting.
  async function load() {
    const request = $api.employee.list2.post({ companyId: session.companyId, pageSize: 1000 })
    employees.value = (await rowsOf(request).catch((error) => void reportError(error))) ?? []
    return employees.value.length > 0
  }

  return {
    loaded: load(),
    // A function, so that calling it again after `loaded` settles picks up the employees.
    menu: () => menuIfAny(caption, field, employees.value),
  }
}
