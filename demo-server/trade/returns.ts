/** What returns of both sides share: their refunds, and the stock document that moves their goods. */
import type { ById } from '@/api/types/common'
import type { ClothRoll, MoneyLine } from '@/api/types/document'
import type { SalesReturn } from '@/api/types/sales-return'
import type { Numeric } from '@/common/values'
import { stockEntries, stockOuts } from '../areas/stockDocuments.ts'
import { warehouses } from '../areas/warehouses.ts'
import { decimal, now, plus, refuse, Status, sum, times } from '../core/index.ts'
import type { Company, DocumentKind, Effect, Session, Stored } from '../core/index.ts'
import { ownCountOf, type GoodsDocument, type GoodsLine } from './goods.ts'
import { moneyNames, rowsOfOthers } from './money.ts'

const viewRefundRows = <Row extends MoneyLine>(rows: Row[] | undefined, company: Company) =>
  rows?.map((row) => {
    const { settleName, salesmanName } = moneyNames(row, company)
    return { ...row, settleName, salesmanName }
  })

/** What a return and other documents have paid back of it, with the rows that show it. */
export function viewRefundMoney<Row extends MoneyLine>(
  { id, status, refundPrice }: Stored<Pick<SalesReturn, 'refundPrice' | 'status'>>,
  rows: Row[] | undefined,
  company: Company,
) {
  const others = rowsOfOthers(company, id, -1)
  return {
    refundPrice: plus(refundPrice, ...others.map((row) => row.receiveAmount)),
    // The copy of a void return must not take money that was paid apart from it.
    rows: viewRefundRows([...(rows ?? []), ...(status === Status.void ? [] : others)], company),
  }
}

/** The effect of a return on its order, which tells how much of it has been returned. */
export function notesReturn<T extends Pick<SalesReturn, 'refundablePrice'>>(
  orderOf: (refund: Stored<T>, company: Company) => { refundPrice?: Numeric } | undefined,
): Effect<T> {
  const noteBy =
    (sign: 1 | -1) =>
    (refund: Stored<T>, { company }: Session) => {
      const order = orderOf(refund, company)
      if (order) order.refundPrice = plus(order.refundPrice, times(sign, refund.refundablePrice))
    }
  return { apply: noteBy(1), undo: noteBy(-1) }
}

/** What left stock: of a roll from there in its own unit, which a stock out tells in the line's. */
const rollTakenOut = (roll: ClothRoll): ClothRoll => ({
  ...roll,
  outCount: Number(roll.outCount)
    ? decimal(roll.outCount)
        .div(decimal(roll.coefficient || 1))
        .toNumber()
    : roll.enterCount || roll.count,
})

const DIRECTIONS = {
  in: { papers: stockEntries, time: 'enterTime', done: 'hasInStock', word: '转入库' },
  out: { papers: stockOuts, time: 'outflowTime', done: 'hasOutStock', word: '转出库' },
} as const

interface Rules<T extends GoodsDocument> {
  direction: keyof typeof DIRECTIONS
  kind(): DocumentKind<T>
  /** Whether the goods move as the return is confirmed. */
  automatic(refund: Stored<T>): unknown
}

/** Gives the return's effect, and the route that moves its goods afterwards. */
export function movesGoods<T extends GoodsDocument>({ direction, kind, automatic }: Rules<T>) {
  const { papers, time, done, word } = DIRECTIONS[direction]

  function paperLine({ id: _id, ...line }: GoodsLine, refund: GoodsDocument) {
    const rolls = Array.isArray(line.cloth) && line.cloth.length > 0 ? line.cloth : undefined
    const count = rolls
      ? sum(rolls, (roll) => roll.enterCount || roll.count)
      : ownCountOf(line, refund)
    const cloth = direction === 'out' && rolls ? rolls.map(rollTakenOut) : line.cloth
    return { ...structuredClone({ ...line, cloth }), count, pieces: line.refundPieces }
  }

  function move(refund: Stored<T>, session: Session, createTime = now()) {
    const items = (refund.items ?? [])
      .map((line) => paperLine(line, refund))
      .filter(({ count }) => Number(count) > 0)
    if (items.length === 0) return undefined
    const { typeCode, title } = kind().options
    const paper = papers.enter(session, {
      status: Status.confirmed,
      createTime,
      [time]: createTime.slice(0, 16),
      warehouseId:
        refund.warehouseId || items[0]?.warehouseId || warehouses.rows(session.company)[0]?.id,
      salesman: refund.salesman,
      specColorModel: refund.specColorModel,
      customerType: direction === 'in' ? 1 : 2,
      customerId: refund.customerId ?? refund.supplierId,
      customerName: refund.customerName ?? refund.supplierName,
      orderId: refund.id,
      orderNo: refund.number,
      orderType: typeCode,
      orderTypeName: title,
      items,
    })
    Object.assign(refund, { [done]: 1 })
    return paper.id
  }

  const papersOf = ({ id }: ById, company: Company) => papers.where(company, { orderId: id })

  const effect: Effect<T> = {
    apply(refund, session) {
      if (automatic(refund)) move(refund, session, refund.updateTime || refund.createTime)
    },
    undo(refund, session) {
      for (const { id } of papersOf(refund, session.company)) papers.remove(session, id)
      Object.assign(refund, { [done]: 0 })
    },
  }

  function route({ id }: ById, session: Session) {
    const refund = kind().get(session.company, id)
    const hasMoved = papersOf(refund, session.company).length > 0
    if (refund.status !== Status.confirmed || hasMoved) refuse(`该单据不能${word}`)
    const paperId = move(refund, session) ?? refuse('商品数量必须大于0')
    kind().log(session, refund, word)
    return paperId
  }

  return { effect, route }
}
