import type { App, DemoUser } from './app'

type Named = { id: string; name: string }
type Lot = { warehouseId: string; num: number }

/** All that the demo server holds in a warehouse, to two decimals. */
export async function stockIn(app: App, warehouse: string, username: DemoUser = 'textile') {
  const warehouses = await app.records<Named>('warehouses', username)
  const id = warehouses.find(({ name }) => name === warehouse)?.id
  const allLots = await app.records<Lot>('stockLots', username)
  const lots = allLots.filter((lot) => lot.warehouseId === id)
  return lots.reduce((total, lot) => total + Math.round(lot.num * 100), 0) / 100
}
