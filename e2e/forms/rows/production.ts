/*
 * Lists forms around production orders, run as the user 'xb'. Except for the production order,
 * which is filled on its own page, they start in the production list and pick an order by the
 * status text on its card.
 */
import type { App } from '../../support'
import { rows } from '../../support/lists'
import { HOSTILE, type Form } from '../form'

const LIST = '/sub-procedure/productionList'
/**
 * Takes the first card with the text, so the list must hold an order in that state.
 */
const cardOf = (app: App, text: string) => rows(app, text).first()

/** The lines of an order, as the finished product is to be made from now on. */
const archive = (name: string, tab: string, save: string): Form => ({
  name,
  user: 'xb',
  page: LIST,
  // Nothing is typed: the tab is opened, and the button saves its lines as they stand.
  async fill(app) {
    await cardOf(app, '待排单').click()
    await app.tap(tab)
  },
  button: '更新到成品档案中',
  save,
})

export default [
  archive('archived bill of materials', '物料清单', '/xbc/skuBom/update'),
  archive('archived procedures', '生产工序', '/xbc/skuProcedure/update'),
  {
    name: 'production order',
    user: 'xb',
    page: '/sub-procedure/production',
    async fill(app) {
      await app.field('合同号').fill(HOSTILE)
      await app.suggest('成品', '万向轮拉杆箱')
      await app.field('生产总数量').fill('30')
    },
    asks: true,
    save: '/xbc/produceOrder/insertOrUpdate',
    collection: 'productionOrders',
    stored: {
      detail: '/xbc/produceOrder/detail',
      editable: ({ status }) => status === 2,
      changes: { requestId: 'each opening of the page has its own' },
    },
  },
  {
    name: 'finished goods entry',
    user: 'xb',
    page: LIST,
    async fill(app) {
      await cardOf(app, '生产中').getByRole('button', { name: '成品入库' }).click()
      await app.field('本次入库数量').fill('5')
    },
    button: '确定',
    save: '/xbc/produceOrder/stockEnter',
    collection: 'stockMovements',
  },
  {
    name: 'purchase of a shortfall',
    user: 'xb',
    page: LIST,
    async fill(app) {
      await cardOf(app, '待排单').click()
      await app.tap('物料清单')
      // Several materials may have this button, and the first is bought. `exact` keeps out longer
      // names that contain 采购.
      await app.top.getByRole('button', { name: '采购', exact: true }).first().click()
      await app.field('采购总数量').fill('40')
      await app.field('备注').fill(HOSTILE)
    },
    save: '/xbc/preorderOrder/toPreorder',
    collection: 'purchasePreOrders',
  },
] satisfies Form[]
