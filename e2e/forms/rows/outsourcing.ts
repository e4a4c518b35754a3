/*
 * Builds the forms for two kinds of outsourced order, which differ in the number that ends the
 * page path, outProcess2 or outProcess3, and in their collection. Both send out finished goods in
 * two rolls, 25.5 and 30, and save to one path.
 */
import { chooseGoods, typeRolls } from '../../support/lines'
import { addLine, OWN_KEY, totals } from '../documentSteps'
import type { Form } from '../form'

const order = (name: string, type: number, collection: string): Form => ({
  name,
  page: `/sub-factory/process/outProcess${type}`,
  async fill(app) {
    await app.suggest('染厂', '绍兴天彩印染厂')
    await addLine(app, '选择出库商品', async () => {
      await app.pick('商品类型', '成品')
      await chooseGoods(app, '全棉府绸', '藏青')
      await typeRolls(app, 25.5, 30)
    })
  },
  button: '提交生产',
  save: '/outProcedure/insertOrUpdate',
  collection,
  stored: {
    detail: '/outProcedure/getById',
    editable: ({ status }) => status === 2,
    changes: OWN_KEY,
    recomputes: totals('exitTotalCount'),
  },
})

export default [
  order('dyeing order', 2, 'dyeingOrders'),
  order('outsourced processing order', 3, 'outProcessingOrders'),
]
