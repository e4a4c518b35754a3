/*
 * Builds the descriptions of the return forms: a sales and a purchase return for each edition,
 * then two warehouse steps on a return that already exists. A description pairs a fill function,
 * which drives the app up to the point of saving, with the endpoint that the save goes to. The
 * sides table supplies what differs between sales and purchase, so both builders look up their
 * pages, paths and labels there.
 */
import { expect } from '../../support'
import {
  addLine,
  cellAmounts,
  chooseParty,
  EDITIONS,
  fillLine,
  groups,
  NEW_LINES,
  prefixes,
  storedAt,
  totals,
} from '../documentSteps'
import type { Edition } from '../documentSteps'
import { HOSTILE, recordsOf, type Form, type Stored } from '../form'

/**
 * The key names the field that differs and the value says why.
 */
const PAY_TYPE = { deliveryType: 'these editions send the pay type in its place' }

/**
 * An edition's entry under changes may combine reasons: an xb purchase return has both the pay
 * type and the new lines.
 */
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
      await addLine(app, '选择商品', () => fillLine(app, user))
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

/** The warehouse's step of a return, which carries the whole form. */
const goodsStep = (side: keyof typeof sides, step: string, entry: string): Form => ({
  name: `${entry} of a return`,
  page: '/pages/tabbar/home/index',
  async fill(app) {
    const { pages, path } = sides[side]
    const returns = await recordsOf(app, 'textile', `${path}s`)
    await app.open(`${pages}/index`, { id: returns.find((one) => one.materialStatus)?.id ?? '' })
    // A return that already stands at 待收货 has to be taken back to 待生成收货 first, since the step can
    // only be generated from there. Waiting for the new state keeps the later input from racing
    // the undo.
    if ((await app.field('货物状态').inputValue()) === `待${step}`) {
      await app.more(`撤销${step}`)
      await app.answer(`是否确定撤销${step}？`)
      await expect(app.field('货物状态')).toHaveValue(`待生成${step}`)
    }
    await app.field('退货原因').fill(HOSTILE)
    await app.more(`生成${step}`)
  },
  asks: true,
  save: `/${sides[side].path}/${entry}`,
})

export default [
  ...EDITIONS.flatMap((user) => [returnForm('sales', user), returnForm('purchase', user)]),
  goodsStep('sales', '收货', 'startTakeDelivery'),
  goodsStep('purchase', '配货', 'startDistribution'),
]
