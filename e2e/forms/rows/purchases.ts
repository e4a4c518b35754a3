/*
 * Builds one purchase order form for each edition in `EDITIONS`. `prefixes` and `groups` give the
 * edition's parts of the page and the paths, and the recomputed sums are the common totals plus
 * those of its cells.
 */
import { addLine, chooseParty, EDITIONS, fillLine, groups, NEW_LINES } from '../documentSteps'
import { cellAmounts, prefixes, storedAt, totals, type Edition } from '../documentSteps'
import type { Form } from '../form'

/**
 * Used for 'xb' alone; it adds one reason to the shared ones for new lines.
 */
const CELL_LINES = { ...NEW_LINES, 'items.totalCount': 'a cell has its quantity in `takeCount`' }

const purchaseOrder = (user: Edition): Form => ({
  name: `${user} purchase order`,
  user,
  page: `/sub-purchase/pages/${prefixes[user]}index`,
  async fill(app) {
    await chooseParty(app, '供应商', user)
    await addLine(app, '选择商品', () => fillLine(app, user))
  },
  asks: true,
  save: `${groups[user]}/purchaseOrder/insertOrUpdate`,
  collection: 'purchaseOrders',
  stored: {
    ...storedAt(`${groups[user]}/purchaseOrder/detail`, user === 'xb' ? CELL_LINES : {}, {
      ...totals('takeTotal', 'totalPrice', 'payablePrice'),
      ...cellAmounts(user),
    }),
    refuses: user === 'textile' ? '请填写单项数量再保存！' : undefined,
  },
})

export default EDITIONS.map(purchaseOrder)
