/*
 * Reads the demo server's stock records to total lots, and ticks rolls in the stock picker, so a
 * test can compare what it moved with what is held.
 */
import type { App, DemoUser } from './app'

interface Lot {
  warehouseId: string
  vat: string
  num: number
}

/** What the demo server holds in these lots, to two decimals. */
export async function inStock(
  app: App,
  username: DemoUser = 'textile',
  counts: (lot: Lot) => boolean = () => true,
) {
  const lots = await app.records<Lot>('stockLots', username)
  // Adds whole hundredths, so 50.5 counts as 5050 and totals can be compared exactly.
  return lots.filter(counts).reduce((total, { num }) => total + Math.round(num * 100), 0) / 100
}

export async function stockIn(app: App, warehouse: string, username?: DemoUser) {
  const warehouses = await app.records<{ id: string; name: string }>('warehouses', username)
  const id = warehouses.find(({ name }) => name === warehouse)?.id
  // Only lots with exactly this id count; an unknown name gives 0.
  return inStock(app, username, ({ warehouseId }) => warehouseId === id)
}

/** Picks rolls of these lengths from stock, and returns to the editor. */
export async function takeRolls(app: App, button: string, ...lengths: number[]) {
  // Remembered before the picker replaces the editor in front.
  const editor = (await app.top.getAttribute('data-path')) ?? ''
  await app.tap(button)
  await app.at('/pages/tabbar/saleOrder/sub/bufferstock')
  for (const length of lengths) {
    const roll = app.top.getByRole('checkbox', { name: new RegExp(`^${length}米`) })
    await roll.first().click()
  }
  await app.tap('确定')
  await app.at(editor)
}
