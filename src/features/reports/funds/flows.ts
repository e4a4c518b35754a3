/** What the two reports of money coming and going share. */
import { $api } from '@/api'
import type { Flow, FlowRow, FlowTotals } from '@/api/types/report'
import { documentPage, type DocumentKey } from '@/common/documentRouter'
import type { ListQuery } from '@/common/request'
import { joinWith } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Figure } from '@/lists'
import { inRed, money } from '../shared/figures'

export const FLOW_TYPES = { 全部: '', 收入: 'IN', 支出: 'OUT' }

/** By `orderType`. */
const DOCUMENTS: Partial<Record<string, { party: string; key: DocumentKey }>> = {
  9: { party: '客户', key: 'receiveOrder' },
  12: { party: '收款方', key: 'noncoreExpend' },
  14: { party: '供应商', key: 'payOrder' },
  15: { party: '付款方', key: 'noncoreIncome' },
}

/**
 * An `orderType` outside the table, such as 3, or none at all gives 客户 and no path. A numeric type
 * finds its entry too, since object keys are strings.
 */
export function sourceOf({ orderType = '' }: FlowRow) {
  const known = DOCUMENTS[orderType]
  return { party: known?.party ?? '客户', path: known && documentPage(known.key) }
}

/**
 * Whatever is not `IN`, a missing type included, reads as 支出.
 */
const directionOf = ({ flowType }: Flow) => (flowType === 'IN' ? '收入' : '支出')

export const flowTitle = (flow: Flow) => joinWith(' ', directionOf(flow), flow.settleName)

/**
 * Only the label tells the direction, as in 收入金额：; the amount is red for both. It is passed apart
 * from the flow, so the caller decides which figure stands there.
 */
export const flowAmount = (flow: Flow, amount: Numeric) =>
  inRed(money(`${directionOf(flow)}金额：`, amount))

/** The totals take the filters without the paging. */
export const loadStatistics = ({ pageNo: _, pageSize: __, ...filters }: ListQuery) =>
  $api.statement.statistics.post(filters)

/**
 * Without an argument the three figures are still made, with undefined values.
 */
export const flowTotals = (statistics: FlowTotals = {}): Figure[] => [
  { label: '收入总额', value: statistics.receiveTotal, money: '￥' },
  { label: '支出总额', value: statistics.payTotal, money: '￥' },
  { label: '结余', value: statistics.balance, money: '￥' },
]
