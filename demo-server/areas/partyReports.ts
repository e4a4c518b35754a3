/** Sales, purchases and their returns, summed party by party. */
import { defineArea, documentKinds, groupBy, minus, paged, plus, same } from '../core/index.ts'
import { select, settledOn, sum, times } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import type { GoodsDocument } from '../trade/goods.ts'
import { LATEST_FIRST, reportMenus, sorting, sumsOf } from '../trade/reports.ts'

/**
 * The value is also half of a field name, as in `customerId` or `supplierName`, and is compared
 * with the side of a posting, so it can't be renamed alone.
 */
type Side = 'customer' | 'supplier'

/** What a confirmed document of this type came to, and how much of that is settled. */
function documentsOf(company: Company, side: Side, typeCode: number) {
  // A type code that no document kind has adds no documents instead of failing the report.
  const kind = documentKinds.find(({ options }) => options.typeCode === typeCode)
  if (!kind) return []
  return kind.confirmed(company).map((stored) => {
    const document = kind.view(company, stored) as Stored<GoodsDocument>
    const partyId = document[`${side}Id`]
    // A document that names its party counts only that party's postings. One without a party
    // counts every posting on this side.
    const own = (kind.options.postings?.(stored, company) ?? []).filter(
      (posting) => posting.side === side && (!partyId || same(posting.partyId, partyId)),
    )
    // A discount settles a debt just as a payment does. What was settled on the document
    // separately is added below by its id.
    const paid = sum(own, (posting) => plus(posting.paid, posting.discount))
    return {
      ...document,
      orderType: typeCode,
      orderTime: kind.source(stored).orderTime,
      due: sum(own, ({ charged }) => charged),
      settled: plus(paid, settledOn(company, stored.id)),
    }
  })
}

/**
 * A row for each party and kind of document. `signs` gives the kinds by type code, with -1 for the
 * returns that a report of orders takes off.
 */
const report =
  (side: Side, signs: Record<number, 1 | -1>, amounts: readonly [string, string, string]) =>
  (query: ListQuery, { company }: Session) => {
    const all = Object.keys(signs).flatMap((code) => documentsOf(company, side, Number(code)))
    // The query is applied to documents, before they are grouped, so a row sums only the documents
    // that match.
    const documents = select(all, query, LATEST_FIRST)
    // The type code is part of the key, so a party's orders and returns stay in separate rows.
    const rows = groupBy(documents, (row) => [row[`${side}Name`], row.orderType]).map((alike) => {
      const [first] = alike
      const sign = signs[first.orderType]
      const sums = sumsOf(alike, ['totalCount', 'totalPieces', 'due', 'settled'])
      const isReturn = sums.due < 0
      // A return has a negative due. With -300, the sign is first turned to 300; the sale report
      // then multiplies by -1 and shows -300, while the refund report multiplies by 1 and shows
      // 300. Counts are multiplied by the sign only.
      const turned = (value: number) => times(isReturn ? minus(0, value) : value, sign)
      return {
        [`${side}Name`]: first[`${side}Name`],
        flowType: isReturn === (side === 'customer') ? 'OUT' : 'IN',
        totalCount: times(sums.totalCount, sign, 4),
        totalPieces: times(sums.totalPieces, sign),
        [amounts[0]]: turned(sums.due),
        [amounts[1]]: turned(sums.settled),
        [amounts[2]]: turned(minus(sums.due, sums.settled)),
      }
    })
    // Only paging and sorting are passed on, since the filters have done their work on the
    // documents. The totals below cover all rows, not just the page returned.
    const { pageNo, pageSize } = query
    return {
      ...paged(rows, { pageNo, pageSize, ...sorting(query) }),
      ...sumsOf(rows, ['totalCount', 'totalPieces', ...amounts]),
    }
  }

/**
 * The order matters: due, settled, then what remains, as `report` fills them by position.
 */
const REFUNDS = ['refundablePrice', 'refundPrice', 'unrefundPrice'] as const

// prettier-ignore
export default defineArea({
  routes: {
    'POST /report/sale': report('customer', { 1: 1, 4: -1 }, ['receivablePrice', 'receivePrice', 'unreceivePrice']),
    'POST /report/saleRefund': report('customer', { 4: 1 }, REFUNDS),
    'POST /report/purchase': report('supplier', { 13: 1, 16: -1 }, ['payablePrice', 'payPrice', 'unpaidPrice']),
    'POST /report/purchaseRefund': report('supplier', { 16: 1 }, REFUNDS),
  },
  menus: reportMenus(10, [
    ['销售报表', 'bar-chart-o', '/sub-reportModule/pages/salesStatement'],
    ['销售退货报表', 'refund-o', '/sub-reportModule/pages/refundStatement'],
    ['采购报表', 'shopping-cart-o', '/sub-reportModule/pages/purchaseStatement'],
    ['采购退货报表', 'revoke', '/sub-reportModule/pages/purchaseRefundStatement'],
  ]),
})
