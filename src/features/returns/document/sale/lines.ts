/** The lines of a sales return in each edition: as they arrive, are shown, worked out and sent. */
import type { CompanyConfig } from '@/api/types/companyConfig'
import type { ClothRoll } from '@/api/types/document'
import { add, toNumber } from '@/common/decimal'
import { hasId, isOn, sameValue } from '@/common/values'
import { outWarehouseText, placesOf, productOf } from '@/documents'
import { gridCard, groupCells } from '@/documents/lines/grid/cells'
import { gridModeOf, gridQuery } from '@/documents/lines/grid/mode'
import { inDetailMode, splitRows } from '@/documents/lines/merchandise/detailRows'
import { detailQuery } from '@/documents/lines/merchandise/useDetailSwitches'
import { enteredQuantity, quantitiesOf, type MetreYardSwitches } from '@/documents/lines/metreYard'
import { pairText, specAndColor } from '@/documents/lines/pair/pair'
import { lineAmount } from '@/documents/lines/pricing'
import { enteredOf, withoutEmpty } from '@/documents/lines/rolls/roll'
import { isSameUnit, tallyRolls } from '@/documents/lines/rolls/totals'
import { countedLine, plainCard, returnedLineBody, returnedPairLine } from '@/documents/returns'
import type {
  ReturnedPair,
  ReturnForm,
  ReturnLine,
  ReturnLines,
  ReturnState,
} from '@/documents/returns'
import { goodsCard, gridBody, piecedBody, rollBody, rollCard } from '../lines'
import type { GridLine, RollLine } from '../lines'

const SOLD = ['clothType', 'warehouseId'] as const
const MEASURED = [...SOLD, 'totalMiCount', 'totalMaCount', 'costPrice'] as const

const pricingQuery = (form: ReturnForm) => ({ priceForAfterConver: isOn(form.priceForAfterConver) })

/** A record or a proposal that came through another edition's entry can hold a unit pair instead. */
const rollsOf = ({ cloth }: RollLine) => (Array.isArray(cloth) ? cloth : [])

/** An order can name one line twice. */
const distinct = <Line extends ReturnLine>(items: Line[]) =>
  items.filter(
    ({ id }, index) => !hasId(id) || items.findIndex((one) => sameValue(one.id, id)) === index,
  )

const amountOf = ({ totalCount, unitPrice }: ReturnLine, config: CompanyConfig) =>
  lineAmount({ totalCount, unitPrice }, placesOf(config, 'itemPriceAccuracy'))

/** After a change of the metre/yard switches. A line without rolls has its quantity converted. */
export function rollFigures(
  line: RollLine,
  rule: MetreYardSwitches,
  config: CompanyConfig,
  before: MetreYardSwitches,
) {
  const rolls = withoutEmpty(line.cloth)
  const entered = rolls.length > 0 ? tallyRolls(rolls).sum : enteredQuantity(line, before)
  const quantities = quantitiesOf(entered, line.unitName, rule, config)
  return { ...quantities, totalPrice: amountOf({ ...line, ...quantities }, config) }
}

export function goodsFigures(line: RollLine, rule: MetreYardSwitches, config: CompanyConfig) {
  const own = quantitiesOf(line.num, line.unitName, rule, config)
  const quantities = { totalMiCount: own.totalCount, totalMaCount: own.totalCount, ...own }
  return { ...quantities, totalPrice: amountOf({ ...line, ...quantities }, config) }
}

/** A returned line has no discount: what was sold with one comes back at the price that was paid. */
const atPaidPrice = (line: RollLine): RollLine =>
  isOn(line.discount)
    ? { ...line, unitPrice: lineAmount({ ...line, totalCount: 1 }, 4), discount: '' }
    : line

/** Nor has it an allowance: each roll comes back at the length that was paid, and enters stock at its own. */
const atPaidLength = (line: RollLine): RollLine =>
  toNumber(line.unifyAddCount) === 0
    ? line
    : {
        ...line,
        unifyAddCount: '',
        cloth: withoutEmpty(rollsOf(line)).map((roll) => ({
          ...roll,
          count: add(roll.count, line.unifyAddCount),
          enterCount: enteredOf(roll),
        })),
      }

const asPaid = (line: RollLine) => atPaidLength(atPaidPrice(line))

/**
 * What left stock goes back into it. `outCount` is in the unit of the roll in stock: cloth that was sold
 * in another goes back at the length that was sold.
 */
