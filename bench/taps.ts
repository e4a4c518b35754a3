/** From a tap to the page painted with its data, on the rounds that users make most. */
import type { Locator } from '@playwright/test'
import type { App, DemoUser } from '../e2e/support/app.ts'
import { rows } from '../e2e/support/lists.ts'
import { FUNCTIONS, HOME, LINE_EDITOR, on, ORDER, ORDER_LIST } from './pages.ts'
import type { Phone, Phones } from './phone.ts'
import { median, rest, timeTap } from './stopwatch.ts'
import { ms, type Row } from './table.ts'

const TARGET_MS = 200
const LAUNCHES = 5

/**
 * A tap and what it should lead to. Steps build on each other: each starts on the page where the
 * one before it ended, so their order matters.
 */
interface Step {
  name: string
  /** A list to open beforehand. */
  from?: string
  target: (app: App) => Locator
  /**
   * A selector made with on, so it matches only when the right page is in front. It must not match
   * before the tap, or the clock refuses to start.
   */
  shows: string
  /** How many pages to close afterwards. */
  back?: number
}

const tab = (app: App, name: string) => app.top.locator('.tab-bar').getByRole('tab', { name })

const firstRow = (app: App) => rows(app).first().locator('h3')

/**
 * Steps without back leave their page open for the next. "new order" opens the order, the customer
 * picker returns to it with 1, and the line editor closes itself and the order with 2. "menu"
 * likewise stays open for the steps after it.
 */
const TRADE: Step[] = [
  { name: 'new order', target: (app) => tab(app, '开单'), shows: on(ORDER, '.card') },
  {
    name: 'customer picker',
    target: (app) => app.top.getByLabel('选择客户'),
    shows: on('/sub-customer/selCustomerList', 'article'),
    back: 1,
  },
  {
    name: 'line editor',
    target: (app) => app.text('选择商品'),
    shows: on(LINE_EDITOR, '.card'),
    back: 2,
  },
  { name: 'menu', target: (app) => tab(app, '功能'), shows: on(FUNCTIONS, 'section button') },
  { name: 'order list', target: (app) => app.text('销售记录'), shows: on(ORDER_LIST, 'article') },
  { name: 'stored order', target: firstRow, shows: on(ORDER, 'article'), back: 2 },
  {
    name: 'stored purchase order',
    from: '/sub-order/pages-purchase/purchaseList',
    target: firstRow,
    shows: on('/sub-purchase/pages/index', 'article'),
    back: 2,
  },
  {
    name: 'CRM customer',
    from: '/sub-crm/pages/customerList',
    target: firstRow,
    shows: on('/sub-crm/pages/customerDetail', '.card'),
    back: 2,
  },
  {
    name: 'sales report',
    target: (app) => app.text('销售报表'),
    shows: on('/sub-reportModule/pages/salesStatement', 'article'),
    back: 1,
  },
]

const WORKSHOP: Step[] = [
  {
    name: 'stored production order',
    from: '/sub-procedure/productionList',
    target: firstRow,
    shows: on('/sub-procedure/production', '.card'),
    back: 2,
  },
]

async function makeRound(phone: Phone, steps: Step[]) {
  const { app } = phone
  const laps = []
  for (const { from, target, shows, back = 0 } of steps) {
    if (from) await app.open(from)
    // The tap is sent to coordinates, so the target must be in view and at rest before its
    // position is read.
    await target(app).scrollIntoViewIfNeeded()
    await rest(app)
    laps.push(await timeTap(phone, target(app), shows))
    for (let closed = 0; closed < back; closed++) await app.back()
  }
  // Ends where the round began, so that a second one can follow without a reload.
  await tab(app, '首页').click()
  await app.at(HOME)
  return laps
}

const measureRound = (phones: Phones, user: DemoUser, steps: Step[]) =>
  phones.use(user, async (phone): Promise<Row[]> => {
    const firstRounds: number[][] = []
    const secondRounds: number[][] = []
    for (let launch = 0; launch < LAUNCHES; launch++) {
      // A reload makes the app start anew, so the first round includes what is loaded once per
      // launch. The second round finds it in place.
      await phone.app.page.reload()
      await phone.app.at(HOME)
      firstRounds.push(await makeRound(phone, steps))
      secondRounds.push(await makeRound(phone, steps))
    }

    // The laps are stored by launch and then by step. This picks one step out of every launch and
    // takes the median of the five.
    return steps.map(({ name }, step) => {
      const first = median(firstRounds.map((laps) => laps[step]!))
      const again = median(secondRounds.map((laps) => laps[step]!))
      // The slower of the two medians decides: 150 ms again but 230 ms at first misses the target
      // of 200 ms.
      return {
        measure: `tap to painted page: ${name}`,
        target: `at most ${TARGET_MS} ms`,
        measured: `${ms(again)}; first after a launch ${ms(first)}`,
        met: Math.max(first, again) <= TARGET_MS,
      }
    })
  })

/**
 * One user's round starts after the other's has ended, so the two never compete for the processor.
 */
export const measureTaps = async (phones: Phones) => [
  ...(await measureRound(phones, 'textile', TRADE)),
  ...(await measureRound(phones, 'xb', WORKSHOP)),
]
