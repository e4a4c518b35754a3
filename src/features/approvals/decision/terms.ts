import { dec } from '@/common/decimal'
import { joined } from '@/common/texts'
import type { Numeric } from '@/common/values'
import type { Fact } from '@/lists'

/** A line of a customer's order beside the terms on which its product is sold. */
export interface TermsLine {
  productName?: string
  colorName?: string
  unitName?: string
  /** The lead time in days, and the days within which the customer wants delivery. */
  orderDeadline?: Numeric
  days?: Numeric
  /** The minimum order quantity. */
  startNum?: Numeric
  totalCount?: Numeric
  unitPrice?: Numeric
  minUnitPrice?: Numeric
  /** The commission rate. */
  commissionPrice?: Numeric
}

const toneOf = (least: Numeric, given: Numeric) =>
  dec(least).gt(dec(given)) ? 'danger' : 'success'

/** The lines of a card. What falls short of the terms is red. */
export const termFacts = (line: TermsLine): Fact[][] => [
  [
    { label: '订货交期：', value: joined(line.orderDeadline, '天') },
    { label: '起订量：', value: joined(line.startNum, ' ', line.unitName) },
  ],
  [
    {
      label: '客户交期：',
      value: joined(line.days, '天'),
      tone: toneOf(line.orderDeadline, line.days),
    },
    {
      label: '订货量：',
      value: joined(line.totalCount, line.unitName),
      tone: toneOf(line.startNum, line.totalCount),
    },
  ],
  [
    {
      label: '单价：',
      value: line.unitPrice,
      money: true,
      tone: toneOf(line.minUnitPrice, line.unitPrice),
    },
    { value: joined('(最小售价￥', line.minUnitPrice, ')'), tone: 'muted' },
    { label: '提成比例：', value: line.commissionPrice },
  ],
]
