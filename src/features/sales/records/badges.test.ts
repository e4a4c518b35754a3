/*
 * Checks the badge of order lines under an approval flow, where an edition's own `flowRules` come
 * first and `approvalRules` serve one without them, such as bh.
 */
import { expect, test } from 'vitest'
import { approvalRules, badgeOf } from '@/lists'
import { lineListEditions } from './lines/lineEditions'

test.each([
  ['xb', 3, 1, undefined],
  ['zd', 3, 2, '服务器'],
  ['bh', 3, 1, '已作废'],
] as const)(
  'under a flow, lines of %s at %i/%i read %s',
  (edition, status, approveStatus, text) => {
    const rules = lineListEditions[edition].flowRules ?? approvalRules
    expect(badgeOf(rules, { status, approveStatus, approveStatus$: '服务器' })?.text).toBe(text)
  },
)
