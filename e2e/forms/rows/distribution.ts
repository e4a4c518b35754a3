import { chooseGoods, typeRolls } from '../../support/lines'
import { addLine, chooseParty } from '../documentSteps'
import { HOSTILE, type Form } from '../form'

export default [
  {
    name: 'picking note',
    page: '/sub-stockenter/pages/sub/saleDistributionDetail',
    async fill(app) {
      await chooseParty(app, '客户')
      await addLine(app, '添加单项', async () => {
        await chooseGoods(app, '全棉府绸', '藏青')
        await typeRolls(app, 25.5, 30)
      })
      await app.field('备注').fill(HOSTILE)
    },
    button: '暂存',
    asks: true,
    save: '/saleDistribution/insertOrUpdate',
    collection: 'pickingNotes',
    stored: {
      detail: '/saleDistribution/detail',
      editable: ({ status }) => status === 2,
      changes: { warehouseId: 'each line names its warehouse, and the header goes with "0"' },
    },
  },
] satisfies Form[]
