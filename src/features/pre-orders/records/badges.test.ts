/*
 * Checks which badge wins on a row that is both void and rejected, for the pre-purchase and the
 * pre-order lists. Several rules match such a row, so the captions depend on the order of the
 * rules.
 */
import { expect, test } from 'vitest'
import type { Edition } from '@/common/edition'
import { $globalData } from '@/common/globalData'
import { badgeOf } from '@/lists'
import { listEditions, plainRules } from './listEditions'
import { purchaseListEditions } from './purchaseEditions'

const VOID = $globalData.config.orderStatusCancel

/**
 * It has a conversion caption but no conversion status, so the rule for fully converted rows does
 * not match.
 */
const row = {
  id: 1,
  status: 3,
  approveStatus: 3,
  approveStatus$: '已驳回',
  convertPurchaseOrderStatus$: '待采购单',
}

test.each<[Edition, string, string]>([
  ['default', VOID, VOID],
  ['zd', '待采购单', '已驳回'],
  ['xb', '待采购单', '审批不通过'],
  ['bh', VOID, '已驳回'],
])('%s: a rejected, void pre-purchase is "%s", and under a flow "%s"', (edition, ...captions) => {
  const { plain, flow } = purchaseListEditions[edition]
  expect([plain, flow].map((rules) => badgeOf(rules, row)?.text)).toEqual(captions)
})

// The plain rules are shared by the editions, so only the flow caption varies.
test.each<[Edition, string]>([
  ['default', VOID],
  ['zd', '已驳回'],
  ['xb', '审批不通过'],
  ['bh', VOID],
])('%s: a rejected, void pre-order is "%s" under a flow', (edition, caption) => {
  expect(badgeOf(listEditions[edition].flowRules, row)?.text).toBe(caption)
  expect(badgeOf(plainRules, row)?.text).toBe(VOID)
})
