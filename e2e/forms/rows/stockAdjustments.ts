/*
 * Describes the two stock reports, overflow and loss, through one builder whose name argument also
 * forms the endpoint and the collection, so "loss" saves to /lossReport/insertOrUpdate.
 */
import { addLine, fillGoods, storedAt, totals } from '../documentSteps'
import { HOSTILE, type Form } from '../form'

const report = (name: 'overflow' | 'loss', page: string, remark: string): Form => ({
  name: `${name} report`,
  page,
  async fill(app) {
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, 'textile')
      // Only the overflow report picks a warehouse, and only the loss report carries a refusal
      // message, about its missing reason.
      if (name === 'overflow') await app.pick('仓库')
      await app.field('数量').fill('2.5')
    })
    await app.field(remark).fill(HOSTILE)
  },
  asks: true,
  save: `/${name}Report/insertOrUpdate`,
  collection: `${name}Reports`,
  stored: {
    ...storedAt(`/${name}Report/detail`, {}, totals('totalCount', 'totalPrice')),
    refuses: name === 'loss' ? '请输入报损原因！' : undefined,
  },
})

export default [
  report('overflow', '/sub-product/pages/overflowReport', '备注'),
  report('loss', '/sub-product/pages/productLoss', '报损原因'),
]
