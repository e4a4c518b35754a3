/** Another article on a line brings its own price, whether it is chosen or typed. */
import { forms } from './forms'
import { addLine, editFirstLine } from './forms/documentSteps'
import { FormRun } from './forms/FormRun'
import { expect, test, type App } from './support'
import { lineCards, pickAxis } from './support/lines'

/** A row of the table of forms for each kind of line and each rule for its price. */
const articles: [form: string, product: string, color: string, spec?: string][] = [
  ['textile sales order', '水洗亚麻', '雾蓝'],
  ['zd sales order', '涤纶人字带', '卡其', '38mm'],
  ['xb sales order', '商务双肩包', '黑色', '大号'],
  ['bh sales order', '折叠收纳箱', '卡其', '大号'],
  ['textile pre-order', '水洗亚麻', '雾蓝'],
  ['textile purchase order', '水洗亚麻', '雾蓝'],
  ['dyeing order', '水洗亚麻', '雾蓝'],
  ['loss report', '水洗亚麻', '雾蓝'],
]

/**
 * Enter commits the text as it stands, without a suggestion being picked.
 */
async function type(app: App, label: string, text: string) {
  await app.field(label).fill(text)
  await app.page.keyboard.press('Enter')
}

/** The catalogue can't be reached while the article is typed. */
async function chooseAfterFailure(app: App, label: string, text: string) {
  // Only the product meets the failing catalogue; spec and colour are chosen as usual. Once the
  // route is lifted the product is chosen again, and the failed try must leave no trace in the
  // saved line.
  if (label !== '商品') return app.suggest(label, text)
  await app.page.route('**/simpleList*', (route) => route.abort())
  await type(app, label, text)
  await app.settled()
  await app.page.unroute('**/simpleList*')
  await app.suggest(label, text)
}

/**
 * Delays each API request by 250 ms for the rest of the test, so that the next step overtakes the
 * lookup.
 */
const answerLate = (app: App) =>
  app.page.route('**/api/**', async (route) => {
    await new Promise((answer) => setTimeout(answer, 250))
    await route.continue()
  })

for (const [name, product, color, spec] of articles) {
  test(`${name}: an article typed on a bad line is as good as a chosen one`, async ({ app }) => {
    const form = forms.find((row) => row.name === name)!
    const run = new FormRun(app, form)
    await run.logIn()

    // Fills a new form, replaces the article of its first line by way of `enter` and gives the
    // lines that were saved. The form is left at the end, so each call starts afresh and the
    // results can be compared.
    async function saveWith(enter: typeof type) {
      await run.fillNew()
      await editFirstLine(app, async () => {
        // Typed before the article, so that a price which wrongly stays on the line would be
        // found.
        await app.top.getByLabel(/单价/).first().fill('12.34')
        await enter(app, '商品', product)
        if (form.user === 'xb') {
          await pickAxis(app, '选择规格', spec!)
          await pickAxis(app, '选择颜色', color)
          await app.field(color).fill('3')
          return
        }
        if (spec) await enter(app, '规格', spec)
        await enter(app, '颜色', color)
      })
      const button = await run.lastButton()
      const body = await app.sends(form.save, () => button.click())
      await run.leave()
      // Some forms send their lines as `items`, others as `outExitList`.
      return body.items ?? body.outExitList
    }

    const chosen = await saveWith((_, label, text) => app.suggest(label, text))
    // A grid stays with a typed article, and so do its prices.
    if (form.user !== 'xb') expect(await saveWith(chooseAfterFailure)).toEqual(chosen)
    // Set only now, so that `chosen` was saved at normal speed.
    await answerLate(app)
    expect(await saveWith(type)).toEqual(chosen)
  })
}

test('"确定" right after an article is typed hands its line back once, as if it was chosen', async ({
  app,
}) => {
  await app.login('bh')
  await app.open('/pages/tabbar/saleOrder/bhindex')
  await addLine(app, '选择商品', async () => {
    await type(app, '商品', '目录外的礼盒')
    await type(app, '单位', '条')
    await app.field('单价').fill('300')
    await app.field('数量').fill('10')
  })
  await expect(lineCards(app)).toHaveText([/300\.00.*10条/s])
  await answerLate(app)
  // No Enter and no wait: the line is confirmed while the lookup is still under way. The card must
  // then go from 300.00 and 10条 to 2.80 and 10包, keeping its quantity but not its price or unit.
  // The array of one pattern also rules out a second card.
  await editFirstLine(app, () => app.field('商品').fill('原木抽纸'))
  await expect(lineCards(app)).toHaveText([/原木抽纸.*2\.80.*10包/s])
})

test('"单位" right after an article is typed offers the units of that article', async ({ app }) => {
  await app.login('bh')
  await app.open('/pages/tabbar/saleOrder/bhindex')
  await addLine(app, '选择商品', async () => {
    await app.suggest('商品', '原木抽纸')
    // The first article is already looked up, so only the units of the second come late.
    await answerLate(app)
    await app.field('商品').fill('折叠收纳箱')
    await app.field('单位').click()
    await expect(app.top.getByRole('option')).toHaveText(['个', /箱/])
    await app.top.getByRole('option', { name: '箱' }).click()
  })
  await expect(lineCards(app)).toHaveText([/折叠收纳箱.*0箱/s])
})
