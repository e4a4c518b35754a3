/**
 * The fees, loss and net cost of a receipt line. They are stored with the line, and each input works
 * out only its own few anew, so that a typed net cloth or net cost stays for as long as it can.
 */
import type { Code } from '@/api/types/common'
import type { ClothRoll } from '@/api/types/document'
import type { GoodsReceiptLine as Line, MaterialIssueLine } from '@/api/types/outsourcing'
import { add, dec, divide, multiply, round, subtract, sumBy, type Decimal } from '@/common/decimal'
import { isOn, sameValue, type Numeric } from '@/common/values'
import { isFilled, piecesOf } from '@/documents/lines/rolls/roll'

const BY_GREIGE = 1
const BY_RECEIVED = 2
const BY_NET_CLOTH = 3

export const pricingTypes = [
  { id: BY_GREIGE, name: '按投胚数量' },
  { id: BY_RECEIVED, name: '按收货数量' },
  { id: BY_NET_CLOTH, name: '按收货净布' },
]

interface Sources {
  /** The issue line that the receipt line answers. */
  issue: MaterialIssueLine
  pricingType?: Code
}

interface EditorSources extends Sources {
  /** The company's decimals. */
  places: { count: number; amount: number }
}

/** Gives the figures that it has worked out. */
type Step<From = Sources> = (line: Line, sources: From) => Line

const inTurn =
  <From>(...steps: Step<From>[]): Step<From> =>
  (line, sources) =>
    steps.reduce<Line>((done, step) => ({ ...done, ...step({ ...line, ...done }, sources) }), {})

export function rollSums(rolls: readonly ClothRoll[] = []) {
  const filled = rolls.filter(isFilled)
  return {
    count: sumBy(filled, (roll) => multiply(roll.count, piecesOf(roll))),
    entered: sumBy(filled, (roll) => multiply(roll.enterCount, piecesOf(roll))),
    pieces: sumBy(filled, piecesOf),
  }
}

const fee = (line: Line) => multiply(line.unitPrice, line.embryoCount)
const packing = (line: Line) => multiply(line.boxUnitPrice, line.totalPieces)
const extras = (line: Line) => add(line.haulage, packing(line))
const tare = (line: Line, { issue }: Sources) =>
  multiply(line.totalPieces, add(issue.paperTubeWeight, issue.boxWeight))
const lost = (line: Line, { issue }: Sources) => subtract(issue.totalCount, line.jingWeight)
const valueOf = (quantity: Decimal, line: Line, { issue }: Sources) =>
  round(multiply(add(issue.unitPrice, line.unitPrice), quantity), 2)
const cost = (line: Line, { issue }: Sources) =>
  add(fee(line), multiply(issue.unitPrice, issue.totalCount), extras(line))

const received: Step<EditorSources> = (line, { places }) => {
  const { count, pieces } = rollSums(line.cloth)
  return { totalCount: round(count, places.count), totalPieces: pieces }
}

const totalEnterCount: Step<EditorSources> = (line, { places }) => ({
  totalEnterCount: round(rollSums(line.cloth).entered, places.count),
})

const totalPrice: Step<EditorSources> = (line, { places }) => ({
  totalPrice: round(multiply(line.totalCount, line.unitPrice), places.amount),
})

const boxTotalPrice: Step<EditorSources> = (line, { places }) => ({
  boxTotalPrice: round(packing(line), places.amount),
})

const jingWeight: Step = (line, sources) => ({
  jingWeight: round(subtract(line.totalCount, tare(line, sources)), 2),
})

const loss: Step = (line, sources) => ({
  loss: multiply(round(divide(lost(line, sources), sources.issue.totalCount), 4), 100),
})

const sumTotalPrice: Step = (line) => ({ sumTotalPrice: round(add(fee(line), extras(line)), 2) })

const lossCost: Step = (line, sources) => ({
  lossCost: valueOf(lost(line, sources), line, sources),
})

const totalAddOverflow: Step = (line, sources) => ({
  totalAddOverflow: valueOf(tare(line, sources), line, sources),
})

// The carrier's freight stays in this and in the net cost also while an issue line is edited.
const totalAddLoss: Step = (line) => ({
  totalAddLoss: round(add(extras(line), line.freight, line.lossCost), 2),
})

const jingUnitPrice: Step = (line, sources) => ({
  jingUnitPrice: round(divide(add(cost(line, sources), line.freight), line.totalEnterCount), 2),
})

/** Under this pricing type only, the fee is charged anew on the figure that the type names. */
const charge =
  (type: number, basis: 'embryoCountValue' | 'totalCount' | 'jingWeight', ...then: Step[]): Step =>
  (line, sources) =>
    sameValue(sources.pricingType, type)
      ? inTurn(() => ({ embryoCount: line[basis] }), sumTotalPrice, ...then)(line, sources)
      : {}

const chargeGreige = charge(BY_GREIGE, 'embryoCountValue', jingUnitPrice)
const chargeReceived = charge(BY_RECEIVED, 'totalCount')
const chargeNetCloth = charge(BY_NET_CLOTH, 'jingWeight')

// prettier-ignore
export const receiptInputs = {
  rolls: inTurn<EditorSources>(
    received, totalPrice, boxTotalPrice, jingWeight, chargeNetCloth, lossCost, totalAddLoss, loss,
    totalAddOverflow, sumTotalPrice, totalEnterCount, chargeReceived, jingUnitPrice,
  ),
  enterCount: inTurn<EditorSources>(totalEnterCount, jingUnitPrice),
  unitPrice: inTurn<EditorSources>(
    totalPrice, lossCost, totalAddLoss, totalAddOverflow, sumTotalPrice, jingUnitPrice,
  ),
  haulage: inTurn(totalAddLoss, sumTotalPrice, jingUnitPrice),
  freight: inTurn(totalAddLoss, sumTotalPrice, jingUnitPrice),
  boxUnitPrice: inTurn<EditorSources>(boxTotalPrice, totalAddLoss, sumTotalPrice, jingUnitPrice),
  embryoCountValue: chargeGreige,
  jingWeight: inTurn(chargeNetCloth, lossCost, totalAddLoss, loss, jingUnitPrice),
}

// prettier-ignore
export const issueInputs = {
  quantity: inTurn(loss, lossCost, totalAddLoss, jingUnitPrice),
  unitPrice: inTurn(lossCost, totalAddOverflow, totalAddLoss, jingUnitPrice),
  weights: inTurn(
    jingWeight, chargeNetCloth, lossCost, loss, totalAddOverflow, totalAddLoss, jingUnitPrice,
  ),
}

export const orderInputs = {
  freight: inTurn(totalAddLoss, jingUnitPrice),
  pricingType: inTurn(chargeGreige, chargeReceived, chargeNetCloth, jingUnitPrice),
}

/** By quantity received. The last line takes the rest, and so all of it while nothing has come back. */
export function freightShares(total: Numeric, lines: readonly Line[]): Numeric[] {
  if (lines.length === 1) return [total]
  if (lines.length === 0 || !isOn(total)) return lines.map(() => '')
  const quantity = sumBy(lines, (line) => line.totalCount)
  const shares = lines
    .slice(0, -1)
    .map((line) => round(divide(dec(total).times(dec(line.totalCount)), quantity), 2))
  return [...shares, round(subtract(total, ...shares), 2)]
}
