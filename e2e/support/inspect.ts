/** What must be true of every page, whatever it shows. */
import { expect } from '@playwright/test'
import type { App } from './app'

const BOXES = '.page-frame > *, .card, .bottom-bar__buttons, article'

async function faultsOnScreen(app: App) {
  await app.settled()
  return app.top.evaluate((top: HTMLElement, boxes) => {
    const typed = [...top.querySelectorAll<HTMLInputElement>('input, textarea')].map(
      ({ value }) => value,
    )
    const shown = [top.innerText, ...typed].join('\n')
    const junk = shown.match(/.{0,20}(undefined|NaN|\[object|\bnull\b|页面出错了|加载失败).{0,20}/g)
    const tooWide = [...top.querySelectorAll(boxes)]
      .filter((box) => box.clientWidth > 0 && box.scrollWidth > box.clientWidth + 1)
      .filter((box) => getComputedStyle(box).overflowX !== 'auto')
      .filter((box) => !box.querySelector('.van-swipe-cell, .van-swipe'))
      .map((box) => `.${box.classList[0]} overflows sideways`)
    return [...(shown.trim() ? [] : ['blank']), ...(junk ?? []), ...new Set(tooWide)]
  }, BOXES)
}

/** Notes the faults of the page in front among the app's problems, each under `place`. */
export async function inspect(app: App, place: string) {
  const known = app.problems.length
  let faults = await faultsOnScreen(app)
  if (faults.includes('blank')) {
    // A page that needs an opener and has none is blank for the moment it takes to go home.
    await expect.soft(app.text(/\S/), `${place} stays blank`).toBeVisible()
    faults = await faultsOnScreen(app)
  }
  const path = await app.top.getAttribute('data-path')
  const found = [...app.problems.splice(known), ...faults]
  app.problems.push(...found.map((fault) => `${place} (${path}): ${fault}`))
}

/** Inspects the page in front and takes its picture. */
export async function look(app: App, name: string) {
  await inspect(app, name)
  await app.shot(name)
}

/** A `look` whose pictures are named after one area. */
export const lookIn = (area: string) => (app: App, name: string) => look(app, `${area}-${name}`)

export const depthOf = (app: App) => app.page.locator('.page-host:not(.page-leave-active)').count()

/** Goes back, through any popups, until no more than `depth` pages are open. */
export async function backTo(app: App, depth: number) {
  const popups = app.page.locator('.van-overlay').filter({ visible: true })
  for (let tries = 0; (await depthOf(app)) > depth || (await popups.count()) > 0; tries++) {
    if (tries === 6) throw new Error(`"Back" does not leave ${app.page.url()}`)
    await app.page.goBack()
    await app.settled()
  }
}
