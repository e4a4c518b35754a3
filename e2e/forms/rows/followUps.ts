import { rows } from '../../support/lists'
import { fillFollowRecord } from '../../support/followUps'
import type { Form } from '../form'

const record = {
  user: 'xb',
  button: '确定',
  save: '/xbc/xbsmFollow/add',
  collection: 'followRecords',
} as const

export default [
  {
    ...record,
    name: 'follow record',
    page: '/sub-procedure/scheduleList',
    async fill(app) {
      await rows(app).first().waitFor()
      await app.top.getByRole('button', { name: '跟进', exact: true }).first().click()
      await app.at('/sub-procedure/addFollowItem')
      await fillFollowRecord(app)
    },
  },
  {
    name: 'corrected follow record',
    user: 'xb',
    page: '/sub-procedure/scheduleList',
    async fill(app) {
      await app.top.getByRole('button', { name: '物料到厂', exact: true }).first().click()
      await app.at('/sub-procedure/followList')
      await app.tap('修改')
      await app.at('/sub-procedure/addFollowItem')
      await app.field('跟进说明').fill('色差已解决')
    },
    button: '确定',
    save: '/xbc/xbsmFollow/update',
  },
  {
    ...record,
    name: 'quality record',
    page: '/sub-procedure/qcProductionOrderList',
    async fill(app) {
      await app.tap('QC跟进')
      await app.at('/sub-procedure/qcFollowList')
      await app.tap('新增跟进')
      await app.at('/sub-procedure/addQCFollowItem')
      await fillFollowRecord(app)
    },
  },
] satisfies Form[]
