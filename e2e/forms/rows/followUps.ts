/*
 * Describes the follow-up and quality records of production orders, each once as a new record and
 * once as a correction. New ones also say how they are opened again from the list of their order
 * item. Both kinds share their routes and one collection, and only `orderType` tells them apart.
 */
import type { App } from '../../support'
import { fillFollowRecord } from '../../support/followUps'
import { rows } from '../../support/lists'
import type { Form, StoredRow } from '../form'

const record = {
  user: 'xb',
  button: '确定',
  save: '/xbc/xbsmFollow/add',
  collection: 'followRecords',
} as const

/**
 * A correction names no collection, as it changes a record and adds none.
 */
const correction = { user: 'xb', button: '确定', save: '/xbc/xbsmFollow/update' } as const

/** A record of this type, opened from the list at `page` of its order item. */
const stored = (type: number, page: string) => ({
  save: correction.save,
  // Without this, a quality record could be looked for in the list of follow records, or the other
  // way round.
  editable: ({ orderType }: StoredRow) => orderType === type,
  refuses: '跟进说明不能为空！',
  // The description is split off to find the entry on the page; what remains of the record is
  // handed over as the order item.
  async open(app: App, { followDescription, ...item }: StoredRow) {
    await app.open(page, { item, orderItem: {} })
    const entries = app.top.locator('li, article')
    // A record without a description leaves the entries unfiltered, and the first one is then
    // taken.
    const entry = entries.filter({ hasText: String(followDescription ?? '') })
    // A time line has a button for it; a card is tapped anywhere.
    await entry
      .getByText(/修改|跟进说明/)
      .first()
      .click()
    await app.settled()
  },
})

async function openQualityRecords(app: App, orderNumber: string) {
  await rows(app, orderNumber).getByRole('button', { name: 'QC跟进' }).click()
  await app.at('/sub-procedure/qcFollowList')
}

export default [
  {
    ...record,
    name: 'follow record',
    page: '/sub-procedure/scheduleList',
    async fill(app) {
      await rows(app).first().waitFor()
      // The exact name keeps out longer ones such as QC跟进.
      await app.top.getByRole('button', { name: '跟进', exact: true }).first().click()
      await app.at('/sub-procedure/addFollowItem')
      await fillFollowRecord(app)
    },
    stored: stored(1, '/sub-procedure/followList'),
  },
  {
    ...correction,
    name: 'corrected follow record',
    page: '/sub-procedure/scheduleList',
    async fill(app) {
      await app.top.getByRole('button', { name: '物料到厂', exact: true }).first().click()
      await app.at('/sub-procedure/followList')
      await app.tap('修改')
      await app.at('/sub-procedure/addFollowItem')
      await app.field('跟进说明').fill('色差已解决')
    },
  },
  {
    ...record,
    name: 'quality record',
    page: '/sub-procedure/qcProductionOrderList',
    async fill(app) {
      await openQualityRecords(app, 'DD24004')
      await app.tap('新增跟进')
      await app.at('/sub-procedure/addQCFollowItem')
      await fillFollowRecord(app)
    },
    stored: stored(2, '/sub-procedure/qcFollowList'),
  },
  {
    ...correction,
    name: 'corrected quality record',
    page: '/sub-procedure/qcProductionOrderList',
    async fill(app) {
      await openQualityRecords(app, 'DD24001')
      // Playwright clicks only when a single element matches, so this order must have exactly one
      // quality record.
      await rows(app).click()
      await app.at('/sub-procedure/addQCFollowItem')
      await app.field('跟进项目').fill('尾期验货')
      // The quantity is free text here, and a page that turned it into a number would lose it.
      await app.field('跟进数量').fill('约50')
    },
  },
] satisfies Form[]
