/*
 * Describes stock entries and stock outs for the zd, xb and bh editions, six forms in all. The
 * edition selects how a line is filled in and which endpoint group is used, while the direction
 * selects the page, the party and the collection.
 */
import { chooseGoods, pickAxis } from '../../support/lines'
import { addLine, cellAmounts, chooseParty, groups, NEW_LINES, storedAt } from '../documentSteps'
import type { Form } from '../form'

const directions = [
  {
    name: 'entry',
    page: 'stockEnter',
    path: 'stockEnter',
    party: '供应商',
    collection: 'stockEntries',
  },
  { name: 'out', page: 'stockout', path: 'stockOutflow', party: '客户', collection: 'stockOuts' },
] as const

/**
 * Extends the new-line differences with the cell amount.
 */
const ENTERED_CELLS = { ...NEW_LINES, 'items.totalPrice': "the server works out a cell's amount" }

const fillLine: Record<'zd' | 'xb' | 'bh', Form['fill']> = {
  async zd(app) {
    await chooseGoods(app, '尼龙平纹带', '藏青', '20mm')
    await app.field('主单位：').fill('7')
  },
  async xb(app) {
    await chooseGoods(app, '万向轮拉杆箱')
    await pickAxis(app, '选择规格', '20寸')
    await pickAxis(app, '选择颜色', '雾蓝')
    await app.field('雾蓝').fill('7')
  },
  async bh(app) {
    await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
    await app.field('数量').fill('7')
  },
}

export default (['zd', 'xb', 'bh'] as const).flatMap((user) =>
  directions.map(({ name, page, path, party, collection }): Form => {
    // A new document is saved at /add, a stored one at /operation; that second save is set after
    // the spread of storedAt so that it wins.
    const base = `${groups[user]}/${path}`
    // Outs take the same changes in each edition. Among entries, xb expects computed cell amounts
    // and the other two expect no difference.
    const changes = name === 'out' ? NEW_LINES : user === 'xb' ? ENTERED_CELLS : {}
    return {
      name: `${user} stock ${name}`,
      user,
      page: `/sub-stockenter/pages/${user}/${page}`,
      async fill(app) {
        await chooseParty(app, party, user)
        await addLine(app, '添加单项', () => fillLine[user](app))
      },
      save: `${base}/add`,
      collection,
      stored: {
        ...storedAt(`${base}/detail`, changes, cellAmounts(user)),
        save: `${base}/operation`,
      },
    }
  }),
)
