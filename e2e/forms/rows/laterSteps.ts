/** Forms that change a stored document, or make the next one from it. */
import type { App } from '../../support'
import { chooseGoods, flipSwitches, typeRolls } from '../../support/lines'
import { rows } from '../../support/lists'
import { PROCESS } from '../../support/processing'
import { addLine } from '../documentSteps'
import { HOSTILE, recordsOf, type Form, type StoredRow } from '../form'

const HOME = '/pages/tabbar/home/index'
const BATCH = '/sub-order/pages/transferOrderItemList'
const PICKER = '/pages/tabbar/saleOrder/sub/bufferstock'
const TRANSFER = '/sub-stockenter/pages/transferOrderDetail'

type Fits = (record: StoredRow) => unknown

/** The newest, of which the least has been made. */
async function idOf(app: App, collection: string, fits: Fits) {
  // `findLast` searches from the end, so if the second and fourth of five records fit, the fourth
  // is taken. It is the newest as long as the collection is stored oldest first.
  const record = (await recordsOf(app, 'textile', collection)).findLast(fits)
  if (!record) throw new Error(`No demo record of ${collection} fits`)
  return record.id
}

/**
 * Gives `page` and `fill` to be spread into a form. The id is known only once the app runs, so the
 * form starts on HOME and the document's own page is opened inside `fill`.
 */
const onStored = (page: string, collection: string, fits: Fits, fill: Form['fill']) => ({
  page: HOME,
  async fill(app: App) {
    await app.open(page, { id: await idOf(app, collection, fits) })
    await fill(app)
  },
})

async function more(app: App, entry: string) {
  await app.tap('更多')
  await app.choose(entry)
  // The wait keeps the next step from acting while the sheet still lies over the page.
  await app.top.locator('.van-action-sheet').waitFor({ state: 'hidden' })
}

async function changeRemark(app: App) {
  await more(app, '修改备注')
  await app.field('备注').fill(HOSTILE)
}

const isConfirmed: Fits = ({ status }) => status === 1

/**
 * Each key goes to the batch page as `type`. Its tuple is read by position: the `from` parameter,
 * the collection of the source, the label of the quantity field, the save path and the collection
 * of the result. `as const` keeps the positions and literal keys in the types, so a new entry must
 * keep this order.
 */
const CONVERSIONS = {
  sale: ['preOrder', 'preOrders', '转销售数量', '/salePreOrder/toSaleOrderInBatches', 'saleOrders'],
  prePurchase: [
    'preOrder',
    'preOrders',
    '转采购订货数量',
    '/salePreOrder/toPurchasePreOrderInBatches',
    'purchasePreOrders',
  ],
  purchase: [
    'prePurchase',
    'purchasePreOrders',
    '转采购数量',
    '/purchasePreOrder/toPurchaseOrderInBatches',
    'purchaseOrders',
  ],
  distribution: [
    'declaration',
    'declarations',
    '转配货数量',
    '/saleDeclaration/toSaleDistributionInBatches',
    'pickingNotes',
  ],
  purDemandOrder: [
    'declaration',
    'declarations',
    '转采购需求数量',
    '/saleDeclaration/toDemand',
    'purchaseDemands',
  ],
} as const
type Conversion = keyof typeof CONVERSIONS

/** Gives the id of the document that is being converted. */
async function fillConversion(app: App, type: Conversion) {
  const [from, collection, count] = CONVERSIONS[type]
  const id = await idOf(app, collection, isConfirmed)
  // For 'sale' this opens the page with from 'preOrder', type 'sale' and the one id found in
  // 'preOrders'. The page takes a list of ids, though one is given here.
  await app.open(BATCH, { from, type, orderIds: [id] })
  await rows(app).getByRole('checkbox').first().click()
  await app.top.getByLabel(count, { exact: true }).first().fill('2')
  return id
}

const conversion = (type: Conversion): Form => ({
  name: `conversion to ${type}`,
  page: HOME,
  fill: (app) => fillConversion(app, type),
  button: '确定',
  save: CONVERSIONS[type][3],
  collection: CONVERSIONS[type][4],
})

