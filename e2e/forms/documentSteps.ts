/** What the rows of documents share. */
import type { App, DemoUser } from '../support'
import { chooseGoods, lineCards, pickAxis, typeRolls } from '../support/lines'
import { firstName, type Stored } from './form'

export const EDITIONS = ['textile', 'zd', 'xb', 'bh'] as const
export type Edition = (typeof EDITIONS)[number]

/**
 * Stands before `index` in the page of a sales order: `zd` gives
 * `/pages/tabbar/saleOrder/zdindex`, and `textile` keeps the bare name.
 */
export const prefixes = { textile: '', zd: 'zd', xb: 'xb', bh: 'bh' }
/**
 * Stands before the server's route. Two editions share `/zdb`, so the route alone does not tell
 * which of them is at work.
 */
export const groups = { textile: '', zd: '/zdb', xb: '/zdb', bh: '/grocery' }

export const OWN_KEY = { requestId: 'each opening has its own key against repeats' }

/** A confirmed document is reopened before it can be saved again. */
export const reopened = {
  editable: ({ status }) => status === 2,
  async unlock(app) {
    // `isVisible` answers at once without waiting, so one of the two buttons has to be there
    // first. Otherwise a page still loading would look like one that must be reopened.
    await app.text(/^\s*(保存|修改)\s*$/).waitFor()
    if (await app.text('保存').isVisible()) return
    await app.tap('修改')
    await app.answer(/是否确定修改？|确定撤销订单吗？/)
    // The question has to be gone before the next step looks for a button on the page.
    await app.top.getByRole('dialog').waitFor({ state: 'hidden' })
  },
  changes: {
    status: 'a save confirms the document',
    status$: 'the reopening has changed it',
    'items.stocks.num': 'the reopening has moved the goods back',
    'items.stocks.pieces': 'the reopening has moved the goods back',
    ...OWN_KEY,
  },
} satisfies Stored

/** For `recomputes`. */
export const totals = (...fields: string[]) =>
  Object.fromEntries(
    fields.map((field) => [field, 'a total is the sum of its rows, at the company’s accuracy']),
  )

/** For `recomputes`: what the luggage edition adds to it. */
export const cellAmounts = (edition: Edition): Stored['recomputes'] =>
  edition === 'xb' ? { 'items.totalPrice': 'a cell goes with its quantity × its price' } : {}

/** The stored side of a document that is read at `detail`, with its own further `changes`. */
export const storedAt = (
  detail: string,
  changes: Stored['changes'] = {},
  recomputes?: Stored['recomputes'],
): Stored => ({
  ...reopened,
  detail,
  recomputes,
  changes: { ...reopened.changes, ...changes },
})

export const NO_PIECES = { totalPieces: 'lines that count no pieces give no total of them' }
export const NEW_LINES = {
  'items.id': 'the server takes these lines without ids, and replaces them all',
}
export const DAY_ONLY = 'the page shows and sends the day alone'

type Step = () => Promise<unknown>

/** Opens the line editor, works in it and returns to the document. */
async function inEditor(app: App, open: Step, work: Step) {
  // Read before `open`, for afterwards the top page is the editor.
  const document = (await app.top.getAttribute('data-path')) ?? ''
  await open()
  // Waits for a top page with another path than the document's, so that `work` cannot type into
  // the document behind. The editor therefore needs a path of its own.
  await app.page.locator(`.page-host--top:not([data-path="${document}"])`).waitFor()
  await app.settled()
  await work()
  await app.tap('确定')
  await app.at(document)
}

export const addLine = (app: App, button: string | RegExp, fill: Step) =>
  inEditor(app, () => app.tap(button), fill)

export const editFirstLine = (app: App, edit: Step) =>
  inEditor(app, () => lineCards(app).first().getByRole('heading').click(), edit)

export async function chooseParty(app: App, label: '客户' | '供应商', user: DemoUser = 'textile') {
  // The name comes from the user's own data, so `user` must be the one the form runs as.
  await app.suggest(label, await firstName(app, user, label === '客户' ? 'customers' : 'suppliers'))
}

export async function fillGoods(app: App, edition: Edition) {
  if (edition === 'xb') {
    await chooseGoods(app, '万向轮拉杆箱')
    await pickAxis(app, '选择规格', '20寸')
    await pickAxis(app, '选择颜色', '雾蓝')
  } else if (edition === 'bh') await chooseGoods(app, '不锈钢保温杯', '墨绿', '500ml')
  else if (edition === 'zd') await chooseGoods(app, '尼龙平纹带')
  else await chooseGoods(app, '全棉府绸', '藏青')
  // The price has two decimals: rolls of 25.5 and 30 make 55.5, which comes to 685.425 and has to
  // be rounded.
  await app.field('单价').fill('12.35')
}

/**
 * In `xb` the quantity field bears the name of the colour, so this works only after `fillGoods`
 * has picked 雾蓝.
 */
export const typeCount = (app: App, edition: Edition) =>
  app.field(edition === 'xb' ? '雾蓝' : '数量').fill('7')

/** Goods and their quantity, in rolls where the edition sells those. */
export async function fillLine(app: App, edition: Edition) {
  await fillGoods(app, edition)
  await (edition === 'textile' ? typeRolls(app, 25.5, 30) : typeCount(app, edition))
}
