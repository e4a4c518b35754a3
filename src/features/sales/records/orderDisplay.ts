/** What each edition's order list shows on a row and in its totals. */
import type { SaleOrderRow, SaleTotals } from '@/api/types/sales'
import { formatMoney } from '@/common/decimal'
import { jargon } from '@/common/jargon'
import { isOn, sameValue } from '@/common/values'
import { badgeOf, sumFact } from '@/lists'
import type { Amount, Badge, Fact, FactLine, Optional, StatusRule } from '@/lists'
import type { SalesContext } from './salesContext'
import { signingBadge } from './signing'

export interface OrderDisplay {
  tags?: (row: SaleOrderRow, context: SalesContext) => Optional<Badge>[]
  signing?: typeof signingBadge
  /** The lines under the product names. */
  lines: (row: SaleOrderRow, context: SalesContext) => FactLine[]
  /** Without this the list asks for no totals. */
  totals?: (sums: SaleTotals | undefined, context: SalesContext) => Optional<Fact>[]
}

const signOf = (row: SaleOrderRow) => row.currencySign || '￥'

export const amountOf = (row: SaleOrderRow): Amount => ({
  value: row.receivablePrice,
  sign: signOf(row),
  note: isOn(row.unreceivePrice) && `(未收${signOf(row)}${formatMoney(row.unreceivePrice)})`,
})

const quantity = (row: SaleOrderRow, pieces = ''): Fact => ({
  label: '总数量：',
  value: `${row.totalCount ?? 0}${pieces}`,
})

const totalQuantity = (sums: SaleTotals | undefined, pieces: string): Fact => ({
  label: '总数量：',
  value: sums && `${sums.totalCountSum ?? 0}${pieces}`,
})

const totalAmount = (sums: SaleTotals | undefined, { may }: SalesContext) =>
  may('unitPrice') && sumFact('总金额：', sums, 'receivablePriceSum', '￥')

const showsCost = ({ config, may }: SalesContext) =>
  sameValue(config.value.costType, 1) && may('costPrice')

const printMarks: StatusRule<SaleOrderRow>[] = [
  {
    when: (row) => isOn(row.shareNum) && isOn(row.printNum),
    text: '- 已打印/分享 -',
    tone: 'muted',
  },
  { when: (row) => isOn(row.shareNum), text: '- 已分享 -', tone: 'muted' },
  { when: (row) => isOn(row.printNum), text: '- 已打印 -', tone: 'muted' },
]

export const defaultDisplay: OrderDisplay = {
  tags: (row) => [badgeOf(printMarks, row)],
  signing: signingBadge,
  lines: (row, context) => [
    [
      quantity(row),
      { label: `${jargon('xima-pishu')}：`, value: `${row.totalPieces ?? 0}${jargon('xima-pi')}` },
    ],
    showsCost(context) && [
      { label: '成本：', value: row.cost ?? 0, money: '' },
      { label: '利润：', value: row.profit ?? 0, money: '' },
    ],
  ],
  totals: (sums, context) => [
    totalQuantity(sums, ` / ${sums?.totalPiecesSum ?? 0}${jargon('xima-pi')}`),
    totalAmount(sums, context),
    showsCost(context) && sumFact('总利润：', sums, 'profitSum', '￥'),
  ],
}

export const plainDisplay: OrderDisplay = { lines: (row) => [quantity(row)] }

const countsPieces = ({ config }: SalesContext) => sameValue(config.value.isBhTotalPieces, 1)

export const bhDisplay: OrderDisplay = {
  tags(row, { config }) {
    const checks = Number(config.value.saleOrderChecked)
    const texts = [
      isOn(row.printNum) && '已打印',
      isOn(row.shareNum) && '已分享',
      checks === 1 && isOn(row.isChecked) && '已核单',
      checks === 2 && isOn(row.isChecked) && '已初步核单',
      checks > 1 && isOn(row.isChecked2) && '已最终核单',
    ]
    return texts.map((text) => text && { text, tone: 'success' })
  },
  signing: signingBadge,
  lines: (row, context) => [
    quantity(row, countsPieces(context) && isOn(row.totalPieces) ? `/${row.totalPieces}匹` : ''),
  ],
  totals: (sums, context) => [
    totalQuantity(
      sums,
      countsPieces(context) ? `/${sums?.totalPiecesSum ?? 0}${jargon('xima-pi')}` : '',
    ),
    totalAmount(sums, context),
  ],
}
