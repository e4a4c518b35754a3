/*
 * Describes the order to an electroplating works and the return from it, two forms alike in all
 * but their page, route and totals.
 */
import { addLine, fillGoods, storedAt, totals, typeCount } from '../documentSteps'
import type { Form } from '../form'

/**
 * `electroplateOrder` as `path` gives both routes and, with an "s", the collection. `sums` names
 * the totals besides `totalPrice`.
 */
const platingForm = (name: string, page: string, path: string, sums: string[]): Form => ({
  name,
  user: 'zd',
  page: `/sub-electroplate/pages/${page}`,
  async fill(app) {
    await app.suggest('电镀厂', '清远精艺电镀厂')
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, 'zd')
      await typeCount(app, 'zd')
    })
  },
  asks: true,
  save: `/zdb/${path}/insertOrUpdate`,
  collection: `${path}s`,
  stored: storedAt(`/zdb/${path}/detail`, {}, totals('totalPrice', ...sums)),
})

export default [
  platingForm('electroplating order', 'electroplate', 'electroplateOrder', [
    'takeTotal',
    'payablePrice',
  ]),
  platingForm('electroplating return', 'electroplateReturn', 'electroplateRefund', [
    'refundTotal',
    'refundablePrice',
  ]),
]
