/** What the zd and the xb order have in common. Both are stored under /zdb/. */
import { $api } from '@/api'
import type { UnitQuantity } from '@/api/types/document'
import type { SaleOrderItem } from '@/api/types/sales'
import { sumBy } from '@/common/decimal'
import { mayRemoveByRecord, usualActions } from '@/documents'
import type { OrderLine, SalesOrderEdition } from './edition'

export type ZdLine = SaleOrderItem<UnitQuantity>

export const zdbOrder = {
  api: $api.zdsaleOrder,
  payTypes: { defaultBy: 'id' },
  settlesCash: false,
  salesmanReceives: false,
  showsPrices: () => true,
  // Also for xb, which is stored as style 3.
  print: () => ({ styleType: 2 }),
  newFields: () => ({ agentId: '', sourceType: '' }),

  actions: [
    usualActions.submit,
    usualActions.decide,
    usualActions.save,
    usualActions.reopen,
    usualActions.print,
    { ...usualActions.remove, when: mayRemoveByRecord },
    usualActions.flowRecord,
  ],
} satisfies Partial<SalesOrderEdition<ZdLine>>

// prettier-ignore
export const LINE_FIELDS = [
  'productType', 'clothType', 'warehouseId', 'picture', 'attachId', 'totalCount', 'totalPrice',
  'totalPieces', 'unitPrice', 'skuId', 'remark', 'courierNumber', 'recipientInfo',
  'customParamsObj', 'productCustomParamsObj',
] as const

/** Null as soon as one line has no pieces, as every line typed in these editions. */
export const piecesOf = (lines: readonly OrderLine[]) =>
  lines.some((line) => line.totalPieces === undefined)
    ? null
    : sumBy(lines, (line) => line.totalPieces)