/**
 * Converts first and then reopens the source document, whose id `fillConversion` returns; the id
 * of the new document is not known here. The fill thus already saves once before the form's own
 * save.
 */
const onConverted = (page: string, type: Conversion, fill: Form['fill']) => ({
  page: HOME,
  async fill(app: App) {
    const id = await fillConversion(app, type)
    // `fillConversion` stops before saving, since the `conversion` forms name this button as their
    // `button`; here it has to be pressed within the fill.
    await app.tap('确定')
    // The app returns to HOME after the conversion, and waiting for that keeps the next `open`
    // from running into it.
    await app.at(HOME)
    await app.open(page, { id })
    await fill(app)
  },
})

/**
 * Makes a transfer, saves it and assigns a stock roll to its line, then stops back on TRANSFER
 * with 配货完成 unpressed. One form ends with that button; the receiving form presses it and goes on.
 */
async function pickTransfer(app: App) {
  const line = '/sub-stockenter/pages/transferOrderItem'
  await app.pick('调入仓库', '门市仓')
  await addLine(app, '添加单项', async () => {
    await chooseGoods(app, '全棉府绸', '藏青')
    await app.field('预计调拨数量').fill('25.5')
  })
  await app.tap('保存')
  await app.expectTitle('调拨单-待配货')
  await rows(app).click()
  await app.at(line)
  await app.tap('选择库存')
  await app.at(PICKER)
  await roll(app, 0).click()
  await app.tap('确定')
  await app.at(line)
  await app.tap('确定')
  await app.at(TRANSFER)
}

const onStockRolls = (button: string, page: string, fill: Form['fill']) => ({
  page: '/pages/tabbar/saleOrder/index',
  async fill(app: App) {
    await app.tap('选择商品')
    await app.at('/pages/tabbar/saleOrder/sub/orderItems')
    // The switch is flipped only while the entry is absent, since flipping one that is on would
    // turn it off. `isVisible` answers at once, without waiting.
    if (!(await app.text('调库存').isVisible())) await flipSwitches(app, '调库存')
    await chooseGoods(app, '全棉府绸', '藏青')
    await app.tap('调库存')
    await app.at(PICKER)
    await app.tap(button)
    await app.at(PICKER + page)
    await fill(app)
  },
  button: '确定',
})

/**
 * Matches checkboxes whose name begins with a length, such as 25.5米, which passes over others on
 * the page. `at` counts from zero, in page order.
 */
const roll = (app: App, at: number) => app.top.getByRole('checkbox', { name: /^[\d.]+米/ }).nth(at)

