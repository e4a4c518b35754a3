import { expect, test } from 'vitest'
import { approvalRules, badgeOf } from '@/lists'
import { lineListEditions } from './lines/lineEditions'
import { returnListEditions } from './returns/returnEditions'

const tables = { returns: returnListEditions, lines: lineListEditions }

test.each([
  ['returns', 'default', 2, 2, '服务器'],
  ['returns', 'default', 3, 0, '已作废'],
  ['returns', 'zd', 1, 1, '审批通过'],
  ['returns', 'zd', 3, 1, undefined],
  ['returns', 'xb', 3, 0, '待提交'],
  ['returns', 'bh', 3, 0, '已作废'],
  ['returns', 'bh', 2, 3, '审批不通过'],
  ['lines', 'xb', 3, 1, undefined],
  ['lines', 'zd', 3, 2, '服务器'],
  ['lines', 'bh', 3, 1, '已作废'],
] as const)(
  'under a flow, %s of %s at %i/%i read %s',
  (list, edition, status, approveStatus, text) => {
    const rules = tables[list][edition].flowRules ?? approvalRules
    expect(badgeOf(rules, { status, approveStatus, approveStatus$: '服务器' })?.text).toBe(text)
  },
)
