/** "继续添加" starts a next line, which need not be filled in. */
import { addLine, fillGoods, typeCount } from './forms/documentSteps'
import { expect, test } from './support'
import { chooseGoods, lineCards } from './support/lines'

// The bh edition appears with three pages and zd with one, so titles are built from the page,
// which is unique.
for (const [user, page] of [
  ['zd', '/pages/tabbar/saleOrder/zdindex'],
  ['bh', '/pages/tabbar/saleOrder/bhindex'],
  ['bh', '/sub-purchase/pages/bhindex'],
  ['bh', '/sub-refundorder/pages/bhindex'],
] as const) {
  test(`${page}: a next line is added only if something is put on it`, async ({ app }) => {
    await app.login(user)
    await app.open(page)
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, user)
      await typeCount(app, user)
      await app.tap('继续添加')
      // An empty count shows that the next line has begun; typing earlier could still change the
      // line before it.
      await expect(app.field('数量')).toHaveValue('')
      await typeCount(app, user)
      // The count is typed and removed again, so the second line ends up empty and only the first
      // is kept.
      await app.field('数量').fill('')
    })
    await expect(lineCards(app)).toHaveCount(1)

    await addLine(app, '选择商品', async () => {
      // Merchandise with one SKU is looked up again for the next line.
      await chooseGoods(app, user === 'bh' ? '原木抽纸' : '尼龙平纹带')
      await typeCount(app, user)
      await app.tap('继续添加')
      // This time the next line is left untouched, so one line is added and the total becomes 2.
      await expect(app.field('数量')).toHaveValue('')
    })
    await expect(lineCards(app)).toHaveCount(2)

    await addLine(app, '选择商品', async () => {
      await fillGoods(app, user)
      await typeCount(app, user)
      await app.tap('继续添加')
      await expect(app.field('数量')).toHaveValue('')
      // A remark alone is enough to keep a line. Both lines of this round count, which takes the
      // total from 2 to 4.
      await app.field('备注').fill('赠品')
    })
    await expect(lineCards(app)).toHaveCount(4)
  })
}
