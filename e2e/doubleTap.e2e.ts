/** The second tap of a double tap lands on whatever the first has brought up. */
import type { Locator } from '@playwright/test'
import { addLine, chooseParty, fillGoods, typeCount } from './forms/documentSteps'
import { expect, test, type App } from './support'
import { lineCards } from './support/lines'
import { rows } from './support/lists'

const ORDER = '/pages/tabbar/saleOrder/zdindex'

/**
 * A point in the viewport, in CSS pixels.
 */
type Spot = { x: number; y: number }
/** Gives the way to make the first and the second tap, which are a double tap on any machine. */
type Device = (app: App, spot: Spot) => Promise<(count: number) => Promise<unknown>>

const devices: Record<string, Device> = {
  async mouse({ page }, { x, y }) {
    await page.mouse.move(x, y)
    // A clickCount of 2 on the second press marks it as part of a double click, however long the
    // step between took.
    return async (clickCount) => {
      await page.mouse.down({ clickCount })
      await page.mouse.up({ clickCount })
    }
  },
  async finger({ page }, spot) {
    // Touches go through the DevTools protocol, which needs a Chromium browser.
    const session = await page.context().newCDPSession(page)
    // Or, on a fast machine, the first tap would be the second of the one before.
    await page.waitForTimeout(700)
    const start = Date.now() / 1000
    return async (count) => {
      // The times are stated, not measured: the taps count as 0.15 s apart even if the page took
      // seconds to change between them.
      const timestamp = start + count * 0.15
      const send = (type: 'touchStart' | 'touchEnd', touchPoints: Spot[]) =>
        session.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp })
      await Promise.all([send('touchStart', [spot]), send('touchEnd', [])])
    }
  },
}

for (const [name, device] of Object.entries(devices)) {
  test(`a double tap by ${name} presses, adds and dismisses nothing that its first tap brought`, async ({
    app,
  }) => {
    // Takes the spot before the first tap and keeps it, so the second tap falls on the same point
    // though the button may be gone. between waits for what the first tap brings up.
    async function doubleTap(button: Locator, between: () => Promise<unknown>) {
      await button.hover()
      const { x, y, width, height } = (await button.boundingBox())!
      const tap = await device(app, { x: x + width / 2, y: y + height / 2 })
      await tap(1)
      await between()
      await tap(2)
      await app.settled()
    }
    const question = app.top.getByRole('dialog')

    await app.login('zd')
    await app.open(ORDER)
    await chooseParty(app, '客户', 'zd')
    await addLine(app, '选择商品', async () => {
      await fillGoods(app, 'zd')
      await typeCount(app, 'zd')
    })
    await app.top.getByRole('article').getByText('尼龙平纹带').click()
    await expect(app.top).not.toHaveAttribute('data-path', ORDER)
    await app.settled()

    // The first tap returns to the order, and the second must not press what now lies under the
    // finger there.
    await doubleTap(app.text('确定'), () => app.at(ORDER))
    await expect(question).toBeHidden()

    await app.tap('选择商品')
    await app.at('/pages/tabbar/saleOrder/sub/zdorderItems')
    await fillGoods(app, 'zd')
    await typeCount(app, 'zd')
    // The emptied quantity shows that the line was added. The two cards below are the earlier line
    // and this one, so the second tap added none.
    await doubleTap(app.text('继续添加'), () => expect(app.field('数量')).toHaveValue(''))
    await app.back()
    await app.at(ORDER)
    await expect(lineCards(app)).toHaveCount(2)

    await doubleTap(app.text('保存'), () => question.waitFor())
    // A dialog that is fading out still counts as visible, so first make sure that nothing is on
    // its way out.
    await expect(app.top.locator('[class*="-leave-active"]')).toHaveCount(0)
    await expect(question).toBeVisible()

    // A tap of its own on the mask still dismisses it.
    await app.page.mouse.click(20, 100)
    await expect(question).toBeHidden()
  })
}

test('a picture tapped twice is closed by one "back", and the next leaves the page', async ({
  app,
}) => {
  const viewer = app.page.locator('.van-image-preview')
  await app.login()
  await app.open('/sub-order/pages/orderList')
  await rows(app).first().click()
  await app.at('/pages/tabbar/saleOrder/index')
  // Both clicks run in one script call, so the page cannot draw the viewer between them and the
  // second reaches the picture too.
  await app.field('查看图片').evaluate((picture: HTMLElement) => {
    picture.click()
    picture.click()
  })
  await expect(viewer).toBeVisible()
  // If each click had added a history entry, the first "back" would leave the viewer open or the
  // second would not reach the list.
  await app.page.goBack()
  await expect(viewer).toBeHidden()
  await app.page.goBack()
  await app.at('/sub-order/pages/orderList')
})
