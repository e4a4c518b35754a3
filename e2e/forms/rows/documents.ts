/*
 * Describes the forms for documents of sale, stock and money. Small factories build the rows that
 * differ only in edition, side or route; the rest are written out. A `fill` usually chooses a
 * party or a source row, then adds a line through `addLine`, which leaves for the editor and
 * returns. The `stored` part mostly comes from `storedAt`, which adds the reopening and its known
 * changes; each row names only what goes beyond that, so an unexpected change is not hidden by a
 * general excuse.
 */
import type { App } from '../../support'
import { chooseGoods, typeRolls } from '../../support/lines'
import { rows } from '../../support/lists'
import {
  addLine,
  cellAmounts,
  chooseParty,
  DAY_ONLY,
  EDITIONS,
  fillGoods,
  fillLine,
  groups,
  NEW_LINES,
  NO_PIECES,
  OWN_KEY,
  prefixes,
  reopened,
  storedAt,
  totals,
  typeCount,
  type Edition,
} from '../documentSteps'
import { HOSTILE, recordsOf, type Form } from '../form'

const STOCK = '/sub-stockenter/pages'

/**
 * The edition decides the page, the route and the fields that may change, so all three must suit
 * the same `user`.
 */
const salesOrder = (user: Edition): Form => ({
  name: `${user} sales order`,
  user,
  page: `/pages/tabbar/saleOrder/${prefixes[user]}index`,
  async fill(app) {
    await chooseParty(app, '客户', user)
    await addLine(app, '选择商品', () => fillLine(app, user))
  },
  asks: true,
  save: `${groups[user]}/saleOrder/insertOrUpdate`,
  collection: 'saleOrders',
  stored: storedAt(
    `${groups[user]}/saleOrder/detail`,
    { textile: {}, zd: NO_PIECES, xb: { ...NO_PIECES, ...NEW_LINES }, bh: {} }[user],
    { ...totals('totalCount', 'totalPrice', 'receivablePrice'), ...cellAmounts(user) },
  ),
})

/**
 * The page is `preOrderDetail` for `textile` and `zdPreOrderDetail` for `zd`. Saving uses one
 * route for all editions, while reading differs for `bh` alone.
 */
const preOrder = (user: Edition): Form => ({
  name: `${user} pre-order`,
  user,
  page: `/sub-order/pages/sub/${user === 'textile' ? 'pre' : `${user}Pre`}OrderDetail`,
  async fill(app) {
    await chooseParty(app, '客户', user)
    await addLine(app, '添加订单项', async () => {
      await fillGoods(app, user)
      // A pre-order takes one quantity even for `textile`, where `fillLine` would type rolls.
      await typeCount(app, user)
    })
  },
  asks: true,
  save: '/salePreOrder/insertOrUpdate',
  collection: 'preOrders',
  stored: storedAt(
    `${user === 'bh' ? '/grocery' : ''}/salePreOrder/detail`,
    {
      'items.saleQuantity': 'the server holds nothing on order for a reopened pre-order',
    },
    { ...totals('totalCount', 'totalPrice'), ...cellAmounts(user) },
  ),
})

/**
 * Spread over the result of `storedAt`, next to the changes that `openAmounts` allows.
 */
const OPEN_DOCUMENTS = { readsAfterwards: 'the other open documents of its party' }

/** What a receipt or payment takes from its party's open documents as they are now. */
const openAmounts = (lines: string, amount: string, open: string) => ({
  [`${lines}.${amount}`]: 'it is read afresh',
  [`${lines}.${open}`]: 'it is read afresh',
  [`${lines}.wipedAmount`]: 'no more is written off than is open',
  [lines]: 'nothing is written off where nothing is open',
  [`${lines}.length`]: 'nothing is written off where nothing is open',
})

/**
 * `kind` serves as the name of the row, the first part of both routes and the collection, so it
 * has to be the server's own word.
 */
const noncore = (kind: string, page: string, item: string): Form => ({
  name: kind,
  page: `/sub-otherOrder/pages/${page}`,
  fill: (app) =>
    addLine(app, '添加单项', async () => {
      await app.pick('主分类', item)
      await app.field('金额').fill('66.6')
    }),
  save: `/${kind}/insertOrUpdate`,
  collection: kind,
  stored: storedAt(`/${kind}/detail`),
})

