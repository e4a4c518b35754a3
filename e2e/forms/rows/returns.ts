import { typeRolls } from '../../support/lines'
import {
  addLine,
  cellAmounts,
  chooseParty,
  EDITIONS,
  fillGoods,
  groups,
  NEW_LINES,
  prefixes,
  storedAt,
  totals,
  typeCount,
} from '../documentSteps'
import type { Edition } from '../documentSteps'
import { HOSTILE, type Form, type Stored } from '../form'

const PAY_TYPE = { deliveryType: 'these editions send the pay type in its place' }

const sides = {
  sales: {
    pages: '/sub-refundorder/pages',
    path: 'saleRefund',
    party: '客户',
    changes: { textile: {}, zd: {}, xb: NEW_LINES, bh: {} },
  },
  purchase: {
    pages: '/sub-purchaseReturn/pages',
    path: 'purchaseRefund',
    party: '供应商',
    changes: { textile: {}, zd: PAY_TYPE, xb: { ...PAY_TYPE, ...NEW_LINES }, bh: PAY_TYPE },
  },
} as const

function returnForm(side: keyof typeof sides, user: Edition): Form {
  const { pages, path, party, changes } = sides[side]
  return {
    name: `${user} ${side} return`,
    user,
    page: `${pages}/${prefixes[user]}index`,
    async fill(app) {
      await chooseParty(app, party, user)
      await app.field('退货原因').fill(HOSTILE)
      await addLine(app, '选择商品', async () => {
        await fillGoods(app, user)
        await (user === 'textile' ? typeRolls(app, 25.5, 30) : typeCount(app, user))
      })
    },
    asks: true,
    save: `${groups[user]}/${path}/insertOrUpdate`,
    collection: `${path}s`,
    stored: storedAt(`${groups[user]}/${path}/detail`, changes[user] as Stored['changes'], {
      ...totals('refundCount', 'refundTotal', 'totalPrice', 'refundablePrice'),
      ...cellAmounts(user),
    }),
  }
}

export default EDITIONS.flatMap((user) => [returnForm('sales', user), returnForm('purchase', user)])
