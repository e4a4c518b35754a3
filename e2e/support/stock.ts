import type { App, DemoUser } from './app'

type Named = { id: string; name: string }
type Lot = { warehouseId: string; num: number }

/** All that the demo server holds in a warehouse, to two decimals. */
export async function stockIn(app: App, warehouse: string, username: DemoUser = 'textile') {
  const records = <Row>(collection: string) =>
    app.control<Row[]>('records', { username, collection })
  const id = (await records<Named>('warehouses')).find(({ name }) => name === warehouse)?.id
  const lots = (await records<Lot>('stockLots')).filter((lot) => lot.warehouseId === id)
  return lots.reduce((total, lot) => total + Math.round(lot.num * 100), 0) / 100
}