function leftStock({ count, outCount, unitName }: ClothRoll, lineUnit?: string) {
  const isOwnUnit = !unitName || isSameUnit(unitName, lineUnit)
  return (isOwnUnit && outCount) || count || ''
}

export const rollLines: ReturnLines<RollLine> = {
  editor: '/sub-refundorder/pages/orderItems',
  editorQuery: ({ form }) => pricingQuery(form),
  // Before its first save, a return's record is a proposal made of sold lines.
  ofRecord: (items, { saved }) =>
    items.map((item) => {
      const line = saved ? item : asPaid(item)
      return { ...countedLine(line, 'refund'), cloth: rollsOf(line), productObj: productOf(line) }
    }),
  ofOrder: (items) =>
    distinct(items).map((line) => {
      const cloth = (line.cloth ?? []).map((roll) => ({
        ...roll,
        enterCount: leftStock(roll, line.unitName),
      }))
      // Not every roll is a piece: cut goods may count as none, and some are sold before they have rolls.
      const totalPieces = line.totalPieces ?? cloth.length
      return { ...countedLine(asPaid({ ...line, cloth }), 'total'), totalPieces }
    }),
  card: (line, state) => rollCard(line, state, [outWarehouseText(line)]),
  toBody: (lines, state) => lines.map((line) => rollBody(line, state, MEASURED)),
}

export const pairLines: ReturnLines<ReturnedPair> = {
  editor: '/sub-refundorder/pages/zdorderItems',
  ofRecord: (items) =>
    items.map((line) => ({ ...returnedPairLine(line, 'refund'), productObj: productOf(line) })),
  ofOrder: (items) =>
    distinct(items).map((line) => ({
      ...returnedPairLine(line, 'total'),
      productObj: productOf(line),
    })),
  card(line) {
    const card = plainCard(line)
    const auxiliary = isOn(line.auxiliaryCount) ? `；辅助数量：${line.auxiliaryCount}` : ''
    return {
      ...card,
      variant: specAndColor(line),
      quantity: `${card.quantity}${auxiliary}`,
      details: [pairText(line.cloth), outWarehouseText(line)],
    }
  },
  toBody: (lines) =>
    lines.map((line) => returnedLineBody(line, [...SOLD, 'auxiliaryCount', 'cloth'])),
}

const modeOf = ({ form }: ReturnState) => gridModeOf(form.specColorModel)

const grouped = (by: 'refund' | 'total') => (items: GridLine[], state: ReturnState) =>
  groupCells(
    items.map((line) => countedLine(line, by)),
    modeOf(state),
    { shared: ['unitPrice', 'warehouseId', 'remark'] },
  )

export const gridLines: ReturnLines<GridLine> = {
  editor: '/sub-refundorder/pages/xborderItems',
  editorQuery: (state) => gridQuery(modeOf(state)),
  ofRecord: grouped('refund'),
  ofOrder: grouped('total'),
  card: (line, state) => ({
    ...plainCard(line),
    note: undefined,
    ...gridCard(line, modeOf(state), [outWarehouseText(line)]),
  }),
  toBody: (lines, state) =>
    gridBody(lines, modeOf(state), { lineFields: SOLD, cellFields: ['warehouseId'] }),
}

/** The one row of a line without rolls holds what was entered, not what it was converted to. */
const withRows = (line: RollLine, form: ReturnForm): RollLine => ({
  ...line,
  ...inDetailMode({ num: enteredQuantity(line, form), cloth: rollsOf(line) }, form),
})

export const goodsLines: ReturnLines<RollLine> = {
  editor: '/sub-refundorder/pages/bhorderItems',
  editorQuery: ({ form }) => ({ ...detailQuery(form), ...pricingQuery(form) }),
  ofRecord: (items, { form }) => items.map((line) => withRows(countedLine(line, 'refund'), form)),
  ofOrder: (items, { form }) =>
    items.map((line) => {
      const totalCount = line.refundCount || line.totalCount || 0
      const totalPieces = line.totalPieces || 0
      return withRows({ ...countedLine(line, 'total'), totalCount, totalPieces }, form)
    }),
  card: (line, state) => ({ ...goodsCard(line, state), details: [outWarehouseText(line)] }),
  toBody: (lines, state) =>
    lines.map((line) => ({
      ...piecedBody(line, state, [...MEASURED, 'auxiliaryCount', 'num']),
      cloth: state.form.switchCloth ? splitRows(line.cloth) : [],
    })),
}
