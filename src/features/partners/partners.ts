/** What the lists, pickers and editors of customers and suppliers share. */
import { $api } from '@/api'
import { groupTypes } from '@/common/groupTypes'
import type { Rights } from '@/common/rights'
import { session } from '@/common/session'
import { useSource } from '@/lists'
import { defineContract } from '@/platform/navigation'

export type Side = 'customer' | 'supplier'

export const partnerRights: Record<Side, Rights> = {
  customer: { module: 'saleModule', group: 'customer' },
  supplier: { module: 'purchaseModule', group: 'supplier' },
}

export const editorPages: Record<Side, string> = {
  customer: '/sub-customer/customerDetail',
  supplier: '/sub-customer/supplierDetail',
}

/** What a listed partner holds in place of a missing `telephone`. It travels with the row. */
export const NO_TELEPHONE = ' --'

/** Offered by the list or picker under an editor. */
export const partnerList = defineContract<{ updateList(): unknown }>('partnerList')

export const usePartnerGroups = (kind: Side | 'price', pageSize: number) =>
  useSource(() =>
    $api.customGroup.list.post({
      companyId: session.companyId,
      type: String(groupTypes[kind]),
      pageSize,
      orderBy: [{ field: 'sort', rule: '2' }],
    }),
  )
