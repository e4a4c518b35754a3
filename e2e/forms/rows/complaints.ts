/*
 * Describes the form for a complaint about a purchase: it takes the first row of a separate list,
 * comes back for amount and reason, and is later reopened like the other confirmed documents.
 */
import { rows } from '../../support/lists'
import { storedAt } from '../documentSteps'
import { HOSTILE, type Form } from '../form'

const page = '/sub-purchase/pages/purchaseComplaint'

export default [
  {
    name: 'purchase complaint',
    page,
    async fill(app) {
      await app.tap('选择')
      await app.at('/sub-purchaseReturn/pages/associatedsalesorder')
      await rows(app).first().click()
      await app.at(page)
      await app.field('客诉金额').fill('30.1')
      await app.field('客诉原因').fill(HOSTILE)
    },
    asks: true,
    save: '/purchaseComplaint/insertOrUpdate',
    collection: 'purchaseComplaints',
    stored: storedAt('/purchaseComplaint/detail'),
  },
] satisfies Form[]
