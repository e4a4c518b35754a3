/** The server lists that the pickers and menus of these pages offer. */
import { $api } from '@/api'
import type { Code } from '@/api/types/common'
import { enabledTopLevel } from '@/common/queries'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { useSource } from '@/lists'

/** A query for a whole list in one answer. */
export const whole = (fields?: ListQuery): ListQuery => ({
  companyId: session.companyId,
  pageSize: 1000,
  ...fields,
})

export const BY_SORT = [{ field: 'sort', rule: '2' }]

export const requestGroups = (type: Code, overlay = false) =>
  $api.customGroup.list.post(whole({ type, orderBy: BY_SORT }), overlay)

/** Whom these pages can name as responsible. `useStaff` of the lists asks for more than a thousand. */
export const useCrmStaff = () => useSource(() => $api.employee.list2.post(enabledTopLevel()))

export const useLevels = () => useSource(() => $api.customerLevel.list.post(whole()))
