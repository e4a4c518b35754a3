/** What the rows of the processing lists show. */
import type { ProcessingRow, ProcessingSummary } from '@/api/types/processing'
import { dec, toFixed, toNumber } from '@/common/decimal'
import { joined } from '@/common/texts'
import { sameValue, type Numeric } from '@/common/values'
import type { Badge, FactLine, Figure } from '@/lists'
import { productAndColor } from '../shared/product'

export const customerTitle = (row: { customerName?: string }) => joined('客户：', row.customerName)

/** Any status but these two reads as void. */
export const statusBadge =
  (confirmed: string, open: string) =>
  ({ status }: ProcessingRow): Badge => {
    if (sameValue(status, 1)) return { text: confirmed, tone: 'success' }
    return sameValue(status, 2)
      ? { text: open, tone: 'warning' }
      : { text: '已作废', tone: 'muted' }
  }

const fact = (label: string, value: Numeric) => ({ label, value })
const fabricsText = (lines: ProcessingRow['productNameList']) =>
  (lines ?? []).map(productAndColor).join('、')
const remarkFact = ({ customerRequire }: ProcessingRow) =>
  customerRequire && fact('业务备注：', customerRequire)
const artText = (row: ProcessingRow) => joined(row.artNames, '-', row.colorNames)
/**
 * An absent count or piece number reads as 0, so a row without either shows 0/0匹. A text such as
 * '0.00' is kept as it is.
 */
const amountText = (count: Numeric, pieces: Numeric) => `${count || 0}/${pieces || 0}匹`

/**
 * The ordered amounts are passed in because orders and items keep them in different fields. The
 * rolled amounts have the same fields in both.
 */
const workFacts = (row: ProcessingRow, count: Numeric, pieces: Numeric, unit?: string) => [
  fact('加工数量：', joined(count, unit, '/', pieces, '匹')),
  fact('打卷数量：', joined(row.rollUpCount, unit, '/', row.rollUpPieces, '匹')),
]

const orderWorkFacts = (row: ProcessingRow) =>
  workFacts(row, row.totalProduceCount, row.totalProducePieces, row.unitNames)

export function laminationFacts(row: ProcessingRow): FactLine[] {
  // Fabrics whose `isMain` is 0 are the base fabrics. No list, or none of these in it, gives ''.
  const bases = fabricsText(row.productNameMap?.filter(({ isMain }) => sameValue(isMain, 0)))
  const goods = [
    fact('客户布种：', row.mainProductName),
    fact('贴合底布：', bases),
    ...orderWorkFacts(row),
  ]
  // An order without base fabrics shows at most its remark, not even the customer's fabric or the
  // amounts.
  return [...(bases ? goods : []), remarkFact(row)]
}

/**
 * Here the customer's fabric does not depend on the base fabrics and shows whenever it has a name.
 * The amounts are the item's own, not the order's totals.
 */
export function laminationItemFacts(row: ProcessingRow): FactLine[] {
  const bases = fabricsText(row.productNameList)
  const goods = [
    fact('贴合底布：', bases),
    ...workFacts(row, row.produceCount, row.producePieces, row.unitName),
  ]
  return [
    row.customerProductName && fact('客户布种：', row.customerProductName),
    ...(bases ? goods : []),
    remarkFact(row),
  ]
}

/**
 * Names the main fabric too, as nothing is filtered by `isMain`. The amounts depend on the pattern
 * names, so a note with fabrics alone shows none.
 */
export function faceNoteFacts(row: ProcessingRow): FactLine[] {
  const fabrics = fabricsText(row.productNameMap)
  return [
    row.artNames && fact('品名颜色：', artText(row)),
    fabrics && fact('基布：', fabrics),
    ...(row.artNames ? orderWorkFacts(row) : []),
    remarkFact(row),
  ]
}

export const clothFacts = (finishedLabel: string) => (row: ProcessingRow) => [
  fact('花型款号：', artText(row)),
  fact('下单数量：', amountText(row.skuTotalCount, row.skuTotalPieces)),
  fact(finishedLabel, amountText(row.rollUpCount, row.rollUpPieces)),
]

/**
 * The inner arrays keep two facts together. A colour that is the text 'null' is left out, as is
 * the process of a row without process types.
 */
export const patternFacts = (row: ProcessingRow): FactLine[] => [
  [fact('布种：', row.productNames), row.processTypes?.[0] && { value: row.processTypes[0].name }],
  [fact('工艺：', row.artNames), row.colorNames !== 'null' && fact('颜色：', row.colorNames)],
  fact('生产数量：', joined(row.totalProduceCount, '/', row.unitNames)),
]

/** Never below 0, and with two decimals unless it is whole. */
function openFigure(ordered: Numeric, finished: Numeric) {
  // Subtracted as decimals, so that float noise cannot make a whole rest look broken in the test
  // below.
  const rest = toNumber(dec(ordered).minus(dec(finished)))
  if (rest < 0) return '0'
  // 10 less 3 gives '7', and 10.3 less 10.1 gives '0.20'.
  return Number.isInteger(rest) ? String(rest) : toFixed(rest, 2)
}

export function summaryFigures(row: ProcessingSummary): Figure[] {
  const count = openFigure(row.totalCount, row.rollUpCount)
  // Judges the rounded text, not the exact rest. 10.001 less 10 gives '0.00', which counts as
  // finished, so the open pieces become '0' even if 4 of 5 are left. The same holds when more was
  // finished than ordered.
  const pieces = Number(count) === 0 ? '0' : openFigure(row.totalPieces, row.rollUpPieces)
  return [
    { label: '下单数量', value: amountText(row.totalCount, row.totalPieces) },
    { label: '已完成数量', value: amountText(row.rollUpCount, row.rollUpPieces) },
    { label: '未完成数量', value: amountText(count, pieces) },
  ]
}
