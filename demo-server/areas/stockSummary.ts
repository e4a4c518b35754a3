/** Each product's opening stock, what came and went by kind of document, and its closing stock. */
import { defineArea, findDocument, groupBy, minus, page, plus, same } from '../core/index.ts'
import type { Company, ListQuery } from '../core/index.ts'
import { reportMenus, sumsOf } from '../trade/reports.ts'
import { figuresOf, flowOf, movementsOf, type Moved } from '../trade/stockSearch.ts'

/** By the type of the document behind a movement: the column of what comes in, and of what goes out. */
const COLUMNS: Record<string, [enter: string, outflow: string]> = {
  1: ['otherEnterStock', 'sale'],
  4: ['saleRefund', 'otherOutStock'],
  7: ['overflow', 'loss'],
  11: ['outProcess', 'outProcessRefund'],
  13: ['purchase', 'otherOutStock'],
  16: ['otherEnterStock', 'purchaseRefund'],
  19: ['outProcess', 'outProcessRefund'],
  24: ['transferIn', 'transferOut'],
  46: ['overflow', 'loss'],
  50: ['overflow', 'loss'],
  57: ['otherEnterStock', 'deliverSample'],
}
/**
 * Stands in for document types that COLUMNS does not list, so such a movement still lands in a
 * column by its sign.
 */
const OTHER: [string, string] = ['otherEnterStock', 'otherOutStock']
/**
 * Several types share a column, as 7, 46 and 50 share overflow and loss. The Set keeps one of
 * each, so a kind is worked out once per row.
 */
const KINDS = [...new Set(Object.values(COLUMNS).flat())]
/**
 * The total route sums these fields only; the columns by kind are not among them.
 */
const TOTALS = ['openingBalance', 'totalEnter', 'totalOutflow', 'amountClosingBalance'].flatMap(
  (name) => [`${name}Count`, `${name}Price`],
)

/** A stock entry or out that an order has made counts for that order. */
function columnOf(company: Company, { sourceId, sourceType, num }: Moved) {
  // An order's type goes before the movement's own sourceType, which is used when no document or
  // no orderType is found.
  const paper: { id: string; orderType?: number } | undefined = findDocument(
    company,
    sourceId,
  )?.document
  // With type 13, a num of 5 counts as purchase and a num of -5 as otherOutStock.
  return (COLUMNS[paper?.orderType ?? sourceType] ?? OTHER)[num > 0 ? 0 : 1]
}

const pair = (name: string, { num, totalPrice }: { num: number; totalPrice: number }) => ({
  [`${name}Count`]: num,
  [`${name}Price`]: totalPrice,
})

/**
 * The start time is held back from movementsOf, because the movements before it are needed for the
 * opening stock.
 */
function rowsOf(company: Company, { startTime = '', selectType, type: _, ...query }: ListQuery) {
  return groupBy(movementsOf(company, query), (row) => row.productId).flatMap((alike) => {
    // Times are compared as strings. Without a start time the default '' puts every movement in
    // the period and leaves the opening empty.
    const during = alike.filter(({ orderTime }) => orderTime >= startTime)
    const opening = figuresOf(alike.filter(({ orderTime }) => orderTime < startTime))
    // A selectType of 2 drops each product that did not move in the period, 3 keeps it, and any
    // other value keeps it only if it had opening stock.
    if (during.length === 0 && (same(selectType, 2) || (!same(selectType, 3) && !opening.num)))
      return []

    const { enter, outflow } = flowOf(during)
    // An opening of 10 with 5 in and 3 out closes at 12, so outflow has to be a positive amount
    // here.
    const closing = (field: 'num' | 'totalPrice') =>
      minus(plus(opening[field], enter[field]), outflow[field])
    const byKind = KINDS.map((kind) => {
      const flow = flowOf(during.filter((row) => columnOf(company, row) === kind))
      // Each column name stands on one side of COLUMNS only, so a kind has movements in or out but
      // not both, and the filled side is the one to show.
      return pair(kind, flow.enter.num ? flow.enter : flow.outflow)
    })
    const { productId, productName, unitName } = alike[0]
    return Object.assign(
      { productId, productName, unitName },
      pair('openingBalance', opening),
      pair('totalEnter', enter),
      pair('totalOutflow', outflow),
      pair('amountClosingBalance', { num: closing('num'), totalPrice: closing('totalPrice') }),
      ...byKind,
    )
  })
}

export default defineArea({
  routes: {
    'POST /stockSummaryStat/list': (query: ListQuery, { company }) =>
      page(rowsOf(company, query), query),
    'POST /stockSummaryStat/total': (query: ListQuery, { company }) =>
      sumsOf(rowsOf(company, query), TOTALS),
  },
  menus: reportMenus(30, [
    ['库存汇总报表', 'cluster-o', '/sub-reportModule/pages/stockSummaryStat'],
  ]),
})
