/*
 * Checks what a return's badge reads while an approval flow is on. An edition without `flowRules`,
 * such as the default one, is tested with the shared `approvalRules`.
 */
import { expect, test } from 'vitest'
import { approvalRules, badgeOf } from '@/lists'
import { saleLists } from './returnEditions'

test.each([
  ['default', 2, 2, '服务器'],
  ['default', 3, 0, '已作废'],
  ['zd', 1, 1, '审批通过'],
  ['zd', 3, 1, undefined],
  ['xb', 3, 0, '待提交'],
  ['bh', 3, 0, '已作废'],
  ['bh', 2, 3, '审批不通过'],
] as const)(
  'under a flow, returns of %s at %i/%i read %s',
  (edition, status, approveStatus, text) => {
    const rules = saleLists[edition].flowRules ?? approvalRules
    expect(badgeOf(rules, { status, approveStatus, approveStatus$: '服务器' })?.text).toBe(text)
  },
)
