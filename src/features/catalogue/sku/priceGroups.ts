/*
 * Loads the company's price groups from the general group list, as a single page of up to 1000
 * rows.
 */
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import { groupTypes } from '@/common/groupTypes'
import { rowsOf } from '@/common/request'
import { session } from '@/common/session'

export const loadPriceGroups = (): Promise<Named[]> =>
  rowsOf(
    $api.customGroup.list.post({
      type: groupTypes.price,
      pageNo: 1,
      pageSize: 1000,
      companyId: session.companyId,
    }),
  )