async function openReceivingLine(app: App, button: string, page: string) {
  // The exact name keeps out buttons whose text only contains this one. A row must still offer the
  // button, or the click waits in vain.
  await rows(app).getByRole('button', { name: button, exact: true }).first().click()
  await app.at(`${STOCK}/${page}`)
}

const openingDebt = (side: 'customer' | 'supplier'): Form => ({
  name: `opening debt on the statement of a ${side}`,
  page: `/sub-finance/${side}Account`,
  async fill(app) {
    // The side also names the collection: `customer` reads `customers`.
    const [party] = await recordsOf(app, 'textile', `${side}s`)
    // `page` alone names no party, so the statement is opened again with the id and name of the
    // first one.
    await app.open(`/sub-finance/${side}Account`, {
      id: party?.id ?? '',
      name: String(party?.name),
    })
    await app.tap('期初调整')
    // A negative amount with a decimal, so that losing the sign or the fraction would show. The
    // save updates the party, hence no `collection`.
    await app.field('期初欠款').fill('-1234.5')
  },
  button: '确定',
  save: `/${side}/update`,
})

/**
 * Both inspections are filled in alike; the button alone decides the route, so `button` and
 * `entry` must be changed together.
 */
const inspection = (name: string, button: string, entry: string): Form => ({
  name,
  page: `${STOCK}/receivingRecords`,
  async fill(app) {
    await openReceivingLine(app, '质检', 'receivingQC')
    await app.field('数量').fill('12.5')
    await app.field('质检说明').fill(HOSTILE)
  },
  button,
  save: `/qualityInspection/${entry}`,
  collection: 'inspections',
})

/**
 * Each of the four editions gives a sales order and a pre-order, eight rows in all.
 */