export default [
  {
    name: 'remark of a confirmed sales order',
    ...onStored('/pages/tabbar/saleOrder/index', 'saleOrders', isConfirmed, changeRemark),
    save: '/saleOrder/updateRemark',
  },
  {
    name: 'remark of a converted pre-purchase',
    ...onConverted('/sub-purchase/pages/preOrderIndex', 'purchase', changeRemark),
    save: '/purchasePreOrder/updateRemark',
  },
  {
    name: 'temporary change of a purchase order',
    ...onStored(
      '/sub-purchase/pages/index',
      'purchaseOrders',
      (order) => isConfirmed(order) && !order.hasInStock,
      async (app) => {
        // The filter chose an order without a stock entry, so this step can make one; 临时修改 comes
        // after it, from the same menu.
        await more(app, '转入库')
        await app.answer('您是否要转入库？')
        // Declining keeps the order's page open, which the second `more` needs.
        await app.answer('是否前往查看入库单？', '取消')
        await app.settled()
        await more(app, '临时修改')
      },
    ),
    asks: true,
    save: '/purchaseOrder/update',
  },
  {
    name: 'temporary change of a pre-order',
    ...onConverted('/sub-order/pages/sub/preOrderDetail', 'prePurchase', (app) =>
      more(app, '临时修改'),
    ),
    asks: true,
    save: '/salePreOrder/tempUpdate',
  },
  {
    name: 'commission of a declared line',
    ...onStored(
      '/sub-order/pages/sub/declarationDetail',
      'declarations',
      isConfirmed,
      async (app) => {
        await rows(app).first().getByText('数量：').click()
        await app.at('/sub-order/pages/sub/dc_index')
        await app.tap('修改比例')
        await app.field('提成比例').fill('3.5')
      },
    ),
    button: '确定',
    save: '/saleDeclaration/updateCommission',
  },
  {
    name: 'rolling up of a processing order',
    ...onStored(
      `${PROCESS}/process-pub`,
      'processingOrders',
      (order) => isConfirmed(order) && !order.byArtId,
      async (app) => {
        await app.tap(/^\s*打卷：/)
        await typeRolls(app, 40, 50.5)
      },
    ),
    button: '确定',
    save: '/yhc/productOrder/info/update',
  },
  {
    name: 'picking of a transfer',
    page: TRANSFER,
    fill: pickTransfer,
    button: '配货完成',
    asks: true,
    save: '/transferOrder/distribution',
  },
  {
    name: 'receiving of a transfer',
    page: TRANSFER,
    async fill(app) {
      await pickTransfer(app)
      await app.tap('配货完成')
      await app.answer('是否确定配货完成？')
      await app.expectTitle('调拨单-待入库')
      // Waits until the confirmation is gone, so that it cannot cover 确认入库.
      await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
    },
    button: '确认入库',
    asks: true,
    save: '/transferOrder/transfer',
  },
  ...(Object.keys(CONVERSIONS) as Conversion[]).map(conversion),
  {
    name: 'split of a stock roll',
    ...onStockRolls('拆分', 'Split', async (app) => {
      await app.tap(/^\s*[\d.]+米\s*$/)
      await app.field('米').fill('2.5')
    }),
    save: '/stock/cloth/split',
    collection: 'stockLots',
  },
  {
    name: 'merge of stock rolls',
    ...onStockRolls('合并', 'Merge', async (app) => {
      await roll(app, 0).click()
      await roll(app, 1).click()
    }),
    save: '/stock/cloth/merge',
  },
  {
    name: 'payment from the row of an order',
    page: '/sub-order/pages-purchase/purchaseList',
    async fill(app) {
      await rows(app).getByRole('button', { name: '付款', exact: true }).first().click()
      await app.settled()
      await app.tap('一键结清')
    },
    save: '/finance/payForOrder',
    collection: 'payments',
  },
  {
    name: 'decision on a task',
    user: 'approval',
    page: '/sub-approve/pages/taskList',
    async fill(app) {
      // `exact` matters: by default Playwright matches part of a name, and 同意 is also part of 不同意.
      await rows(app).getByRole('button', { name: '同意', exact: true }).first().click()
      await app.field('审批意见').fill(HOSTILE)
    },
    button: '确定',
    save: '/flow/task/complete',
  },
  {
    name: 'decision on the page of a document',
    user: 'approval',
    page: '/sub-approve/pages/taskList',
    async fill(app) {
      await rows(app, '销售退货单').first().getByRole('heading').click()
      await app.at('/sub-refundorder/pages/index')
      await app.tap('审批')
      await app.field('审批意见').fill(HOSTILE)
    },
    button: '同意',
    save: '/flow/task/complete',
  },
  {
    name: 'decision on the lines of an order',
    user: 'approval',
    page: '/sub-approve/pages/taskList',
    async fill(app) {
      const tasks = await recordsOf(app, 'approval', 'approvalTasks')
      // Takes the first task with no `endTime`, so one that has already ended is passed over. The
      // page gets its id directly, without going through the list.
      const taskId = tasks.find((task) => !task.endTime)?.id
      await app.open('/sub-approve/pages/submitApprovalDet', { approvalForm: { taskId } })
      await app.field('审批意见').fill(HOSTILE)
    },
    button: '同意',
    asks: true,
    save: '/flow/task/complete',
  },
  {
    name: 'progress of a to-do',
    page: '/sub-workbench/pages/myTodoList',
    async fill(app) {
      await rows(app).getByRole('button', { name: '+新增跟进' }).first().click()
      await app.field('跟进内容').fill(HOSTILE)
    },
    button: '确定',
    save: '/grocery/todoRecord/add',
    collection: 'todoRecords',
  },
] satisfies Form[]
