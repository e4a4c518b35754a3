/** The figures and marks that the rows and totals of all sales lists share. */
import type { SaleOrderRow } from '@/api/types/sales'
import { formatMoney } from '@/common/decimal'
import { piecesText, signOf } from '@/common/texts'
import { isOn, sameValue, type Numeric } from '@/common/values'
import { badgeOf, type Amount, type Fact, type StatusRule } from '@/lists'
import type { SalesContext } from './salesContext'

type Priced = Pick<SaleOrderRow, 'currencySign' | 'unreceivePrice'>
type Printed = Pick<SaleOrderRow, 'printNum' | 'shareNum'>

/** An amount, with what is still owed on the row's order. */
export const amountOf = (row: Priced, value: Numeric, label?: string): Amount => ({
  label,
  value,
  sign: signOf(row),
  note: isOn(row.unreceivePrice) && `(未收${signOf(row)}${formatMoney(row.unreceivePrice)})`,
})

const printMarks: StatusRule<Printed>[] = [
  {
    when: (row) => isOn(row.shareNum) && isOn(row.printNum),
    text: '- 已打印/分享 -',
    tone: 'muted',
  },
  { when: (row) => isOn(row.shareNum), text: '- 已分享 -', tone: 'muted' },
  { when: (row) => isOn(row.printNum), text: '- 已打印 -', tone: 'muted' },
]

export const printMark = (row: Printed) => badgeOf(printMarks, row)

export const totalQuantity = (value: Numeric): Fact => ({ label: '总数量：', value })

export const withPieces = (count: Numeric, pieces: Numeric) =>
  `${count ?? 0} / ${piecesText(pieces)}`

const countsPieces = ({ config }: SalesContext) => sameValue(config.value.isBhTotalPieces, 1)

/** A row says "匹" whatever the industry's word, and leaves out 0 pieces. */
export const bhRowQuantity = (context: SalesContext, count: Numeric, pieces: Numeric) =>
  `${count ?? 0}${countsPieces(context) && isOn(pieces) ? `/${pieces}匹` : ''}`

export const bhTotalQuantity = (context: SalesContext, count: Numeric, pieces: Numeric) =>
  `${count ?? 0}${countsPieces(context) ? `/${piecesText(pieces)}` : ''}`
