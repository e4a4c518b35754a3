/*
 * Describes the transfer form, the two count sheets and the completion of each sheet. The
 * completion forms are derived from the sheets by reusing their fill function, so a change to a
 * sheet's input also changes the form that completes it.
 */
import { chooseGoods } from '../../support/lines'
import { addLine, OWN_KEY, totals } from '../documentSteps'
import { HOSTILE, type Form, type Stored } from '../form'

const PAGES = '/sub-stockenter/pages'

/**
 * Bundles what the stored forms here have in common; the sums are the names of the fields that get
 * recomputed.
 */
const openAt = (detail: string, ...sums: string[]): Stored => ({
  detail,
  // Only a document with status 2 counts as editable; one with another status is passed over.
  editable: ({ status }) => status === 2,
  changes: OWN_KEY,
  recomputes: totals(...sums),
})

/**
 * Kept apart from the export because the list is used twice, once as it stands and once mapped
 * through completed.
 */
const sheets: Form[] = [
  {
    name: 'count sheet',
    page: `${PAGES}/stockTakingDetail`,
    async fill(app) {
      await app.pick('结束时间')
      await addLine(app, '添加单项', async () => {
        await app.pick('仓库', '门市仓')
        await chooseGoods(app, '全棉府绸', '藏青')
      })
      await app.field('备注').fill(HOSTILE)
    },
    save: '/inventory/check',
    collection: 'countSheets',
    stored: openAt(
      '/inventory/detail',
      'totalCount',
      'realCount',
      'items.totalCount',
      'items.realCount',
    ),
  },
  {
    name: 'bh count sheet',
    user: 'bh',
    page: `${PAGES}/bh/stockTakingDetail`,
    async fill(app) {
      await app.pick('结束时间')
      await addLine(app, '添加单项', async () => {
        await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
        await app.field('实际数量').fill('7')
      })
      await app.field('备注').fill(HOSTILE)
    },
    save: '/grocery/inventory/check',
    collection: 'countSheets',
    stored: openAt('/grocery/inventory/detail', 'realCount'),
  },
]

/** A saved sheet is completed by a save of its own. */
const completed = (sheet: Form): Form => ({
  name: `completed ${sheet.name}`,
  user: sheet.user,
  page: sheet.page,
  // The sheet is filled in and saved here, as a step of the preparation. The button 盘点完成 is
  // awaited because it belongs to the saved state, and the remark is then changed so that the
  // completing save carries a value that differs from the first one.
  async fill(app) {
    await sheet.fill(app)
    await app.tap('保存')
    await app.text('盘点完成').waitFor()
    await app.field('备注').fill('少一匹')
  },
  button: '盘点完成',
  asks: true,
  save: sheet.save,
})

export default [
  {
    name: 'transfer',
    // Without a flow the first save confirms a transfer, and nothing can be saved again.
    user: 'approval',
    page: `${PAGES}/transferOrderDetail`,
    async fill(app) {
      await app.pick('调入仓库', '门市仓')
      await addLine(app, '添加单项', async () => {
        await chooseGoods(app, '全棉府绸', '藏青')
        await app.field('预计调拨数量').fill('25.5')
      })
      await app.field('备注').fill(HOSTILE)
    },
    save: '/transferOrder/insertOrUpdate',
    collection: 'transfers',
    stored: openAt('/transferOrder/detail', 'totalTransferCount'),
  },
  ...sheets,
  ...sheets.map(completed),
] satisfies Form[]