export default [
  ...EDITIONS.map(salesOrder),
  ...EDITIONS.map(preOrder),
  {
    name: 'stock entry',
    page: `${STOCK}/stockEnter`,
    async fill(app) {
      await chooseParty(app, '供应商')
      await addLine(app, '添加单项', async () => {
        await fillGoods(app, 'textile')
        // The rolls make 99.5, which at 12.35 comes to 1228.825, again with a third decimal.
        await typeRolls(app, 50, 49.5)
      })
    },
    save: '/stockEnter/add',
    collection: 'stockEntries',
    stored: { ...storedAt('/stockEnter/detail'), save: '/stockEnter/operation' },
  },
  {
    name: 'stock out',
    page: `${STOCK}/stockout`,
    async fill(app) {
      // The warehouse is chosen before the line, whose goods are then taken from stock.
      await app.pick('仓库', '门市仓')
      await addLine(app, '添加单项', async () => {
        await chooseGoods(app, '水洗亚麻', '雾蓝')
        await app.tap('仓库出货')
        // The anchor keeps a roll of 160米 from matching. The demo stock must hold a roll of 60米 of
        // these goods.
        await app.top.getByRole('checkbox', { name: /^60米/ }).click()
        // This button closes the choice of rolls; `addLine` taps one of the same name afterwards
        // to close the editor. The wait below keeps the two apart.
        await app.tap('确定')
        await app.at(`${STOCK}/stockoutOrderItems`)
      })
    },
    save: '/stockOutflow/add',
    collection: 'stockOuts',
    stored: { ...storedAt('/stockOutflow/detail', NEW_LINES), save: '/stockOutflow/operation' },
  },
  {
    name: 'receipt',
    page: '/sub-finance/financedetail',
    async fill(app) {
      // The amount is typed before the party is chosen, so it is already there when the party's
      // open documents arrive.
      await app.field('收款金额').fill('88.5')
      await chooseParty(app, '客户')
    },
    save: '/finance/receive',
    collection: 'receipts',
    stored: {
      ...storedAt(
        '/finance/receive/detail',
        { receiveTime: DAY_ONLY },
        openAmounts('receivables', 'receivableAmount', 'unreceivedAmount'),
      ),
      ...OPEN_DOCUMENTS,
    },
  },
  {
    name: 'payment',
    page: '/sub-finance/paymentDetail',
    async fill(app) {
      await app.field('付款金额').fill('88.5')
      await chooseParty(app, '供应商')
    },
    save: '/finance/pay',
    collection: 'payments',
    stored: {
      ...storedAt(
        '/finance/pay/detail',
        { payTime: DAY_ONLY },
        openAmounts('payables', 'payableAmount', 'unpaidAmount'),
      ),
      ...OPEN_DOCUMENTS,
    },
  },
  {
    name: 'quick receipt',
    page: '/sub-home/pages/collection',
    async fill(app) {
      await chooseParty(app, '客户')
      await app.pick('结算账户', '现金账户')
      await app.tap('￥0.00')
      // A touch and not a click, since the keys of Vant's number keyboard react to touch events.
      await app.top.locator('.van-key').getByText('8', { exact: true }).tap()
    },
    button: '确定',
    save: '/finance/quickReceive',
    collection: 'receipts',
  },
  {
    name: 'receipt from the row of an order',
    page: '/sub-order/pages/orderList',
    async fill(app) {
      await rows(app).getByRole('button', { name: '收款', exact: true }).first().click()
      await app.settled()
      await app.pick('收款账户', '现金账户')
      // Settles the order in one tap, so no amount is typed.
      await app.tap('一键结清')
    },
    save: '/finance/receiveForOrder',
    collection: 'receipts',
  },
  {
    name: 'application',
    user: 'zd',
    page: '/sub-approve/pages/addFlowApplicationOrder',
    async fill(app) {
      await app.tap('选择')
      await app.at('/sub-customer/selCustomerList')
      await rows(app).first().click()
      // The field below belongs to the form, so the list of customers must have closed first.
      await app.at('/sub-approve/pages/addFlowApplicationOrder')
      await app.pick('审批数据', '重点客户')
    },
    asks: true,
    save: '/approveApply/add',
    collection: 'applications',
  },
  noncore('noncoreIncome', 'otherIncome', '利息收入'),
  noncore('noncoreExpend', 'otherExpense', '水电费'),
  {
    name: 'complaint',
    page: '/sub-order/pages/sub/saleComplaint',
    async fill(app) {
      await app.tap('选择')
      await app.at('/sub-refundorder/pages/associatedsalesorder')
      await rows(app).first().click()
      await app.at('/sub-order/pages/sub/saleComplaint')
      await app.field('客诉金额').fill('30.1')
      await app.field('客诉原因').fill(HOSTILE)
    },
    asks: true,
    save: '/saleComplaint/insertOrUpdate',
    collection: 'saleComplaints',
    stored: storedAt('/saleComplaint/detail'),
  },
  {
    name: 'development demand',
    page: '/sub-exploit/pages/developDemand',
    // The line names goods and colour separately and has no price, which is why `fillGoods` is not
    // used.
    async fill(app) {
      await chooseParty(app, '客户')
      await addLine(app, '选择商品', async () => {
        await app.suggest('名称（中）', '全棉府绸')
        await app.suggest('颜色', '藏青')
        await app.field('数量').fill('12.5')
      })
    },
    asks: true,
    save: '/developDemand/insertOrUpdate',
    collection: 'developDemands',
    stored: {
      editable: reopened.editable,
      detail: '/developDemand/detail',
      changes: OWN_KEY,
      recomputes: totals('devCount'),
    },
  },
  {
    name: 'receiving into stock',
    page: `${STOCK}/receivingRecords`,
    async fill(app) {
      await openReceivingLine(app, '入库', 'receivingEnterDetail')
      // The two rolls make 50.5, received as a part of the delivery.
      await typeRolls(app, 30, 20.5)
    },
    button: '部分入库',
    save: '/takeDeliveryItem/stockIn',
    collection: 'stockEntries',
  },
  openingDebt('customer'),
  openingDebt('supplier'),
  inspection('inspection', '确定', 'addOrUpdate'),
  inspection('inspection that becomes a complaint', '转客诉', 'toComplaint'),
] satisfies Form[]
