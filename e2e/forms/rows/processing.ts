/*
 * Describes the processing forms, from lamination and face-layer work to pattern orders, and two
 * that change something on the way: the rolls of a saved order and a customer's alias. The
 * lamination, face-layer and general orders share `order`, one detail path and one collection, so
 * `isOpen` tells their records apart by `byArtId` and `isFromTablet`. The pattern orders save
 * under /jgc and have collections of their own.
 */
import { typeRolls } from '../../support/lines'
import { rows } from '../../support/lists'
import { addLaminationItem, addLayer, PROCESS } from '../../support/processing'
import { addLine, chooseParty, OWN_KEY, storedAt, totals } from '../documentSteps'
import { HOSTILE, type Form, type StoredRow } from '../form'

const DETAIL = '/yhc/productOrder/detail'
const order = {
  asks: true,
  save: '/yhc/productOrder/insertOrUpdate',
  collection: 'processingOrders',
}

const SUMS = totals('totalCount', 'artItems.produceCount')

/**
 * A parameter left out must be missing in the row too: `isOpen()` fits status 2 with both fields
 * undefined, and `===` turns down null. `isOpen(3, 2)` wants both values.
 */
const isOpen = (byArtId?: number, isFromTablet?: number) => (row: StoredRow) =>
  row.status === 2 && row.byArtId === byArtId && row.isFromTablet === isFromTablet

/**
 * The `save` after `...order` replaces its save path, while `asks` and `collection` stay as they
 * are. Only the remark is filled, with no party and no lines.
 */
const note = (name: string, page: string, byArtId: number): Form => ({
  ...order,
  name,
  page: `${PROCESS}/${page}`,
  fill: (app) => app.field('备注').fill(HOSTILE),
  save: '/yhc/productOrder/insertOrUpdateSimp',
  stored: { detail: DETAIL, editable: isOpen(byArtId, 2) },
})

export default [
  {
    ...order,
    name: 'lamination order',
    page: `${PROCESS}/process-th`,
    async fill(app) {
      await chooseParty(app, '客户')
      await addLaminationItem(app, '麂皮绒', '100')
      await app.field('备注').fill(HOSTILE)
    },
    stored: {
      detail: DETAIL,
      editable: isOpen(3),
      changes: {
        ...OWN_KEY,
        'artItems.id': 'art items go without ids, and are known by their lines',
      },
    },
  },
  note('lamination receiving note', 'process-jdth', 3),
  note('face-layer receiving note', 'process-jdpg', 2),
  {
    ...order,
    name: 'face-layer processing order',
    page: `${PROCESS}/process-pgc`,
    async fill(app) {
      await chooseParty(app, '客户')
      await addLayer(app, '添加面层', '涤纶春亚纺', 50)
      await addLayer(app, '添加底材', '针织底布', 25.5)
      await app.field('客户要求').fill(HOSTILE)
    },
    stored: { ...storedAt(DETAIL, {}, SUMS), editable: isOpen(2) },
  },
  {
    ...order,
    name: 'general processing order',
    page: `${PROCESS}/process-pub`,
    async fill(app) {
      await addLine(app, '添加单项', async () => {
        await app.suggest('底布/布种', '针织底布')
        await app.field('数量').fill('80')
      })
      await app.field('客户要求').fill(HOSTILE)
    },
    stored: { ...storedAt(DETAIL), editable: isOpen() },
  },
  {
    name: 'rolled-up rolls of a saved processing order',
    page: `${PROCESS}/processList-pub`,
    async fill(app) {
      // Goes through the list, because it needs an order that is already saved; the rolls are then
      // typed on that order's page.
      await rows(app, '已保存').first().getByRole('heading').click()
      await app.at(`${PROCESS}/process-pub`)
      await app.tap(/^\s*打卷：/)
      await typeRolls(app, 40, 50.5)
    },
    button: '确定',
    save: '/yhc/productOrder/info/update',
  },
  {
    name: 'customer alias on a pattern processing order',
    page: `${PROCESS}/process`,
    async fill(app) {
      await chooseParty(app, '客户')
      // The alias is reached from the order being filled, but what gets saved is the customer, not
      // the order.
      await app.field('客户别名').click()
      await app.field('别名').fill(HOSTILE)
    },
    button: '确定',
    save: '/customer/update',
  },
  {
    name: 'pattern processing order',
    page: `${PROCESS}/process`,
    async fill(app) {
      await chooseParty(app, '客户')
      await app.suggest('花型', '水波纹')
      await app.field('备注').fill(HOSTILE)
    },
    asks: true,
    save: '/jgc/productOrder/insertOrUpdate',
    collection: 'patternOrders',
    stored: storedAt(
      '/jgc/productOrder/detail',
      {},
      { 'skuItems.remark': 'the one line only names the cloth, and is made anew with each save' },
    ),
  },
  {
    name: 'pattern development order',
    page: '/sub-factory/dev/devDetail',
    async fill(app) {
      await addLine(app, '添加开发项', async () => {
        await app.suggest('布种', '针织底布')
        await app.suggest('单位', '米')
      })
      await app.field('备注').fill(HOSTILE)
    },
    asks: true,
    save: '/jgc/developOrder/insertOrUpdate',
    collection: 'patternDevelopments',
    stored: {
      ...storedAt('/jgc/developOrder/detail'),
      async unlock(app) {
        // Waits until either button is there. `isVisible` does not wait, so without this a page
        // still loading would look locked.
        await app.text(/^\s*(保存|修改)\s*$/).waitFor()
        // If 保存 shows, the form is open already. Otherwise 修改 has to be tapped and confirmed, and
        // the dialog must close before typing.
        if (await app.text('保存').isVisible()) return
        await app.tap('修改')
        await app.answer('您确定确认修改吗？')
        await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
      },
    },
  },
] satisfies Form[]
