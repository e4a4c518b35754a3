/** What went in and out: for one SKU, and as a ledger with running balances. */
import { defineArea, editions, findDocument, groupBy, minus, page, plus } from '../core/index.ts'
import type { Company, ListQuery, Session } from '../core/index.ts'
import { figuresOf, flowOf, movementsOf, unitPriceOf, type Moved } from '../trade/stockSearch.ts'
import { productTypeName } from './catalogue.ts'

/** The rolls that one document moves in one place and direction make one row. */
const rowsOf = (movements: Moved[]) =>
  groupBy(movements, (row) => [
    row.sourceId,
    row.skuId,
    row.warehouseId,
    row.batch,
    row.num > 0,
  ]).map((alike) => {
    // The direction is part of the key, so a document that both adds and takes a SKU in one batch
    // gives two rows. Fields of the first roll stand for the group, and the sums spread after it
    // replace its own amounts: rolls of 5 and 3 make one row of 8.
    const [first] = alike
    const { enter, outflow } = flowOf(alike)
    return {
      ...first,
      ...figuresOf(alike),
      unitPrice: unitPriceOf(alike),
      stockUnitName: first.unitName,
      enterCount: enter.num,
      outflowCount: outflow.num,
      stockUnitEnterCount: enter.num,
      stockUnitOutflowCount: outflow.num,
      enterPrice: enter.totalPrice,
      outflowPrice: outflow.totalPrice,
    }
  })

/**
 * The two totals are taken from the movements before paging, so they cover the whole query and not
 * just the page shown.
 */
function skuMovements(query: ListQuery, { company }: Session) {
  const movements = movementsOf(company, query)
  const { enter, outflow } = flowOf(movements)
  // Reversed before it is cut into pages, so the first page holds the end of the list.
  return {
    ...page(rowsOf(movements).reverse(), query),
    stockUnitTotalEnterCount: enter.num,
    stockUnitTotalOutflowCount: outflow.num,
  }
}

function openingOf(company: Company, { startTime = '', ...query }: ListQuery) {
  // `startTime` is taken out of the query first, as it would otherwise hide the very rows that are
  // needed here. The other filters still apply, and a movement exactly at the start belongs to the
  // period, not to the opening.
  return figuresOf(movementsOf(company, query).filter((row) => row.orderTime < startTime))
}

function partyNameOf(company: Company, sourceId: string) {
  // The name is read from the view, not from the stored document. A customer's name wins over a
  // supplier's, and a source that is not found gives undefined.
  const source = findDocument(company, sourceId)
  const names: { id: string; customerName?: string; supplierName?: string } | undefined =
    source?.kind.view(company, source.document)
  return names?.customerName || names?.supplierName
}

function ledger(query: ListQuery, { company }: Session) {
  // Both balances start from the opening and are carried from row to row, so the rows must be
  // worked through in order.
  let { num, totalPrice } = openingOf(company, query)
  const rows = rowsOf(movementsOf(company, query)).map((row) => {
    // `row.num` has a sign: from an opening of 10, rows of +5 and -3 close at 15 and 12.
    num = plus(num, row.num)
    totalPrice = plus(totalPrice, row.totalPrice)
    // The sign of the row alone decides whether it is shown as an entry or a stock out, whatever
    // document caused it.
    const [orderType, orderType$, prefix] = row.num > 0 ? [3, '入库单', 'RK'] : [2, '出库单', 'CK']
    return {
      ...row,
      orderType,
      orderType$,
      customerName: partyNameOf(company, row.sourceId),
      // An order that moves stock by itself has no paper of its own to name.
      number: row.sourceType === orderType ? row.sourceNo : `${prefix}${row.id.slice(-8)}`,
      styleType: editions[company.edition].styleType,
      productType$: productTypeName(company, row.productType),
      stockUnitEnterUnitPrice: row.unitPrice,
      stockUnitOutflowUnitPrice: row.unitPrice,
      amountClosingBalanceCount: num,
      amountClosingBalancePrice: totalPrice,
    }
  })
  // Paging comes last, so the second page goes on from the balance of the first.
  return page(rows, query)
}

function ledgerTotals(query: ListQuery, { company }: Session) {
  const opening = openingOf(company, query)
  const { enter, outflow } = flowOf(movementsOf(company, query))
  // Closing is opening plus in minus out: 10 + 5 - 3 = 12, the balance on the last row of `ledger`
  // for the same query.
  return {
    openingBalanceCount: opening.num,
    openingBalancePrice: opening.totalPrice,
    stockUnitEnterCount: enter.num,
    enterPrice: enter.totalPrice,
    stockUnitOutflowCount: outflow.num,
    outflowPrice: outflow.totalPrice,
    amountClosingBalanceCount: minus(plus(opening.num, enter.num), outflow.num),
    amountClosingBalancePrice: minus(
      plus(opening.totalPrice, enter.totalPrice),
      outflow.totalPrice,
    ),
  }
}

export default defineArea({
  routes: {
    'POST /stock/outAndInList': skuMovements,
    'POST /grocery/stock/outAndInList': skuMovements,
    'POST /stockSummaryStat/item/list': ledger,
    'POST /stockSummaryStat/item/total': ledgerTotals,
  },

  menus: [
    {
      module: 'stockModule',
      name: '出入库明细',
      icon: 'exchange',
      order: 12,
      route: { textile: '/sub-warehouse/pages/stockList', bh: '/sub-warehouse/pages/stockList' },
    },
  ],
})
