/*
 * Makes one pre-purchase form for each edition in `EDITIONS`: the supplier first, then one line of
 * goods with its count. The edition also decides the page, the detail path and the extra sums that
 * are recomputed.
 */
import { addLine, chooseParty, EDITIONS, fillGoods, NEW_LINES } from '../documentSteps'
import { cellAmounts, storedAt, totals, typeCount, type Edition } from '../documentSteps'
import type { Form } from '../form'

const prePurchase = (user: Edition): Form => ({
  name: `${user} pre-purchase`,
  user,
  page: `/sub-purchase/pages/${user === 'textile' ? 'pre' : `${user}Pre`}OrderIndex`,
  async fill(app) {
    await chooseParty(app, '供应商', user)
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, user)
      await typeCount(app, user)
    })
  },
  asks: true,
  save: '/purchasePreOrder/insertOrUpdate',
  collection: 'purchasePreOrders',
  stored: {
    ...storedAt(
      `${user === 'bh' ? '/grocery' : ''}/purchasePreOrder/detail`,
      user === 'xb' ? NEW_LINES : {},
      { ...totals('totalCount', 'totalPrice', 'payPrice', 'payablePrice'), ...cellAmounts(user) },
    ),
    // A pre-purchase with a `sourceId` is left out even at status 2.
    editable: ({ status, sourceId }) => status === 2 && !sourceId,
  },
})

export default EDITIONS.map(prePurchase)
