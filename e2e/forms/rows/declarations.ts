/*
 * Describes two order forms that share their course: choose a customer, add one line in the
 * editor, save and confirm the question. Stored ones are reopened first, and may come back with
 * their count and price summed anew.
 */
import { addLine, chooseParty, fillGoods, storedAt, totals, typeCount } from '../documentSteps'
import type { Form } from '../form'

export default [
  {
    name: 'declaration',
    page: '/sub-order/pages/sub/declarationDetail',
    async fill(app) {
      await chooseParty(app, '客户')
      await addLine(app, '添加订单项', async () => {
        await fillGoods(app, 'textile')
        await typeCount(app, 'textile')
      })
    },
    asks: true,
    save: '/saleDeclaration/insertOrUpdate',
    collection: 'declarations',
    stored: storedAt(
      '/saleDeclaration/detail',
      {
        'items.saleQuantity': 'nothing is open on a reopened declaration',
      },
      totals('totalCount', 'totalPrice'),
    ),
  },
  {
    name: 'colour-card record',
    page: '/sub-order/pages/sub/colorCardReceiveDetail',
    async fill(app) {
      await chooseParty(app, '客户')
      await addLine(app, '添加单项', async () => {
        // Only a name is given, with no colour or price, so `fillGoods` does not fit here.
        await app.suggest('品名', '色卡')
        await typeCount(app, 'textile')
      })
    },
    asks: true,
    save: '/colorCardReceive/insertOrUpdate',
    collection: 'colorCardRecords',
    stored: storedAt('/colorCardReceive/detail', {}, totals('totalCount', 'totalPrice')),
  },
] satisfies Form[]
