/** From a key to the next paint, in a large form and in the same form with 10 entries. */
import { expect, type Locator } from '@playwright/test'
import type { SaleOrder } from '@/api/types/sales'
import type { App, DemoUser } from '../e2e/support/app.ts'
import { chooseGoods, pickAxis, rollInputs } from '../e2e/support/lines.ts'
import { LINE_EDITOR, openOrderId, ORDER } from './pages.ts'
import { copiesOf, enlarge, type Phone, type Phones } from './phone.ts'
import { median, rest, time, workIn } from './stopwatch.ts'
import { ms, times, type Row } from './table.ts'

const TARGET_MS = 50
const TARGET_RATIO = 2
const FEW = 10
const ROUNDS = 3

// Each of them changes the figure, and so the totals.
const KEYS = Array.from({ length: 6 }, () => ['2', '8', 'Backspace', 'Backspace']).flat()

/**
 * Each form is opened both at its own size and at FEW, so open has to cope with either number.
 */
interface Form {
  name: string
  user: DemoUser
  size: number
  /** Opens the form with this many entries, and gives the input to type in. */
  open(app: App, size: number): Promise<Locator>
}

async function openRolls(app: App, size: number) {
  const cloth = Array.from({ length: size }, (_, index) => ({ count: 20 + (index % 9) }))
  const line = { productName: '府绸', unitName: '米', unitPrice: 9, cloth }
  await app.open(ORDER)
  await app.open(LINE_EDITOR, { index: 0, p: line })
  // The input of the last roll, so that all the others stand before it.
  return rollInputs(app).nth(size - 1)
}

async function openOrder(app: App, size: number) {
  // The route has to be in place before the order is opened, as it changes the answer that the
  // page then loads.
  await enlarge<SaleOrder>(app, '/saleOrder/detail', (order) => ({
    ...order,
    items: copiesOf(order.items ?? [], size),
  }))
  await app.open(ORDER, { id: await openOrderId(app) })
  await expect(app.top.locator('article.line')).toHaveCount(size)
  return app.field('优惠金额')
}

async function openGrid(app: App, size: number) {
  async function pick(link: '选择规格' | '选择颜色', path: string, count: number) {
    // slice(2) leaves the word after 选择, which gives 规格10, 规格11 and so on. Counting from 10 keeps
    // the names equally long here, so none is the beginning of another.
    const names = Array.from({ length: count }, (_, index) => `${link.slice(2)}${index + 10}`)
    const data = copiesOf([{ groupId: 0 }], count).map((row, at) => ({ ...row, name: names[at] }))
    await enlarge(app, path, () => ({ data, total: count }))
    await pickAxis(app, link, ...names)
  }

  // The grid has specs × colours cells: 400 gives 20 × 20. The root of 10 is no whole number, so
  // the small grid is 2 × 5.
  const specs = size === FEW ? 2 : Math.sqrt(size)
  await app.open('/pages/tabbar/saleOrder/xbindex')
  await app.tap('选择商品')
  await app.at('/pages/tabbar/saleOrder/sub/xborderItems')
  await chooseGoods(app, '万向轮拉杆箱')
  await pick('选择规格', '/grocery/productSpec/list', specs)
  await pick('选择颜色', '/productColor/list', size / specs)
  await app.field('单价').fill('200')
  await app.field('统一数量:').fill('5')
  await app.tap('应用到所有规格中')
  await app.answer('是否确定应用到所有规格中？')
  // Each cell gets 5, so the total reads 2000个 for 400 cells. Waiting for it makes sure that the
  // quantities have been applied before any key is timed.
  await expect(app.top.getByRole('status', { name: '总计' })).toContainText(`${5 * size}个`)
  return app.field('颜色10')
}

const FORMS: Form[] = [
  { name: 'line of 500 rolls', user: 'textile', size: 500, open: openRolls },
  { name: 'order of 200 lines', user: 'textile', size: 200, open: openOrder },
  { name: 'grid of 20 × 20', user: 'xb', size: 400, open: openGrid },
]

async function typeIn(phone: Phone, input: Locator) {
  const { app, slowly } = phone

  // KEYS takes the input from 1 to 12, 128, 12 and back to 1, so it can run repeatedly from the
  // same state.
  async function typeKeys() {
    const laps: number[] = []
    for (const key of KEYS) {
      laps.push(await time(app, { from: 'keydown' }, () => app.page.keyboard.press(key)))
    }
    return laps
  }

  await input.fill('1')
  await rest(app)
  const laps = await slowly(typeKeys)
  // The keys are typed a second time for the work, which is the main thread's total divided by the
  // 24 keys.
  const work = (await slowly(() => workIn(phone, typeKeys))) / KEYS.length
  // Only if each earlier key reached this input, and none was lost, does a 7 now make it 17.
  await app.page.keyboard.press('7')
  await expect(input).toHaveValue('17')
  return { laps, work }
}

type Typing = Awaited<ReturnType<typeof typeIn>>

/**
 * The lap is the median of all 72 single keys from three rounds; the work is the median of three
 * averages.
 */
const medianOf = (rounds: Typing[]) => ({
  lap: median(rounds.flatMap(({ laps }) => laps)),
  work: median(rounds.map(({ work }) => work)),
})

export async function measureKeys(phones: Phones) {
  const rows: Row[] = []
  for (const { name, user, size, open } of FORMS) {
    // Every call gets a fresh phone, so the answers enlarged for one size do not reach the other.
    const keyTime = (entries: number) =>
      phones.use(user, async (phone) => typeIn(phone, await open(phone.app, entries)))
    // In turn, so that a slow moment of the machine falls on both.
    const rounds: { few: Typing; many: Typing }[] = []
    for (let round = 0; round < ROUNDS; round++) {
      rounds.push({ few: await keyTime(FEW), many: await keyTime(size) })
    }
    const few = medianOf(rounds.map((round) => round.few))
    const many = medianOf(rounds.map((round) => round.many))
    // Both limits must hold: 40 ms against 15 ms is fast enough, but at 2.67× it still misses the
    // target.
    const ratio = many.lap / few.lap
    rows.push({
      measure: `keystroke to paint: ${name}`,
      target: `at most ${TARGET_MS} ms, and ${TARGET_RATIO}× that with ${FEW}`,
      measured: `${ms(many.lap)}; ${times(ratio)} of ${ms(few.lap)}; work ${ms(many.work)} against ${ms(few.work)}`,
      met: many.lap <= TARGET_MS && ratio <= TARGET_RATIO,
    })
  }
  return rows
}
