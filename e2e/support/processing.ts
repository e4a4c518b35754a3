/*
 * Adds lines to processing documents by handing addLine the steps that fill in one line, with
 * catalogue choices going through suggest.
 */
import { addLine } from '../forms/documentSteps.ts'
import type { App } from './app'
import { typeRolls } from './lines.ts'

export const PROCESS = '/sub-factory/process'

export const addLaminationItem = (
  app: App,
  name: string,
  count: string,
  more?: () => Promise<unknown>,
) =>
  addLine(app, '选择商品', async () => {
    await app.field('商品').fill(name)
    await app.suggest('单位', '米')
    await app.field('数量').fill(count)
    await app.suggest('底布名称', '针织底布')
    // Extra fields come last, while the callback still runs, so before addLine regains control.
    await more?.()
  })

export const addLayer = (app: App, button: string, product: string, ...rolls: number[]) =>
  addLine(app, button, async () => {
    await app.suggest('底材', product)
    await typeRolls(app, ...rolls)
  })
