/*
 * Checks the badge of one void and rejected row in each edition, first under the plain rules and
 * then under those of a flow.
 */
import { expect, test } from 'vitest'
import type { Edition } from '@/common/edition'
import { $globalData } from '@/common/globalData'
import { badgeOf } from '@/lists'
import { purchaseListEditions } from './purchaseEditions'

const VOID = $globalData.config.orderStatusCancel

test.each<[Edition, string, string]>([
  ['default', VOID, VOID],
  ['zd', '待采购单', '已驳回'],
  ['xb', '待采购单', '审批不通过'],
  ['bh', VOID, '已驳回'],
])('%s captions a rejected, void row "%s", and under a flow "%s"', (edition, ...captions) => {
  // Without a conversion status, `zd` and `xb` fall through to their last plain rule, which shows
  // the caption.
  const row = {
    id: 1,
    status: 3,
    approveStatus: 3,
    approveStatus$: '已驳回',
    convertPurchaseOrderStatus$: '待采购单',
  }
  const { plain, flow } = purchaseListEditions[edition]
  expect([plain, flow].map((rules) => badgeOf(rules, row)?.text)).toEqual(captions)
})
