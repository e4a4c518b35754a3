/** The purchase of what a line of a bill of materials lacks. */
import type {
  BomItem,
  MaterialDemand,
  MaterialPreorder,
  MaterialPurchase,
} from '@/api/types/production-order'
import { add, subtract } from '@/common/decimal'
import { session } from '@/common/session'
import { formatTime } from '@/common/util'
import { hasId, pick, type Id, type Numeric } from '@/common/values'

export interface Demand extends MaterialDemand {
  /** What is purchased for it. */
  itemCount?: Numeric
}

interface Purchase {
  preorderTime: string
  /** The supplier. */
  customerId: Id
  customerName: string
  totalCount: Numeric
  unitPrice: Numeric
  remark: string
  /** The demand of other orders that is bought along. */
  merged: Demand[]
  /** The existing pre-order that the purchase is added to. */
  addedTo?: MaterialPreorder
}

/** Empty when the stock covers the need. What is occupied plays no part. */
export function shortfallOf({ materialCount, stockNum }: BomItem) {
  const missing = subtract(materialCount, stockNum)
  return missing > 0 ? missing : ''
}

export const newPurchase = (line: BomItem): Purchase => ({
  preorderTime: formatTime(undefined, 2),
  customerId: '',
  customerName: '',
  totalCount: shortfallOf(line),
  unitPrice: '',
  remark: '',
  merged: [],
})

export const totalOf = (line: BomItem, { merged, addedTo }: Purchase) =>
  add(shortfallOf(line), addedTo?.totalCount, ...merged.map(({ itemCount }) => itemCount))

export function purchaseBody(
  line: BomItem,
  { merged, addedTo, ...form }: Purchase,
): MaterialPurchase {
  return {
    ...form,
    companyId: session.companyId,
    bomItems: [
      { bomId: line.id, itemCount: shortfallOf(line), isSelect: 1 },
      ...merged.map(({ bomId, itemCount }) => ({ bomId, itemCount })),
    ],
    // The server expects the pre-order's supplier as its creator.
    ...(addedTo && {
      ...pick(addedTo, ['preorderId', 'createTime']),
      creatorId: addedTo.customerId,
    }),
    ...pick(
      line,
      hasId(line.materialSkuId) ? ['materialSkuId'] : ['colorId', 'specId', 'materialId'],
    ),
  }
}
